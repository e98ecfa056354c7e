import { DAY_MS } from '../../../src/core/time/durations';
import { isoTime } from '../../core/clock';
import { newId } from '../../core/ids';
import { playerById } from '../../core/players';
import { pushToPlayer } from '../../core/rooms';
import type { Service } from '../../service';
import { allowsPush, prefsOf } from './prefs';
import { sendPush } from './pushDevices';
import type { Notification } from './records';

export type Notice = Pick<Notification, 'category' | 'kind' | 'title' | 'body'> &
  Partial<Pick<Notification, 'deep_link' | 'actor' | 'source_kind' | 'source_id' | 'bundle_count'>>;

/**
 * Stores a notification, tells the player's open apps, and pushes it to their phones where their preferences allow.
 * Rivals get no notifications, since nobody would read them.
 */
export function notify(service: Service, playerId: string, notice: Notice): void {
  if (playerById(service, playerId).isRival) return;
  const { clock, world } = service;
  const created = isoTime(clock.now());
  // In the seeded past, people have read all but the last day's.
  const is_read = !world.live && clock.present() - clock.now() > DAY_MS;
  const event = { actor: null, source_kind: null, ...notice, id: newId(), is_read, created };
  inboxOf(service, playerId).push(event);
  pushToPlayer(service, playerId, 'user:notification', event);
  if (world.live && allowsPush(prefsOf(service, playerId), notice, clock.now())) sendPush(service, playerId, notice);
}

export function inboxOf(service: Service, playerId: string): Notification[] {
  const { inboxes } = service.world.notifications;
  const inbox = inboxes.get(playerId) ?? [];
  inboxes.set(playerId, inbox);
  return inbox;
}
