/*
 * Keeps track of which accounts are under review and gives other code a way to turn those players
 * away. The control route puts a player into the `restrictions` map or takes them out, and being
 * in the map is the whole state. The app reads it with its message, while `refuseUnderReview` and
 * `reviewObstacle` look only at whether there is an entry.
 */
import type { FastifyInstance } from 'fastify';
import * as v from 'valibot';

import type { AccountRestriction } from '../../../src/account/accountExtrasTypes';
import { namedPlayer } from '../../core/players';
import { bodyOf } from '../../http/input';
import { Refusal } from '../../http/refusal';
import { signedIn } from '../../http/sessions';
import type { Player } from '../../seed/players';
import type { Service } from '../../service';

/**
 * What a blocked action answers. The stored message of the player is not used there.
 */
const UNDER_REVIEW = 'Your account is under review. Deposits, withdrawals and games are paused until we have finished.';
/** The app's banner says by itself what is paused, so the message gives the reason. */
const REVIEW_REASON = 'We are checking some recent activity on your account.';

export function restrictionRoutes(api: FastifyInstance, service: Service): void {
  api.get('/v1/me/restriction', async (request): Promise<AccountRestriction> => {
    const message = service.world.account.restrictions.get(signedIn(service, request).user.id);
    // Compared with undefined, so an empty message still counts as under review.
    return { under_review: message !== undefined, message };
  });
}

/**     POST /restriction  {email, under_review?, message?} */
export function restrictionControl(control: FastifyInstance, service: Service): void {
  control.post('/restriction', async (request) => {
    const { email, under_review, message } = bodyOf(
      request,
      v.object({
        email: v.string(),
        under_review: v.optional(v.boolean(), true),
        message: v.optional(v.string(), REVIEW_REASON),
      }),
    );
    const { restrictions } = service.world.account;
    const { id } = namedPlayer(service, email).user;
    // Setting it again replaces the message. With `under_review` false, any message sent along is
    // ignored.
    if (under_review) restrictions.set(id, message);
    else restrictions.delete(id);
    return {};
  });
}

/**
 * Throws where a request has to stop; callers that want the text without an exception use
 * `reviewObstacle`.
 */
export function refuseUnderReview(service: Service, player: Player): void {
  const obstacle = reviewObstacle(service, player);
  if (obstacle) throw new Refusal(403, obstacle);
}

/** What to tell a player whose account is under review; null for any other. */
export function reviewObstacle(service: Service, { user }: Player): string | null {
  return service.world.account.restrictions.has(user.id) ? UNDER_REVIEW : null;
}
