/*
 * Drives the tournament page from its link to the join request, against a fake service, and checks
 * what is shown, what is sent and where the player ends up. Much of it guards one rule: an entry
 * whose answer was lost is in doubt, and is looked for among the player's groups before another is
 * paid. That doubt is kept per player and outlives the screen, so `open` makes a new player by
 * default and keeps the last one with `again`. Tests swap routes while a screen lives, so the
 * order of a route change and the press after it matters.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { router } from 'expo-router';
import * as v from 'valibot';

import { freezeNow, noteForeground, setTimeByAnswer } from '@/core/device/now';
import { deferred } from '@/core/testing/deferred';
import { type FakeRoutes, noAnswer, rawReply, refusal } from '@/core/testing/fakeService';
import { HOUR_MS } from '@/core/time/durations';
import { phoneProblem } from '@/games/phoneProblem';
import { renderScreen } from '@/kit/testing/renderScreen';
import { groupSnapshot } from '@/tournaments/groupTypes';
import { noteGroupSeen } from '@/tournaments/join/enterOnce';
import { aGlobalPot, aTournament } from '@/tournaments/testRecords';
import type { Tournament } from '@/tournaments/tournamentTypes';

import { TournamentDetailScreen } from './TournamentDetailScreen';

jest.mock('@/core/analytics/trackEvent');
// Null means that nothing keeps the phone from playing; a test queues a text to block it.
jest.mock('@/games/phoneProblem', () => ({ phoneProblem: jest.fn(async () => null) }));

const JOIN = 'POST /v1/tournaments/quick/join';
const WALLETS = 'GET /v1/user/wallets';
const GROUPS = 'GET /v1/me/groups';
/**
 * Shown when it is unknown whether the join went through, as opposed to a refusal, which is an
 * answer.
 */
const IN_DOUBT =
  "We couldn't confirm your entry. If it went through, confirming again takes you to it, and you pay nothing more.";
/**
 * Amounts are in minor units: 200,000 is ₦2,000, and the 5,000 of the next wallet is GH₵50.
 */
const NAIRA = { currency: 'NGN', wallet_type: 'LOCAL', balance: 200_000, bonus_balance: 10_000 };
const CEDI = { currency: 'GHS', wallet_type: 'GLOBAL', balance: 5000 };
const INVITE = { group_id: 'g', tournament_id: 'quick', status: 'FILLING', game_name: 'Sudoku' };

/**
 * Runs on across the tests and isn't reset, so no player inherits the doubt of an earlier test.
 */
let players = 0;

type Setting = { tournament?: Tournament; params?: Record<string, string>; routes?: FakeRoutes; again?: boolean };

/** Each time as another player, who has nothing in doubt yet, unless it is `again`. */
async function open({ tournament = aTournament(), params, routes, again = false }: Setting = {}) {
  if (!again) players += 1;
  // The test's own routes are spread last, so they replace a default with the same key and leave
  // the others in place.
  const app = await renderScreen(<TournamentDetailScreen />, {
    user: { id: `player-${players}` },
    params: { id: 'quick', ...params },
    routes: {
      'GET /v1/app/monetization': { rake: {} },
      'GET /v1/tournaments/quick': { tournament },
      'GET /v1/groups/by-invite-code/K7Q2': INVITE,
      [WALLETS]: { wallets: [NAIRA, CEDI] },
      [JOIN]: { group_id: 'g' },
      ...routes,
    },
  });
  return {
    ...app,
    // Looks the element up at the moment of the press and throws if it isn't there, so each press
    // also checks that the control is offered.
    press: (name: string | RegExp, role = 'button') =>
      app.after(() => fireEvent.press(screen.getByRole(role, { name }))),
    // The bodies sent in this visit, in order. An empty list means that this visit paid nothing.
    joins: () => app.service.sent(JOIN).map(({ body }) => body),
  };
}

const sheet = () => screen.queryByText('Confirm entry');
const button = (name: string | RegExp) => screen.getByRole('button', { name });

let log: jest.SpyInstance[];
// Keeps the console quiet and records its calls, which the first test searches.
beforeEach(() => {
  log = [jest.spyOn(console, 'info').mockImplementation(), jest.spyOn(console, 'warn').mockImplementation()];
});
afterEach(() => log.forEach((spy) => spy.mockRestore()));

