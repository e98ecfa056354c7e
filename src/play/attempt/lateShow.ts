import type { Cancel, Timing } from './timing';

/** How a move that has already counted is shown: a cascade, a pour, a flight. */
export type LateMove<S> = {
  /** In order; after the last one the live state is shown. */
  readonly frames: readonly {
    readonly state: S;
    /** How long it stays. */
    readonly ms: number;
    /** Its sounds and effects. */
    onShow?(): void;
  }[];
  /** The last frame has had its time, and the next move may be made. */
  onShown?(): void;
  /** Instead of `onShown`: time-up, a restart or leaving cut the frames short. */
  onDropped?(): void;
};

type Ports = Pick<Timing, 'after'> & {
  /** Another frame is on show, or none any more. */
  onChange(): void;
  onFault(thrown: unknown): void;
};

/** Shows the frames of one move by timers, so that nothing hangs on the end of an animation. */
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
    /** The frame on show; null when the live state is. */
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
