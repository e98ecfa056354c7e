/*
 * Plays tournaments through the service's own API and checks what players see, pay and win. One
 * service runs for all tests, and control calls reset its world, move its clock, switch rivals on
 * or off and enter scores. `as` gives a test one named player, with calls made under that player's
 * session and balances read straight from the ledger. Most answers are parsed with the app's own
 * schemas, so a record that the app couldn't read fails the test as well.
 */
import * as v from 'valibot';

import { scheduleWeek } from '@/home/homeTypes';
import { groupSnapshot, inviteLinkSummary } from '@/tournaments/groupTypes';
import { myGroupRow, openBoardRow, openGroupRow } from '@/tournaments/rowTypes';
import { tournament } from '@/tournaments/tournamentTypes';

import { balanceOf } from '../../core/ledger';
import { namedPlayer } from '../../core/players';
import { startService, type TestClient } from '../../testing/client';
import { inboxOf } from '../notifications/notify';

/** Noon in Lagos on a Monday, whose games include 2048. */
const MONDAY_NOON = '2027-03-01T11:00:00Z';
/**
 * An entry of 50,000 minor units, which is ₦500.
 */
const QUICK = 'quick-ngn-50000';

/**
 * Shared by all tests, so whatever one of them changes lasts until the next reset.
 */
let service: TestClient;
beforeAll(async () => {
  service = await startService();
});
// The order matters: the reset comes first, then rivals stop joining, and only then does the clock
// move. Each test therefore begins at 12:11 in Lagos.
beforeEach(async () => {
  await service.control('POST', '/reset', { now: MONDAY_NOON });
  await service.control('POST', '/rivals', { joining: false });
  // The groups that rivals have already opened close, so that each test meets only its own.
  await forward(11 * 60);
});
afterAll(() => service.close());

/**
 * Moves the service's clock, not real time, so hours of play pass within one call.
 */
const forward = (seconds: number) => service.control('POST', '/clock', { forward_seconds: seconds });

/**
 * Looks the player up in the running service, so it belongs inside a test, after the reset.
 */
function as(name: string) {
  const email = `${name}@brevanto.test`;
  const player = namedPlayer(service.inside, email);
  const call = async (method: string, path: string, body?: object) =>
    service.api(method, `/v1${path}`, body, await service.session(email));
  // Returns the whole answer, so that a refusal can be examined; `join` keeps only the group's id.
  const tryJoin = (id: string, body: object = {}) => call('POST', `/tournaments/${id}/join`, body);
  return {
    player,
    call,
    tryJoin,
    join: async (id: string, body?: object) => (await tryJoin(id, body)).text('data.group_id'),
    view: async (id: string) => v.parse(groupSnapshot, (await call('GET', `/groups/${id}`)).at('data')),
    score: (id: string, score: number) => service.control('POST', `/groups/${id}/score`, { email, score }),
    /** Cash and bonus. */
    money: (currency: 'NGN' | 'GHS' = 'NGN') =>
      (['cash', 'bonus'] as const).map((kind) => balanceOf(service.inside, `${kind}:${player.user.id}`, currency)),
  };
}

test('a quick game starts at its second player and pays ties alike, each into the wallet that paid', async () => {
  const [ada, kofi, sade] = [as('ada'), as('kofi'), as('sade')];
  const id = await ada.join(QUICK, { game_id: 'game-2048' });
  // Half of the ₦500 came from the bonus: 25,000 from 1,250,000 in cash and 25,000 from 125,000 in
  // bonus.
  expect(ada.money()).toEqual([1_225_000, 100_000]);
  const socket = await service.connect((await service.session()).authorization);
  const heard: string[] = [];
  socket.onAny((event: string) => event.startsWith('group:') && heard.push(event));
  await socket.emitWithAck('group:subscribe', { groupId: id });
  // The listener has to exist before the clock moves, or the event could pass unheard and the test
  // would wait forever.
  const settled = new Promise<void>((resolve) => socket.once('group:settled', () => resolve()));

  expect(await kofi.join(QUICK, { pay_currency: 'GHS' })).toBe(id);
  expect(await sade.join(QUICK)).toBe(id);
  await kofi.score(id, 900);
  // Finishing first takes a second score, so all of Sade's lobby speaks of 90% of ₦1,320.
  const first = { amount: 118_800 };
  expect((await sade.view(id)).prize).toMatchObject({
    breakdown: [first, {}],
    your_line: { kind: 'finish_first', ...first },
    projected_payouts: [first],
  });
  await ada.score(id, 900);
  // A lower second score must not replace the 900, or the tie with Kofi would be gone.
  await ada.score(id, 100);
  await forward(10 * 60);
  await settled;

  // Ada's own joining came before the subscription and is not heard. Kofi's brings the start with
  // it, and Sade still gets in afterwards. Three scores make only two leaderboard updates, since
  // Ada's 100 improves nothing.
  expect(heard.map((event) => event.slice('group:'.length))).toEqual([
    'member-joined',
    'state-changed',
    'member-joined',
    'leaderboard-updated',
    'leaderboard-updated',
    'state-changed',
    'settled',
  ]);
  // Three entries of ₦500 less 12% are ₦1,320. Sade has no score.
  expect((await sade.view(id)).winners).toMatchObject([
    { rank: 1, amount: 66_000, currency: 'NGN' },
    { rank: 1, amount: 528, currency: 'GHS', prize_amount: 66_000, prize_currency: 'NGN' },
  ]);
  // The tied players share both prizes: 118,800 and 13,200 make 132,000, or 66,000 each. Kofi's
  // entry cost 400 in GHS for 50,000 in NGN, half of it from his bonus, and at that rate 66,000
  // becomes 528. Prizes go to cash, whichever part paid the entry.
  expect([ada.money(), kofi.money('GHS')]).toEqual([
    [1_225_000 + 66_000, 100_000],
    [25_000 - 200 + 528, 2_500 - 200],
  ]);
});

