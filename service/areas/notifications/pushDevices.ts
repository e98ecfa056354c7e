/*
 * Registers players' phones for pushes and records each push instead of sending it. Devices are
 * kept in one map by push token, so a token has a single owner, and a player's devices are found
 * by filtering that map. Both the test route and `notify` go through `sendPush`, which looks up
 * the tokens at that moment.
 */
import type { FastifyInstance } from 'fastify';
import * as v from 'valibot';

import type { NotificationDevice } from '../../../src/account/accountExtrasTypes';
import { isoTime } from '../../core/clock';
import { newId } from '../../core/ids';
import { playerById } from '../../core/players';
import { bodyOf, filledText, paramOf } from '../../http/input';
import { Refusal } from '../../http/refusal';
import { signedIn } from '../../http/sessions';
import type { Service } from '../../service';
import type { Push, PushDevice } from './records';

const registration = v.object({
  token: filledText,
  platform: v.literal('android'),
  device_id: v.optional(v.string()),
  device_label: v.optional(v.string()),
  app_version: v.optional(v.string()),
  capabilities: v.optional(v.array(v.string()), []),
});

export function pushRoutes(api: FastifyInstance, service: Service): void {
  api.post('/v1/notifications/devices', async (request) => {
    const playerId = signedIn(service, request).user.id;
    const body = bodyOf(request, registration);
    const { devices } = service.world.notifications;
    // A phone whose token changed is still one phone.
    const isSamePhone = (one: PushDevice) => Boolean(body.device_id) && one.device_id === body.device_id;
    // The map is keyed by token, so a phone that comes back with a new token would be listed twice
    // unless its old entry went first. Only this player's entries are compared, and a registration
    // without a `device_id` matches none.
    for (const old of devicesOf(service, playerId).filter(isSamePhone)) devices.delete(old.token);
    // The id is new with each registration, even for an unchanged token, so an id the app kept
    // from an earlier one no longer finds a device.
    const device = { ...body, id: newId(), playerId, lastSeen: service.clock.now() };
    devices.set(body.token, device);
    return { device: deviceRecord(service, device) };
  });

  api.delete('/v1/notifications/devices/:id', async (request) => {
    const id = paramOf(request, 'id');
    // Searching only the player's own devices gives another player's device id the same 404 as an
    // unknown one.
    const device = devicesOf(service, signedIn(service, request).user.id).find((one) => one.id === id);
    if (!device) throw new Refusal(404, 'This device was not found.');
    service.world.notifications.devices.delete(device.token);
    return {};
  });

  api.post('/v1/notifications/test', async (request) => {
    const playerId = signedIn(service, request).user.id;
    if (devicesOf(service, playerId).length === 0) {
      return { ok: false, message: 'None of your devices is registered for push notifications yet.' };
    }
    // Calls `sendPush` directly, so neither the preferences nor the quiet hours apply, and nothing
    // is added to the inbox.
    sendPush(service, playerId, { kind: 'test', title: 'Test notification', body: 'Push notifications are working.' });
    return { ok: true, message: 'Test sent. It should arrive in a few seconds.' };
  });

  api.get('/v1/notifications/web-push/config', async (request) => {
    signedIn(service, request);
    return { enabled: false };
  });
}

/** No push leaves this machine: it is written down for the control address. */
export function sendPush(service: Service, playerId: string, message: Omit<Push, 'email' | 'tokens'>): void {
  // Fields are picked by name because `notify` passes a whole notice, whose category and source do
  // not belong in the record.
  const { kind, title, body, deep_link } = message;
  // A player without devices still gets a record, with an empty token list.
  const tokens = devicesOf(service, playerId).map(({ token }) => token);
  const { email } = playerById(service, playerId).user;
  service.world.notifications.pushes.push({ email, tokens, kind, title, body, deep_link });
}

/** A player's registered devices as the app lists them, without their tokens. */
export function pushDevicesOf(service: Service, playerId: string): NotificationDevice[] {
  return devicesOf(service, playerId).map((device) => deviceRecord(service, device));
}

function devicesOf(service: Service, playerId: string): PushDevice[] {
  return [...service.world.notifications.devices.values()].filter((device) => device.playerId === playerId);
}

function deviceRecord(service: Service, device: PushDevice): NotificationDevice {
  const { id, playerId, platform, device_id, device_label, app_version, lastSeen } = device;
  const sessions = [...service.world.sessions.values()];
  // Both the player and the device id must match: a phone registered by one player while another
  // is signed in on it shows no session.
  const has_session = sessions.some((session) => session.playerId === playerId && session.device.id === device_id);
  return { id, platform, device_label, app_version, last_seen: isoTime(lastSeen), has_session };
}
