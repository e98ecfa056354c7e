import type { Server } from 'socket.io';

import { messagingArea } from '../../../service/areas/messaging/area';
import { openConversation } from '../../../service/areas/messaging/conversations';
import { postMessage } from '../../../service/areas/messaging/messages';
import type { StoredConversation } from '../../../service/areas/messaging/records';
import { threadFor, WORDS } from '../../../service/areas/messaging/threads';
import { notificationsArea } from '../../../service/areas/notifications/area';
import { inboxOf } from '../../../service/areas/notifications/notify';
import { tournamentsArea } from '../../../service/areas/tournaments/area';
import type { Group } from '../../../service/areas/tournaments/records';
import { createClock } from '../../../service/core/clock';
import { namedPlayer } from '../../../service/core/players';
import { installSockets } from '../../../service/core/rooms';
import { issueTokens, openSession } from '../../../service/http/sessions';
import type { Service } from '../../../service/service';
import { emptyWorld } from '../../../service/world';
import { DAY_MS, MINUTE_MS } from '../../../src/core/time/durations';
import type { ChatRow } from '../../../src/messaging/chatTypes';
import { callRoutes } from '../callRoutes';
import type { Order } from '../simulate';

export type Terms = {
  readonly id: string;
  readonly type: 'direct' | 'group' | 'tournament';
  readonly names: readonly [string, ...string[]];
};
/** What the service hands to one phone: an event with its payload. */
type Push = (event: string, payload: unknown) => void;

export type ChatsService = ReturnType<typeof createChatsService>;

/** The local service's own chats and notifications, called as functions: no network, no port, no time of its own. */
export function createChatsService({ time }: Order) {
  const clock = createClock(time.now);
  const { server, connect } = roomServer();
  const service: Service = {
    sockets: server,
    clock,
    areas: [messagingArea, notificationsArea, { rooms: tournamentsArea.rooms }],
    mail: () => undefined,
    world: emptyWorld(clock.now()),
  };
  service.world.messaging.rivalsAnswer = false;
  installSockets(service);
  const ask = callRoutes(
    service,
    service.areas.flatMap((area) => area.routes ?? []),
  );
  const playerOf = (name: string) => namedPlayer(service, `${name}@brevanto.test`);
  const idOf = (name: string) => playerOf(name).user.id;
  const wordsOf = (chat: string) => WORDS[service.world.messaging.conversations.has(chat) ? 'conversation' : 'group'];
  const urlOf = (chat: string) => `${wordsOf(chat).threads}/${chat}/${wordsOf(chat).list}`;

  /** What one player's app would read at an address. */
  async function read<Data>(name: string, url: string): Promise<Data> {
    const { body } = await ask(idOf(name), 'GET', url);
    return (copied(body) as { readonly data: Data }).data;
  }

  return {
    idOf,
    /** What a request of one player's app leads to. */
    ask: (name: string, method: string, url: string, body?: unknown) => ask(idOf(name), method, url, body),
    read,
    /** A page of a chat as one player's app gets it, the newest or the one before a time. */
    async page(name: string, chat: string, before?: string): Promise<{ rows: ChatRow[]; hasMore: boolean }> {
      const { list } = wordsOf(chat);
      const page = await read<Record<typeof list, ChatRow[]> & { has_more: boolean }>(
        name,
        urlOf(chat) + (before ? `?before=${before}` : ''),
      );
      return { rows: page[list], hasMore: page.has_more };
    },
    write: (name: string, chat: string, message: string) => ask(idOf(name), 'POST', urlOf(chat), { message }),
    /** A change of a stored message, by the player who asks for it. */
    change: (name: string, chat: string, method: string, row: string, body?: unknown) =>
      ask(idOf(name), method, `${wordsOf(chat).rows}/${row}`, body),
    /** A player's notifications, newest first. */
    inboxOf: (name: string) =>
      [...inboxOf(service, idOf(name))].sort((a, b) => Date.parse(b.created) - Date.parse(a.created)),
    /** By chat, what a player's app has sent, in the order in which it is stored, with what was deleted since. */
    sentBy(name: string): Map<string, string[]> {
      const sent = new Map<string, string[]>();
      for (const { authorId, clientId, text, thread } of service.world.messaging.messages.values())
        if (authorId === idOf(name) && clientId) sent.set(thread.id, [...(sent.get(thread.id) ?? []), text]);
      return sent;
    },
    /** A chat with a past, of which nobody has read the last `unread` messages. */
    open({ id, type, names }: Terms, messages: number, unread: number): void {
      const chat = type === 'tournament' ? null : openConversation(service, { id, type }, names.map(idOf));
      if (!chat) service.world.tournaments.groups.set(id, tournamentOf(names.map(idOf)));
      const thread = chat?.thread ?? threadFor(service, idOf(names[0]), 'group', id);
      for (let turn = messages; turn > 0; turn -= 1) {
        const author = playerOf(names[turn % names.length] ?? names[0]);
        const say = () => postMessage(service, thread, author, { message: `past ${turn}` });
        // Each at a moment of its own, by which the player's notifications are paged.
        clock.at(clock.now() - turn * MINUTE_MS - service.world.messaging.messages.size, say);
        if (turn === unread + 1 && chat) markAllRead(chat);
      }
    },
    start: () => void (service.world.live = true),
    /** A phone's session. Each call of its result is a new connection, whose `send` hands an event to the service. */
    signIn(name: string) {
      const device = { id: `${name}-phone`, platform: 'android', address: '' };
      const session = openSession(service, playerOf(name), device);
      const { access } = issueTokens(service, session, DAY_MS / 1000);
      return (push: Push) => connect(access, push);
    },
  };
}

