/*
 * Plays a random run of chat use on a poor line, then makes the line good, waits, and expects the
 * app to show what the service holds. The service, the phone, the socket and the app share the
 * order's dice and clock, so time moves only when a step passes it. The comparison changes the app
 * as it goes: it closes screens, returns from the background, and reads each chat and the inbox to
 * their ends, so its stages can't be swapped freely.
 */
import { act } from '@testing-library/react-native';

import { MINUTE_MS } from '@/core/time/durations';
import { unreadText } from '@/kit/controls/UnreadPill';
import type { ChatRow, Conversation } from '@/messaging/chatTypes';
import type { AppNotification } from '@/notifications/notificationTypes';

import { GOOD } from '../line';
import { createPhone, type Phone } from '../phone';
import { type Order, simulate } from '../simulate';
import type { App } from './app';
import { type ChatsService, createChatsService } from './service';
import { createSocketLine, type SocketLine } from './socket';
import { CHATS, ME, playChats } from './steps';

simulate('chats, counts and lists', 20, async (order) => {
  const { dice, time, note } = order;
  const service = createChatsService(order);
  // The unread number may exceed the past: with 10 messages and 40 unread, no message is marked as
  // read.
  for (const chat of CHATS) service.open(chat, dice.between('past', 0, 70), dice.between('unread', 0, 40));
  service.start();
  const phone = createPhone(order, ({ method, path, search, body }) => service.ask(ME, method, path + search, body), {
    draw: act,
  });
  phone.line.weather = { faults: 0.12, slow: 0.15, slowestMs: 12_000 };
  const socket = createSocketLine(order, phone, service, ME);
  // Loaded once: drawing takes modules that load slowly.
  const app = phone.start((network) =>
    (require('./app') as typeof import('./app')).startApp(network, socket.attach, service.idOf(ME)),
  );
  const play = playChats(order, service, phone, socket, app);
  const scene = { service, phone, socket, app, play };
  try {
    for (let step = dice.between('steps', 10, 60); step > 0; step -= 1) {
      await play.step();
      await time.pass(dice.chance('pause', 0.1) ? dice.between('long', 5000, 60_000) : dice.between('short', 0, 2000));
    }
    note('line', 'is good from now on');
    // Taken before the line turns good, because what loads during the calm can change which rows a
    // chat holds.
    const places = placesOf(app);
    phone.line.weather = GOOD;
    await phone.setOnline(true);
    await phone.setForeground(true);
    // Gives pending retries and reloads time to finish before anything is compared.
    await time.pass(2 * MINUTE_MS);
    await compare(order, scene, places);
  } finally {
    // Also runs when a comparison fails, so that a mounted app doesn't reach into the next order.
    app.stop();
  }
});

type Scene = {
  readonly service: ChatsService;
  readonly phone: Phone;
  readonly socket: SocketLine;
  readonly app: App;
  readonly play: ReturnType<typeof playChats>;
};

/** By chat, the oldest row of each whose reader isn't at its end. */
function placesOf(app: App): ReadonlyMap<string, string> {
  const readBack = app.screens().filter((id) => app.thread(id)?.isReadBack);
  // A chat without rows gets '', which compareRows treats as no place.
  return new Map(readBack.map((id) => [id, rowsIn(app, id)[0] ?? '']));
}

/**
 * All that the player can see equals what the service has: at once, after a return to the app, and in each chat. `places`
 * tells where readers of older messages stood before the calm.
 */
