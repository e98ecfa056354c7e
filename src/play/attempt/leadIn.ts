import type { Cancel, Timing } from './timing';

type Ports = Pick<Timing, 'after'> & {
  cue(name: 'countdownTick' | 'countdownGo'): void;
  onChange(): void;
};

const FROM = 3;
/**
 * Long enough to see the board again, and longer than the shield that takes the second tap of a double tap: a run may
 * have stopped right in front of an obstacle.
 */
const STANDSTILL_MS = 700;

/**
 * What comes before play. A fresh run begins at "GO!", at the end of its countdown. One that was interrupted, by a kill, a
 * help card, another screen or the background, also stands still until its board has been in sight for a moment.
 */
export function createLeadIn(ports: Ports) {
  let count = FROM;
  let countStep: Cancel | null = null;
  /** The countdown's overlay, which stays for a second after the count reaches 0, is gone. */
  let isRevealed = false;
  let isStill = false;
  let stillStep: Cancel | null = null;
  let wasLive = false;

  function runCount(isAttended: boolean): void {
    if (!isAttended || count === 0) {
      countStep?.();
      countStep = null;
      return;
    }
    if (countStep) return;
    ports.cue(count === 1 ? 'countdownGo' : 'countdownTick');
    countStep = ports.after(1000, () => {
      countStep = null;
      count -= 1;
      ports.onChange();
    });
  }

  function runStandstill(isLive: boolean): void {
    if (wasLive && !isLive) isStill = true;
    wasLive = isLive;
    if (!isStill || !isRevealed || !isLive) {
      stillStep?.();
      stillStep = null;
      return;
    }
    stillStep ??= ports.after(STANDSTILL_MS, () => {
      isStill = false;
      ports.onChange();
    });
  }

  return {
    /** The number that the countdown shows; play opens at 0. */
    count: () => count,
    isRevealed: () => isRevealed,
    isStill: () => isStill,
    /** Called after every change. `isAttended` lets the countdown run; `isLive` says that the game's time may pass. */
    run(isAttended: boolean, isLive: boolean): void {
      runCount(isAttended);
      runStandstill(isLive);
    },
    reveal(): void {
      isRevealed = true;
    },
    /** A new board is there; a resumed one stands still first. */
    deal(isResumed: boolean): void {
      isStill = isResumed;
    },
    restart(): void {
      count = FROM;
      isRevealed = false;
      isStill = false;
      wasLive = false;
    },
  };
}
