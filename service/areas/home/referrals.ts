/*
 * Shows a player's invite code and friends, lets a newcomer claim a friend's code, and ranks the
 * referrers. Two players are tied by one field, `referredBy` on the friend's record: claim writes
 * it, friendsOf searches for it, and the deposit reward reads it to find whom to pay. Whether a
 * friend has qualified comes from the outcomes that the reward code stores.
 */
import type { FastifyInstance } from 'fastify';
import * as v from 'valibot';

import type { ReferralLeaderboard } from '../../../src/account/accountExtrasTypes';
import { DAY_MS } from '../../../src/core/time/durations';
import type { Referral, ReferralSummary } from '../../../src/home/referralTypes';
import { isoTime } from '../../core/clock';
import { playerByReferralCode } from '../../core/players';
import { bodyOf, filledText } from '../../http/input';
import { originOf } from '../../http/origin';
import { fieldRefusal } from '../../http/refusal';
import { signedIn } from '../../http/sessions';
import type { Player } from '../../seed/players';
import type { Service } from '../../service';
import { depositsOf } from './referralRewards';

/** How long after joining a player may still add a friend's code. */
const CLAIM_MS = 7 * DAY_MS;
const TOP_REFERRERS = 10;

export function referralRoutes(api: FastifyInstance, service: Service): void {
  api.get('/v1/me/referral', async (request): Promise<ReferralSummary> => {
    const player = signedIn(service, request);
    const referrals = friendsOf(service, player).map((friend) => referralRow(service, friend));
    // The claim route applies the same check to a new code, so the summary and the claim agree on
    // who may still add one.
    const eligible = claimRefusal(service, player) === null;
    return {
      code: player.referralCode,
      link: `${request.headers.origin ?? originOf(request)}/invite?ref=${player.referralCode}`,
      claim: { eligible, until: eligible ? isoTime(player.createdAt + CLAIM_MS) : null },
      referrals,
      total_referrals: referrals.length,
    };
  });

  api.post('/v1/me/referral/claim', async (request) => {
    const player = signedIn(service, request);
    const referrer = playerByReferralCode(service, bodyOf(request, v.object({ code: filledText })).code);
    if (!referrer) throw fieldRefusal('code', "We couldn't find that invite code.");
    // The same code again is a claim whose answer was lost.
    if (player.referredBy !== referrer.user.id) claim(service, player, referrer);
    return { referrer_name: nameOf(referrer) };
  });

  api.get('/v1/me/referrals/leaderboard', async (request): Promise<ReferralLeaderboard> => {
    const player = signedIn(service, request);
    // friendsOf scans all the players for each player, so the work grows with the square of their
    // number.
    const rows = [...service.world.players.values()]
      .map((one) => ({ name: nameOf(one), referrals: friendsOf(service, one).length, is_you: one === player }))
      .filter(({ referrals }) => referrals > 0)
      .sort((a, b) => b.referrals - a.referrals)
      .slice(0, TOP_REFERRERS)
      .map((row, index) => ({ ...row, rank: index + 1 }));
    // The rank is looked up among the rows that are left, so it is null for a player with no
    // counted friends or outside the first ten.
    return { rows, your_rank: rows.find((row) => row.is_you)?.rank ?? null };
  });
}

/**
 * Checks the pair first, then the player alone, and writes only when everything passes. A second,
 * different code is refused because claimRefusal turns down a player who already has one.
 */
function claim(service: Service, player: Player, referrer: Player): void {
  if (referrer === player) throw fieldRefusal('code', "That is your own code. Enter your friend's.");
  // Without this, two players could each be the other's referrer.
  if (referrer.referredBy === player.user.id) throw fieldRefusal('code', 'This friend joined with your code.');
  const refusal = claimRefusal(service, player);
  if (refusal) throw fieldRefusal('code', refusal);
  player.referredBy = referrer.user.id;
}

/** Why the player can no longer add a code; null while they can. */
function claimRefusal(service: Service, player: Player): string | null {
  if (player.referredBy !== '') return 'You have already added an invite code.';
  if (depositsOf(service, player.user.id).length > 0) return 'A code can only be added before your first deposit.';
  // The end is exclusive: exactly seven days after `createdAt`, the time that the summary gives as
  // `until`, the code is already refused.
  return service.clock.now() < player.createdAt + CLAIM_MS ? null : 'A code can only be added in your first week.';
}

/** Newest first. A sign-up counts once its address is confirmed. */
function friendsOf(service: Service, { user }: Player): Player[] {
  return [...service.world.players.values()]
    .filter((one) => one.referredBy === user.id && one.user.is_email_verified === 'Yes')
    .sort((a, b) => b.createdAt - a.createdAt);
}

function referralRow(service: Service, friend: Player): Referral {
  // No outcome means that no deposit has been judged yet, which shows as `pending`. An outcome
  // with 0 earned shows as `not_paid` and stays so, since the reward is decided once.
  const outcome = service.world.home.referralOutcomes.get(friend.user.id);
  const row = { id: friend.user.id, name: nameOf(friend), joined: isoTime(friend.createdAt) };
  if (!outcome) return { ...row, status: 'pending', earned: 0 };
  // Spreading the outcome adds `earned` together with its currency, which is the referrer's and
  // not that of the deposit.
  return { ...row, ...outcome, status: outcome.earned > 0 ? 'qualified' : 'not_paid' };
}

function nameOf({ user }: Player): string {
  // An empty username falls back to the first name as well.
  return user.username || user.first_name;
}
