import { useSyncExternalStore } from 'react';

import { createSendOrFind } from '@/core/api/sendOrFind';
import { sessionUserId } from '@/core/auth/sessionEpoch';
import { timeOf } from '@/core/time/durations';
import type { GroupSnapshot } from '@/tournaments/groupTypes';
import type { MyGroupRow } from '@/tournaments/rowTypes';
import { fetchMyGroups } from '@/tournaments/tournamentsApi';

import type { EntryOffer } from './entryOffer';

/** What is known of a group that the player has entered. */
type EnteredGroup = Partial<
  Pick<MyGroupRow, 'tournament_id' | 'game_slug' | 'group_status' | 'member_status' | 'joined_at'>
> & { readonly group_id?: string | null };

/**
 * An entry counts also when the player has found and played it: the join sheet promises that nothing more is paid. One
 * that was paid back doesn't. A lobby that doesn't load looks like an entry that failed, so the doubt lasts until it does.
 */
const entries = createSendOrFind<EnteredGroup>({
  keepAs: 'entry',
  idOf: (group) => group.group_id,
  timeOf: (group) => group.joined_at,
  isMade(group, key) {
    const [tournamentId, slug] = key.split('/');
    return (
      (group.tournament_id || tournamentId) === tournamentId &&
      (!slug || (group.game_slug || slug) === slug) &&
      group.group_status !== 'CANCELLED' &&
      group.member_status?.toUpperCase() !== 'WITHDRAWN'
    );
  },
  isSeenLater: true,
});

export type Entered = {
  readonly groupId: string | null | undefined;
  /** An earlier try had led here, and nothing was paid now. */
  readonly isEarlier: boolean;
};

/** Names an entry: all games of one price share a tournament. Without a game it may be any of them. */
export function entryKey(tournamentId: string, offer?: Pick<EntryOffer, 'slugs' | 'isAnyToday'>): string {
  // Today's games may have changed since they were loaded, even if only one was left.
  const [slug] = offer?.isAnyToday ? [] : (offer?.slugs ?? []);
  return slug ? `${tournamentId}/${slug}` : tournamentId;
}

/** Enters a tournament, unless an earlier try whose answer was lost has: then it resolves with that entry. */
export async function enterOnce(key: string, token: string, join: () => Promise<Entered['groupId']>): Promise<Entered> {
  const { made, isEarlier } = await entries.run({
    key,
    send: async () => ({ group_id: await join() }),
    // An entry from just before the first try may be among them.
    load: async () =>
      (await fetchMyGroups(token)).data.sort((a, b) => (timeOf(b.joined_at) ?? 0) - (timeOf(a.joined_at) ?? 0)),
  });
  return { groupId: made.group_id, isEarlier };
}

/** The player sees the lobby of this group, which ends the doubt about its entry. */
export function noteGroupSeen({ group, tournament, game, members }: GroupSnapshot): void {
  const member = members.find(({ user_id }) => user_id === sessionUserId());
  void entries.settle([
    {
      group_id: group._id,
      tournament_id: tournament?._id,
      game_slug: game?.slug,
      // A long list of members may leave the player out.
      joined_at: member?.joined_at ?? new Date(0).toISOString(),
    },
  ]);
}

/** Whether an earlier try may have been paid. */
export function useIsEntryInDoubt(key: string): boolean {
  return useSyncExternalStore(entries.onChange, () => entries.isInDoubt(key));
}
