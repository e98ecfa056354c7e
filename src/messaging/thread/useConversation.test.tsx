/*
 * Runs the conversation hook, and in later tests the conversation list beside it, against a fake
 * service and a fake socket. A test mounts the hooks, swaps a route or holds an answer back with
 * `deferred`, sends socket events, moves the clock, and then compares the rows, the unread counts
 * or the recorded requests. The order of these steps is the point of most cases: an answer is
 * released only after the event that it must not undo. The list and the thread share one store, so
 * what one of them loads or marks shows in the other.
 */
import { useState } from 'react';

import { messageOf } from '@/core/api/messageOf';
import { cacheSet } from '@/core/device/appCache';
import { deferred } from '@/core/testing/deferred';
import { type FakeRequest, type FakeRoutes, loseAnswer, noAnswer, rawReply, refusal } from '@/core/testing/fakeService';
import { renderScreenHook } from '@/kit/testing/renderScreen';
import type { ChatPostBody } from '@/messaging/chatTypes';
import { useConversationEvents } from '@/messaging/useConversationEvents';
import { useConversations } from '@/messaging/useConversations';

import { storedRow, storedRows } from './testRows';
import { useConversation } from './useConversation';

/** The list, with the events for which the signed-in area's layout listens. */
function useList() {
  useConversationEvents();
  return useConversations();
}

type Thread = ReturnType<typeof useConversation>;

/**
 * Route keys are the method and the path, and a test that overrides one must use the same string.
 * The id `c` is fixed here, so `open` and `hear` work on this one conversation.
 */
const GET = 'GET /v1/conversations/c/messages';
const POST = 'POST /v1/conversations/c/messages';
const RECORD = 'GET /v1/conversations/c';

/**
 * Gives a route handler and not a promise: each request gets its own rejection, and the route goes
 * on failing until a test replaces it.
 */
const fails = (reply: unknown) => () => Promise.reject(reply);
const bodyOf = ({ body }: FakeRequest) => body as ChatPostBody;

/**
 * Mounts conversation `c` with rows 1 to 3 loaded. The caller's routes are spread last, so they
 * replace the defaults under the same key.
 */
async function open(routes: FakeRoutes = {}) {
  let stored = 100;
  // Numbers start at 101, so a sent row sorts after the loaded ones. The body is copied into the
  // row, and with it the `client_message_id` by which the local row finds its stored one.
  const store = (request: FakeRequest) => storedRow((stored += 1), { ...(bodyOf(request) as object), user_id: 'ada' });
  const app = await renderScreenHook(() => useConversation('c'), {
    routes: { [GET]: { messages: storedRows(1, 3) }, [POST]: store, ...routes },
  });
  const { result } = app;
  return {
    ...app,
    store,
    // A row with a status reads as text and status, such as `A:failed`; a stored row is its text
    // alone. One comparison thus covers order, content and state.
    texts: () => result.current.messages.map(({ message, _status }) => (_status ? `${message}:${_status}` : message)),
    posted: () => app.service.sent(POST).map(bodyOf),
    // The rejection is swallowed, so tests of failing sends judge by the rows and the posted
    // bodies.
    send: (...message: Parameters<typeof result.current.sendMessage>) =>
      app.after(() => result.current.sendMessage(...message).catch(() => undefined)),
    hear: (event: string, payload: object) =>
      app.receive(`conversation:${event}`, { conversation_id: 'c', ...payload }),
    async reconnect() {
      await app.receive('disconnect');
      await app.receive('connect');
    },
  };
}

// Row 6 arrives live while 4 and 5 are still unknown, so the thread has a hole until the catch-up
// succeeds.
it('puts off the catch-up after an early reconnect, which brings what came, changed and went, and tries again', async () => {
  const app = await open();
  app.service.routes[GET] = fails(noAnswer());
  await app.reconnect();
  await app.hear('message-added', storedRow(6));
  // The one request is that of the opening; the catch-up has not been sent yet.
  expect(app.service.sent(GET)).toHaveLength(1);
  await app.pass(3000);
  expect([app.texts(), app.result.current.stale]).toEqual([['1', '2', '3', '6'], true]);
  // This page covers the held range without row 2, so 2 must go, 3 takes its new text, and 4 and 5
  // fill the hole before 6.
  app.service.routes[GET] = { messages: [storedRow(1), storedRow(3, { message: 'edited' }), ...storedRows(4, 6)] };
  await app.pass(1500);
  expect([app.texts(), app.result.current.stale]).toEqual([['1', 'edited', '4', '5', '6'], false]);
});