test.each([
  ['matchmaking', QUICK, {}],
  ['hosting', 'hosted-ngn-200000', { create_mode: 'private', group_size: 3, game_id: 'game-sudoku' }],
  ['a pot', 'daily-pot-ngn', {}],
  ['the global pot', 'daily-pot-usd', { pay_currency: 'NGN' }],
])('a repeated join by %s gets the same group and pays once', async (_, id, body) => {
  const ada = as('ada');
  const first = await ada.join(id, body);
  const paid = ada.money();
  // Proves that the first join was charged; otherwise two free joins would pass the comparison
  // below.
  expect(paid[0]).toBeLessThan(1_250_000);
  // The array is filled from left to right, so the money is read after the second join.
  expect([await ada.join(id, body), ada.money()]).toEqual([first, paid]);
});

test('a private group is hidden without its code, starts only for its host, and is refunded when nobody scores', async () => {
  // Rivals are about and get a minute to join, yet the group still has one member: they stay out
  // of private groups.
  await service.control('POST', '/rivals', { joining: true });
  const [ada, sade] = [as('ada'), as('sade')];
  const id = await ada.join(QUICK, { create_mode: 'private', group_size: 4, game_id: 'game-marble' });
  const invite_code = (await ada.view(id)).group.invite_code;
  await forward(60);
  // The host may start the group, but not while alone in it.
  expect((await ada.call('POST', `/groups/${id}/start`, {})).status).toBe(409);
  // An outsider gets 404 and not 403, so the answer doesn't reveal that the group exists.
  expect((await sade.call('GET', `/groups/${id}`)).status).toBe(404);
  expect(JSON.stringify((await sade.call('GET', '/groups/open')).body)).not.toContain(id);

  const summary = await sade.call('GET', `/groups/by-invite-code/${invite_code}`);
  expect(v.parse(inviteLinkSummary, summary.at('data'))).toMatchObject({ can_join: true, member_count: 1 });
  expect(await sade.join(QUICK, { invite_code })).toBe(id);
  expect((await sade.call('POST', `/groups/${id}/start`, {})).status).toBe(403);
  expect((await ada.call('POST', `/groups/${id}/start`, {})).status).toBe(200);
  // Paying in GHS rules out a short wallet as the cause, so the 409 comes from the group having
  // started.
  expect((await as('kofi').tryJoin(QUICK, { invite_code, pay_currency: 'GHS' })).status).toBe(409);

  await forward(10 * 60);
  expect((await ada.view(id)).group.status).toBe('CANCELLED');
  // Cash and bonus each get back exactly what they gave.
  expect(ada.money()).toEqual([1_250_000, 125_000]);
});

// Each row breaks one rule at 12:11 on the Monday, and the last column is a piece of the message
// the player reads.
test.each([
  ['a wallet that is short', 'kofi', QUICK, {}, 'too low'],
  ['a game that is not on today', 'ada', QUICK, { game_id: 'game-sudoku' }, 'not open here today'],
  ['matchmaking at a hosting price', 'ada', 'hosted-ngn-200000', {}, 'for hosted games'],
  ['a board outside its hours', 'ada', 'game-night-ngn', {}, 'not open right now'],
  ['a group of one seat', 'ada', QUICK, { create_mode: 'public', group_size: 1 }, '2 to 10 seats'],
  ['an unknown gift', 'ada', QUICK, { gift_id: 'none' }, 'gift'],
])('%s is refused and leaves no group behind', async (_, name, id, body, message) => {
  // Counted before the attempt, so that a group created ahead of the failed check would show.
  const groups = service.inside.world.tournaments.groups.size;
  expect((await as(name).tryJoin(id, body)).body).toMatchObject({
    success: false,
    message: expect.stringContaining(message),
  });
  expect(service.inside.world.tournaments.groups.size).toBe(groups);
});

