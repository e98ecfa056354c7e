/*
 * Checks which groups and boards reach the open-now list, in what order, and the players text and
 * button text that go with each. The two factories supply complete rows with small overrides, so a
 * case shows just the fields that decide it.
 */
import type { OpenBoardRow, OpenGroupRow } from '@/tournaments/rowTypes';

import { buttonText, openNowRows, playersText } from './openNowRows';

const shared = { tournament_id: 't', tournament_name: 'Quick', entry_price: 0, currency: 'NGN' };
/**
 * By default a group is filling with 3 of 6 seats taken and not joined, so it would be listed.
 */
const group = (group_id: string, fields?: Partial<OpenGroupRow>): OpenGroupRow => ({
  ...shared,
  group_id,
  status: 'FILLING',
  member_count: 3,
  group_users_limit: 6,
  ...fields,
});
const board = (game_id: string, fields?: Partial<OpenBoardRow>): OpenBoardRow => ({ ...shared, game_id, ...fields });

// "full" has no seat left and is dropped, while "own" is just as full but stays because the player
// has joined. "unopened" lacks a window group and "empty" lacks players.
test('only games in which somebody waits for the player are listed, groups first', () => {
  const rows = openNowRows(
    [
      group('full', { member_count: 6 }),
      group('own', { member_count: 6, joined: true, status: 'STARTED', tier: 'FREE' }),
      group('short', { players_needed: 2, tier: 'FREE' }),
      group('open'),
    ],
    [
      board('unopened'),
      board('empty', { window_group_id: 'w' }),
      board('live', { window_group_id: 'w', member_count: 1 }),
    ],
  );
  // The free game counts as used here, yet "own" still reads "Open" because joining is tested
  // before the tier. For "short", 3 members plus 2 needed give 3/5, not the limit of 6.
  expect(rows.map((row) => [row.key, playersText(row), buttonText(row, true)])).toEqual([
    ['g:own', 'Playing · 6 in', 'Open'],
    ['g:short', '3/5 joined · needs 2 more to start', 'Used today'],
    ['g:open', '3/6 joined', 'Join'],
    ['b:t:live', '1 player', 'Play'],
  ]);
});
