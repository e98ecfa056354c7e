import { timeOf } from '@/core/time/durations';
import { REENTRY_MS } from '@/play/attempt/attemptClock';

type Attempt = { readonly play_state?: string | null; readonly deadline_at?: string | null };

/** Whether a playing member can go back into the game, or the attempt is over and its score is on its way. */
export function lobbyAttemptCta(
  status: string | null | undefined,
  attempt: Attempt | null | undefined,
  nowMs: number,
): 'resume' | 'saving' | null {
  if (status?.toUpperCase() !== 'PLAYING') return null;
  if (!attempt) return 'resume';
  const isOver = attempt.play_state !== 'in_play' || (timeOf(attempt.deadline_at) ?? Infinity) <= nowMs + REENTRY_MS;
  return isOver ? 'saving' : 'resume';
}
