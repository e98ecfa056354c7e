/*
 * Checks tab filtering, searching and the two text lines of a history row, on rows parsed by the
 * real schema.
 */
import * as v from 'valibot';

import { myGroupRow } from '@/tournaments/rowTypes';

import { historyFilterOf, historyLine, visibleHistory, winningsText } from './historyRows';

/**
 * `fields` is spread last, so a case can replace any default, and parsing fills in whatever the
 * schema supplies for absent fields.
 */
const row = (group_id: string, fields: object = {}) =>
  v.parse(myGroupRow, { group_id, group_status: 'SETTLED', currency: 'NGN', member_count: 3, ...fields });

const ROWS = [
  row('live', { is_active: true, tournament_name: 'Friday pot', tier: 'GOLD' }),
  row('done', { game_name: 'Vidur Uzazo', tier: 'GOLD' }),
  row('bare'),
];

// An unknown tab falls back to all rows, and "settled" finds none because the status isn't
// searched.
test.each([
  [undefined, '  ', ['live', 'done', 'bare']],
  ['active', 'gold', ['live']],
  ['Past', '', ['done', 'bare']],
  ['other', ' UZAZO ', ['done']],
  [undefined, 'settled', []],
])('the tab %s with the search %j shows %j', (param, search, ids) => {
  expect(visibleHistory(ROWS, historyFilterOf(param), search).map(({ group_id }) => group_id)).toEqual(ids);
});

// An unreadable date drops out of the line, and a rank without money wins nothing.
test.each([
  [{ group_users_limit: 10, joined_at: 'never', settled_amount: 0, settled_rank: 4 }, 'Game · 3/10', null],
  [{ game_name: 'Sudoku', settled_amount: 123_450, settled_rank: 1 }, 'Sudoku · 3 players', 'Won ₦1,234.5 · #1'],
])('a row with %j reads "%s" and %s', (fields, line, winnings) => {
  expect([historyLine(row('g', fields)), winningsText(row('g', fields))]).toEqual([line, winnings]);
});
