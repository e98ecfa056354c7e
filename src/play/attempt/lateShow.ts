import type { Cancel, Timing } from './timing';

/** The animation of a move that has already counted, such as a cascade, a pour or a shot's flight. */
export type LateMove<S> = {
  /** Shown in order; after the last one the live state is shown. */
  readonly frames: readonly {
    readonly state: S;
    /** How long this frame is shown. */
    readonly ms: number;
    /** Plays this frame's sounds and effects. */
    onShow?(): void;
  }[];
  /** Called when the last frame has ended and the next move is allowed. */
  onShown?(): void;
  /** Called instead of `onShown` when time-up, a restart or leaving cuts the animation short. */
  onDropped?(): void;
};

type Ports = Pick<Timing, 'after'> & {
  /** Called when the shown frame changes, and when the last one ends. */
  onChange(): void;
  onFault(thrown: unknown): void;
};

/** Shows the frames of one move. It uses timers, so the game never depends on an animation's end callback. */
export function createLateShow<S>(ports: Ports) {
  let showing: { readonly move: LateMove<S>; readonly state: S; readonly cancel: Cancel } | null = null;

  function show(move: LateMove<S>, index: number): void {
    const frame = move.frames[index];
    showing = frame ? { move, state: frame.state, cancel: ports.after(frame.ms, () => show(move, index + 1)) } : null;
    try {
      ports.onChange();
      if (frame) frame.onShow?.();
      else move.onShown?.();
    } catch (thrown) {
      ports.onFault(thrown);
    }
  }

  return {
    /** The state of the current frame, or null when no move is animating. */
    state: () => showing?.state ?? null,
    begin: (move: LateMove<S>) => show(move, 0),
    drop(): void {
      const dropped = showing;
      showing = null;
      dropped?.cancel();
      dropped?.move.onDropped?.();
    },
  };
}
