import { fireEvent, screen } from '@testing-library/react-native';
import * as v from 'valibot';

import { getPreference, setPreference } from '@/core/device/preferences';
import { noAnswer } from '@/core/testing/fakeService';
import { renderScreen } from '@/kit/testing/renderScreen';
import { holding } from '@/tournaments/list/listFixtures';
import { openBoardRow, openGroupRow } from '@/tournaments/rowTypes';

import { AllOpenGroupsScreen } from './AllOpenGroupsScreen';
import { OPEN_GROUPS_POLL_MS, OpenGroupsScreen } from './OpenGroupsScreen';
import { boardPlayersLine, groupButton, playersLine } from './openRowTexts';

jest.mock('@/platform/secureStore', () => {
  const items = new Map<string, string>();
  return {
    getItem: async (key: string) => items.get(key) ?? null,
    setItem: async (key: string, text: string) => void items.set(key, text),
  };
});

const TERMS = { tournament_id: 't1', tournament_name: 'Friday', currency: 'NGN', entry_price: 50_000 };
const group = (fields: object = {}) =>
  v.parse(openGroupRow, {
    ...TERMS,
    group_id: 'g1',
    status: 'FILLING',
    member_count: 2,
    group_users_limit: 5,
    ...fields,
  });
const board = (fields: object = {}) => v.parse(openBoardRow, { ...TERMS, game_id: 'sudoku', ...fields });

const press = (name: string, role = 'button') => fireEvent.press(screen.getByRole(role, { name }));

test.each([
  [{}, '2/5  ·  3 seats left', 'Join'],
  [{ players_needed: 1, tier: 'FREE' }, '2/5 · needs 1 more to start  ·  3 seats left', 'Used today'],
  [{ status: 'STARTED', member_count: 4, players_needed: 1 }, 'Playing · 4 in  ·  1 seat left', 'Join'],
  [{ member_count: 6 }, '6/5', 'Full'],
  [{ member_count: 5, joined: true }, '5/5', 'Joined'],
])('a group with %j reads "%s" beside "%s"', (fields, line, label) => {
  expect([playersLine(group(fields)), groupButton(group(fields), true).label]).toEqual([line, label]);
});

test.each([
  [{ window_seconds: 20 }, 'Starts when the first player joins  ·  1 min window'],
  [{ window_seconds: 5400 }, 'Starts when the first player joins  ·  1h 30m window'],
  [{ window_group_id: 'w', member_count: 1 }, '1 player  ·  pool ₦0'],
])('a board with %j reads "%s"', (fields, line) => {
  expect(boardPlayersLine(board(fields))).toBe(line);
});

test("a tournament's groups stay under a failed poll, and one that the player is in opens its lobby", async () => {
  const route = 'GET /v1/tournaments/t1/open-groups';
  const app = await renderScreen(<OpenGroupsScreen />, {
    params: { tournamentId: 't1' },
    routes: { [route]: { groups: [group({ invite_code: 'AB12' }), group({ group_id: 'mine', joined: true })] } },
  });
  app.service.routes[route] = () => Promise.reject(noAnswer());
  await app.pass(OPEN_GROUPS_POLL_MS);
  expect(screen.getByText(/No connection to Brevanto/)).toBeOnTheScreen();

  await app.after(() => press('Joined'));
  expect(app.location()).toBe('/user/tournaments/group/mine');
  await app.focus();
  await app.after(() => press('Join'));
  expect(app.location()).toBe('/user/tournaments/detail?id=t1&invite_code=AB12&autojoin=1');
});

test('all open games follow the wallets and the remembered kind, and show a tab with rows until one is pressed', async () => {
  await setPreference('all_open_games_kind_filter', 'free');
  const open = {
    groups: [group({ kind: 'quick' }), group({ group_id: 'cedi', kind: 'quick', currency: 'GHS' })],
    leaderboards: [board({ game_kind: 'warmup' }), board({ game_kind: 'daily_pot' })],
  };
  const app = await renderScreen(<AllOpenGroupsScreen />, {
    routes: { 'GET /v1/groups/open': open },
    actions: [holding('NGN')],
  });
  expect(screen.getByRole('tab', { name: 'Leaderboards · 1' })).toBeSelected();

  await app.after(() => press('Quick'));
  expect(screen.getByRole('tab', { name: 'Groups · 1' })).toBeSelected();
  expect(await getPreference('all_open_games_kind_filter')).toBe('quick');

  press('Leaderboards · 0', 'tab');
  expect(screen.getByText('No Quick games here right now')).toBeOnTheScreen();
});