/** As much of a tournament group as its chat asks for. */
function tournamentOf(playerIds: readonly string[]): Group {
  return { offer: { name: 'Cup' }, members: playerIds.map((playerId) => ({ playerId })) } as unknown as Group;
}

function markAllRead({ thread, participants }: StoredConversation): void {
  const last = thread.messages.at(-1);
  const read = last ? { messageId: last.id, at: last.createdAt } : null;
  for (const participant of participants.values()) Object.assign(participant, { read, delivered: read });
}

/** As it is once it has gone over the network. */
const copied = (value: unknown): unknown => JSON.parse(JSON.stringify(value));

/** The rooms of the socket server, without its connections. */
function roomServer() {
  type Listener = (payload: unknown, acknowledge?: (answer: unknown) => void) => void;
  type Connection = { readonly push: Push; readonly rooms: Set<string>; readonly listeners: Map<string, Listener> };
  const rooms = new Map<string, Set<Connection>>();
  let admit: (socket: unknown, next: (error?: Error) => void) => void = () => undefined;

  function leave(connection: Connection, room: string): void {
    connection.rooms.delete(room);
    rooms.get(room)?.delete(connection);
    if (rooms.get(room)?.size === 0) rooms.delete(room);
  }
  function join(connection: Connection, room: string): void {
    connection.rooms.add(room);
    rooms.set(room, (rooms.get(room) ?? new Set()).add(connection));
  }
  const to = (room: string, except?: Connection) => ({
    emit(event: string, payload: unknown) {
      for (const connection of rooms.get(room) ?? [])
        if (connection !== except) connection.push(event, copied(payload));
    },
  });

  const server = {
    use: (middleware: typeof admit) => void (admit = middleware),
    to,
    in: (members: string) => ({
      socketsLeave: (room: string) => rooms.get(members)?.forEach((connection) => leave(connection, room)),
      disconnectSockets: () => undefined,
    }),
    sockets: { adapter: { rooms } },
  } as unknown as Server;

  function connect(token: string, push: Push) {
    const connection: Connection = { push, rooms: new Set(), listeners: new Map() };
    const socket = {
      handshake: { auth: { token } },
      rooms: connection.rooms,
      join: (joined: string | readonly string[]) => [joined].flat().forEach((room) => join(connection, room)),
      leave: (room: string) => leave(connection, room),
      on: (event: string, listener: Listener) => void connection.listeners.set(event, listener),
      to: (room: string) => to(room, connection),
    };
    admit(socket, (error) => {
      if (error) throw error;
    });
    return {
      send: (event: string, payload: unknown, acknowledge?: (answer: unknown) => void) =>
        connection.listeners.get(event)?.(payload, acknowledge),
      close: () => [...connection.rooms].forEach((room) => leave(connection, room)),
    };
  }

  return { server, connect };
}
