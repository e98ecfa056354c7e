/*
 * Fills the demo players' inboxes with a past by running the ordinary `notify` under a clock set
 * back for each entry. The rivals and demo accounts must exist beforehand, as they are looked up
 * here. The last rival is kept out of the invitations and muted instead.
 */
import { HOUR_MS } from '../../../src/core/time/durations';
import { sourceKey } from '../../../src/notifications/notificationTypes';
import { namedPlayer, rivalsOf } from '../../core/players';
import { DEMO_ACCOUNTS } from '../../seed/players';
import type { Service } from '../../service';
import { notify, type Notice } from './notify';
import { prefsOf } from './prefs';

/** Enough for three pages, with what the other areas add for the money and the games of a player's past. */
const PAST = { count: 64, hoursApart: 9 } as const;

const NEWS: readonly Notice[] = [
  {
    category: 'engagement',
    kind: 'schedule_today',
    title: "Today's games are up",
    body: 'The daily pot and the free board are open. See what else is on this week.',
    deep_link: '/user/schedule',
  },
  {
    category: 'engagement',
    kind: 'tournament_needs_players',
    title: 'Open groups need players',
    body: 'Take one of the last seats and the game starts at once.',
    deep_link: '/user/tournaments/open-groups',
    bundle_count: 3,
  },
  {
    category: 'engagement',
    kind: 'marketing',
    title: 'Practice is free',
    body: 'Warm up on any of the twelve games before you play for a prize.',
    deep_link: '/user/games',
  },
];

/** Gives the demo players some weeks of news and invitations, and one player whom they have muted. */
export function seedNotifications(service: Service): void {
  const rivals = rivalsOf(service).map(({ user }) => user);
  const now = service.clock.now();
  for (const { email } of DEMO_ACCOUNTS) {
    const playerId = namedPlayer(service, email).user.id;
    // Counts down from the oldest, because `notify` appends and the inbox is kept in order of
    // arrival.
    for (let age = PAST.count - 1; age >= 0; age -= 1) {
      // The remainder never reaches the last index, which belongs to the muted rival.
      const rival = rivals[age % (rivals.length - 1)];
      // One index past the end of NEWS stands for an invitation: ages 3, 7, 11 and so on, a
      // quarter of the entries.
      const notice = NEWS[age % (NEWS.length + 1)] ?? (rival && invitationFrom(rival));
      // Age 0 lies 1 hour back and age 63 lies 568 hours back, a little under 24 days.
      const time = now - (age * PAST.hoursApart + 1) * HOUR_MS;
      if (notice) service.clock.at(time, () => notify(service, playerId, notice));
    }
    const muted = rivals.slice(-1).map(({ id }) => sourceKey({ source_kind: 'user', source_id: id }));
    prefsOf(service, playerId).muted_sources.push(...muted);
  }
}

function invitationFrom(rival: { id: string; username: string; avatar: string }): Notice {
  return {
    category: 'social',
    kind: 'tournament_invite',
    title: `${rival.username} invited you to play`,
    body: 'Pick a tournament and see who scores higher.',
    deep_link: '/user/tournaments',
    actor: { avatar_url: rival.avatar },
    source_kind: 'user',
    source_id: rival.id,
  };
}