it('asks again for what was missed while the service is busy, but not for ever when it refuses', async () => {
  const app = await open();
  const hour = async () => {
    const before = app.service.sent(GET).length;
    // Goes minute by minute, so that a timer set by the answer of one step can fire in a later
    // one.
    for (let minute = 0; minute < 60; minute += 1) await app.pass(60_000);
    return app.service.sent(GET).length - before;
  };
  app.service.routes[GET] = fails(rawReply(503, ''));
  await app.reconnect();
  await app.pass(10_000);
  app.service.routes[GET] = { messages: storedRows(1, 4) };
  // The service recovers after ten seconds. One more request in the whole hour shows that the
  // retry succeeded and that success ended the retries.
  expect([await hour(), app.texts()]).toEqual([1, ['1', '2', '3', '4']]);
  app.service.routes[GET] = fails(refusal('Not a member', {}, 403));
  await app.reconnect();
  // The one request is the catch-up itself. A 403 will not change by waiting, so nothing may
  // follow it.
  expect(await hour()).toBe(1);
});

it('leaves no hole when more was missed than one page holds', async () => {
  const app = await open();
  // With rows 1 to 3 held, this page says nothing of 4 to 7. Keeping the old rows would show 3
  // directly before 8, so they are dropped and can be loaded again as history.
  app.service.routes[GET] = { messages: storedRows(8, 9), has_more: true };
  await app.reconnect();
  await app.pass(3000);
  expect(app.texts()).toEqual(['8', '9']);
});

it('leaves a reader of older rows where they are, with all that was missed, unless that is a great many rows', async () => {
  let last = 6;
  // Serves ten rows that end just before the cursor, or at `last` without one. For `before_id`
  // m0027 the end is 26, which gives rows 17 to 26 and `has_more`; an end of 10 or less reaches
  // row 1 and gives none.
  const page = ({ query }: FakeRequest) => {
    const end = query.before_id ? Number(query.before_id.slice(1)) - 1 : last;
    return { messages: storedRows(Math.max(1, end - 9), end), has_more: end > 10 };
  };
  const app = await open({ [GET]: page });
  // Marks the reader as away from the newest row, which makes `useThread` call `keepPlace`.
  // Without it a catch-up may drop the older rows, as in the test above.
  await app.after(() => app.result.current.setReadBack(true));
  const held = () => [app.result.current.messages[0], app.result.current.messages.at(-1)].map((row) => row?.message);
  // After 30 missed rows the newest is 36, and the pages are followed back until they meet the
  // held rows, so row 1 stays. After 900 more the newest is 936, and only 397 to 936 are held: 540
  // rows, or 54 pages of ten.
  for (const [missed, rows] of [
    [30, ['1', '36']],
    [900, ['397', '936']],
  ] as const) {
    last += missed;
    await app.reconnect();
    await app.pass(3000);
    expect(held()).toEqual(rows);
    // A live row must still attach at the end after the catch-up, whether the older rows were kept
    // or cut.
    await app.hear('message-added', storedRow(last + 1));
    expect(held()[1]).toBe(String(last + 1));
  }
});

it('asks for the newest page once when it opens', async () => {
  const app = await open();
  // Opening both loads a page and joins the room, and a join can ask for a catch-up. Ten seconds
  // are well beyond the three within which the reconnect tests see theirs.
  await app.pass(10_000);
  expect(app.service.sent(GET)).toHaveLength(1);
});

