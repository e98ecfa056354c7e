import { weakMapMemoize } from '@reduxjs/toolkit';

import type { RowPosition } from './chatRows';
import type { Conversation, MessagePreview } from './chatTypes';

/**
 * What is known of a chat's newest messages. The service counts the unread ones in the chat's record; the live channel
 * tells each message after that, and the player reads. The three overtake each other, so none of them changes a number:
 * `unreadOf` derives it. Messages are compared by when they were written, marks by the id of the message.
 */
export type Unread = {
  readonly counted: {
    readonly count: number;
    readonly newest?: MessagePreview | null;
    readonly until: string;
    /** The player's read mark at that time. */
    readonly readId: string;
  };
  readonly read: RowPosition;
  /** What came live after the newest counted message. */
  readonly arrived: Arrival[];
};

export type Arrival = { readonly preview: MessagePreview; readonly isMine: boolean };

export const NOTHING_HEARD: Unread = {
  counted: { count: 0, until: '', readId: '' },
  read: { id: '', created: '' },
  arrived: [],
};

/** The unread pills say "99+" from there on. */
const KEPT_ARRIVALS = 100;

/**
 * Takes the service's record of the chat. `before` is what was known when it was asked for: what had come live by then is
 * in the record or was deleted. A record that comes live was told in its turn, so for that one `before` is `held`, without a mark.
 */
export function answered(held: Unread, before: Unread, record: Conversation, myId: string): Unread {
  const { last_message: newest, last_message_at, my_unread_count: count = 0, participants } = record;
  const until = last_message_at ?? '';
  const me = participants?.find(({ user_id }) => user_id === myId);
  // Without its members the record is taken at its word.
  const told = me ? (me.last_read_message_id ?? '') : '\uffff';
  // The live channel has sent the record meanwhile, and tells everything after it. Only a later read mark shows that
  // this one was counted after that.
  if (held.counted !== before.counted && told <= held.counted.readId) return held;
  // The service puts a mark on a deleted message back to the one before, so its own may never reach the accepted one.
  const readId = told > before.read.id ? told : before.read.id;
  const isLater = (arrival: Arrival) => writtenAt(arrival) > until && !before.arrived.includes(arrival);
  return { ...held, counted: { count, newest, until, readId }, arrived: held.arrived.filter(isLater) };
}

/** Takes the news of one message. */
export function arrived(held: Unread, arrival: Arrival): Unread {
  if (writtenAt(arrival) <= held.counted.until) return held;
  return { ...held, arrived: [...held.arrived, arrival].slice(-KEPT_ARRIVALS) };
}

/** Takes a read mark that the service has accepted. */
export function read(held: Unread, mark: RowPosition): Unread {
  return mark.id > held.read.id ? { ...held, read: mark } : held;
}

export function unreadOf(unread: Unread): number {
  const { counted, read: mark } = unread;
  const later = unread.arrived.filter((arrival) => !arrival.isMine && writtenAt(arrival) > mark.created).length;
  return counted.until <= mark.created || isOutdated(unread) ? later : counted.count + later;
}

/** The service counted before it had the read mark, and knew later messages: nobody can tell how many of them are left. */
export function isUnsure(unread: Unread): boolean {
  return unread.counted.until > unread.read.created && isOutdated(unread);
}

/** The record as it shows, with the newest message and the unread count. The same input gives the same object. */
export const withNews = weakMapMemoize((conversation: Conversation, unread?: Unread): Conversation => {
  // A chat that was opened before the list came.
  if (!unread) return conversation;
  const newest = unread.arrived.at(-1)?.preview;
  return {
    ...conversation,
    last_message: newest ?? unread.counted.newest,
    last_message_at: newest?.created ?? unread.counted.until,
    my_unread_count: unreadOf(unread),
  };
});

function isOutdated({ counted, read: mark }: Unread): boolean {
  return counted.readId < mark.id;
}

function writtenAt({ preview }: Arrival): string {
  return preview.created ?? '';
}
