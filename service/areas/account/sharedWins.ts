/*
 * Keeps each player's choice to share wins and posts a message to the winner's community when a
 * paid game pays out. The choice is the player's presence in the `sharingWins` set, which the
 * routes change and `postSharedWins` reads at the moment of posting, so switching it on later does
 * not post earlier wins.
 */
import type { FastifyInstance } from 'fastify';
import * as v from 'valibot';

import type { ShareWinsState } from '../../../src/account/elite/eliteTypes';
import { formatMoneyMinor } from '../../../src/core/money/formatMoney';
import { playerById, rivalsOf } from '../../core/players';
import { bodyOf } from '../../http/input';
import { signedIn } from '../../http/sessions';
import type { Service } from '../../service';
import { conversationsOf } from '../messaging/conversations';
import { storeMessage } from '../messaging/messages';
import type { Group } from '../tournaments/records';

export function shareWinsRoutes(api: FastifyInstance, service: Service): void {
  api.get('/v1/me/share-wins', async (request): Promise<ShareWinsState> => ({
    share_wins: service.world.account.sharingWins.has(signedIn(service, request).user.id),
  }));

  api.post('/v1/me/share-wins', async (request): Promise<ShareWinsState> => {
    const { user } = signedIn(service, request);
    const { on } = bodyOf(request, v.object({ on: v.boolean() }));
    // Adding twice or deleting what is absent does nothing, so a repeated request is harmless.
    service.world.account.sharingWins[on ? 'add' : 'delete'](user.id);
    return { share_wins: on };
  });
}

/** Tells the winner's community of a prize in a paid game, if the winner has asked for that. */
export function postSharedWins(service: Service, { group }: { readonly group: Group }): void {
  if (group.offer.entry === 0) return;
  for (const { playerId, payment, result } of group.members) {
    // Members without a result, or with a prize of 0, are passed over. The loop goes on after a
    // match, so if several members share rank 1, each who opted in gets a post.
    if (result?.rank !== 1 || !result.paid || !service.world.account.sharingWins.has(playerId)) continue;
    const winner = playerById(service, playerId);
    const community = conversationsOf(service, winner).find((conversation) => conversation.community);
    // An official post still needs an author among the members; only its label shows.
    const author = rivalsOf(service).find(({ user }) => community?.participants.has(user.id));
    // With no community, or no rival among its participants, this win is skipped quietly and the
    // next member is still handled.
    if (!community || !author) continue;
    // An empty username must not leave a lone @ in the message.
    const name = winner.user.username ? `@${winner.user.username}` : 'A player';
    const message = `🏆 ${name} won ${formatMoneyMinor(result.paid, payment.currency)} in ${group.game.name}!`;
    storeMessage(service, community.thread, author, { message, post_as: 'Brevanto' });
  }
}