it('keeps what was heard and sent while a slow page was on its way', async () => {
  const page = deferred<unknown>();
  const app = await open({ [GET]: () => page.promise });
  // No row is held yet, so the edit and the delete have nothing to act on. They must be remembered
  // and applied to the page, which still carries the old text of 1 and the deleted row 2.
  await app.hear('message-edited', { message_id: storedRow(1).id, message: 'edited' });
  await app.hear('message-deleted', { message_id: storedRow(2).id });
  await app.hear('message-added', storedRow(4));
  await app.send('sent');
  await app.after(() => page.resolve({ messages: storedRows(1, 3) }));
  expect(app.texts()).toEqual(['edited', '3', '4', 'sent']);
});

it('keeps a delete when a page comes that was asked for before the chat was left and opened again', async () => {
  const page = deferred<unknown>();
  const app = await renderScreenHook(
    () => {
      // The id is state inside the hook, so one mounted screen can leave the chat and come back
      // while the first request is still open.
      const [id, open] = useState('c');
      return { open, thread: useConversation(id) };
    },
    { routes: { [GET]: () => page.promise, 'POST /v1/conversations/c/read': {} } },
  );
  // Only a change in between makes the second page a request of its own.
  await app.after(() => app.result.current.thread.markRead(storedRow(3).id));
  await app.after(() => app.result.current.open('other'));
  // The second opening gets its answer at once, and the first page stays unanswered until after
  // the delete.
  app.service.routes[GET] = { messages: storedRows(1, 3) };
  await app.after(() => app.result.current.open('c'));
  await app.receive('conversation:message-deleted', { conversation_id: 'c', message_id: storedRow(2).id });
  // The older page still lists row 2. Taking it as news would bring the deleted row back.
  await app.after(() => page.resolve({ messages: storedRows(1, 3) }));
  expect(app.result.current.thread.messages.map(({ message }) => message)).toEqual(['1', '3']);
});

it('shows the saved page as stale when the first load fails, and an error without one', async () => {
  const app = await open({ [GET]: fails(noAnswer()) });
  expect(app.result.current).toMatchObject({ error: "Couldn't load this conversation.", messages: [] });
  // Only the row that can be read comes back from the saved page; the broken one is left out and
  // does not spoil the rest.
  await cacheSet('chat:dm:c', [storedRow(1), { broken: true }]);
  await app.after(app.result.current.refresh);
  expect([app.texts(), app.result.current.stale, app.result.current.error]).toEqual([['1'], true, null]);
});

// Each of these failures may pass by itself, so the row keeps its place at the head of the queue
// and later rows wait behind it. A refusal such as the muted one is final for that row and blocks
// nobody.
it.each([
  ['an unanswered one', noAnswer()],
  ['one that waits for a new token', refusal('', { token_expired: true }, 401)],
  ['one that waits for the end of a rate limit', refusal('Too many requests', { rate_limited: true }, 429)],
])('lets no row overtake %s, resends under the first id, and leaves a refused row for Retry', async (_, failure) => {
  const app = await open({ [POST]: fails(rawReply(403, { code: 'chat_muted', message: 'Muted' })) });
  await app.send('refused');
  app.service.routes[POST] = fails(failure);
  await app.send('A');
  await app.send('B');
  // Index 1 is the first post of A, as index 0 is the refused row.
  await app.after(() => app.result.current.retryFailed(app.posted()[1]?.client_message_id ?? ''));
  // A is posted by its own send, again when B is sent, and again by the retry. B is never posted,
  // since A has not got through.
  expect(app.posted().map(({ message }) => message)).toEqual(['refused', 'A', 'A', 'A']);
  expect(app.texts().slice(3)).toEqual(['refused:failed', 'A:failed', 'B:failed']);

  app.service.routes[POST] = app.store;
  await app.send('C');
  // Seven posts carry four ids, one for each text. The repeated posts of A share one, by which the
  // service can tell a repeat from a new message.
  expect(new Set(app.posted().map(({ client_message_id }) => client_message_id)).size).toBe(4);
  // Sending C first drains A and B in their order. The refused row is not sent along and stays
  // last until someone retries it.
  expect(app.texts()).toEqual(['1', '2', '3', 'A', 'B', 'C', 'refused:failed']);
});

