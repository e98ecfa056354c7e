import { useEffect, useEffectEvent } from 'react';

import { joinRoom, type RoomKind } from './joinRoom';
import { useSocket } from './useSocket';

type Payload = Readonly<Record<string, unknown>>;

/** `Events` maps each event's name to its payload. */
export type RoomHandlers<Events> = { readonly [Name in keyof Events]?: (payload: Events[Name]) => void };

type Options = {
  /** The service's `error`, or "subscribe_failed". */
  readonly onRefused?: (error: string) => void;
  /** The room's events arrive from now on. Runs for the first subscription and for each later one. */
  readonly onJoin?: () => void;
  /** The room was joined after a time without connection: load what was missed. */
  readonly onRejoin?: () => void;
};

/**
 * Follows one room while the component is mounted and `id` is set. Handlers get only this room's events and may change
 * on every render. Payloads are records, otherwise unchecked: `validRows(schema, [payload])` checks one.
 *
 *     useSocketRoom<GroupEvents>('group', groupId, { 'group:settled': lobby.reload }, { onRejoin: lobby.reload });
 */
export function useSocketRoom<Events = Record<string, Payload>>(
  kind: RoomKind,
  id: string | null | undefined,
  handlers: RoomHandlers<NoInfer<Events>>,
  options: Options = {},
): void {
  const { socket } = useSocket();
  const events = Object.keys(handlers).join(' ');
  const onEvent = useEffectEvent((event: string, payload: Payload) => {
    const handler: unknown = Reflect.get(handlers, event);
    if (typeof handler === 'function') handler(payload);
  });
  const onRefused = useEffectEvent((error: string) => options.onRefused?.(error));
  const onJoin = useEffectEvent(() => options.onJoin?.());
  const onRejoin = useEffectEvent(() => options.onRejoin?.());

  useEffect(() => {
    if (!socket || !id) return undefined;
    return joinRoom(socket, kind, id, events.split(' '), {
      onEvent: (event, payload) => onEvent(event, payload),
      onRefused: (error) => onRefused(error),
      onJoin: () => onJoin(),
      onRejoin: () => onRejoin(),
    });
  }, [socket, kind, id, events]);
}
