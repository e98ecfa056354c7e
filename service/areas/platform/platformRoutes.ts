/*
 * Answers the calls that an app makes before anybody has signed in, and takes in its event
 * batches. A hook runs ahead of the handlers and, while maintenance is active, ends a request with
 * a 503 unless its path is on the open list. Flags, maintenance state, sessions and players are
 * read from `service.world` on each request, so a change there shows in the next answer.
 */
import type { FastifyInstance } from 'fastify';
import * as v from 'valibot';

import type { InitAnswer } from '../../../src/core/auth/fetchDeviceSession';
import type { FeatureFlags } from '../../../src/core/settings/featureFlags';
import { bodyOf } from '../../http/input';
import { Refusal } from '../../http/refusal';
import { deviceOf, issueTokens, sendTokens } from '../../http/sessions';
import { COUNTRY, MONETIZATION } from '../../seed/platform';
import type { Service } from '../../service';

/** During maintenance only these answer: an app that waits learns from them when it ends. */
const OPEN_IN_MAINTENANCE = new Set(['/v1/feature-flags', '/v1/app/init-auth-data', '/v1/auth/refresh_token']);

/**
 * A batch holds 1 to 50 events. Their content is not checked, so an odd event can't fail the
 * batch.
 */
const eventBatch = v.object({ events: v.pipe(v.array(v.unknown()), v.nonEmpty(), v.maxLength(50)) });

/** What every app asks at its start, whoever uses it. */
export function platformRoutes(api: FastifyInstance, service: Service): void {
  api.addHook('onRequest', async (request) => {
    const { maintenance } = service.world.platform;
    // `request.url` still has its query, so `/v1/feature-flags?x=1` is cut to `/v1/feature-flags`
    // before the lookup.
    if (maintenance.active && !OPEN_IN_MAINTENANCE.has(request.url.split('?')[0] ?? '')) {
      throw new Refusal(503, maintenance.message || 'Brevanto is under maintenance. Please come back soon.');
    }
  });

  api.get('/v1/feature-flags', async (): Promise<FeatureFlags> => service.world.platform);

  api.get('/v1/app/monetization', async () => ({
    ...MONETIZATION,
    unplayed_cashout_fee: { enabled: service.world.wallet.chargesUnplayed },
  }));

  api.post('/v1/app/init-auth-data', async (request, reply): Promise<InitAnswer> => {
    const { id: deviceId } = deviceOf(request);
    // Without the test for an empty id, a request that names no device could match a session that
    // has none either.
    const session = [...service.world.sessions.values()].find((one) => deviceId !== '' && one.device.id === deviceId);
    const player = session && service.world.players.get(session.playerId);
    // Tokens go out only when the session's player still exists. Otherwise `deviceSession` is
    // undefined and drops out of the JSON, and the app gets the init data alone.
    if (player) sendTokens(reply, issueTokens(service, session));
    return {
      appInitData: {
        APP_ADMIN_EMAIL: 'admin@brevanto.test',
        APP_API_VERSION: '1',
        APP_SUPPORT_EMAIL: 'support@brevanto.test',
        GOOGLE_CLIENT_ID: 'google',
        APPLE_CLIENT_ID: '',
        APPLE_APP_ID: '',
        FACEBOOK_CLIENT_ID: 'facebook',
        FACEBOOK_APP_ID: '',
        CLIENT_COUNTRY_CODE: COUNTRY,
      },
      deviceSession: player && { auth: { user: player.user } },
    };
  });

  api.post('/v1/events', async (request) => {
    const { events } = bodyOf(request, eventBatch);
    // The events are counted and not kept.
    return { received: events.length };
  });
}