it('trims the text with its mentions, quotes the original at once, and never sends a local id as the reply', async () => {
  const answer = deferred<unknown>();
  const app = await open({ [POST]: () => answer.promise });
  const mention = { type: 'mention', user_id: 'kofi', username_at_send: 'kofi' } as const;
  await app.send('  @kofi hi ', { entities: [{ ...mention, start: 2, end: 7 }] });
  const localId = app.posted()[0]?.client_message_id;
  expect(app.posted()[0]).toMatchObject({ message: '@kofi hi', entities: [{ start: 0, end: 5 }] });

  app.service.routes[POST] = fails(noAnswer());
  // The original has only its local id, because its post is unanswered. The quote is therefore
  // made from the local row.
  await app.send('reply', { replyToId: localId });
  expect(app.result.current.messages.at(-1)?.reply_to_snapshot).toEqual({
    user_id: 'ada',
    message_excerpt: '@kofi hi',
  });
  await app.after(() => answer.resolve(storedRow(9, { user_id: 'ada', client_message_id: localId })));
  // The reply waited for the answer to the first post, which names the stored id. The local id
  // would mean nothing to the service as a reply target.
  expect(app.posted()[1]).toMatchObject({ message: 'reply', reply_to_id: storedRow(9).id });
});

it('puts a row back when its edit or delete fails, and discards a failed row without a request', async () => {
  const row = `/v1/conversation-messages/${storedRow(2).id}`;
  const app = await open({
    [`PATCH ${row}`]: fails(refusal('No')),
    [`DELETE ${row}`]: fails(noAnswer()),
    [POST]: fails(refusal('No')),
  });
  const onFailure = jest.fn();
  await app.after(() => app.result.current.editMessage(storedRow(2).id, 'new').catch(onFailure));
  // Compares the whole row, so a leftover status or a changed field of the failed edit would show
  // as well.
  expect([onFailure.mock.calls.length, app.result.current.messages[1]]).toEqual([1, storedRow(2)]);
  onFailure.mockClear();
  await app.send('failed');
  // Deletes row 2, whose request gets no answer, and the failed local row. The service never
  // stored the latter, so it goes without a request and without a failure.
  for (const { id } of app.result.current.messages.filter(({ message }) => ['2', 'failed'].includes(message))) {
    await app.after(() => app.result.current.deleteMessage(id).catch(onFailure));
  }
  expect(app.texts()).toEqual(['1', '2', '3']);
  expect(onFailure).toHaveBeenCalledTimes(1);
  expect(app.service.requests.filter(({ route }) => route.startsWith('DELETE'))).toHaveLength(1);
});

// The refusal would normally put the row back. The live event has already confirmed that it is
// gone, so there is nothing to restore.
it('keeps a message deleted that a moderator deletes before its author, who is then refused', async () => {
  const answer = deferred<unknown>();
  const app = await open({ [`DELETE /v1/conversation-messages/${storedRow(2).id}`]: () => answer.promise });
  await app.after(() => app.result.current.deleteMessage(storedRow(2).id));
  await app.hear('message-deleted', { message_id: storedRow(2).id });
  await app.after(() => answer.reject(refusal('Not found')));
  expect(app.texts()).toEqual(['1', '3']);
});

it('keeps an edit that was told live when its own answer is lost and nothing can be loaded', async () => {
  const answer = deferred<unknown>();
  const app = await open({ [`PATCH /v1/conversation-messages/${storedRow(2).id}`]: () => answer.promise });
  app.service.routes[GET] = fails(noAnswer());
  await app.after(() => app.result.current.editMessage(storedRow(2).id, 'new'));
  // The event is the only proof that the edit was made, as both its answer and any look at the
  // page fail. The rollback must leave the confirmed text alone.
  await app.hear('message-edited', { message_id: storedRow(2).id, message: 'new' });
  await app.after(() => answer.reject(noAnswer()));
  await app.pass(60_000);
  expect(app.texts()).toEqual(['1', 'new', '3']);
});

