import type { ApiFailure } from '@/core/api/apiTypes';
import { createSendOnce } from '@/core/api/sendOnce';
import { earliestNow } from '@/core/device/now';
import { MINUTE_MS, timeOf } from '@/core/time/durations';
import type { MyGroupRow } from '@/tournaments/rowTypes';
import { fetchMyGroups } from '@/tournaments/tournamentsApi';

/** The service's clock and this one may differ by the time that a slow answer takes. */
const CLOCK_TOLERANCE_MS = MINUTE_MS;

/** The API takes no id for a join, so a repeat has to look for the entry itself. Its "id" says when the first try began. */
const entries = createSendOnce('entry', () => String(earliestNow()));

/** The latest try of each tournament. While one is on its way, the groups can't show yet what becomes of it. */
const tries = new Map<string, Promise<unknown>>();

export type Entered = {
  readonly groupId: string | null | undefined;
  /** An earlier try had led here, and nothing was paid now. */
  readonly isEarlier: boolean;
};

/** By group: ends the doubt about an entry that was accepted. */
const unseen = new Map<string, () => void>();

/**
 * Enters a tournament. After a try whose answer was lost it first looks among the player's groups, and resolves with
 * that entry when it is there. Without `join` it only looks.
 */
export async function enterOnce(
  tournamentId: string,
  token: string,
  join: (() => Promise<Entered['groupId']>) | null,
): Promise<Entered> {
  const before = tries.get(tournamentId);
  const entering = entries.send(
    tournamentId,
    async (firstTry, groups) => {
      const made = groups?.filter((group) => isEntry(group, tournamentId, Number(firstTry))) ?? [];
      // An entry from just before the first try may be among them.
      const [earlier] = made.sort((a, b) => (timeOf(b.joined_at) ?? 0) - (timeOf(a.joined_at) ?? 0));
      if (earlier) return { groupId: earlier.group_id, isEarlier: true };
      // While the groups can't be read, joining might pay a second time.
      if (!groups || !join) throw { outcome: 'unknown' } satisfies ApiFailure;
      return { groupId: await join(), isEarlier: false };
    },
    async () => {
      await before;
      return (await fetchMyGroups(token)).data;
    },
  );
  tries.set(
    tournamentId,
    entering.catch(() => undefined),
  );
  const { answer, markSeen } = await entering;
  if (answer.groupId) unseen.set(answer.groupId, markSeen);
  else markSeen();
  return answer;
}

/**
 * The player sees this group. Until then, entering its tournament again leads to it: a lobby that doesn't load looks like
 * an entry that failed.
 */
export function noteGroupSeen(groupId: string): void {
  unseen.get(groupId)?.();
  unseen.delete(groupId);
}

/** Whether an earlier try may have been paid. */
export async function isEntryInDoubt(tournamentId: string): Promise<boolean> {
  await entries.restore();
  return entries.isInDoubt(tournamentId);
}

/**
 * Whether a join that began at `since` led to this group. It counts also when the player has found and played it: the
 * join sheet promises that nothing more is paid. An entry that was paid back doesn't.
 */
function isEntry(group: MyGroupRow, tournamentId: string, since: number): boolean {
  return (
    (group.tournament_id || tournamentId) === tournamentId &&
    group.group_status !== 'CANCELLED' &&
    group.member_status?.toUpperCase() !== 'WITHDRAWN' &&
    (timeOf(group.joined_at) ?? since) >= since - CLOCK_TOLERANCE_MS
  );
}
