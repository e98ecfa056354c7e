/*
 * Checks where a notification's link leads: in-app paths go to the router, the service's own https
 * pages to the browser, and the rest nowhere. Both destinations are mocks, so the tests read their
 * calls and nothing really opens.
 */
import { router } from 'expo-router';

import { openUrl } from '@/platform/openUrl';

import { canOpenDeepLink, openDeepLink } from './openDeepLink';

jest.mock('expo-router', () => ({ router: { push: jest.fn() } }));
jest.mock('@/platform/openUrl', () => ({ openUrl: jest.fn() }));
// With IS_STAGING false the list of subdomains ends at "community", which is why the staging host
// is among the refused links below.
jest.mock('@/core/settings/settings', () => ({ WEB_ORIGIN: 'https://app.brevanto.test', IS_STAGING: false }));

beforeEach(() => jest.clearAllMocks());

test("a path opens in the app, and an own page in the browser, but for the game room's", () => {
  const pages = ['https://brevanto.test', 'HTTPS://Community.brevanto.test/t/1?a=b:c@d'];
  for (const link of [' /user/wallet?tab=1 ', ...pages]) expect(openDeepLink(link)).toBe(true);
  // This link is an own https page, yet insteadOfGameRoomPage gives a path for it, so groupId 7
  // reaches the router and not openUrl.
  expect(openDeepLink('https://app.brevanto.test/play?slug=2048&groupId=7')).toBe(true);
  expect(jest.mocked(router.push).mock.calls).toEqual([['/user/wallet?tab=1'], ['/user/tournaments/group/7']]);
  expect(jest.mocked(openUrl).mock.calls.flat()).toEqual(pages);
});

test.each([
  '  ',
  null,
  { href: '/user/home' },
  '//evil.test',
  '/\\evil.test',
  'javascript:alert(1)',
  'http://brevanto.test',
  'https://brevanto.test:443/',
  'https://brevanto.test@evil.test',
  'https://@brevanto.test',
  'https://brevanto.test.evil.test',
  'https://brevanto.test/"x',
  'https://brevanto.test/a b',
  'https://api.brevanto.test',
  'https://staging.brevanto.test',
])('%j opens nothing', (link) => {
  // Both functions are asked, because a caller may rely on canOpenDeepLink alone to decide whether
  // a link can be followed.
  expect([canOpenDeepLink(link), openDeepLink(link)]).toEqual([false, false]);
  expect(router.push).not.toHaveBeenCalled();
  expect(openUrl).not.toHaveBeenCalled();
});
