import { original, type PayloadAction } from '@reduxjs/toolkit';

import { ProcessStatusEnum } from '@/core/enums';
import { absorbRow, byTime, isServerRow, mergePage, oldestCursor } from '@/messaging/chatRows';
import type { ChatRow, ReactionChange, RowContent } from '@/messaging/chatTypes';

export type ThreadState = {
  /** Oldest first. */
  readonly messages: ChatRow[];
  readonly status: ProcessStatusEnum;
  readonly error: string | null;
  /** A load failed, so the rows may lack recent changes. */
  readonly stale: boolean;
  /** The service has older rows. */
  readonly hasMore: boolean;
  readonly loadingOlder: boolean;
  /** How many of the screens that show the thread are scrolled away from its newest row. */
  readonly readersBack: number;
};

export type Threads = Record<string, ThreadState | undefined>;

export type FetchedPage = { readonly messages: readonly ChatRow[]; readonly hasMore: boolean };
type OfRow = { readonly messageId: string };
type OfLocalRow = { readonly localId: string };
type WithRow = { readonly message: ChatRow };

export const EMPTY_THREAD: ThreadState = {
  messages: [],
  status: ProcessStatusEnum.PROCESSING,
  error: null,
  stale: false,
  hasMore: false,
  loadingOlder: false,
  readersBack: 0,
};

/** A thread that stays open at its newest row keeps this many; older ones can be paged in again. */
const MAX_THREAD_ROWS = 500;

/** The reducers of a slice that holds chat threads. Every payload names its thread in `threadId`. */
export function threadReducers<State>(threadsOf: (state: State) => Threads, marksEdit: (row: ChatRow) => boolean) {
  function reducer<Payload = object>(change: (thread: ThreadState, payload: Payload) => Partial<ThreadState> | null) {
    return (state: State, { payload }: PayloadAction<Payload & { readonly threadId: string }>) => {
      const threads = threadsOf(state);
      // The plain record, so that a pass over 500 rows makes no 500 draft proxies.
      const thread = original(threads)?.[payload.threadId] ?? EMPTY_THREAD;
      const changed = change(thread, payload);
      if (changed) threads[payload.threadId] = { ...thread, ...changed };
    };
  }

  return {
    setMessageStreamStatus: reducer<{ status: ProcessStatusEnum }>((_thread, { status }) => ({ status })),
    /** The page replaces all stored rows: earlier ones may have changed or gone while nobody was listening. */
    setMessageHistory: reducer<FetchedPage>((thread, { messages, hasMore }) => ({
      status: ProcessStatusEnum.COMPLETED,
      error: null,
      stale: false,
      messages: mergePage(
        thread.messages.filter((row) => !isServerRow(row)),
        messages,
      ),
      hasMore,
    })),
    prependOlderMessages: reducer(withOlderPage),
    setLoadingOlder: reducer<{ loading: boolean }>((_thread, { loading }) => ({ loadingOlder: loading })),
    /** A load failed. The error shows when there is nothing else to show. */
    markStale: reducer<{ error: string }>(({ messages }, { error }) => ({
      status: ProcessStatusEnum.COMPLETED,
      ...(messages.some(isServerRow) ? { stale: true } : { error }),
    })),

    appendMessage: reducer<WithRow>((thread, { message }) => {
      const messages = withStored(thread, message);
      return messages && withoutOldest({ ...thread, messages });
    }),
    countReadersBack: reducer<{ change: 1 | -1 }>(({ readersBack }, { change }) => ({
      readersBack: readersBack + change,
    })),
    editMessage: reducer<OfRow & { message: string }>((thread, { messageId, message }) =>
      withRow(thread, messageId, (row) => ({ message, entities: [], is_edited: marksEdit(row) })),
    ),
    moderateMessage: reducer<OfRow & RowContent>((thread, { messageId, message, moderation, attachments, entities }) =>
      withRow(thread, messageId, () => ({ message, moderation, attachments, entities })),
    ),
    applyReactionDelta: reducer<OfRow & ReactionChange & { emoji: string; actorIsMe: boolean }>(
      (thread, { messageId, emoji, action, reaction_summary, actorIsMe }) =>
        withRow(thread, messageId, () => ({
          reaction_summary,
          ...(actorIsMe && { your_reactions: action === 'removed' ? [] : [emoji] }),
        })),
    ),
    deleteMessage: reducer<OfRow>((thread, { messageId }) => ({ messages: without(thread, messageId) })),
    /** Puts a row back as it was. While the row after it is held, no other can lie between them. */
    restoreMessage: reducer<WithRow & { nextId?: string }>((thread, { message, nextId }) => {
      const messages = without(thread, message.id);
      const isNextHeld = messages.some(({ id }) => id === nextId);
      const hasMore = thread.hasMore && !isNextHeld;
      return { messages: withStored({ ...thread, messages, hasMore }, message) ?? messages };
    }),

    /** A row that is sent again replaces its failed self. */
    addOptimistic: reducer<WithRow>((thread, { message }) => ({
      messages: [...without(thread, message.id), message].sort(byTime),
    })),
    confirmOptimistic: reducer<OfLocalRow & WithRow>((thread, { localId, message }) => {
      const messages = without(thread, localId);
      return { messages: withStored({ ...thread, messages }, message) ?? messages };
    }),
    failOptimistic: reducer<OfLocalRow & { error: string; refused: boolean }>((thread, { localId, error, refused }) =>
      withRow(thread, localId, () => ({ _status: 'failed', _send_error: error, _refused: refused })),
    ),
    removeOptimistic: reducer<OfLocalRow>((thread, { localId }) => ({ messages: without(thread, localId) })),
  };
}

function withOlderPage(thread: ThreadState, page: FetchedPage & { beforeId: string }) {
  // The row that the page ends at was dropped meanwhile, so the page no longer joins the thread.
  if (oldestCursor(thread.messages)?.before_id !== page.beforeId) return { loadingOlder: false };
  return { messages: mergePage(thread.messages, page.messages), hasMore: page.hasMore, loadingOlder: false };
}

/** Cuts a long thread, but never under the eyes of a reader of older rows, or while a page of them is on its way. */
function withoutOldest({ messages, readersBack, loadingOlder }: ThreadState): Partial<ThreadState> {
  if (readersBack > 0 || loadingOlder || messages.length <= MAX_THREAD_ROWS) return { messages };
  // An unsent row can't be paged in again, so it is never cut off.
  const firstKept = messages.length - MAX_THREAD_ROWS;
  return { messages: messages.filter((row, index) => index >= firstKept || row._local_id), hasMore: true };
}

/**
 * The rows with a stored one that came by itself, or null. One from before the oldest held row waits for its page: paging
 * goes on from the oldest row, and would pass over what lies between.
 */
function withStored({ messages, hasMore }: ThreadState, row: ChatRow): ChatRow[] | null {
  const oldest = messages.find(isServerRow);
  return hasMore && oldest && byTime(row, oldest) < 0 ? null : absorbRow(messages, row);
}

function withRow({ messages }: ThreadState, id: string, change: (row: ChatRow) => Partial<ChatRow>) {
  if (!messages.some((row) => row.id === id)) return null;
  return { messages: messages.map((row) => (row.id === id ? { ...row, ...change(row) } : row)) };
}

function without({ messages }: ThreadState, id: string): ChatRow[] {
  return messages.filter((row) => row.id !== id);
}