// Each row holds the link's params, changes to the tournament, the button's label and the exact
// join body. Host mode gives way to a plain join when the entry is free or the tournament is a
// leaderboard. An invite wins over a game and host mode in the same link: just the code is sent,
// in capitals.
test.each<[Record<string, string>, Partial<Tournament>, string, object]>([
  [{}, {}, 'Join now — ₦500', { game_id: 'tiles' }],
  [{ play_now: '1' }, {}, 'Play now — ₦500', {}],
  [{ game_id: 'sort' }, {}, 'Host a game — ₦500', { game_id: 'sort', create_mode: 'public', group_size: 4 }],
  [{ host: '1' }, {}, 'Host a game — ₦500', { game_id: 'tiles', create_mode: 'public', group_size: 4 }],
  [{ host: '1' }, { entry_price: 0 }, 'Join now — Free', { game_id: 'tiles' }],
  [{ host: '1' }, { mode: 'LEADERBOARD', schedule: null }, 'Join now — ₦500', { game_id: 'sort' }],
  [{ invite_code: 'k7q2', game_id: 'sort', host: '1' }, {}, 'Join now — ₦500', { invite_code: 'K7Q2' }],
])('the link %j into %j offers "%s" and sends %j', async (params, fields, label, request) => {
  const app = await open({ params, tournament: aTournament(fields) });
  await app.press(label);
  await app.press('Confirm join');
  expect(app.joins()).toEqual([request]);
  expect(app.location()).toContain('/user/tournaments/group/');
  // The code goes out in the request but must not turn up in the log.
  expect(JSON.stringify(log.map((spy) => spy.mock.calls))).not.toContain('K7Q2');
});

// The phone is asked about the games that the entry could lead to: one for a chosen game or a
// known invite, today's two for Play now, and the three on offer when the invite couldn't be read.
test.each([
  [{}, ['2048']],
  [{ play_now: '1' }, ['2048', 'sudoku']],
  [{ game_id: 'sort', host: '1' }, ['water-sort']],
  [{ invite_code: 'K7Q2' }, ['sudoku']],
  [{ invite_code: 'UNREAD' }, ['water-sort', '2048', 'sudoku']],
])('the entry of the link %j is not paid on a phone that may not play %j', async (params, slugs) => {
  // Ids and slugs differ here, so the check fails if an id is handed over: the link says `sort`,
  // the phone is asked about `water-sort`.
  const games = { sort: 'water-sort', tiles: '2048', sudoku: 'sudoku' };
  const available_games = Object.entries(games).map(([id, slug]) => ({ id, slug, name: slug }));
  const routes = {
    'GET /v1/groups/by-invite-code/K7Q2': { ...INVITE, game_id: 'sudoku' },
    'GET /v1/groups/by-invite-code/UNREAD': () => Promise.reject(noAnswer()),
  };
  const app = await open({
    params: { ...params, autojoin: '1' },
    tournament: aTournament({ available_games }),
    routes,
  });
  // Queued for a single call and only after opening, so that it answers the check made by the
  // press.
  jest.mocked(phoneProblem).mockResolvedValueOnce('Not on this phone.');
  await app.press('Confirm join');
  expect(phoneProblem).toHaveBeenLastCalledWith(slugs);
  expect(screen.getByText('Not on this phone.')).toBeOnTheScreen();
  expect(app.joins()).toEqual([]);
});

test.each([
  ['Opens at 7:30 pm.', 'Not open yet'],
  ['', 'Not open today'],
])('a closed tournament with the note %j is "%s"', async (note, label) => {
  // The schedule closes both; the note only changes the wording of the button.
  await open({ tournament: aTournament({ schedule: { role: 'off', note } }) });
  expect(button(label)).toBeDisabled();
});

test('hosting that was chosen earlier is not sent once the sheet no longer shows it', async () => {
  const app = await open({ params: { autojoin: '1' } });
  await app.press('Host a group', 'radio');
  await app.press('Cancel');
  // Gives the sheet time to finish closing before the test looks for it.
  await app.pass(500);
  expect(sheet()).toBeNull();
  await app.press(/^Play now: any/, 'radio');
  await app.press('Play now — ₦500');
  await app.press('Confirm join');
  // An empty body is a plain Play now: had the earlier choice survived, `create_mode` would be in
  // it.
  expect(app.joins()).toEqual([{}]);
});