it('keeps the oldest held row, before which there are more, when its edit and its delete are refused', async () => {
  const row = `/v1/conversation-messages/${storedRow(1).id}`;
  const refused = fails(refusal('No'));
  // `has_more` makes row 1 the lower edge of what is held. A row put back at this edge still
  // belongs to the range and must not be taken for one that was cut off.
  const page = { messages: storedRows(1, 3), has_more: true };
  const app = await open({ [GET]: page, [`PATCH ${row}`]: refused, [`DELETE ${row}`]: refused });
  await app.after(() => app.result.current.editMessage(storedRow(1).id, 'new').catch(() => undefined));
  expect(app.texts()).toEqual(['1', '2', '3']);
  await app.after(() => app.result.current.deleteMessage(storedRow(1).id).catch(() => undefined));
  expect(app.texts()).toEqual(['1', '2', '3']);
});

// `stored` is the page as the service would hold it had the change been made. A lost answer leaves
// the outcome open, so the thread compares the row with this page before it reports success or
// failure.
it.each([
  {
    change: 'PATCH /v1/conversation-messages/m0002',
    make: (thread: Thread) => thread.editMessage('m0002', 'new'),
    stored: [storedRow(1), storedRow(2, { message: 'new' })],
  },
  {
    change: 'DELETE /v1/conversation-messages/m0002',
    make: (thread: Thread) => thread.deleteMessage('m0002'),
    stored: [storedRow(1)],
  },
  {
    change: 'POST /v1/chat/appeals',
    make: (thread: Thread) => thread.askReview(storedRow(2)),
    stored: [storedRow(1), storedRow(2, { moderation: { removed: true, appeal: 'pending' } })],
  },
  {
    change: 'POST /v1/conversation-messages/m0002/reactions',
    make: (thread: Thread) => thread.toggleReaction('m0002', '🔥'),
    stored: [storedRow(1), storedRow(2, { reaction_summary: { '🔥': 1 }, your_reactions: ['🔥'] })],
  },
])('looks at the row when the answer to $change is lost', async ({ change, make, stored }) => {
  const cases = [
    [{ messages: stored }, 'made'],
    [fails(noAnswer()), "We couldn't confirm that. Check how it stands now before trying again."],
  ] as const;
  // The first round finds the change in the page and resolves. In the second the page cannot be
  // loaded either, so the caller gets a message that claims neither outcome.
  for (const [rows, outcome] of cases) {
    const app = await open();
    const onEnd = jest.fn();
    loseAnswer(app.service.routes, change, { [GET]: rows });
    await app.after(() =>
      make(app.result.current).then(
        () => onEnd('made'),
        (failure) => onEnd(messageOf(failure)),
      ),
    );
    expect(onEnd).toHaveBeenCalledWith(outcome);
    if (outcome === 'made') expect(app.result.current.messages[1]?.your_reactions).toEqual(stored[1]?.your_reactions);
    // The cursor is the row after the changed one, so the page ends with m0002 if it is still
    // stored. This finds the row however far back it lies.
    expect(app.service.sent(GET).at(-1)?.query).toEqual({ before: storedRow(3).created, before_id: 'm0003' });
  }
});

it('keeps a message deleted when the answer to its post comes after that', async () => {
  const answer = deferred<unknown>();
  const app = await open({
    [POST]: () => answer.promise,
    [`DELETE /v1/conversation-messages/${storedRow(4).id}`]: {},
  });
  await app.send('sent');
  const stored = storedRow(4, { user_id: 'ada', client_message_id: app.posted()[0]?.client_message_id });
  // The event brings the stored row before the post is answered. The shared `client_message_id`
  // joins it to the local row, so there is one row to delete and the late answer must not add it
  // again.
  await app.hear('message-added', stored);
  await app.after(() => app.result.current.deleteMessage(stored.id));
  await app.after(() => answer.resolve(stored));
  expect(app.texts()).toEqual(['1', '2', '3']);
});

it('leaves no gap when a delete fails after the rows around it were cut off', async () => {
  const answer = deferred<unknown>();
  const app = await open({ [`DELETE /v1/conversation-messages/${storedRow(2).id}`]: () => answer.promise });
  await app.after(() => app.result.current.deleteMessage(storedRow(2).id).catch(() => undefined));
  // The refresh cuts the thread to rows 8 and 9 while the delete of row 2 is open. Putting 2 back
  // would place it before 8 with 3 to 7 absent.
  app.service.routes[GET] = { messages: storedRows(8, 9), has_more: true };
  await app.after(app.result.current.refresh);
  await app.after(() => answer.reject(refusal('No')));
  expect(app.texts()).toEqual(['8', '9']);
});

