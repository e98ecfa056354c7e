import { type NewestAttempt, playedUntil } from '@/play/attempt/AttemptApi';
import { gameSync } from '@/play/attempt/gameSync';
import { newestKnown, REENTRY_MS } from '@/play/attempt/startRun';
import type { GroupSnapshot } from '@/tournaments/groupTypes';

/** The attempt that can be gone on with, or "saving" while the score of one that is over is on its way. */
export type AttemptPrompt = NewestAttempt | 'saving' | null;

/** What a lobby offers of the player's newest attempt. `isOld` when the game was entered after the snapshot was asked for. */
export function lobbyAttemptCta(
  groupId: string,
  snapshot: Pick<GroupSnapshot, 'your_membership' | 'your_attempt'> | undefined,
  isOld: boolean,
  nowMs: number,
): AttemptPrompt {
  const { status, attempts_used: number = 0 } = snapshot?.your_membership ?? {};
  const told = snapshot ? { number, untilMs: playedUntil(status, snapshot.your_attempt) } : null;
  const newest = newestKnown(told, gameSync.getMirrorSync(groupId), isOld);
  const isBegun = newest !== told || status?.toUpperCase() === 'PLAYING';
  // The service may not know yet that the offered attempt has been played.
  if (gameSync.hasUnsentSync(groupId, (newest?.number ?? 0) + (isBegun ? 0 : 1))) return 'saving';
  if (!newest || !isBegun) return null;
  return newest.untilMs > nowMs + REENTRY_MS ? newest : 'saving';
}