test('two taps send one join; the sheet stays until it is answered, and its answer waits for its screen', async () => {
  const answer = deferred<object>();
  const app = await open({ params: { autojoin: '1' }, routes: { [JOIN]: () => answer.promise } });
  const confirm = button('Confirm join');
  // Both presses hit the same element within one step, before a new render could disable it, so
  // the guard against a second join can't rest on the disabled button alone.
  await app.after(() => [fireEvent.press(confirm), fireEvent.press(confirm)]);
  await app.press('Close without joining');
  await app.pass(500);
  expect(button('Joining…')).toBeDisabled();
  await app.blur();
  // An answer without a group id still counts as joined. With no lobby to open, the player is
  // taken to the history, but not before the screen has focus again.
  await app.after(() => answer.resolve({}));
  expect(app.location()).toBe('/elsewhere');
  await app.focus();
  expect(app.joins()).toHaveLength(1);
  expect(app.location()).toBe('/user/games/history');
});

// The second row is a failure with status 200, and its `error` text wins over `message`. A refusal
// without a text gets the general one. No answer at all is the doubtful case.
test.each([
  [refusal('This game is full.'), 'This game is full.'],
  [rawReply(200, { error: 'This game is full.', message: 'Bad Request' }), 'This game is full.'],
  [refusal('', { errors: { seats: 9 } }), "Couldn't join this tournament. Please try again."],
  [noAnswer(), IN_DOUBT],
])('a failed join says why, and the sheet shows the newest balance (%#)', async (reply, text) => {
  const app = await open({ params: { autojoin: '1' }, routes: { [JOIN]: () => Promise.reject(reply) } });
  // Changed after opening, so ₦700 can appear only if the wallets are loaded again after the
  // failure.
  app.service.routes[WALLETS] = { wallets: [{ ...NAIRA, balance: 70_000 }] };
  await app.press('Confirm join');
  expect(screen.getByText(text)).toBeOnTheScreen();
  expect(screen.getByText('₦700 available')).toBeOnTheScreen();
});

/**
 * Opens the sheet by itself and loses the answer of the join, which leaves the entry in doubt.
 */
const lost = { params: { autojoin: '1' }, routes: { [JOIN]: () => Promise.reject(noAnswer()) } };
/**
 * An entry as the player's list of groups gives it. `joined_at` is the moment of the call, so it
 * matters whether a test calls this before or after its join.
 */
const aGroup = (fields: object = {}) => ({
  group_id: 'paid',
  tournament_id: 'quick',
  group_status: 'FILLING',
  joined_at: new Date().toISOString(),
  ...fields,
});
/** What the lobby of a group that was just joined loads. */
const aLobby = (id: string) =>
  v.parse(groupSnapshot, {
    group: { _id: id, status: 'FILLING' },
    tournament: { _id: 'quick' },
    members: [{ user_id: `player-${players}`, joined_at: new Date().toISOString() }],
  });

test('an entry whose answer was lost leads to its lobby, not to that of another from a moment before', async () => {
  // Fixed at 30 seconds before the join, while the route builds the other group when it is asked.
  // Both are of this tournament, so the time is what tells them apart.
  const before = aGroup({ group_id: 'before', joined_at: new Date(Date.now() - 30_000).toISOString() });
  const app = await open({ ...lost, routes: { ...lost.routes, [GROUPS]: () => ({ groups: [before, aGroup()] }) } });
  await app.press('Confirm join');
  expect(app.location()).toBe('/user/tournaments/group/paid');

  // A lobby that doesn't load looks like a failed entry.
  const next = await open({ again: true });
  // Being led to the lobby wasn't enough to settle the doubt; it takes a lobby that has loaded,
  // which the next call reports.
  await next.press('Join now — ₦500');
  expect(screen.getByText(IN_DOUBT)).toBeOnTheScreen();
  noteGroupSeen(aLobby('paid'));
  next.unmount();
  await (await open({ again: true })).press('Join now — ₦500');
  expect(screen.queryByText(IN_DOUBT)).toBeNull();
});

