import type { Socket } from 'socket.io-client';

import { isObject, isString } from '@/core/text/textUtils';

export type RoomKind = keyof typeof ROOMS;

type Member = {
  readonly onEvent: (event: string, payload: Readonly<Record<string, unknown>>) => void;
  readonly onRefused: (error: string) => void;
  readonly onJoin: () => void;
  readonly onRejoin: () => void;
};

/** The name of the room id field in events that the app sends and in events that it receives. */
const ROOMS = {
  group: { sent: 'groupId', received: 'group_id' },
  conversation: { sent: 'conversationId', received: 'conversation_id' },
  support: { sent: 'ticketId', received: 'ticket_id' },
} as const;

/** How many screens are in each room of a connection: a chat that closes must not unsubscribe the lobby below it. */
const members = new WeakMap<Socket, Map<string, number>>();

/** Stays in a room, across reconnections, until the returned function is called. */
export function joinRoom(
  socket: Socket,
  kind: RoomKind,
  id: string,
  events: readonly string[],
  { onEvent, onRefused, onJoin, onRejoin }: Member,
): () => void {
  const { sent, received } = ROOMS[kind];
  let hasLeft = false;
  let mayHaveMissed = false;

  function subscribe(): void {
    socket.emit(`${kind}:subscribe`, { [sent]: id }, (acknowledgement: unknown) => {
      if (hasLeft) return;
      const { ok, error } = isObject(acknowledgement) ? acknowledgement : {};
      if (!ok) return onRefused((isString(error) && error) || 'subscribe_failed');
      onJoin();
      if (mayHaveMissed) onRejoin();
    });
  }

  function onConnect(): void {
    mayHaveMissed = true;
    subscribe();
  }

  const listeners = events.map((event) => ({
    event,
    listener(payload: unknown) {
      if (isObject(payload) && payload[received] === id) onEvent(event, payload);
    },
  }));
  for (const { event, listener } of listeners) socket.on(event, listener);
  socket.on('connect', onConnect);
  count(socket, `${kind}:${id}`, 1);
  if (socket.connected) subscribe();

  return () => {
    hasLeft = true;
    for (const { event, listener } of listeners) socket.off(event, listener);
    socket.off('connect', onConnect);
    // A connection that dropped is in no room; the event would wait in the buffer and be sent on the next one.
    if (count(socket, `${kind}:${id}`, -1) === 0 && socket.connected)
      socket.emit(`${kind}:unsubscribe`, { [sent]: id });
  };
}

function count(socket: Socket, room: string, step: 1 | -1): number {
  const rooms = members.get(socket) ?? new Map<string, number>();
  members.set(socket, rooms);
  const total = (rooms.get(room) ?? 0) + step;
  if (total > 0) rooms.set(room, total);
  else rooms.delete(room);
  return total;
}
