import { isoTime } from '../../core/clock';
import { newId } from '../../core/ids';
import { playerById } from '../../core/players';
import { pushToPlayer } from '../../core/rooms';
import type { Service } from '../../service';
import type { Notification } from './records';

type Notice = Pick<Notification, 'category' | 'kind' | 'title' | 'body'> &
  Partial<Pick<Notification, 'payload' | 'deep_link' | 'actor' | 'source_kind' | 'source_id'>>;

/** Stores a notification and pushes it to the player's open apps. Rivals read none, so they get none. */
export function notify(service: Service, playerId: string, notice: Notice): void {
  if (playerById(service, playerId).isRival) return;
  const created = isoTime(service.clock.now());
  const pushed = { actor: null, source_kind: null, ...notice, id: newId(), is_read: false, created };
  inboxOf(service, playerId).push({ ...pushed, read_at: null });
  pushToPlayer(service, playerId, 'user:notification', pushed);
}

export function inboxOf(service: Service, playerId: string): Notification[] {
  const { inboxes } = service.world.notifications;
  const inbox = inboxes.get(playerId) ?? [];
  inboxes.set(playerId, inbox);
  return inbox;
}