test('a paid entry asks for a missing date of birth', async () => {
  const ada = as('ada');
  // Changes the live player record, which the join then reads.
  ada.player.user.date_of_birth = '';
  expect((await ada.tryJoin(QUICK)).at('errors.needs_date_of_birth')).toBe(true);
});

test("with rivals about, the day's one free game pays its prize as bonus within ten minutes", async () => {
  await service.control('POST', '/rivals', { joining: true });
  const ada = as('ada');
  const id = await ada.join('sprint-ngn', { game_id: 'game-2048' });
  // High enough to finish ahead of the rivals, so that the whole prize is Ada's.
  await ada.score(id, 99_000);
  // The sprint has used up the day's free game, although this is a different offer.
  expect((await ada.tryJoin('free-daily-ngn')).text('message')).toContain("today's free game");
  await forward(10 * 60);
  // Ada and three rivals.
  expect((await ada.view(id)).group).toMatchObject({ status: 'SETTLED', member_count: 4 });
  expect(ada.money()).toEqual([1_250_000, 125_000 + 10_000]);
});

test('an attempt that never sends its score stops holding the lobby', async () => {
  const ada = as('ada');
  // The seeded group began three minutes before noon and runs for an hour, so it stays open
  // throughout this test.
  await ada.call('POST', '/groups/group-2048/attempts/start', {});
  const state = async () => {
    const { your_membership, your_attempt } = await ada.view('group-2048');
    return [your_membership?.status, your_attempt?.play_state];
  };
  expect(await state()).toEqual(['PLAYING', 'in_play']);
  // After 310 seconds the play is over but the player still counts as playing; another minute
  // later the membership is released.
  await forward(310);
  expect(await state()).toEqual(['PLAYING', 'ended']);
  await forward(60);
  expect(await state()).toEqual(['JOINED', 'ended']);
});

test("the week's reminder arrives once at 7:45 pm, unless it was taken back", async () => {
  const ada = as('ada');
  // The first date is asked for twice, to show that a repeat doesn't bring a second reminder.
  for (const date of ['2027-03-01', '2027-03-01', '2027-03-02']) await ada.call('POST', '/schedule/remind', { date });
  await ada.call('DELETE', '/schedule/remind/2027-03-02');
  const week = v.parse(scheduleWeek, (await ada.call('GET', '/schedule/week')).at('data'));
  // The week runs from Monday, so the day with four games is Saturday.
  expect([week.reminded, week.days.map((day) => day.games.length)]).toEqual([['2027-03-01'], [3, 3, 3, 3, 3, 4, 3]]);
  // Two days on, the time of the withdrawn reminder has passed too, so its absence means
  // something.
  await forward(2 * 24 * 3600);
  const reminders = inboxOf(service.inside, ada.player.user.id).filter((one) => one.kind === 'schedule_reminder');
  // 18:45 UTC is 7:45 pm in Lagos.
  expect(reminders.map((one) => one.created)).toEqual(['2027-03-01T18:45:00.000Z']);
});

// In Lagos these are half a minute past midnight on Tuesday, 8:30 pm on Saturday and two minutes
// before midnight on Sunday.
test.each(['2027-03-01T23:00:30Z', '2027-03-06T19:30:00Z', '2027-03-07T22:58:00Z'])(
  'at %s there is something to join in each currency, and a past, in records that the app reads',
  async (now) => {
    // This second reset also discards the eleven minutes that ran before the test.
    await service.control('POST', '/reset', { now });
    const ada = as('ada');
    const read = async <T>(path: string, field: string, row: v.GenericSchema<unknown, T>) =>
      v.parse(v.array(row), (await ada.call('GET', path)).at(`data.${field}`));

    const groups = await read('/groups/open', 'groups', openGroupRow);
    const boards = await read('/groups/open', 'leaderboards', openBoardRow);
    for (const currency of ['NGN', 'GHS']) {
      expect(groups).toContainEqual(expect.objectContaining({ currency, kind: 'hosted' }));
      expect(boards).toContainEqual(expect.objectContaining({ currency, entry_price: 0 }));
    }
    expect(boards).toContainEqual(expect.objectContaining({ scope: 'GLOBAL' }));
    const tournaments = await read('/tournaments?currency=GHS', 'tournaments', tournament);
    expect(tournaments.filter((one) => one.schedule?.role === 'quick')).toHaveLength(4);
    const past = await read('/me/groups', 'groups', myGroupRow);
    // Sets are compared, so each status must occur and no other may. The seed supplies them: a
    // running group, quick games that were played out, and a private group that nobody joined.
    expect(new Set(past.map((row) => row.group_status))).toEqual(new Set(['STARTED', 'SETTLED', 'CANCELLED']));
  },
);