it('throttles its typing signals, and forgets a typist whose stop signal is lost', async () => {
  const app = await open();
  await app.hear('typing', { user_id: 'kofi', is_typing: true });
  for (let second = 0; second < 4; second += 1) {
    app.result.current.notifyTyping(true);
    await app.pass(1000);
  }
  // Four seconds after the one signal the typist is still shown; three seconds later, with no stop
  // signal, they are gone.
  expect(app.result.current.typingUserIds).toEqual(['kofi']);
  await app.pass(3000);
  expect(app.result.current.typingUserIds).toEqual([]);
  const signals = app.connection.sent.filter(({ event }) => event === 'conversation:typing');
  // Four calls a second apart make two `true` signals. The closing `false` is sent without a call,
  // once the calls have ceased.
  expect(signals).toMatchObject([true, true, false].map((is_typing) => ({ payload: { is_typing } })));
});

it('sends one mark at a time, for the newest row, and lets the receipts of a group change nothing', async () => {
  const marks = ['delivered', 'read'].map((mark) => `POST /v1/conversations/c/${mark}`);
  const app = await open({
    ...Object.fromEntries(marks.map((mark) => [mark, {}])),
    'GET /v1/conversations/c': { conversation: { id: 'c', participants: [{ user_id: 'kofi' }] } },
  });
  for (let n = 4; n < 9; n += 1) {
    await app.hear('message-added', storedRow(n));
    await app.after(() => app.result.current.markRead(storedRow(n).id));
  }
  await app.pass(1000);
  // Row 4 is sent at once. Rows 5 to 8 come in while marks are held back, and as a mark covers
  // everything up to its row, only 8 is sent.
  const upTo = [4, 8].map((n) => ({ up_to_message_id: storedRow(n).id }));
  for (const mark of marks) expect(app.service.sent(mark).map(({ body }) => body)).toEqual(upTo);

  // The record has no `direct` type, so receipts of others are dropped before they reach the
  // store. An unchanged render count proves it.
  const renders = app.results.length;
  await app.hear('read', { user_id: 'kofi', last_read_message_id: storedRow(8).id });
  await app.hear('delivered', { user_id: 'kofi', last_delivered_message_id: storedRow(8).id });
  expect(app.results).toHaveLength(renders);
});

it('counts a live message, and moves its conversation up', async () => {
  const conversations = [{ id: 'quiet' }, { id: 'busy', last_message_at: storedRow(1).created }];
  const app = await renderScreenHook(useList, {
    routes: { 'GET /v1/conversations': { conversations } },
  });
  // `ada` is the signed-in user, whose own message is not unread to her, so two events leave a
  // count of 1.
  for (const sender_user_id of ['kofi', 'ada']) {
    await app.receive('user:conversation-message-preview', {
      conversation_id: 'quiet',
      sender_user_id,
      preview: storedRow(2),
    });
  }
  expect(app.result.current.conversations).toMatchObject([{ id: 'quiet', my_unread_count: 1 }, { id: 'busy' }]);
});

it('keeps what live events told while an older list was on its way', async () => {
  const chat = (id: string, last = 1, my_unread_count = 0) => ({
    id,
    my_unread_count,
    last_message_at: storedRow(last).created,
  });
  const LIST = 'GET /v1/conversations';
  const app = await renderScreenHook(useList, {
    routes: { [LIST]: { conversations: [chat('busy'), chat('cut'), chat('left')] } },
  });
  const hear = (conversation_id: string, n: number) =>
    app.receive('user:conversation-message-preview', {
      conversation_id,
      sender_user_id: 'kofi',
      preview: storedRow(n),
    });
  // Heard before the refresh is asked for, so the answer already takes account of it and its count
  // must not be added again.
  await hear('cut', 4);
  const answer = deferred<unknown>();
  app.service.routes[LIST] = () => answer.promise;
  await app.after(app.result.current.refresh);
  await hear('busy', 8);
  await hear('busy', 9);
  await hear('cut', 6);
  await app.receive('user:conversation-updated', { kind: 'updated', conversation: chat('new') });
  await app.receive('user:conversation-updated', { kind: 'left', conversation_id: 'left' });
  // In the one chat two older messages were missed before the request left, and the service answered between the two new
  // ones. In the other the first message was deleted unheard.
  await app.after(() => answer.resolve({ conversations: [chat('busy', 8, 3), chat('cut'), chat('left')] }));
  // For `busy` the answer counts 3 up to row 8, and row 9 is newer, which makes 4. For `cut` the
  // answer counts 0, and only row 6 was heard after the request left, which makes 1. `new` stays
  // although the answer lacks it, and `left` stays away although the answer has it.
  expect(app.result.current.conversations).toMatchObject([
    { id: 'busy', my_unread_count: 4, last_message: { message: '9' } },
    { id: 'cut', my_unread_count: 1, last_message: { message: '6' } },
    { id: 'new' },
  ]);
});

