/*
 * Pins down three lookups of the module under test: how a game can be played, which game is chosen
 * first, and how today's names read. The rows override single fields of one fixture, which by
 * these results has "tiles" among today's quick games and "sort" outside them.
 */
import { ANY_TODAY_GAME, defaultGamePick, gameAvailability, todayGameNames } from './gameAvailability';
import { aTournament } from './testRecords';

/**
 * There are no `today_game_ids` here, so `window.game_id` alone decides which game is open.
 */
const POT = { role: 'pot', window: { game_id: 'sudoku', label: 'Daily pot' } };

// Spreading `POT` under the role "off" keeps its window, which proves that "off" closes even the
// window's own game.
test.each([
  [{}, 'tiles', 'quick'],
  [{}, 'sort', 'host'],
  [{}, ANY_TODAY_GAME, 'quick'],
  [{ schedule: { role: 'quick', today_game_ids: [] } }, ANY_TODAY_GAME, 'closed'],
  [{ schedule: { role: 'host_only', today_game_ids: ['tiles'] } }, 'tiles', 'host'],
  [{ schedule: { ...POT, role: 'off' } }, 'sudoku', 'closed'],
  [{ schedule: POT }, 'sudoku', 'window'],
  [{ schedule: POT }, 'tiles', 'closed'],
  [{ schedule: { role: 'free' } }, null, 'closed'],
  [{ schedule: null }, 'sort', 'quick'],
  [{ schedule: null, mode: 'LEADERBOARD' }, 'sort', 'window'],
])('in %j the game %s is %s', (fields, gameId, availability) => {
  expect(gameAvailability(aTournament(fields), gameId)).toBe(availability);
});

test.each([
  [{}, { requestedGameId: 'sort', playNow: true }, 'sort'],
  [{}, { requestedGameId: 'unknown', playNow: true }, ANY_TODAY_GAME],
  [{ schedule: POT }, { playNow: true }, 'sudoku'],
  [{}, {}, 'tiles'],
  [{ schedule: null }, {}, 'sort'],
  [{ available_games: [] }, {}, null],
])('the first choice in %j for %j is %s', (fields, wish, gameId) => {
  expect(defaultGamePick(aTournament(fields), wish)).toBe(gameId);
});

// Names follow the order of `available_games`, not that of the ids: "sudoku" is first in the last
// row but is read last.
test.each([
  [[], ''],
  [['sudoku'], 'Sudoku'],
  [['sudoku', 'tiles', 'sort'], 'Water Sort, 2048 and Sudoku'],
])("today's games %j read %j", (today_game_ids, names) => {
  expect(todayGameNames(aTournament({ schedule: { role: 'quick', today_game_ids } }))).toBe(names);
});
