/*
 * Lists the sessions and push devices of the signed-in player and signs devices out on request.
 * Both routes find the player from the request itself, so the device id in the path can only reach
 * that player's own sessions. Sessions live in one map for all players, and each call filters it
 * by player id.
 */
import type { FastifyInstance } from 'fastify';

import type { MySessions } from '../../../src/account/accountExtrasTypes';
import { endSession, signedIn } from '../../http/sessions';
import type { Service } from '../../service';
import { pushDevicesOf } from '../notifications/pushDevices';

/** Where a player is signed in. */
export function deviceRoutes(api: FastifyInstance, service: Service): void {
  const sessionsOf = (playerId: string) =>
    [...service.world.sessions.values()].filter((one) => one.playerId === playerId);

  api.get('/v1/me/sessions', async (request): Promise<MySessions> => {
    const { user } = signedIn(service, request);
    const sessions = sessionsOf(user.id).map((session) => ({
      id: session.id,
      deviceId: session.device.id,
      devicePlatform: session.device.platform,
      loginProvider: user.loginProvider,
      userIpAddress: session.device.address,
      created: new Date(session.startedAt).toISOString(),
      isLoggedOut: 'No',
    }));
    return { sessions, devices: pushDevicesOf(service, user.id) };
  });

  api.post<{ Params: { deviceId: string } }>('/v1/me/sessions/:deviceId/revoke', async (request) => {
    const { deviceId } = request.params;
    const { user } = signedIn(service, request);
    // The time is noted before the search for open sessions and even when none is found, so the
    // record also covers a device that is not signed in at the moment. With "all" the key ends in
    // that word.
    service.world.security.revokedAt.set(`${user.id} ${deviceId}`, service.clock.now());
    const ended = sessionsOf(user.id).filter((one) => deviceId === 'all' || one.device.id === deviceId);
    for (const session of ended) endSession(service, session);
    if (deviceId === 'all') return { note: 'Every device has to sign in again.' };
    return { note: ended.length > 0 ? 'That device is signed out.' : 'That device was signed out already.' };
  });
}
