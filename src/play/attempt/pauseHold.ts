/** One help pause: while a how-to-play card covers the board, the clock is held. */
export type PauseHold = {
  readonly attemptId: string | null;
  readonly openedAt: number;
  /** When the visible clock froze; null while the clock has not started yet. */
  frozenAt: number | null;
  /** The longest time that the service holds the clock; unlimited before its reply, and in practice. */
  holdMs: number;
  server: 'local' | 'pending' | 'paused' | 'refused' | 'failed';
  /** The service's deadline without this pause. */
  serverBaseMs: number | null;
  /** True when the hold ended while the card was still open. A released hold earns no more time. */
  released: boolean;
};

export const PAUSE_NOTES = {
  paused: 'Timer paused while this is open.',
  used: 'Pause time used up for this attempt. The timer is running.',
  noPauseLeft: 'No pause time left for this attempt. The timer is running.',
  closing: 'This game closes soon, so the timer keeps running.',
  failed: "Couldn't pause the timer. It is still running.",
} as const;

/** Milliseconds that a pause gives back to a clock that was running when it began. */
export function grantFor(hold: PauseHold, now: number): number {
  return hold.frozenAt === null ? 0 : heldSince(hold, hold.frozenAt, now);
}

/** Milliseconds of credit for a pause that began before the clock started; 0 once the clock has started. */
export function preArmCreditFor(hold: PauseHold, now: number): number {
  return hold.frozenAt === null ? heldSince(hold, hold.openedAt, now) : 0;
}

function heldSince(hold: PauseHold, from: number, now: number): number {
  if (hold.released) return 0;
  if (hold.server === 'local') return Math.max(0, now - from);
  if (hold.server === 'paused') return Math.max(0, Math.min(now, hold.openedAt + hold.holdMs) - from);
  return 0;
}
