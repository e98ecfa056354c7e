/*
 * Lets players list, send, decline and cancel gifts, look up a receiver, and see which gifts can
 * pay an entry. The routes share one map of stored gifts and turn each gift into a record seen
 * from the viewer's side. Sending runs through the step-up, the obstacles, the amount and the
 * receiver, in that order, before any money moves. The money itself and the changes of a gift's
 * state are handled in the gifts module.
 */
import type { FastifyInstance } from 'fastify';
import * as v from 'valibot';

import type { Gift, GiftRecipientSearch, GiftsOverview, SentGift, UsableGift } from '../../../../src/wallet/giftTypes';
import { isoTime } from '../../../core/clock';
import { once } from '../../../core/once';
import { homeCurrency, playerById } from '../../../core/players';
import { bodyOf, paramOf, queryOf } from '../../../http/input';
import { fieldRefusal, Refusal } from '../../../http/refusal';
import { signedIn } from '../../../http/sessions';
import type { Player } from '../../../seed/players';
import type { Service } from '../../../service';
import { reviewObstacle } from '../../account/restriction';
import { spendStepUp } from '../../security/stepUp';
import { visibleGroup } from '../../tournaments/groups';
import { canPayEntry, GIFT_LIFE_DAYS, giftReference, giveGift, returnGift, type StoredGift } from './gifts';

/** In minor units. */
const AMOUNTS = { NGN: [10_000, 20_000, 50_000, 100_000, 200_000], GHS: [100, 200, 500, 1000, 2000] } as const;
const MAX_MATCHES = 8;

/**
 * The username is lowercased here because send compares it with lowercased names and also uses it
 * as the target of the step-up.
 */
const sendRequest = v.object({
  username: v.pipe(v.string(), v.toLowerCase()),
  amount: v.number(),
  currency: v.string(),
  idempotency_key: v.pipe(v.string(), v.nonEmpty()),
  stepup_token: v.string(),
  for_tournament_id: v.optional(v.string()),
  for_group_id: v.optional(v.string()),
});
const lookupRequest = v.object({
  query: v.pipe(
    v.string(),
    v.transform((text) => text.trim().toLowerCase().replace(/^@/, '')),
    v.minLength(3, 'Type at least 3 letters.'),
  ),
});

export function giftRoutes(api: FastifyInstance, service: Service): void {
  // A map keeps the order of insertion, so reversing a copy puts the newest gift first.
  const allGifts = () => [...service.world.wallet.gifts.values()].toReversed();

  api.get('/v1/gifts', async (request): Promise<GiftsOverview> => {
    const player = signedIn(service, request);
    const { id } = player.user;
    const currency = homeCurrency(player);
    // The same check runs again in send, so the reason shown here is the one a refused gift would
    // give.
    const reason = obstacleToSending(service, player);
    // The empty array drops gifts in which the player is not on this side, so filtering and
    // mapping happen in one pass.
    const records = (side: 'senderId' | 'receiverId') =>
      allGifts().flatMap((gift) => (gift[side] === id ? giftRecord(service, gift, id) : []));
    return {
      received: records('receiverId'),
      sent: records('senderId'),
      config: { enabled: true, currency, amounts: AMOUNTS[currency], expiry_days: GIFT_LIFE_DAYS },
      can_send: reason === null,
      cannot_send_reason: reason,
    };
  });

  api.get('/v1/gifts/usable', async (request): Promise<{ gifts: UsableGift[] }> => {
    const { id } = signedIn(service, request).user;
    // The price arrives as query text. Allowing digits alone rules out signs and fractions before
    // it is turned into a number.
    const { currency, price } = queryOf(
      request,
      v.object({ currency: v.string(), price: v.pipe(v.string(), v.digits()) }),
    );
    const usable = allGifts().filter((gift) => canPayEntry(gift, id, currency, Number(price)));
    // Reversing once more puts the oldest gift first. The value is the whole gift, even when the
    // entry costs less.
    return { gifts: usable.toReversed().map((gift) => ({ ...giftRecord(service, gift, id), value: gift.amount })) };
  });

  api.post('/v1/gifts/lookup', async (request): Promise<GiftRecipientSearch> => {
    // The search runs over possible receivers only, so it never suggests the sender or somebody
    // with another home currency.
    const friends = possibleReceivers(service, signedIn(service, request));
    const { query } = bodyOf(request, lookupRequest);
    // An address matches from its start only, so that a domain lists nobody.
    const found = friends.filter(
      ({ user }) => user.username.toLowerCase().includes(query) || user.email.startsWith(query),
    );
    return { players: found.slice(0, MAX_MATCHES).map(({ user: { username, avatar } }) => ({ username, avatar })) };
  });

  api.post('/v1/gifts', async (request): Promise<SentGift> => {
    const player = signedIn(service, request);
    const body = bodyOf(request, sendRequest);
    // The whole send, with the step-up, sits inside the callback. A repeat that is answered from
    // sentGifts therefore moves no money and spends no second token.
    return once(service.world.wallet.sentGifts, player.user.id, body.idempotency_key, () => ({
      gift: giftRecord(service, send(service, player, body), player.user.id),
    }));
  });

  // Each action belongs to one side: the receiver declines and the sender cancels. The third value
  // is kept as the reason and also ends up in the ledger description.
  for (const [action, side, reason] of [
    ['decline', 'receiverId', 'declined'],
    ['cancel', 'senderId', 'cancelled'],
  ] as const) {
    api.post(`/v1/gifts/:id/${action}`, async (request) => {
      const { id } = signedIn(service, request).user;
      const gift = service.world.wallet.gifts.get(paramOf(request, 'id'));
      // A player on the wrong side gets the same answer as for an unknown gift. A used gift goes
      // on to returnGift, which refuses with 409; one that is already returned, even by expiry,
      // answers done.
      if (gift?.[side] !== id) throw new Refusal(404, 'This gift was not found.');
      // A repeat after a lost answer finds its work done.
      if (gift.fate.status !== 'RETURNED') returnGift(service, gift, reason);
      return { done: true };
    });
  }
}