it.each(['GET /v1/conversations', 'GET /v1/conversations/c'])(
  'keeps a conversation read when an older answer of %s comes after the read mark',
  async (late) => {
    const conversation = {
      id: 'c',
      my_unread_count: 3,
      last_message_at: storedRow(3).created,
      participants: [{ user_id: 'ada' }, { user_id: 'kofi' }],
    };
    const answer = deferred<unknown>();
    const app = await renderScreenHook(() => ({ list: useList(), thread: useConversation('c') }), {
      routes: {
        [GET]: { messages: storedRows(1, 3) },
        'GET /v1/conversations': { conversations: [conversation] },
        'GET /v1/conversations/c': { conversation },
        // Placed after the two routes so that it replaces the one under test. The other still
        // answers, which is how the list knows the count of 3 in both cases.
        [late]: () => answer.promise,
        'POST /v1/conversations/c/read': {},
      },
    });
    expect(app.result.current.list.conversations).toMatchObject([{ my_unread_count: 3 }]);
    await app.after(() => app.result.current.thread.markRead(storedRow(3).id));
    // One answer has both shapes, so it suits whichever route is late.
    await app.after(() => answer.resolve({ conversation, conversations: [conversation] }));
    expect(app.result.current.list.conversations).toMatchObject([{ my_unread_count: 0 }]);
  },
);

it("drops a deleted last message from the preview also when a receipt came during the list's load", async () => {
  const participants = [{ user_id: 'ada' }, { user_id: 'kofi' }];
  const [left, deleted] = [1, 2].map((n) => ({
    id: 'c',
    type: 'direct',
    participants,
    last_message: storedRow(n),
    last_message_at: storedRow(n).created,
  }));
  const list = 'GET /v1/conversations';
  const app = await renderScreenHook(() => ({ list: useList(), thread: useConversation('c') }), {
    routes: { [list]: { conversations: [deleted] }, [RECORD]: { conversation: deleted } },
  });
  const answer = deferred<unknown>();
  app.service.routes[list] = () => answer.promise;
  await app.after(() => void app.result.current.list.refresh());
  // The receipt changes the record in the store while the list is loading, but says nothing of the
  // last message. It must not make the thread treat its older preview as newer than the answer.
  await app.receive('conversation:read', { conversation_id: 'c', user_id: 'kofi', last_read_message_id: 'm1' });
  await app.after(() => answer.resolve({ conversations: [left] }));
  expect(app.result.current.list.conversations).toMatchObject([{ last_message: { message: '1' } }]);
});

it.each(['GET /v1/conversations', 'GET /v1/conversations/c'])(
  'keeps a receipt when an older answer of %s comes after it',
  async (late) => {
    const conversation = { id: 'c', type: 'direct', participants: [{ user_id: 'ada' }, { user_id: 'kofi' }] };
    const routes = { 'GET /v1/conversations': { conversations: [conversation] }, [RECORD]: { conversation } };
    const answer = deferred<unknown>();
    const app = await renderScreenHook(() => ({ list: useList(), thread: useConversation('c') }), { routes });
    // Replaced only after mounting, so the load that follows the reconnect is the one that hangs.
    app.service.routes[late] = () => answer.promise;
    await app.receive('disconnect');
    await app.receive('connect');
    await app.receive('conversation:read', { conversation_id: 'c', user_id: 'kofi', last_read_message_id: 'm1' });
    await app.after(() => answer.resolve({ conversation, conversations: [conversation] }));
    expect(app.result.current.thread.conversation?.participants?.at(1)).toMatchObject({ last_read_message_id: 'm1' });
  },
);

