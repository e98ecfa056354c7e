import type { RoomGame } from './roomTypes';
import type { Cancel, Timing } from './timing';

type Ports = Pick<Timing, 'after'> & {
  cue(name: 'gameOver' | 'win'): void;
  haptic(strength: 'heavy'): void;
  /** The sheet's delay is over. */
  onDelayed(): void;
};

/**
 * How a run ended. Stages: the last move is still animating, the sheet's delay is running, the score is being written to
 * the disk, the sheet is open.
 */
type End = { readonly reason: string; stage: 'showing' | 'waiting' | 'keeping' | 'sheet' };

/** The end of a run on the screen, from the last move to the game-over sheet. */
export function createRunEnd(game: Pick<RoomGame<never>, 'isEndGentle' | 'sheetDelayMs'>, ports: Ports) {
  let end: End | null = null;
  let delay: Cancel | undefined;

  function announce(shown: End): void {
    const isTimeUp = shown.reason === 'time-up';
    if (isTimeUp || !game.isEndGentle) ports.haptic('heavy');
    ports.cue(shown.reason === 'completed' ? 'win' : 'gameOver');
    const delayMs = isTimeUp ? 0 : (game.sheetDelayMs ?? 0);
    shown.stage = delayMs > 0 ? 'waiting' : 'keeping';
    if (delayMs > 0) delay = ports.after(delayMs, ports.onDelayed);
  }

  return {
    reason: () => end?.reason ?? null,
    isSheetDue: () => end?.stage === 'sheet',
    begin(reason: string): void {
      end = { reason, stage: 'showing' };
    },
    /** Called after every change: goes on to the stages that are due. */
    run(isAnimating: boolean, isScoreKept: boolean): void {
      if (end?.stage === 'showing' && !isAnimating) announce(end);
      if (end?.stage === 'keeping' && isScoreKept) end.stage = 'sheet';
    },
    /** Skips the rest of the animation and the delay: only the score is waited for. */
    hurry(): void {
      if (end?.stage === 'showing') announce(end);
      delay?.();
      if (end?.stage === 'waiting') end.stage = 'keeping';
    },
    cancelDelay: () => delay?.(),
    forget(): void {
      delay?.();
      end = null;
    },
  };
}
