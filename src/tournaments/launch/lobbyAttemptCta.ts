import { playedUntil } from '@/play/attempt/AttemptApi';
import { gameSync } from '@/play/attempt/gameSync';
import { REENTRY_MS } from '@/play/attempt/startRun';
import type { CurrentAttempt, GroupSnapshot } from '@/tournaments/groupTypes';

/** Whether a playing member can go back into the game, or the attempt is over and its score is on its way. */
export function lobbyAttemptCta(
  status: string | null | undefined,
  attempt: CurrentAttempt | null | undefined,
  nowMs: number,
): 'resume' | 'saving' | null {
  if (status?.toUpperCase() !== 'PLAYING') return null;
  return playedUntil(status, attempt) > nowMs + REENTRY_MS ? 'resume' : 'saving';
}

/** The same, with what waits on this phone: the service may not know yet that the offered attempt has been played. */
export function attemptPromptOf({ group, your_membership: membership, your_attempt }: GroupSnapshot, nowMs: number) {
  const prompt = lobbyAttemptCta(membership?.status, your_attempt, nowMs);
  const offered = (membership?.attempts_used ?? 0) + (prompt ? 0 : 1);
  return gameSync.hasUnsentSync(group._id, offered) ? 'saving' : prompt;
}
