/*
 * Tests the home area over HTTP against one running service that the tests share. The reset before
 * each test puts the clock back to the same Monday; a test that needs another hour or day moves it
 * from there. Answers are checked with the app's own schemas, against the ledger or by status.
 * Newcomers and deposits are made directly through `service.inside`, without a request.
 */
import * as v from 'valibot';

import { gameNightInfo } from '../../../src/account/accountExtrasTypes';
import { DAY_MS } from '../../../src/core/time/durations';
import { gameNightView } from '../../../src/home/banners/gameNightView';
import { homeFeed, recentWin } from '../../../src/home/homeTypes';
import { balanceOf, rowsOf } from '../../core/ledger';
import { namedPlayer } from '../../core/players';
import { startService, type TestClient } from '../../testing/client';
import { addPlayer } from '../session/signUp';
import { openDeposit, settleDeposit } from '../wallet/deposits/deposits';

/**
 * Noon at one hour east of UTC, the offset that the streak test sends.
 */
const MONDAY_NOON = '2027-03-01T11:00:00Z';
const KOFI_CODE = 'QLR000002';
const NEWCOMER = 'new@brevanto.test';

let service: TestClient;
beforeAll(async () => {
  service = await startService();
});
afterAll(() => service.close());
beforeEach(() => service.control('POST', '/reset', { now: MONDAY_NOON }));

/** A call with a fresh session, so that it outlasts a jump of the clock. */
async function call(method: string, path: string, body?: object, email?: string) {
  const { authorization } = await service.session(email);
  return service.api(method, path, body, { authorization });
}
/**
 * Parsing with the app's schema makes a feed test fail when the answer's shape drifts from what
 * the app accepts.
 */
const feed = async (query = '') => v.parse(homeFeed, (await call('GET', `/v1/home${query}`)).at('data'));

function addNewcomer(code: string) {
  const facts = { firstName: 'Bisi', lastName: 'New', phone: '+2348039999999', dateOfBirth: '1995-04-12' };
  const player = addPlayer(service.inside, { ...facts, email: NEWCOMER, countryCode: 'NG' }, code);
  // friendsOf counts only confirmed sign-ups, so without this line the newcomer would be missing
  // from the referrer's list.
  player.user.is_email_verified = 'Yes';
  return player;
}

/**
 * Opens and settles in one step, so that the deposit is credited and the listener that pays
 * referral bonuses runs.
 */
function deposit(playerId: string, amount: number): void {
  const { inside } = service;
  settleDeposit(inside, openDeposit(inside, { playerId, currency: 'NGN', amount, rail: 'static_account' }), 'credit');
}

test('the pot and a quick game that Home offers can be joined, and Home then knows their groups', async () => {
  const { today } = await feed();
  const tile = today?.games[0];
  // The game is on the tile and the board is on its price, so the two are merged into the shape of
  // the pot's offer.
  const offers = [today?.pot, { ...tile?.prices[0], game_id: tile?.game_id }];
  const joined: string[] = [];
  for (const offer of offers) {
    const answer = await call('POST', `/v1/tournaments/${offer?.tournament_id}/join`, { game_id: offer?.game_id });
    joined.push(answer.text('data.group_id'));
  }
  const after = await feed();
  // `joined` follows the order of the offers, pot first, and this list must do the same for
  // toEqual to hold.
  expect([after.today?.pot?.window_group_id, after.today?.games[0]?.prices[0]?.group?.group_id]).toEqual(joined);
  expect(after.my_active_groups.map((group) => group.group_id)).toEqual(expect.arrayContaining(joined));
});

test.each([
  ['noon', MONDAY_NOON, []],
  ['the warm-up', '2027-03-01T17:30:00Z', ['Join free']],
  ['Game Night', '2027-03-01T19:30:00Z', ['Play free', 'Join']],
])("at %s, each button of Game Night's banner leads to a board that takes the entry", async (_, now, buttons) => {
  await service.control('POST', '/clock', { now });
  const info = v.parse(gameNightInfo, (await call('GET', '/v1/game-night')).at('data'));
  // A missing view counts as no buttons. At noon the list is empty, so the loop joins nothing and
  // only the labels are compared.
  const items = gameNightView(info, Date.parse(now))?.items ?? [];
  for (const { tournamentId } of items) {
    expect((await call('POST', `/v1/tournaments/${tournamentId}/join`, {})).at('success')).toBeTruthy();
  }
  expect(items.map(({ button }) => button.label)).toEqual(buttons);
});

