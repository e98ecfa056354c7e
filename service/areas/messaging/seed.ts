/*
 * Fills a new service with chats that look lived in. Conversations are opened a week back, and
 * messages are then stored at chosen distances from one fixed moment, with the clock set back for
 * each. Within a chat the calls must run from the oldest to the newest, because a thread keeps its
 * messages in that order with growing times. Where `readByAll` falls among the calls decides what
 * is still unread at the start.
 */
import { DAY_MS, HOUR_MS, MINUTE_MS } from '../../../src/core/time/durations';
import type { MessageAttachment } from '../../../src/messaging/chatTypes';
import { homeCurrency, namedPlayer } from '../../core/players';
import type { Player } from '../../seed/players';
import type { Service } from '../../service';
import { allGroups, takesPlayers } from '../tournaments/groups';
import { markUpTo, openConversation } from './conversations';
import { type Post, storeMessage, toggleReaction } from './messages';
import type { StoredConversation } from './records';

const COMMUNITIES = [
  { community: 'NG', name: 'Brevanto Nigeria', currency: 'NGN' },
  { community: 'GH', name: 'Brevanto Ghana', currency: 'GHS' },
] as const;

/** With 30 to a page, the community's past is four pages long. */
const COMMUNITY_MESSAGES = 100;

const SMALL_TALK = [
  'Who is in for the evening pot?',
  'Me! Just warming up in practice.',
  'That last board was *brutal* 😅',
  'Tip: keep your biggest tile in a corner and never let it move.',
  'Missed first place by 40 points. _Forty._',
  'My withdrawal came through in two minutes 🙌',
  'Does the help card stop the clock?',
  'Yes, but only for a short while.',
  'New personal best today 🔥',
  'Well played, that was close.',
  'Good morning, champions ☀️',
  'I need two more for a quick game.',
  'On my way.',
];

/** Each demo player gets the community of their country, a direct chat with a rival, and a group that they share. */
export function seedMessaging(service: Service): void {
  // Read once, so that all the distances below count from the same moment.
  const now = service.clock.now();
  const player = (name: string) => namedPlayer(service, `${name}@brevanto.test`);
  const ago = <T>(ms: number, work: () => T) => service.clock.at(now - ms, work);
  const open = (terms: Parameters<typeof openConversation>[1], players: readonly Player[]) =>
    ago(7 * DAY_MS, () =>
      openConversation(
        service,
        terms,
        players.map(({ user }) => user.id),
      ),
    );
  const say = ({ thread }: StoredConversation, ms: number, author: Player, message: string, more?: Partial<Post>) =>
    ago(ms, () => storeMessage(service, thread, author, { message, ...more }));
  // Covers what the chat holds at the time of the call. Messages stored afterwards stay unread.
  const readByAll = (chat: StoredConversation) =>
    chat.participants.forEach((_member, id) => markUpTo(service, chat, id, 'read'));

  // `currency` only selects the players and is kept out of `terms`, which go on to
  // `openConversation`.
  for (const { currency, ...terms } of COMMUNITIES) {
    const people = [...service.world.players.values()].filter((each) => homeCurrency(each) === currency);
    const rivals = people.filter(({ isRival }) => isRival);
    // Takes the rivals in turn and starts over after the last. With no rivals in the country the
    // index is NaN, and Tunde speaks instead.
    const rival = (turn: number) => rivals[turn % rivals.length] ?? player('tunde');
    const chat = open({ ...terms, type: 'group', id: `community-${terms.community.toLowerCase()}` }, people);
    // Spaced 45 minutes apart and ending before the picture post: turn 0 lies 100 * 45 + 60
    // minutes back, which is 76 hours, and turn 99 lies 105 minutes back. All of it falls within
    // the week since the chat was opened.
    for (let turn = 0; turn < COMMUNITY_MESSAGES; turn += 1) {
      say(
        chat,
        (COMMUNITY_MESSAGES - turn) * 45 * MINUTE_MS + HOUR_MS,
        rival(turn),
        SMALL_TALK[turn % SMALL_TALK.length] ?? '',
      );
    }
    const pictures = say(chat, HOUR_MS, rival(1), 'Which one tonight?', { attachments: ['2048', 'sudoku'].map(cover) });
    for (const { user } of rivals.slice(0, 3)) toggleReaction(service, pictures, user.id, '🔥');
    readByAll(chat);
    // Of the open groups in this currency, the one with the latest deadline, so that the
    // invitation holds as long as possible. Private groups are left out, since this post would
    // show their invite code to the whole community.
    const game = allGroups(service)
      .filter((group) => group.offer.currency === currency && group.kind !== 'private' && takesPlayers(group, now))
      .sort((a, b) => b.deadline - a.deadline)[0];
    const system_post = game && { kind: 'needs_players', invite_code: game.inviteCode };
    say(chat, 20 * MINUTE_MS, rival(0), 'There is still room in this game.', { post_as: 'Brevanto', system_post });
  }

  // In each pair the demo player comes first and so joins first. The friend's last message follows
  // `readByAll`, which leaves the demo player one unread message, and it quotes the tip through
  // `reply_to_id`.
  for (const [me, friend] of [
    ['ada', 'tunde'],
    ['kofi', 'ama'],
    ['sade', 'chidi'],
  ] as const) {
    const chat = open({ type: 'direct', id: `direct-${me}-${friend}` }, [player(me), player(friend)]);
    say(chat, DAY_MS + HOUR_MS, player(friend), 'Good game yesterday! How did you get that score?');
    const tip = say(chat, DAY_MS, player(me), 'Practice mode, every lunch break 😄');
    toggleReaction(service, tip, player(friend).user.id, '👍');
    readByAll(chat);
    say(chat, 12 * MINUTE_MS, player(friend), 'Then I am trying it today. Rematch at 8?', { reply_to_id: tip.id });
  }

  const squad = open(
    { type: 'group', id: 'saturday-squad', name: 'Saturday squad' },
    ['ada', 'kofi', 'sade', 'zainab', 'emeka'].map(player),
  );
  say(squad, 5 * HOUR_MS, player('ada'), 'Welcome to the squad, everyone!');
  say(squad, 4 * HOUR_MS, player('zainab'), 'I vote for this one.', { attachments: [cover('water-sort')] });
  say(squad, 3 * HOUR_MS, player('kofi'), 'Count me in.');
  // Comes last, so the squad starts with nothing unread.
  readByAll(squad);
}

/**
 * The address begins with a slash on purpose: `contentView` puts the origin before such addresses
 * when a row is shown.
 */
function cover(slug: string): MessageAttachment {
  return {
    kind: 'image',
    url: `/games/covers/${slug}.webp`,
    name: `${slug}.webp`,
    mime: 'image/webp',
    width: 960,
    height: 540,
  };
}
