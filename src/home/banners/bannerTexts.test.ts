/*
 * Checks the texts of the Elite card and the Game Night banner as pure functions, with fixed times
 * in place of a clock. Most cases start from one night and one warm-up and override single fields,
 * so each case shows which field or minute changes the result.
 */
import type { GameNightInfo } from '@/account/accountExtrasTypes';

import { eliteGreeting, eliteProgressLine } from './eliteTexts';
import { gameNightView } from './gameNightView';

/**
 * The fixed +01:00 offset makes the cases independent of the zone of the machine that runs them.
 */
const lagos = (time: string) => `2027-03-01T${time}+01:00`;
const viewAt = (time: string, info: GameNightInfo) => gameNightView(info, Date.parse(lagos(time)));

/**
 * Amounts are in minor units, so the entry of 50_000 is ₦500.
 */
const NIGHT: GameNightInfo = {
  tonight: true,
  featured_game_name: 'Sudoku',
  starts_at: lagos('19:00'),
  ends_at: lagos('21:00'),
  currency: 'NGN',
  night: { tournament_id: 'night', entry_price: 50_000, players: 1 },
};
/**
 * The zero prize must be left out: 70_000 and 30_000 make ₦1,000 for the top 2, not the top 3.
 */
const WARMUP = {
  tournament_id: 'warmup',
  window: { starts_at: lagos('16:00'), ends_at: lagos('17:00') },
  prizes: [70_000, 30_000, 0],
  mine: { rank: 22 },
};
/**
 * Four rows, one more than the banner shows, so that the cut is tested. No row is marked as the
 * player's.
 */
const table = ['ama', 'yaw', 'efua', 'kojo'].map((username, index) => ({
  rank: index + 1,
  username,
  points: 9 - index,
}));

// Covers the edges: 85 minutes split into 1 h 25 min, a full hour drops its minutes, 20 seconds
// round to 0 min, and the start and end minutes already belong to the next phase.
test.each([
  ['17:35', 'Starts in 1 h 25 min · 19:00–21:00 WAT', 1],
  ['18:00', 'Starts in 1 h · 19:00–21:00 WAT', 1],
  ['18:59:40', 'Starts in 0 min · 19:00–21:00 WAT', 1],
  ['19:00', 'Live now · ends 21:00 WAT', 1],
  ['21:00', 'Tonight’s table — prizes are added after the last games settle', 0],
])('at %s Game Night reads "%s"', (time, when, entries) => {
  const view = viewAt(time, { ...NIGHT, table });
  expect([view?.when, view?.items.length]).toEqual([when, entries]);
});

// A night without an end can't be over, and one without a start has no countdown to show.
test.each([
  [{ ends_at: null }, '18:00', 'Starts in 1 h'],
  [{ ends_at: null }, '19:00', 'Live now'],
  [{ starts_at: null }, '19:00', ''],
])('a night with %j reads "%3$s" at %s', (fields, time, when) => {
  expect(viewAt(time, { ...NIGHT, ...fields })?.when).toBe(when);
});

// The warm-up ends at 17:00, so 19:59 is still within its three hours and 20:00 is the first
// moment outside.
test('the banner goes after a night without a table, and three hours after a lone warm-up', () => {
  expect(viewAt('21:00', NIGHT)).toBeNull();
  expect(viewAt('19:59', { warmup: WARMUP })).toMatchObject({
    title: 'Free warm-up today',
    items: [{ button: { label: 'Play free' } }],
  });
  expect(viewAt('20:00', { warmup: WARMUP })).toBeNull();
});

// The note for pros goes once the warm-up is over, and the closing line takes its place.
test.each([
  ['16:30', ["You're 22nd so far.", 'Pros can play for fun; the prize is for newer players.']],
  ['17:00', ['You placed 22nd in the warm-up. Game Night is next; join it below.', 'Warm-up prizes closed at 17:00.']],
])("the warm-up's lines at %s", (time, lines) => {
  expect(viewAt(time, { ...NIGHT, warmup: { ...WARMUP, me_level: 'PRO' } })?.items[0]?.lines).toEqual([
    '16:00–17:00 WAT · 0 players · ₦1,000 bonus for the top 2',
    ...lines,
  ]);
});

// Rank 5 isn't among the three rows shown, so the player's row is added below them with its real
// rank.
test('a player below the top three gets a row of their own', () => {
  const view = viewAt('20:00', { ...NIGHT, table, mine: { rank: 5, points: 2 } });
  expect(view?.table.map(({ name }) => name)).toEqual(['1. ama', '2. yaw', '3. efua', '5. You']);
});

test('an Elite player is greeted by first name and told how far the reward is', () => {
  // Day 12 picks greeting 12 % 7 = 5 and day 7 picks greeting 0. The leading space and the second
  // name must go, and an empty name becomes "champ".
  expect([eliteGreeting(' Ada Grace', 12), eliteGreeting('', 7)]).toEqual([
    'Respect, Ada. You earned this seat 🏆',
    "You're one of our best, champ 🏆",
  ]);
  // A win lifts the reward from 100_000 to 150_000, which reads ₦1,500.
  const week = { needed: 5, base: 100_000, win_extra: 50_000, currency: 'NGN' };
  expect([
    eliteProgressLine({ ...week, games: 2, won: true }),
    eliteProgressLine({ ...week, games: 7, won: false }),
  ]).toEqual([
    '2 of 5 Elite games this week · 3 more for your ₦1,500 reward',
    'Weekly reward earned: ₦1,000 lands on Monday 🎉 · win one for +₦500',
  ]);
});
