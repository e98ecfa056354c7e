/*
 * Checks the home screen's board texts, the cards and lines for closed boards, and the turn of the
 * Lagos day and week. All cases share one day and two boards that close at 20:30 UTC, so the times
 * in the cases are to be read against that moment. Amounts are in minor units.
 */
import { JOIN_LINK_BASE } from '@/core/settings/settings';

import { boardEntryLine, boardShareText, gameTileStatus, priceRange, shortfall, timeLeft } from './boardTexts';
import { closedLine, endedCards, tomorrowLine, weekClosedParts } from './closedBoards';
import type { DailyBoard, ScheduleDay } from './homeTypes';
import { lagosWeekDays, nextHomeBoundary } from './programmeDay';

/**
 * The times are UTC, one hour behind Lagos. The day is a Sunday, so the Lagos week ends at 23:00.
 */
const at = (time: string) => Date.parse(`2027-03-07T${time}Z`);
/**
 * The slash in the tournament id is there to show that the share link escapes it.
 */
const POT: DailyBoard = {
  kind: 'pot',
  label: 'Daily pot',
  tournament_id: 'pot/1',
  game_id: 'tiles',
  game_name: '2048',
  currency: 'NGN',
  entry_price: 50_000,
  fee_percent: 10,
  players: 2,
  pool_so_far: 90_000,
  closes_at: '2027-03-07T20:30:00Z',
};
/**
 * Shares the pot's closing time, so both boards close at the same moment.
 */
const FREE: DailyBoard = { ...POT, kind: 'free', label: 'Free game', tournament_id: 'free', entry_price: 0 };

test('the week turns at Lagos midnight, which is 23:00 UTC', () => {
  // Shortens each day to one mark: today in brackets, a past day as a dash, a coming day as its
  // number.
  const days = (now: number) =>
    lagosWeekDays(now).map(({ day, isToday, isPast }) => (isToday ? `[${day}]` : isPast ? '-' : day));
  expect(days(at('22:59:59'))).toEqual(['-', '-', '-', '-', '-', '-', '[7]']);
  expect(days(at('23:00:00'))).toEqual(['[8]', 9, 10, 11, 12, 13, 14]);
});

// A boundary must lie after the given moment: at 20:30 the board's closing no longer counts and
// Lagos midnight is next, and at midnight it is the following one. The unreadable time "never" is
// passed over.
test.each([
  ['20:00:00', at('20:30:00')],
  ['20:30:00', at('23:00:00')],
  ['23:00:00', Date.parse('2027-03-08T23:00:00Z')],
])('the next boundary after %s', (time, boundary) => {
  expect(nextHomeBoundary({ pot: POT, free: { closes_at: 'never' } }, at(time))).toBe(boundary);
});

// The steps sit on the edges: 60 seconds left is "closing now", 61 seconds is the first "1m left",
// and a full two hours shows no minutes.
test.each([
  ['20:29:00', 'closing now'],
  ['20:28:59', '1m left'],
  ['19:29:00', '1h 1m left'],
  ['18:30:00', '2h left'],
])('at %s a board that closes at 20:30 has "%s"', (time, text) => {
  expect(timeLeft(POT.closes_at, at(time))).toBe(text);
});

test('the shortfall counts bonus only as far as it may pay', () => {
  // The tier covers exactly the entry of 1000 and takes no bonus.
  const cashOnly = [{ tier: 'SILVER', fee_percent: 12, entry_from: 1000, entry_to: 1000, allows_bonus: false }];
  // Bonus may pay half of 1000, so 200 + 500 leave 300 to find. In the cash-only tier just the 200
  // counts, which leaves 800. With a balance of 900, bonus covers the last 100.
  expect(shortfall(1000, 200, 5000)).toBe(300);
  expect(shortfall(1000, 200, 5000, cashOnly)).toBe(800);
  expect(shortfall(1000, 900, 5000)).toBe(0);
});

