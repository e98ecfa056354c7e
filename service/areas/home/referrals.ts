import type { FastifyInstance } from 'fastify';

import { DAY_MS } from '../../../src/core/time/durations';
import { originOf } from '../../http/origin';
import { signedIn } from '../../http/sessions';
import type { Service } from '../../service';

const CLAIM_MS = 7 * DAY_MS;

export function referralRoutes(api: FastifyInstance, service: Service): void {
  api.get('/v1/me/referral', async (request) => {
    const player = signedIn(service, request);
    const friends = [...service.world.players.values()].filter((one) => one.referredBy === player.user.id);
    const until = player.createdAt + CLAIM_MS;
    const eligible = player.referredBy === '' && service.clock.now() < until;
    return {
      code: player.referralCode,
      link: `${request.headers.origin ?? originOf(request)}/invite/${player.referralCode}`,
      claim: { eligible, until: eligible ? new Date(until).toISOString() : null },
      referrals: friends.map((friend) => ({
        id: friend.user.id,
        name: friend.user.username || friend.user.first_name,
        joined: new Date(friend.createdAt).toISOString(),
        status: 'pending',
        earned: 0,
      })),
      total_referrals: friends.length,
    };
  });
}
