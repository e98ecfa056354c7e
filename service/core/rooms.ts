import type { Socket } from 'socket.io';

import { isObject, isString } from '../../src/core/text/textUtils';
import { sessionOfToken } from '../http/sessions';
import type { Service } from '../service';

type RoomKind = 'group' | 'conversation' | 'support';

/** A kind of socket room. Clients enter with "<kind>:subscribe" and leave with "<kind>:unsubscribe". */
export type Room = {
  readonly kind: RoomKind;
  /** The field of the client's messages that holds the room's id, such as "groupId". */
  readonly idField: string;
  /** The access rule: the error to acknowledge with, or null when the player may listen. */
  refusal(service: Service, playerId: string, id: string): string | null;
  /** When given, "<kind>:typing" is passed on to the others in the room, with the room's id in this field. */
  readonly typingIdField?: string;
};

/**
 * Sets up the socket server. A socket needs a valid token, gets its player's events, and closes when the session ends.
 */
export function installSockets(service: Service): void {
  service.sockets.use((socket, next) => {
    const { token } = socket.handshake.auth;
    const session = typeof token === 'string' ? sessionOfToken(service, token) : null;
    if (!session) return next(new Error('Please sign in again.'));
    void socket.join([session.playerId, session.id]);
    for (const room of service.areas.flatMap((area) => area.rooms ?? [])) {
      serveRoom(service, socket, session.playerId, room);
    }
    return next();
  });
}

/** Sends an event to every open app of one player. */
export function pushToPlayer(service: Service, playerId: string, event: string, data: object): void {
  if (service.world.live) service.sockets.to(playerId).emit(event, data);
}

/** Whether the player has an app open. */
export function isOnline(service: Service, playerId: string): boolean {
  return service.sockets.sockets.adapter.rooms.has(playerId);
}

export function pushToRoom(service: Service, kind: RoomKind, id: string, event: string, data: object): void {
  if (service.world.live) service.sockets.to(roomName(kind, id)).emit(event, data);
}

export function hasListeners(service: Service, kind: RoomKind, id: string): boolean {
  return service.sockets.sockets.adapter.rooms.has(roomName(kind, id));
}

/** The access rule is asked only on entering, so whoever loses access must be taken out. */
export function removeFromRoom(service: Service, kind: RoomKind, id: string, playerId: string): void {
  service.sockets.in(playerId).socketsLeave(roomName(kind, id));
}

function serveRoom(service: Service, socket: Socket, playerId: string, room: Room): void {
  const idIn = (message: unknown) => {
    const id = isObject(message) && message[room.idField];
    return isString(id) ? id : '';
  };

  socket.on(`${room.kind}:subscribe`, (message: unknown, acknowledge: unknown) => {
    const error = room.refusal(service, playerId, idIn(message));
    if (error === null) void socket.join(roomName(room.kind, idIn(message)));
    if (typeof acknowledge === 'function') acknowledge(error === null ? { ok: true } : { ok: false, error });
  });

  socket.on(`${room.kind}:unsubscribe`, (message: unknown) => void socket.leave(roomName(room.kind, idIn(message))));

  socket.on(`${room.kind}:typing`, (message: unknown) => {
    const name = roomName(room.kind, idIn(message));
    if (!room.typingIdField || !socket.rooms.has(name)) return;
    socket.to(name).emit(`${room.kind}:typing`, {
      [room.typingIdField]: idIn(message),
      user_id: playerId,
      is_typing: isObject(message) && message.is_typing === true,
    });
  });
}

function roomName(kind: RoomKind, id: string): string {
  return `${kind}:${id}`;
}