test("a tile tells of the player's own group, else of the fullest that plays, else of the nearest to its start", () => {
  const price = (amount: number, status: string, members: number, needs: number) => ({
    price: amount,
    tournament_id: 't',
    group: { group_id: `g${amount}`, status, members, needs },
  });
  // Both groups are filling with one member; the second lacks one player and the first lacks two.
  const filling = [price(10_000, 'FILLING', 1, 2), price(20_000, 'FILLING', 1, 1)];
  const prices = [...filling, price(30_000, 'STARTED', 2, 0), price(40_000, 'STARTED', 3, 0)];
  // The own group wins although others are already playing. Without it, the started group of 3
  // beats the one of 2, and among filling groups the one that needs 1 beats the one that needs 2.
  expect(gameTileStatus({ prices }, 'NGN', (id) => id === 'g10000').text).toBe("You're in");
  expect(gameTileStatus({ prices }, 'NGN', () => false).text).toBe('₦400 · playing · 3 in');
  expect(gameTileStatus({ prices: filling }, 'NGN', () => false).text).toBe('₦200 · needs 1');
});

test('free entries have no fee and no place in a price range', () => {
  expect([POT, FREE].map(boardEntryLine)).toEqual(['₦500 entry · 10% fee · 2 playing', 'Free entry · 2 playing']);
  // No paid price gives an empty text and a single one stands alone; the ends are found by value,
  // not by their order in the list.
  expect([[0], [0, 500], [900, 0, 500]].map((prices) => priceRange(prices, 'NGN'))).toEqual(['', '₦5', '₦5 – ₦9']);
});

test("a shared board closes in its country's time", () => {
  // 20:30 UTC is 9:30 pm in Lagos.
  expect(boardShareText(POT).split('\n')).toEqual([
    '🏆 Daily pot · 2048 · ₦500 entry',
    'Beat my score on Brevanto. Your best score counts; it closes at 9:30 pm WAT.',
    'Prize pool so far: ₦900 · 2 playing',
    `👉 ${JOIN_LINK_BASE}/open/user/tournaments/detail?id=pot%2F1&game_id=tiles`,
  ]);
  // The Ghana board reads 8:30 pm GMT for the same moment. The link follows directly, so a free
  // board has no pool line.
  expect(boardShareText({ ...FREE, currency: 'GHS' })).toContain('2 or more play; it closes at 8:30 pm GMT.\n👉');
});

test('a board that has just closed gets a card, unless the service lists it already', () => {
  const settled = { ...FREE, state: 'SETTLED', pool: 0, top: [] };
  const today = { pot: POT, free: FREE, ended: [settled] };
  expect(endedCards(today, at('20:29:59'))).toEqual([settled]);
  // From the closing moment on, the pot gets a card that takes over its pool so far. The free
  // board has closed too, but its settled card is listed already and must not appear twice.
  expect(endedCards(today, at('20:30:00'))).toMatchObject([{ kind: 'pot', state: 'CLOSED', pool: 90_000 }, settled]);
});

test('the week tells what has closed today and what opens tomorrow', () => {
  const game = { slug: '2048', name: '2048' };
  const pot = { label: 'Daily pot', game, price: 50_000, closes_at: POT.closes_at };
  const day: ScheduleDay = { date: '2027-03-08', weekday_name: 'Monday', games: [game], quick_prices: [], pot };
  // Sunday has both a pot and a free game, so the closed line has to join two boards.
  const sunday = { ...day, is_today: true, free_game: { name: 'Sudoku' }, free_closes_at: POT.closes_at };
  const parts = (tomorrow: ScheduleDay, time: string) => weekClosedParts({ days: [sunday, tomorrow] }, at(time));

  // At 20:00 both boards are still open, so there is nothing to tell. The pattern below leaves the
  // closing time open and checks the words around it.
  expect(closedLine(parts(day, '20:00:00').closed, true)).toBeNull();
  expect(closedLine(parts(day, '21:00:00').closed, true)).toMatch(
    /^Today's Daily pot \(2048\) and the free game \(Sudoku\) closed at .+\. Quick games are open until midnight\.$/,
  );
  // The first tomorrow has a continuing pot and a free game. The second has a pot at price 0,
  // which isn't announced, so the line falls back to the quick games.
  const tomorrows = [
    { ...day, pot: { ...pot, continuing: true }, free_game: { name: 'Sudoku' } },
    { ...day, pot: { ...pot, price: 0 } },
  ];
  expect(tomorrows.map((tomorrow) => tomorrowLine(parts(tomorrow, '21:00:00').next, 'NGN'))).toEqual([
    'Tomorrow, Monday, from midnight: The Daily pot continues on 2048 · ₦500 entry. Free game: Sudoku.',
    'Tomorrow, Monday, from midnight: Quick games on 2048.',
  ]);
});
