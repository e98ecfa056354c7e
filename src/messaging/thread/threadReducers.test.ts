import type { UnknownAction } from '@reduxjs/toolkit';

import { chatActions as thread, chatReducer } from '@/messaging/chatSlice';
import type { ChatRow } from '@/messaging/chatTypes';

import { storedRow, storedRows } from './testRows';

const threadId = 'g';
const newest = (messages: ChatRow[], hasMore: boolean) => thread.setMessageHistory({ threadId, messages, hasMore });
const live = (message: ChatRow) => thread.appendMessage({ threadId, message });
const pending = storedRow(2, { id: 'local_1', unique_hash: 'local_1', _local_id: 'local_1', message: 'unsent' });
const add = thread.addOptimistic({ threadId, message: pending });

function after(...actions: UnknownAction[]) {
  const state = actions.reduce(chatReducer, { byGroup: {} }).byGroup[threadId];
  return { ...state, texts: state?.messages.map(({ message }) => message).join(' ') };
}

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
  const count = (change: 1 | -1) => thread.countReadersBack({ threadId, change });
  const reading = [newest(storedRows(1, 600), false), count(1), count(1), count(-1), live(storedRow(601))];
  expect(after(...reading).messages).toHaveLength(601);
  expect(after(...reading, count(-1), live(storedRow(602))).messages).toHaveLength(500);
  const loading = thread.setLoadingOlder({ threadId, loading: true });
  expect(after(newest(storedRows(1, 600), false), loading, live(storedRow(601))).messages).toHaveLength(601);
});