it('keeps the preview and the count of a chat whose last message was deleted while the list was on its way', async () => {
  const [read, unread] = [1, 2].map((n) => ({
    id: 'c',
    last_message: storedRow(n),
    last_message_at: storedRow(n).created,
    my_unread_count: n - 1,
  }));
  const list = 'GET /v1/conversations';
  const app = await renderScreenHook(useList, { routes: { [list]: { conversations: [read] } } });
  const answer = deferred<unknown>();
  app.service.routes[list] = () => answer.promise;
  await app.after(() => void app.result.current.refresh());
  // Unlike a receipt, this event carries the whole conversation, so its preview and count are
  // newer than those in the pending answer, which still has the deleted row 2.
  await app.receive('user:conversation-updated', { kind: 'updated', conversation: read });
  await app.after(() => answer.resolve({ conversations: [unread] }));
  expect(app.result.current.conversations).toMatchObject([{ last_message: { message: '1' }, my_unread_count: 0 }]);
});

it('stays locked when an older record comes after the lock', async () => {
  const answer = deferred<unknown>();
  const app = await open({ [RECORD]: () => answer.promise });
  // The `locked` event carries no record; it only makes the hook reload it. The reload gets this
  // answer, while the request of the opening is still unanswered.
  app.service.routes[RECORD] = { conversation: { id: 'c', locked: true } };
  await app.hear('locked', {});
  await app.after(() => answer.resolve({ conversation: { id: 'c', locked: false } }));
  expect(app.result.current.conversation).toMatchObject({ locked: true });
});

it('clears with a read mark only the messages that it covers, and tries a lost mark again', async () => {
  const conversations = [{ id: 'c', my_unread_count: 3, last_message_at: storedRow(3).created }];
  const READ = 'POST /v1/conversations/c/read';
  const answer = deferred<unknown>();
  const app = await renderScreenHook(() => ({ list: useList(), thread: useConversation('c') }), {
    routes: { [GET]: { messages: storedRows(1, 3) }, 'GET /v1/conversations': { conversations } },
  });
  const unread = () => app.result.current.list.conversations[0]?.my_unread_count;
  const hear = (n: number) =>
    app.receive('user:conversation-message-preview', {
      conversation_id: 'c',
      sender_user_id: 'kofi',
      preview: storedRow(n),
    });

  app.service.routes[READ] = fails(noAnswer());
  await app.after(() => app.result.current.thread.markRead(storedRow(3).id));
  app.service.routes[READ] = () => answer.promise;
  // Long enough for the failed mark to be sent again; this second request hangs until message 4
  // has come.
  await app.pass(2000);
  await hear(4);
  await app.after(() => answer.resolve({}));
  // The mark covers rows up to 3, so of the messages counted only number 4 stays unread.
  expect([app.service.sent(READ).length, unread()]).toEqual([2, 1]);
  // The news of a message can come after the message has been read.
  await hear(3);
  expect(unread()).toBe(1);
});

it("does not bring a chat back when its record's answer comes after the player was removed", async () => {
  const conversation = { id: 'c' };
  const answer = deferred<unknown>();
  const app = await renderScreenHook(() => ({ list: useList(), thread: useConversation('c') }), {
    routes: {
      [GET]: { messages: [] },
      'GET /v1/conversations': { conversations: [conversation] },
      [RECORD]: { conversation },
    },
  });
  app.service.routes[RECORD] = () => answer.promise;
  // Starts a reload of the record, which is still open when the player is removed. Its answer must
  // not insert the conversation again.
  await app.receive('conversation:locked', { conversation_id: 'c' });
  await app.receive('user:conversation-updated', { kind: 'left', conversation_id: 'c' });
  await app.after(() => answer.resolve({ conversation }));
  expect(app.result.current.list.conversations).toEqual([]);
});