// Each row changes the group that the search finds, then gives the lobby reached and the joins
// sent. A group of another tournament, or one joined in 1970, isn't the lost entry, so a new join
// is paid. A settled one is the lost entry and costs nothing more. A cancelled one doesn't stand
// in the way of paying again.
test.each([
  ['is looked for before another is paid', {}, 'paid', []],
  ['that was never made is made now', { tournament_id: 'gold' }, 'g', [{ game_id: 'tiles' }]],
  ['is not one from before', { joined_at: new Date(0).toISOString() }, 'g', [{ game_id: 'tiles' }]],
  ['that was played meanwhile is not paid again unasked', { group_status: 'SETTLED', attempts_used: 1 }, 'paid', []],
  ['that came back may be paid again', { group_status: 'CANCELLED' }, 'g', [{ game_id: 'tiles' }]],
])('after a restart, an entry in doubt %s', async (_, fields, groupId, joins) => {
  const first = await open(lost);
  await first.press('Confirm join');
  first.unmount();

  // It was paid with the last of the money.
  const app = await open({ again: true, routes: { [WALLETS]: { wallets: [{ ...NAIRA, balance: 0 }] } } });
  await app.press('Join now — ₦500');
  expect(screen.getByText(IN_DOUBT)).toBeOnTheScreen();
  // The balance of 0 and the bonus of ₦100 don't cover ₦500, yet the player isn't sent to add
  // funds, since the entry may already be paid.
  expect(screen.queryByText(/add funds/i)).toBeNull();
  await app.press('Confirm join');
  expect(screen.getByText(IN_DOUBT)).toBeOnTheScreen();
  // The list of groups has no route yet, so the search can't settle anything, and nothing may be
  // paid until it does.
  expect(app.joins()).toEqual([]);

  app.service.routes[GROUPS] = { groups: [aGroup(fields)] };
  await app.press('Confirm join');
  expect(app.location()).toBe(`/user/tournaments/group/${groupId}`);
  expect(app.joins()).toEqual(joins);
});

test('an entry is found again that was made before an answer could put back a clock set in the background', async () => {
  // Does what a service answer does that carries the time: ties the right time to the running
  // clock.
  const setTime = () => setTimeByAnswer(Date.now(), performance.now());
  const app = await open(lost);
  setTime();
  noteForeground(false);
  // The phone's clock jumps an hour ahead in the background, so the join that follows is made
  // under a time that is wrong.
  jest.setSystemTime(Date.now() + HOUR_MS);
  noteForeground(true);
  await app.press('Confirm join');
  jest.setSystemTime(Date.now() - HOUR_MS);
  // With the clock right again, the group's `joined_at` lies about an hour before the time at
  // which the join seemed to be made. It must still be taken for that entry.
  setTime();
  app.service.routes[GROUPS] = { groups: [aGroup()] };
  await app.press('Confirm join');
  expect(app.location()).toBe('/user/tournaments/group/paid');
  // This is the lost join; the second press found the group and sent none.
  expect(app.joins()).toHaveLength(1);
  freezeNow(null);
});

test('a second visit waits for the join of the first one, and pays nothing', async () => {
  const answer = deferred<object>();
  const first = await open({ params: { autojoin: '1' }, routes: { [JOIN]: () => answer.promise } });
  await first.press('Confirm join');
  // The screen is gone, but its join is still under way, and the next visit has to know of it.
  first.unmount();

  // Read anew at each request, so the list stays empty until the test fills it.
  let groups: object[] = [];
  const app = await open({ again: true, routes: { [GROUPS]: () => ({ groups }) } });
  await app.press('Join now — ₦500');
  await app.press('Confirm join');
  // Filled just before the first join is answered: a second visit that didn't wait would have
  // found nothing and paid.
  groups = [aGroup()];
  await app.after(() => answer.resolve({ group_id: 'paid' }));
  expect(app.location()).toBe('/user/tournaments/group/paid');
  expect(app.joins()).toEqual([]);
});

test('it waits as well while the first one is still looking for an entry in doubt', async () => {
  const first = await open(lost);
  await first.press('Confirm join');
  const slow = deferred<object>();
  first.service.routes[GROUPS] = () => slow.promise;
  // Pressing again with an entry in doubt starts the search, which hangs here, so no second join
  // has been sent when the screen goes.
  await first.press('Confirm join');
  first.unmount();

  let groups: object[] = [];
  // The group is listed only once a join has been made, as a real service would do.
  const join = () => {
    groups = [aGroup()];
    return { group_id: 'paid' };
  };
  const app = await open({ again: true, routes: { [GROUPS]: () => ({ groups }), [JOIN]: join } });
  await app.press('Join now — ₦500');
  await app.press('Confirm join');
  // The search ends with nothing found, which clears the way for a join. The service of the second
  // visit must see one and not two.
  await app.after(() => slow.resolve({ groups: [] }));
  expect(app.location()).toBe('/user/tournaments/group/paid');
  expect(app.joins()).toHaveLength(1);
});

