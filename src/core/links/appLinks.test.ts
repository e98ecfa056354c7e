/*
 * Checks which links count as the service's own and which route each one opens. legacyAppPath maps
 * old and shared links, inAppPath also lets current routes through, and the invite functions pick
 * out codes.
 */
import { inAppPath, inviteCodeFromUrl, inviteCodesInText, legacyAppPath } from './appLinks';

// webDomain strips "app." from this origin, so brevanto.test and its listed subdomains count as
// own hosts.
jest.mock('@/core/settings/settings', () => ({ WEB_ORIGIN: 'https://app.brevanto.test' }));
// The capital letter shows that the id is lower-cased before it is compared with a link's scheme.
jest.mock('@/platform/appInfo', () => ({ applicationId: () => 'com.Brevanto.app' }));

// A null can also mean that the path is already current, as for /user/join/ABCD. A code that can't
// be decoded falls back to the path's own, but a decoded one that is too short doesn't. The row of
// repeated x has 13 + 1012 = 1025 characters, one over the limit.
test.each([
  // Join links, in every form and on every host and scheme.
  ['https://brevanto.test/join/ab12cd', '/user/join/AB12CD'],
  ['HTTPS://Staging-App.Brevanto.test/JOIN/ab12cd/?x=1#top', '/user/join/AB12CD'],
  ['brevanto://invite/join/abcd', '/user/join/ABCD'],
  ['com.brevanto.app.preview://open/user/join/abcd', '/user/join/ABCD'],
  ['/group/join/wxyz?code=abcd', '/user/join/ABCD'],
  ['/group/join/wxyz?code=%', '/user/join/WXYZ'],
  ['/group/join/wxyz?code=ab', null],
  ['/join/ab-cd', null],
  ['/join/abcdefghijklm', null],
  ['/user/join/ABCD', null],
  ['/user/join/abcd', '/user/join/ABCD'],
  // Referral links.
  ['/r/abc', '/invite?ref=ABC'],
  ['/invite/ab', null],
  // Shared and old links.
  ['/open/user/tournaments/detail?id=7&game_id=3', '/user/tournaments/detail?id=7&game_id=3'],
  ['/open/settings', '/user/account'],
  ['/open', null],
  ['/open/play?slug=2048&groupId=7', null],
  ['/settings/security/2fa', '/user/security'],
  ['/wallet/deposit/?x=1', '/user/wallet/deposit'],
  ['/wallets', null],
  ['/Settings', null],
  ['/user/tournaments', null],
  // Not ours, or no link at all.
  ['https://brevanto.test:8080/join/ab12cd', null],
  ['https://me@brevanto.test/join/ab12cd', null],
  ['https://elsewhere.test/join/ab12cd', null],
  ['other://join/ab12cd', null],
  ['mailto:join/ab12cd', null],
  [`/join/ab12cd?${'x'.repeat(1012)}`, null],
  [undefined, null],
])('%s opens %s', (link, route) => {
  expect(legacyAppPath(link)).toBe(route);
});

// Current routes pass unchanged here, but need a segment after /user or /auth. A ".." is refused,
// since the router would resolve it to another path.
test.each([
  ['https://www.brevanto.test/user/tournaments/detail?id=7', '/user/tournaments/detail?id=7'],
  ['brevanto://home', '/user/home'],
  ['/user/', null],
  ['/play?slug=2048&groupId=7', null],
  ['brevanto://user/../play?slug=2048&groupId=7', null],
  ['https://elsewhere.test/user/home', null],
])('a tapped %s leads to %s', (link, route) => {
  expect(inAppPath(link)).toBe(route);
});

test('a message gives each invite code once, in order', () => {
  const text =
    'Join (https://brevanto.test/join/ab12). Or brevanto://join/WXYZ! https://brevanto.test/join/AB12 https://x.test/join/zzzz';
  // The trailing ")." and "!" are trimmed first, ab12 and AB12 are one code in upper case, and
  // x.test is not an own host.
  expect(inviteCodesInText(text)).toEqual(['AB12', 'WXYZ']);
  expect(inviteCodeFromUrl('https://brevanto.test/join/ab12')).toBe('AB12');
});
