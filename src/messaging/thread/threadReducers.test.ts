import type { UnknownAction } from '@reduxjs/toolkit';

import { chatActions as thread, chatReducer } from '@/messaging/chatSlice';
import type { ChatRow } from '@/messaging/chatTypes';

import { storedRow, storedRows } from './testRows';

const threadId = 'g';
const newest = (messages: ChatRow[], hasMore: boolean, heldUntil?: ChatRow) =>
  thread.setMessageHistory({ threadId, messages, hasMore, heldUntil });
const live = (message: ChatRow) => thread.appendMessage({ threadId, message });
const pending = storedRow(2, { id: 'local_1', unique_hash: 'local_1', _local_id: 'local_1', message: 'unsent' });
const add = thread.addOptimistic({ threadId, message: pending });

function after(...actions: UnknownAction[]) {
  const state = actions.reduce(chatReducer, { byGroup: {} }).byGroup[threadId];
  return { ...state, texts: state?.messages.map(({ message }) => message).join(' ') };
}

it.each([
  ['joins the held rows, which may have changed', [newest(storedRows(3, 5), true)], '3 4 5'],
  ['leaves a gap', [newest(storedRows(6, 7), true)], '6 7'],
  ['leaves a gap that a live row only seems to close', [live(storedRow(6)), newest(storedRows(6, 7), true)], '6 7'],
  ['leaves a gap above an unsent row', [add, newest(storedRows(6, 7), true)], 'unsent 6 7'],
  ['lacks deleted rows', [newest([storedRow(2)], false, storedRow(3))], '2'],
  ['is older than a live row', [live(storedRow(4)), newest(storedRows(2, 3), true, storedRow(3))], '2 3 4'],
])('leaves no hole when the newest page %s', (_case, actions, texts) => {
  expect(after(newest(storedRows(1, 3), false), ...actions).texts).toBe(texts);
});

it('drops an older page that no longer joins the thread', () => {
  const older = thread.prependOlderMessages({
    threadId,
    messages: storedRows(1, 2),
    hasMore: false,
    beforeId: storedRow(3).id,
  });
  expect(after(newest(storedRows(3, 4), true), older)).toMatchObject({ texts: '1 2 3 4', hasMore: false });
  expect(after(newest(storedRows(3, 4), true), newest(storedRows(8, 9), true), older)).toMatchObject({
    texts: '8 9',
    hasMore: true,
  });
});

it('leaves a row that is confirmed late to its own page, so that paging passes over nothing', () => {
  const confirm = thread.confirmOptimistic({ threadId, localId: 'local_1', message: storedRow(2) });
  expect(after(add, newest(storedRows(6, 7), true), confirm).texts).toBe('6 7');
  expect(after(add, newest(storedRows(6, 7), false), confirm).texts).toBe('2 6 7');
});

it('keeps one copy of a sent row, whichever way and order it is confirmed in', () => {
  const message = storedRow(3, { client_message_id: 'local_1' });
  const ways = [
    live(message),
    newest([message], false),
    thread.confirmOptimistic({ threadId, localId: 'local_1', message }),
  ];
  for (const first of ways) for (const second of ways) expect(after(add, first, second).texts).toBe('3');
});

it('cuts a long thread to its newest 500 rows, but never an unsent one', () => {
  const { messages, hasMore } = after(newest(storedRows(1, 502), false), add, live(storedRow(503)));
  expect([messages?.length, messages?.[0]?.message, messages?.[1]?.message, hasMore]).toEqual([
    501,
    'unsent',
    '4',
    true,
  ]);
});

it('cuts nothing under a reader of older rows, or while a page of them is on its way', () => {
  const readBack = (isReadBack: boolean) => thread.setReadBack({ threadId, isReadBack });
  const reading = [newest(storedRows(1, 600), false), readBack(true), live(storedRow(601))];
  expect(after(...reading).messages).toHaveLength(601);
  expect(after(...reading, readBack(false)).messages).toHaveLength(500);
  const loading = thread.setLoadingOlder({ threadId, loading: true });
  expect(after(newest(storedRows(1, 600), false), loading, live(storedRow(601))).messages).toHaveLength(601);
});
