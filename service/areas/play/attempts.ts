export const ATTEMPT_SECONDS = 300;
/** Loading, the count and the reveal come before play. Coming back costs a second count, so leaving gains nothing. */
export const LEAD_MS = 8_000;
export const PAUSE_ALLOWANCE_MS = 60_000;
/** The time that a player needs from joining to the end of one whole attempt. */
export const FULL_ATTEMPT_MS = ATTEMPT_SECONDS * 1000 + 30_000;
/** A lobby waits this long after the deadline for the score. One that comes later still counts until the prizes. */
const SCORE_WAIT_MS = 30_000;

export type AttemptResult = { readonly score: number; readonly checked: boolean } | { readonly refusal: string };

/** One run of one player in one group. */
export type Attempt = {
  readonly id: string;
  readonly number: number;
  /** The deadline, not counting a pause that is still running. */
  baseDeadline: number;
  pause: { readonly openedAt: number; readonly holdMs: number } | null;
  pauseLeftMs: number;
  state: Readonly<Record<string, unknown>> | null;
  stateVersion: number;
  /** The highest mastery level of the run, 0 when the game has none. */
  maxLevel: number;
  /** The attempt's verdict, once it has one. A repeated submit gets the same verdict. */
  result: AttemptResult | null;
};

export function deadlineOf(attempt: Attempt): number {
  return attempt.baseDeadline + (attempt.pause?.holdMs ?? 0);
}

export function isRunning(attempt: Attempt, now: number): boolean {
  return !attempt.result && now < deadlineOf(attempt);
}

/** Running, or just over with its score still on the way. */
export function isAwaited(attempt: Attempt, now: number): boolean {
  return isRunning(attempt, now - SCORE_WAIT_MS);
}

/** Only the time really used moves the deadline, and counts against the allowance. */
export function endPause(attempt: Attempt, now: number): void {
  if (!attempt.pause) return;
  const used = Math.min(now - attempt.pause.openedAt, attempt.pause.holdMs);
  attempt.baseDeadline += used;
  attempt.pauseLeftMs -= used;
  attempt.pause = null;
}
