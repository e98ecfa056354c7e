import type { Service } from '../../service';

/** One run of one player in one group. */
export type Attempt = {
  readonly id: string;
  readonly number: number;
  readonly groupId: string;
  readonly playerId: string;
  /** Without the pause that is open. */
  baseDeadline: number;
  pause: { readonly openedAt: number; readonly holdMs: number } | null;
  pauseLeftMs: number;
  state: unknown;
  stateVersion: number;
  /** A final word, given again to whoever asks again. */
  result: { readonly score: number; readonly checked: boolean } | { readonly refusal: string } | null;
};

export function attemptsIn(service: Service, groupId: string, playerId: string): Attempt[] {
  return [...service.world.attempts.values()].filter((one) => one.groupId === groupId && one.playerId === playerId);
}

export function deadlineOf(attempt: Attempt): number {
  return attempt.baseDeadline + (attempt.pause?.holdMs ?? 0);
}

export function isRunning(attempt: Attempt, now: number): boolean {
  return !attempt.result && now < deadlineOf(attempt);
}

/** Only the time really used moves the deadline, and counts against the allowance. */
export function endPause(attempt: Attempt, now: number): void {
  if (!attempt.pause) return;
  const used = Math.min(now - attempt.pause.openedAt, attempt.pause.holdMs);
  attempt.baseDeadline += used;
  attempt.pauseLeftMs -= used;
  attempt.pause = null;
}