test('an entry that was looked for in vain and then refused is no doubt any more, so a short player can add funds', async () => {
  const app = await open(lost);
  await app.press('Confirm join');
  // An empty list settles that the lost entry was never made, so the press goes on to a new join.
  // Its refusal is a definite answer, which ends the doubt and lets the sheet offer funds again.
  app.service.routes[GROUPS] = { groups: [] };
  app.service.routes[JOIN] = () => Promise.reject(refusal('Your balance is too low.'));
  app.service.routes[WALLETS] = { wallets: [{ ...NAIRA, balance: 0 }] };
  await app.press('Confirm join');
  expect(screen.getByText('Your balance is too low.')).toBeOnTheScreen();
  expect(button('Add funds')).toBeEnabled();
});

test('a sheet closes whose entry in doubt the player has seen elsewhere', async () => {
  const app = await open(lost);
  await app.press('Confirm join');
  expect(screen.getByText(IN_DOUBT)).toBeOnTheScreen();
  // Seeing the lobby settles the entry while its sheet is still open, so confirming there would
  // have paid for a second one.
  await app.after(() => noteGroupSeen(aLobby('paid')));
  expect(sheet()).toBeNull();

  app.service.routes[JOIN] = { group_id: 'next' };
  await app.press('Join now — ₦500');
  expect(screen.queryByText(IN_DOUBT)).toBeNull();
  await app.press('Confirm join');
  expect(app.location()).toBe('/user/tournaments/group/next');
});

test('an entry that the player has seen, or one of another game, is not taken for a lost one', async () => {
  const available_games = ['tiles', 'sudoku'].map((slug) => ({ id: slug, slug, name: slug }));
  // Both groups are of this tournament and recent. The first is ruled out because its lobby was
  // seen, the second because the entry in doubt is for `tiles`, its game being `sudoku`.
  const groups = [aGroup({ group_id: 'seen', game_slug: 'tiles' }), aGroup({ group_id: 'other', game_slug: 'sudoku' })];
  const tournament = aTournament({ available_games });
  const first = await open({ tournament, routes: { [JOIN]: { group_id: 'seen' } } });
  await first.press('Join now — ₦500');
  await first.press('Confirm join');
  noteGroupSeen(aLobby('seen'));
  first.unmount();

  const routes = { [GROUPS]: { groups }, [JOIN]: () => Promise.reject(noAnswer()) };
  const app = await open({ again: true, tournament, routes });
  await app.press('Join now — ₦500');
  await app.press('Confirm join');
  // Neither group fits, so the entry stays in doubt and the player isn't led to a wrong lobby.
  expect(screen.getByText(IN_DOUBT)).toBeOnTheScreen();
});

test("an invited entry stays in doubt when the invite's game is known only afterwards", async () => {
  const invite = deferred<object>();
  const app = await open({
    params: { ...lost.params, invite_code: 'K7Q2' },
    tournament: aTournament({ available_games: ['tiles', 'sudoku'].map((slug) => ({ id: slug, slug, name: slug })) }),
    routes: { ...lost.routes, 'GET /v1/groups/by-invite-code/K7Q2': () => invite.promise },
  });
  await app.press('Confirm join');
  // The join was lost while the invite's game was unknown. Learning the game changes what the
  // entry looks like, but must not make its doubt unfindable.
  await app.after(() => invite.resolve({ ...INVITE, game_id: 'sudoku' }));
  expect(screen.getByText(IN_DOUBT)).toBeOnTheScreen();
});

// The way back keeps the invite, the game and host mode but drops `autojoin`.
test.each([
  [{ invite_code: 'K7Q2', game_id: 'sudoku' }, 'invite_code=K7Q2&game_id=sudoku'],
  [{ host: '1', game_id: 'tiles' }, 'game_id=tiles&host=1'],
])('a missing date of birth leads to its screen, with the way back to %j', async (entry, query) => {
  const reply = refusal('Add your date of birth.', { errors: { needs_date_of_birth: true } }, 403);
  const params = { autojoin: '1', ...entry };
  const app = await open({ params, routes: { [JOIN]: () => Promise.reject(reply) } });
  await app.press('Confirm join');
  // The location is a path, and `URL` needs a base to read one. `searchParams` also decodes the
  // value, so it is compared in plain form.
  const next = new URL(app.location(), 'http://app').searchParams.get('next');
  expect(next).toBe(`/user/tournaments/detail?id=quick&${query}`);
});

