/*
 * Checks the winnings text directly and both full screens through a rendered app with a fake
 * service. The screen tests run as one sequence each: every step builds on the state left by the
 * step before, so their order matters. What they guard is mostly the link between local choices
 * and requests, namely which choices may ask the service again and which answers may still reach
 * the list.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { router } from 'expo-router';
import { FlatList } from 'react-native';

import { deferred } from '@/core/testing/deferred';
import type { FakeRequest } from '@/core/testing/fakeService';
import { renderScreen } from '@/kit/testing/renderScreen';

import { AllWinsScreen } from './AllWinsScreen';
import { GlobalLeaderboardScreen } from './GlobalLeaderboardScreen';
import { formatWinnings } from './rankingTexts';

/**
 * Just one scorer is elite and no winner is, so the Elite filter leaves one row on the first tab
 * and none on the second. The elite scorer has no username, which brings out the label made from
 * the id.
 */
const BOARD = {
  top_scorers: [
    { user_id: 'ada', username: 'ada', best_score: 9000 },
    { user_id: '64f1c0d1', elite: true, best_score: 4200, staff: true },
  ],
  top_winners: [{ user_id: 'yaw', username: 'yaw', wins_count: 1, total_winnings_by_currency: { GHS: 500_000 } }],
};

// The cases cover a second currency, a zero that must not count as one, zero alone, and no totals
// at all.
test.each([
  [{ GHS: 5000, NGN: 1_250_000 }, '₦12,500 +1'],
  [{ NGN: 0, GHS: 500_000 }, 'GH₵5,000'],
  [{ NGN: 0 }, '—'],
  [null, '—'],
])('winnings of %j read %s', (totals, text) => {
  expect(formatWinnings(totals)).toBe(text);
});

test('the tab follows each link, the Elite filter ranks anew, and neither asks the service again', async () => {
  const app = await renderScreen(<GlobalLeaderboardScreen />, {
    params: { tab: 'winners' },
    routes: { 'GET /v1/leaderboard/global': BOARD },
  });
  expect(screen.getByText('1 win')).toBeTruthy();
  // Changes the route while the screen stays mounted, as a link to an already opened leaderboard
  // would.
  await app.after(() => router.setParams({ tab: undefined }));
  expect(screen.getByText('YOU')).toBeTruthy();

  await app.after(() => fireEvent.press(screen.getByLabelText('Elite players only')));
  expect(screen.getByText(/^Player #C0D1 · Staff/)).toBeTruthy();
  // The player's own row is not elite and disappears. The remaining scorer was second and is now
  // first, so no silver medal may be left.
  expect([screen.queryByText('YOU'), screen.queryByText('🥈')]).toEqual([null, null]);
  await app.after(() => fireEvent.press(screen.getByText('Top Winners')));
  expect(screen.getByText('No winners yet this week')).toBeTruthy();
  // A single request after two tab changes and one filter change shows that they only choose among
  // loaded rows.
  expect(app.service.sent('GET /v1/leaderboard/global')).toHaveLength(1);
});

test('wins come page by page, and a late page of another window is dropped', async () => {
  // Lets the test hold back page 2 of the first window and deliver it after the window has
  // changed.
  const late = deferred<object>();
  const pageOf = (name: string) => ({
    wins: [{ _id: name, username: name, amount: 100, currency: 'NGN' }],
    has_more: true,
  });
  const app = await renderScreen(<AllWinsScreen />, {
    routes: {
      'GET /v1/wins': ({ query }: FakeRequest) =>
        query.page === '2' ? late.promise : pageOf(`${query.window}-${query.page}`),
    },
  });
  const reachEnd = () => app.after(() => fireEvent(screen.UNSAFE_getByType(FlatList), 'endReached'));
  // The name is the first child of its text, before the elite badge. It holds the window and page,
  // so the list of names shows which requests supplied the rows.
  const names = () => screen.getAllByText(/^(week|month)-/).map((name) => name.props.children[0]);
  // The first call loads page 1. The second asks for page 2, which stays pending and adds no row
  // yet.
  await reachEnd();
  await reachEnd();
  expect(names()).toEqual(['week-0', 'week-1']);

  await app.after(() => fireEvent.press(screen.getByText('This month')));
  // The old answer arrives when the month is already shown, and must not be added to its rows.
  await app.after(() => late.resolve(pageOf('week-2')));
  expect(names()).toEqual(['month-0']);
});
