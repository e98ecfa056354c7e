import { playedUntil } from '@/play/attempt/AttemptApi';
import { REENTRY_MS } from '@/play/attempt/startRun';
import type { CurrentAttempt } from '@/tournaments/groupTypes';

/** Whether a playing member can go back into the game, or the attempt is over and its score is on its way. */
export function lobbyAttemptCta(
  status: string | null | undefined,
  attempt: CurrentAttempt | null | undefined,
  nowMs: number,
): 'resume' | 'saving' | null {
  if (status?.toUpperCase() !== 'PLAYING') return null;
  return playedUntil(status, attempt) > nowMs + REENTRY_MS ? 'resume' : 'saving';
}