function send(service: Service, sender: Player, body: v.InferOutput<typeof sendRequest>): StoredGift {
  const { username, amount, for_group_id } = body;
  // Names this exact gift, so the token is spent for its purpose, amount, currency and receiver
  // together.
  const action = { purpose: 'stepup-gift-send', amount, currency: body.currency, targetId: username } as const;
  spendStepUp(service, sender, body.stepup_token, action);
  const obstacle = obstacleToSending(service, sender);
  if (obstacle) throw new Refusal(403, obstacle);
  const currency = homeCurrency(sender);
  // The amount must be one of the listed steps, not merely within their range: for NGN 20,000
  // passes and 15,000 does not.
  if (body.currency !== currency || !AMOUNTS[currency].some((allowed) => allowed === amount)) {
    throw fieldRefusal('amount', "A gift can't have this amount.");
  }
  // Here the whole username must match, unlike in the lookup. A player with another home currency
  // counts as not found.
  const receiver = possibleReceivers(service, sender).find(({ user }) => user.username.toLowerCase() === username);
  if (!receiver) throw fieldRefusal('username', "We couldn't find that player.");
  // The group is looked up while these facts are being built, so if visibleGroup throws, nothing
  // has moved yet.
  return giveGift(service, {
    senderId: sender.user.id,
    receiverId: receiver.user.id,
    currency,
    amount,
    forTournamentId: body.for_tournament_id,
    joinCode: for_group_id ? visibleGroup(service, for_group_id, sender.user.id).inviteCode : undefined,
  });
}

/** A gift pays an entry in the sender's own country. */
function possibleReceivers(service: Service, sender: Player): Player[] {
  // The home currency stands for the country: two players fit when their currencies are equal.
  return [...service.world.players.values()].filter(
    (player) => player !== sender && player.user.username !== '' && homeCurrency(player) === homeCurrency(sender),
  );
}

/**
 * Null means that the player may send. Any text is shown as the reason in the overview and sent as
 * the 403 message, and the platform's lock takes precedence over a review.
 */
function obstacleToSending(service: Service, player: Player): string | null {
  if (service.world.platform.money_out_locked) return 'Gifts are paused for now. Please try again later.';
  return reviewObstacle(service, player);
}

/**
 * The viewer must be the sender or the receiver, because anyone who is not the sender is treated
 * as the receiver. Change is worked out from the fate: a gift of 50,000 used for an entry of
 * 30,000 shows 20,000.
 */
function giftRecord(service: Service, gift: StoredGift, viewerId: string): Gift {
  const { id, amount, currency, fate } = gift;
  const isSent = gift.senderId === viewerId;
  const { username, avatar } = playerById(service, isSent ? gift.receiverId : gift.senderId).user;
  return {
    id,
    status: fate.status,
    direction: isSent ? 'sent' : 'received',
    counterparty: { username, avatar },
    amount,
    currency,
    expires_at: isoTime(gift.expiresAt),
    reference: giftReference(gift),
    join_code: gift.joinCode,
    for_tournament_id: gift.forTournamentId,
    ...(fate.status === 'USED' && { used_entry_price: fate.price, change_returned: amount - fate.price }),
    ...(fate.status === 'RETURNED' && { return_reason: fate.reason, returned_amount: amount }),
  };
}