test("after ten the day's boards have ended with their winners, and tomorrow is named", async () => {
  // 21:30 UTC is 22:30 at one hour east, when the day's boards have closed.
  await service.control('POST', '/clock', { now: '2027-03-01T21:30:00Z' });
  const { today } = await feed('?corridor=GHS');
  expect(today).toMatchObject({ pot: null, free: null, tomorrow: { weekday_name: 'Tuesday' } });
  expect(today?.ended.map(({ kind, state, currency, top }) => [kind, state, currency, top.length])).toEqual([
    ['pot', 'SETTLED', 'GHS', 3],
    ['free', 'SETTLED', 'GHS', 3],
  ]);
});

test("the pages of wins don't overlap, and each win is a row in its winner's history", async () => {
  const pages = [await call('GET', '/v1/wins?window=all&page=0'), await call('GET', '/v1/wins?window=all&page=1')];
  const wins = pages.flatMap((page) => v.parse(v.array(recentWin), page.at('data.wins')));
  // Two full pages of 20 give 40 distinct ids; a win that appeared on both would leave fewer.
  expect(new Set(wins.map((win) => win._id)).size).toBe(40);
  for (const { _id, user_id, amount, currency } of wins) {
    // A win's id is the group's id and the player's id joined by a hyphen. Taking off the player's
    // part leaves the group's id, which the ledger row has as its reference.
    const row = { type: 'TOURNAMENT_WIN', amount, currency, reference: _id?.replace(`-${user_id}`, '') };
    expect(rowsOf(service.inside, user_id)).toContainEqual(expect.objectContaining(row));
  }
});

// Amounts are in minor units: 100,000 reaches the minimum and 99,999 misses it by one. In the
// second case the later 100,000 would be enough on its own, but the first deposit has already
// decided.
test.each([
  ['reaches the minimum pays both once', [100_000, 100_000], 'qualified', [500, 50_000]],
  ['is too small pays nobody, whatever follows', [99_999, 100_000], 'not_paid', [0, 0]],
])("a friend's first deposit that %s", async (_, deposits, status, gains) => {
  const [kofi, friend] = [namedPlayer(service.inside, 'kofi@brevanto.test'), addNewcomer(KOFI_CODE)];
  const bonus = (id: string, currency: 'NGN' | 'GHS') => balanceOf(service.inside, `bonus:${id}`, currency);
  // A seeded player may already hold a bonus, so the referrer's gain is measured as a difference.
  // The newcomer's balance is taken as it stands.
  const before = bonus(kofi.user.id, 'GHS');
  for (const amount of deposits) deposit(friend.user.id, amount);
  expect([bonus(kofi.user.id, 'GHS') - before, bonus(friend.user.id, 'NGN')]).toEqual(gains);
  expect((await call('GET', '/v1/me/referral', undefined, kofi.user.email)).at('data.referrals')).toMatchObject([
    { status },
  ]);
});

test('a code is claimed once, never one’s own, and a repeat of the same claim succeeds', async () => {
  const { referralCode } = addNewcomer('');
  const statuses: number[] = [];
  // In turn: an unknown code, the player's own, a friend's, the same again and a different one.
  // The repeat passes because the route skips the checks when that referrer is already set.
  for (const code of ['NOBODY', referralCode, KOFI_CODE, KOFI_CODE, 'QLR000001']) {
    statuses.push((await call('POST', '/v1/me/referral/claim', { code }, NEWCOMER)).status);
  }
  expect(statuses).toEqual([422, 422, 200, 200, 422]);
});

test('no code can be claimed after the first deposit', async () => {
  // The newcomer has only just joined, so the first-week rule can't be what refuses the code; the
  // deposit is.
  deposit(addNewcomer('').user.id, 100_000);
  expect((await call('POST', '/v1/me/referral/claim', { code: KOFI_CODE }, NEWCOMER)).text('errors.code')).toMatch(
    /first deposit/,
  );
});

test('a streak counts each day once, earns an entry on the seventh and starts over after a gap', async () => {
  await service.control('POST', '/rivals', { joining: false });
  const visits: unknown[] = [];
  // The second 0 repeats a day, 0 to 6 make seven days in a row, and the jump from 6 to 8 leaves
  // one out.
  for (const day of [0, 0, 1, 2, 3, 4, 5, 6, 8]) {
    await service.control('POST', '/clock', {
      now: new Date(Date.parse(MONDAY_NOON) + day * DAY_MS + 60_000).toISOString(),
    });
    visits.push((await call('POST', '/v1/me/streak?offset_minutes=60', {})).at('data'));
  }
  // These are the repeat of day 0, then day 6 and day 8. The gap puts `current` back to 1 but
  // keeps the longest run and the token.
  expect([visits[1], ...visits.slice(-2)]).toEqual([
    { current: 1, longest: 1, tokens: 0, token_granted: false },
    { current: 7, longest: 7, tokens: 1, token_granted: true },
    { current: 1, longest: 7, tokens: 1, token_granted: false },
  ]);
});
