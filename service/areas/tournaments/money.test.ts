/*
 * Checks that entries, prizes and refunds balance, first on small tables of tied scores and then
 * on a long random run. The run calls the join, attempt and start functions directly and moves the
 * service clock by hand, so scheduled jobs run only when `jump` asks for them. Afterwards it
 * compares the ledger with each group's outcome.
 */
import { draw } from '@/games/seeded/generator';

import { balanceOf, rowsOf } from '../../core/ledger';
import { runDueJobs } from '../../core/timeline';
import { Refusal } from '../../http/refusal';
import { createServer } from '../../server';
import type { Service } from '../../service';
import { beginAttempt, finishAttempt } from '../play/attemptRules';
import { GAMES } from './games';
import { allGroups, bestScore, isLive, poolOf } from './groups';
import { joinTournament, type JoinChoice } from './join';
import { startGroup } from './lifecycle';
import { CORRIDORS, OFFERS } from './offers';
import { netPool, sharePlaces } from './prizes';
import type { Group } from './records';
import { topUpFor } from './rivals';

// Tied players pool the places they cover, and the odd unit goes to the first of them: two at the
// top share 701 + 200 = 901 as 451 and 450, and three in third place share 100 as 34, 33 and 33.
test.each([
  { scores: [9, 5, 1], shares: ['1: 701', '2: 200', '3: 100'] },
  { scores: [9, 9, 1], shares: ['1: 451', '1: 450', '3: 100'] },
  { scores: [9, 5, 1, 1, 1], shares: ['1: 701', '2: 200', '3: 34', '3: 33', '3: 33'] },
])('equal scores share the places that they tie for: $scores', ({ scores, shares }) => {
  const places = [701, 200, 100].map((amount, index) => ({ rank: index + 1, percent: 0, amount }));
  expect(sharePlaces(places, scores).map(({ rank, amount }) => `${rank}: ${amount}`)).toEqual(shares);
});

test.each([1, 2, 3])(
  'random joins, scores, starts and clock jumps neither make nor lose money (seed %i)',
  async (seed) => {
    const { service, close } = await createServer();
    await close();
    // Groups that existed before the run are left out of the outcome checks, though their money
    // still counts in the balances.
    const seeded = new Set(allGroups(service));
    playAtRandom(service, seed, 600);
    service.world.tournaments.rivals.joining = false;
    // The jump must carry each group past filling, play and settling, since the check below
    // accepts final states only.
    jump(service, 26 * 3600_000);

    const balances = [...service.world.ledger.balances];
    for (const currency of [...CORRIDORS, 'USD'] as const) {
      // Each transfer takes from one account what it gives another, so each currency must add up
      // to zero on its own.
      expect(balances.reduce((sum, [, amounts]) => sum + (amounts.get(currency) ?? 0), 0)).toBe(0);
    }
    const overdrawn = balances.filter(([, amounts]) => [...amounts.values()].some((amount) => amount < 0));
    expect(overdrawn.filter(([account]) => account !== 'house' && account !== 'outside')).toEqual([]);

    const groups = allGroups(service).filter((group) => !seeded.has(group));
    // Comparing whole sets also fails a run that never settles, or never cancels, a group.
    expect(new Set(groups.map((group) => group.status))).toEqual(new Set(['SETTLED', 'CANCELLED']));
    for (const group of groups) expectPaidOnce(service, group);
  },
);

function playAtRandom(service: Service, seed: number, steps: number): void {
  // One generator state serves every choice, so an added or removed draw shifts all the choices
  // after it for that seed.
  const dice = { state: seed };
  // An empty list gives undefined, which the actions below must cope with, as when no group is
  // live.
  const pick = <T>(list: readonly T[]) => list[Math.floor(draw(dice) * list.length)];
  const players = [...service.world.players.values()];

  const join = (group?: Group) => {
    const [player, offer] = [pick(players), group?.offer ?? pick(OFFERS)];
    if (!player || !offer) return;
    // About one join in five gets no top-up, so entries that the wallet can't cover are tried as
    // well.
    if (draw(dice) < 0.8) topUpFor(service, player, offer);
    const hosting = { create_mode: pick(['public', 'private'] as const), group_size: 3, game_id: pick(GAMES)?.id };
    const choice: JoinChoice | undefined = group ? { invite_code: group.inviteCode } : pick([{}, hosting]);
    joinTournament(service, player, offer, { ...choice, pay_currency: pick(CORRIDORS) });
  };
  const score = (group?: Group) => {
    const member = group && pick(group.members);
    // Few different scores, so that ties are common.
    const result = { score: pick([0, 5000, 5000, 9000]) ?? 0, checked: false };
    if (member) finishAttempt(service, group, member, beginAttempt(service, group, member), result);
  };
  const start = (group?: Group) => {
    if (group?.status === 'FILLING' && group.members.length > 1) startGroup(service, group, null);
  };
  const wait = () => jump(service, draw(dice) < 0.05 ? 4 * 3600_000 : draw(dice) * 120_000);

  for (let step = 0; step < steps; step += 1) {
    // Of eight equal chances, one is a join without an invite, two join the picked group by its
    // code, three score, one starts a group and one lets time pass.
    const action = pick([() => join(), join, join, score, score, score, start, wait]);
    try {
      action?.(pick(allGroups(service).filter(isLive)));
    } catch (error) {
      // A refusal is a normal answer to a random action; anything else must fail the test.
      if (!(error instanceof Refusal)) throw error;
    }
  }
}

function jump(service: Service, ms: number): void {
  service.clock.set(service.clock.now() + Math.round(ms));
  runDueJobs(service);
}

function expectPaidOnce(service: Service, group: Group): void {
  const { offer, members } = group;
  expect(balanceOf(service, poolOf(group), offer.currency)).toBe(0);
  for (const member of members) {
    const rows = rowsOf(service, member.playerId).filter((row) => row.reference === group.id);
    const amounts = (type: string) => rows.filter((row) => row.type === type).map((row) => row.amount);
    const entry = offer.entry > 0 ? [member.payment.amount] : [];
    // A prize of 0 writes no ledger row, so no win is expected for it.
    const won = bestScore(member) > 0 && member.result?.paid ? [member.result.paid] : [];
    expect([amounts('TOURNAMENT_ENTRY'), amounts('TOURNAMENT_REFUND'), amounts('TOURNAMENT_WIN')]).toEqual(
      group.status === 'CANCELLED' ? [entry, entry, []] : [entry, [], won],
    );
  }
  if (group.status === 'SETTLED' && offer.entry > 0) {
    // This adds up `prize`, in the tournament's currency, and not `paid`, which may be in the
    // currency of another wallet.
    expect(members.reduce((sum, member) => sum + (member.result?.prize ?? 0), 0)).toBe(netPool(group, members.length));
  }
}
