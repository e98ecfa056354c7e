/*
 * Pins the wording and the game lists of the detail screen, with tournaments built by
 * `aTournament` and changed field by field.
 */
import { aTournament } from '@/tournaments/testRecords';

import { durationText, feeNote, pickerGames, pickerSubtitle } from './detailTexts';

// Rounding happens in minutes before the text is made: 30 s is 0.5 and becomes 1, and 3570 s is
// 59.5 and becomes 60, hence "1h" and not "60 min".
test.each([
  [0, '—'],
  [30, '1 min'],
  [3570, '1h'],
  [5400, '1h 30m'],
])('%d seconds read %s', (seconds, text) => {
  expect(durationText(seconds)).toBe(text);
});

test("the fee note takes the tier's configured fee before the tournament's own", () => {
  const night = { featured_game_id: 'tiles', fee_percent: 10, usual_fee_percent: 15 };
  const tournament = aTournament({ rake_percentage: 15, game_night: night });
  const ofNight = 'Game Night takes 10% (usually 15%).';
  expect(feeNote(tournament, null)).toBe(`Platform fee: 15% of the entry pool. ${ofNight}`);
  expect(feeNote({ ...tournament, win_price: 50_000 }, null)).toMatch(
    / The prize pool above already reflects the fee /,
  );
  // 1250 basis points are 12.5%, which replaces the tournament's own 15%.
  expect(feeNote(tournament, { rake: { BRONZE: { percentage_bps: 1250 } } })).toMatch(/^Platform fee: 12\.5% /);
  expect(feeNote(tournament, { show_rake_on_tournament: false })).toBeNull();
  expect(feeNote({ ...tournament, entry_price: 0 }, null)).toBeNull();
});

// A requested game joins the list but doesn't move to its front, and the subtitle doesn't mention
// it. A null schedule lists every game, while 'off' lists none unless one is requested.
test.each([
  [{}, '', ['tiles', 'sudoku'], 'Quick games today: 2048 and Sudoku.'],
  [{}, 'sort', ['sort', 'tiles', 'sudoku'], 'Quick games today: 2048 and Sudoku.'],
  [{ schedule: null }, '', ['sort', 'tiles', 'sudoku'], 'Everyone in your group plays this game.'],
  [{ schedule: { role: 'off' } }, '', [], 'This one is not open today.'],
  [
    { mode: 'LEADERBOARD', schedule: { role: 'pot', window: { game_id: 'sudoku', label: 'Daily Pot' } } },
    '',
    ['sudoku'],
    "Today's daily pot is on Sudoku.",
  ],
])('the picker of %j, asked for %j', (fields, requested, ids, subtitle) => {
  const tournament = aTournament(fields);
  expect(pickerGames(tournament, requested).map(({ id }) => id)).toEqual(ids);
  expect(pickerSubtitle(tournament)).toBe(subtitle);
});