test('a global pot is confirmed with its decimals and paid from the wallet that was picked', async () => {
  const app = await open({ params: { autojoin: '1' }, tournament: aGlobalPot() });
  await app.press(/^My GHS wallet · GH₵12.50/, 'radio');
  expect(screen.getByText('−GH₵12.50')).toBeOnTheScreen();
  await app.press('Confirm join');
  // `pay_currency` names the picked wallet. Its GH₵50 covers the GH₵12.50.
  expect(app.joins()).toEqual([{ game_id: 'tiles', pay_currency: 'GHS' }]);
});

test('a global pot that no wallet in use can pay is paused, not free', async () => {
  // The one wallet is frozen, so there is no currency to give the price in. The label keeps the
  // pot's own $1.00 and must not fall back to zero.
  const routes = { [WALLETS]: { wallets: [{ ...NAIRA, status: 'FROZEN' }] } };
  await open({ params: { autojoin: '1' }, tournament: aGlobalPot(), routes });
  expect(button('Join now — $1.00 · paused')).toBeDisabled();
  expect(button('Confirm join')).toBeDisabled();
  expect(screen.queryByText(/Free|₦0/)).toBeNull();
});

test('a paid entry waits for the wallets before it opens by itself or calls anybody short', async () => {
  const app = await open({ params: { autojoin: '1' }, routes: { [WALLETS]: () => Promise.reject(noAnswer()) } });
  // Despite `autojoin` the sheet stays shut while the balance is unknown. A tap may open it, but
  // not confirm.
  expect(sheet()).toBeNull();
  await app.press('Join now — ₦500');
  expect(button('Confirm join')).toBeDisabled();
  expect(screen.queryByText(/add funds/i)).toBeNull();
  await app.press('Cancel');
  await app.pass(500);

  app.service.routes[WALLETS] = { wallets: [{ ...NAIRA, balance: 15_000 }] };
  await app.press('Retry');
  // The bonus counts towards the entry: 50,000 less 15,000 less 10,000 leaves 25,000, which is
  // ₦250.
  expect(screen.getByText('Short by ₦250 — add funds to join.')).toBeOnTheScreen();
});

test('a gift pays for a short player, in the own currency of the tournament', async () => {
  // The gift of ₦600 against an entry of ₦500 leaves the ₦100 that goes back to the giver. In the
  // cedi price below, 50,000 at 8,333 per million is 416.65, given as 417.
  const gifts = [{ id: 'gift', value: 60_000, counterparty: { username: 'kofi' } }];
  const app = await open({
    params: { autojoin: '1' },
    tournament: aTournament({ cross_wallet_prices: { GHS: { entry_minor: 417, rate_ppm: 8333 } } }),
    routes: { [WALLETS]: { wallets: [{ ...NAIRA, balance: 0 }, CEDI] }, 'GET /v1/gifts/usable': { gifts } },
  });
  expect(screen.getByText(/The ₦100 left over goes back to @kofi\./)).toBeOnTheScreen();
  await app.press('Pay from my wallet instead', 'radio');
  expect(button('Add funds')).toBeEnabled();

  await app.press(/^My GHS wallet/, 'radio');
  await app.pass();
  // The cedi wallet is picked, yet the gift pays, so the sum stays in naira and the body has a
  // `gift_id` but no `pay_currency`.
  expect(screen.getByText('−₦500')).toBeOnTheScreen();
  await app.press('Join with your gift');
  expect(app.joins()).toEqual([{ game_id: 'tiles', gift_id: 'gift' }]);
});

test('a reopened sheet waits for the gifts of now before it says what pays', async () => {
  const gifts = [{ id: 'gift', value: 50_000 }];
  const app = await open({ params: { autojoin: '1' }, routes: { 'GET /v1/gifts/usable': { gifts } } });
  expect(button('Join with your gift')).toBeEnabled();
  await app.press('Cancel');
  await app.pass(500);

  const late = deferred<object>();
  // Replaces the route only after the first sheet closed, so the reopened one can't rely on the
  // gifts it already knew.
  app.service.routes['GET /v1/gifts/usable'] = () => late.promise;
  await app.press(/^Join now/);
  expect(screen.queryByRole('button', { name: /^(Join with|Confirm join)/ })).toBeNull();
  // The wait has an end: after five seconds without an answer the wallet pays. A gift list that
  // arrives later must not change what the button does under the player's finger.
  await app.pass(5000);
  expect(button('Confirm join')).toBeEnabled();
  await app.after(() => late.resolve({ gifts }));
  expect(button('Confirm join')).toBeEnabled();
});