async function compare(
  { dice, time }: Order,
  { service, phone, socket, app, play }: Scene,
  places: ReadonlyMap<string, string>,
) {
  async function after(work: () => unknown, ms: number): Promise<void> {
    await phone.touch(work);
    await time.pass(ms);
  }
  async function compareRows(id: string, where: string, place?: string): Promise<void> {
    const rows = rowsIn(app, id);
    // Picks the older of the first row shown and the reader's former place. If the chat now begins
    // at 0040 but the reader stood at 0025, stored rows from 0025 on are expected, so losing the
    // older ones fails. Ids are compared as text. With no rows and no place, '' lets all stored
    // rows through, so an empty chat matches only an empty store.
    const [oldest = ''] = [...rows.slice(0, 1), ...(place ? [place] : [])].sort();
    const stored = (await storedRows(service, id)).filter((row) => idOf(row) >= idOf(oldest));
    // The id and the place stand on both sides just to name the chat in a failure.
    expect({ open: id, where, rows }).toEqual({ open: id, where, rows: stored });
  }
  async function compareCounts(when: string, knowsBell = true): Promise<void> {
    const { sum, bell } = app.unread();
    const shown = { when, chats: app.conversations().map(badgeOf), sum: unreadText(sum), bell };
    const stored = await storedCounts(service);
    // An unknown bell is compared with itself, so the other counts are still checked.
    expect(shown).toEqual({ when, ...stored, bell: knowsBell ? stored.bell : bell });
  }
  // Also from chats that the player has left.
  const unedited = [...service.sentBy(ME)].map(([id, texts]) => [id, texts.map((text) => text.replaceAll('!', ''))]);
  // The lists of texts must match in order, so a message that was lost, stored twice or overtaken
  // by another shows up here. Exclamation marks are taken out first, so they make no difference.
  expect(Object.fromEntries(unedited)).toEqual(Object.fromEntries(play.sent));
  // No event tells what another device has read in a chat that is closed here. And the bell's count doesn't tell whether
  // it holds a notification that comes later.
  if (!play.hasOtherDevice) await compareCounts('when calm', !socket.isLate);
  // Works from the top screen down: for ['list', 'a', 'b'] it looks at b, closes it, looks at a,
  // and then reaches list, which has no thread and is skipped. In the first round the array is the
  // app's own, so nothing needs closing.
  for (let screens = app.screens(); screens.length > 0; screens = screens.slice(0, -1)) {
    const id = screens.at(-1) ?? '';
    if (screens !== app.screens()) await after(() => app.show(screens), 5000);
    if (!app.thread(id)) continue;
    // Failed loads and messages are retried first, since the good line alone doesn't press Retry.
    await after(() => app.retry(id), 1000);
    await compareRows(id, 'where the reader stands', places.get(id));
    // Moves the reader to the end and compares again, this time without the former place.
    await after(() => app.thread(id)?.setReadBack(false), 1000);
    await compareRows(id, 'at the end');
  }
  // After a minute in the background the counts have to be right without exception, even where
  // another device has read.
  await phone.setForeground(false);
  await time.pass(MINUTE_MS);
  await phone.setForeground(true);
  await time.pass(MINUTE_MS);
  await compareCounts('after a return to the app');

  for (const { id, names } of CHATS) {
    await phone.touch(() => app.show([id]));
    // They are talking, so that the page and the events of new messages overtake each other.
    for (let turn = 1; turn <= 8; turn += 1) {
      await time.pass(dice.between('talk', 20, 250));
      await service.write(names[1] ?? ME, id, `while it opens ${turn}`);
    }
    await time.pass(5000);
    await after(() => app.retry(id), 1000);
    // The limit of 30 pages ends the loop if hasMore stays true; the comparison below then
    // decides.
    for (let pages = 0; app.thread(id)?.hasMore && pages < 30; pages += 1)
      await after(() => app.thread(id)?.loadOlder(() => true), 1000);
    // The chat is loaded back to its beginning, so the whole history is compared, not a part of
    // it.
    expect({ opened: id, rows: rowsIn(app, id) }).toEqual({ opened: id, rows: await storedRows(service, id) });
  }
  await after(() => app.show(['list']), 5000);
  await compareCounts('after all chats were read');

  await after(() => app.show(['inbox']), 5000);
  for (let pages = 0; app.inbox()?.hasMore && pages < 30; pages += 1) await after(() => app.inbox()?.loadMore(), 1000);
  const lineOf = ({ id, body, is_read }: AppNotification) => [id, body, is_read ? 'read' : 'unread'].join(' ');
  // Without an inbox, loading is undefined and the check fails instead of passing on two empty
  // lists.
  const { loading, items = [] } = app.inbox() ?? {};
  expect({ loading, items: items.map(lineOf) }).toEqual({ loading: false, items: service.inboxOf(ME).map(lineOf) });
}

/** What the player reads in a chat, apart from what is still being sent. */
const rowsIn = (app: App, id: string) => (app.thread(id)?.messages ?? []).filter((row) => !row._local_id).map(shownIn);

/** A row as one line, which begins with its id. */
function shownIn({ id, message, is_edited, reaction_summary, your_reactions }: ChatRow) {
  // Each reaction is followed by its count. An edited "hi" with two hearts, one of them the
  // player's, reads "0012 hi edited heart 2 mine: heart".
  const reactions = Object.entries(reaction_summary ?? {}).flat();
  return [id.slice(-4), message, is_edited ? 'edited' : '', ...reactions, 'mine:', ...(your_reactions ?? [])].join(' ');
}

const idOf = (shown: string) => shown.split(' ', 1).join();

async function storedRows(service: ChatsService, id: string) {
  const rows: ChatRow[] = [];
  // Goes back page by page: the first request names no time and gets the newest rows, and each
  // further one asks for those before the oldest row so far. Older pages go in front, which keeps
  // the oldest row first.
  for (let hasMore = true; hasMore;) {
    const page = await service.page(ME, id, rows[0]?.created);
    rows.unshift(...page.rows);
    hasMore = page.hasMore;
  }
  return rows.map(shownIn);
}

async function storedCounts(service: ChatsService) {
  const { conversations } = await service.read<{ conversations: Conversation[] }>(ME, '/v1/conversations');
  const { unread_count } = await service.read<{ unread_count: number }>(ME, '/v1/notifications/unread-count');
  // A chat without a last message gives NaN, which becomes 0 and sorts it to the end.
  const timeOfLast = ({ last_message_at }: Conversation) => Date.parse(last_message_at ?? '') || 0;
  return {
    chats: conversations.sort((a, b) => timeOfLast(b) - timeOfLast(a)).map(badgeOf),
    sum: unreadText(conversations.reduce((sum, { my_unread_count = 0 }) => sum + my_unread_count, 0)),
    bell: unread_count,
  };
}

/**
 * Used for the app's chats and the service's alike, so both counts are worded by the same
 * unreadText before they are compared.
 */
const badgeOf = ({ id, last_message, my_unread_count = 0 }: Conversation) =>
  `${id}: ${unreadText(my_unread_count)} unread, "${last_message?.message}"`;