test("a friend's gift covers the tournament's own price, and none is offered in a currency without gifts", async () => {
  const own = aTournament({ cross_wallet_prices: { GHS: { entry_minor: 417, rate_ppm: 8333 } } });
  const app = await open({ params: { autojoin: '1' }, tournament: own });
  await app.press(/^My GHS wallet/, 'radio');
  await app.press('Gift a friend this entry', 'link');
  expect(app.location()).toMatch(/send-gift\?for_tournament_id=quick/);
  // Takes the first screen away, so that the queries below see the second one alone.
  app.unmount();

  await open({ params: { autojoin: '1' }, tournament: aTournament({ currency: 'GHS', entry_price: 500 }) });
  expect(screen.getByText('Confirm entry')).toBeOnTheScreen();
  expect(screen.queryByRole('link', { name: 'Gift a friend this entry' })).toBeNull();
});

test('a link to another tournament drops the record and the choices of the one before', async () => {
  const other = deferred<object>();
  const app = await open({ params: { autojoin: '1' }, routes: { 'GET /v1/tournaments/gold': () => other.promise } });
  await app.press('Host a group', 'radio');
  // Changes the params of the screen that is already mounted, so state left from the first
  // tournament would show up here.
  await app.after(() => router.setParams({ id: 'gold' }));
  expect(sheet()).toBeNull();
  // The label has no price, because the new record hasn't arrived and the old one must not be
  // quoted.
  expect(button('Join now')).toBeDisabled();

  await app.after(() => other.resolve({ tournament: aTournament({ _id: 'gold', entry_price: 100_000 }) }));
  expect(screen.getByRole('radio', { name: 'Quick join' })).toBeChecked();
  await app.after(() => router.setParams({ game_id: 'sudoku' }));
  expect(screen.getByRole('radio', { name: /^Sudoku/ })).toBeChecked();
});

test("another invite code on a living screen drops the first invite's game, and is the one that joins", async () => {
  const other = deferred<object>();
  const routes = { 'GET /v1/groups/by-invite-code/M3X9': () => other.promise };
  const app = await open({ params: { invite_code: 'K7Q2', autojoin: '1' }, routes });
  expect(screen.getAllByText('Sudoku')).not.toEqual([]);
  await app.after(() => router.setParams({ invite_code: 'M3X9' }));
  // The page behind an open sheet counts as hidden, so the search has to include it to prove the
  // name is gone.
  expect(screen.queryByText('Sudoku', { includeHiddenElements: true })).toBeNull();
  // The new invite is still unanswered, but its code is enough to join.
  await app.press('Confirm join');
  expect(app.joins()).toEqual([{ invite_code: 'M3X9' }]);
});

test('the sheet that a link opens waits while the player is on another screen, and opens once', async () => {
  const slow = deferred<object>();
  const app = await open({ params: { autojoin: '1' }, routes: { 'GET /v1/tournaments/quick': () => slow.promise } });
  await app.blur();
  await app.after(() => slow.resolve({ tournament: aTournament() }));
  // Hidden elements are included, since a sheet on a screen without focus would otherwise escape
  // the search.
  expect(screen.queryByText('Confirm entry', { includeHiddenElements: true })).toBeNull();
  await app.focus();
  await app.press('Cancel');
  await app.pass(500);
  // The link has had its one opening: cancelling isn't followed by another, though `autojoin` is
  // still in the params.
  expect(sheet()).toBeNull();
});

test('a Pro player is told that the warm-up pays them nothing', async () => {
  // The level comes from the game night's record, not from the tournament, and changes the label
  // without blocking the join.
  const routes = { 'GET /v1/game-night': { warmup: { live: true, me_level: 'PRO' } } };
  await open({ params: { autojoin: '1' }, tournament: aTournament({ entry_price: 0 }), routes });
  expect(button('Join anyway')).toBeEnabled();
});
