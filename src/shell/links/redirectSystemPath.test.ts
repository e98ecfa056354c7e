/*
 * Sends links in many spellings through `redirectSystemPath` and checks the route it returns, or
 * also the one it notes in `followedLink`.
 */
import { extractExpoPathFromURL } from 'expo-router/build/fork/extractPathFromURL';

import { followedLink } from '@/core/links/followedLink';

import { redirectSystemPath } from './redirectSystemPath';

// Jest lifts these mocks above the imports, so the link code already sees the fixed origin when it
// loads.
jest.mock('@/core/settings/settings', () => ({ WEB_ORIGIN: 'https://brevanto.test' }));
jest.mock('@/platform/appInfo', () => ({ applicationId: () => '' }));

const LOBBY = '/user/tournaments/group/7';

test.each([
  ['https://brevanto.test/play?slug=2048&groupId=7', LOBBY],
  ['brevanto://play?slug=2048&groupId=7', LOBBY],
  ['brevanto:play?slug=2048&groupId=7', LOBBY],
  ['brevanto:///(app)/(protected)/play/?groupId=7', LOBBY],
  ['https://elsewhere.test/(app)//play?groupId=7', LOBBY],
  ['brevanto:///user/../play?groupId=7', LOBBY],
  ['brevanto://x@play?slug=2048&groupId=7', LOBBY],
  ['brevanto://play:?slug=2048&groupId=7', LOBBY],
  ['https://brevanto.test\\play?slug=2048&groupId=7', LOBBY],
  ['brevanto://wallet/x\\..\\..\\..\\play?groupId=7', '/user/home'],
  ['https://[/play?groupId=7', '/user/home'],
  ['/play?groupId=..%2F..%2Fplay', '/user/tournaments/group/..%2F..%2Fplay'],
  [`brevanto://play?${'x'.repeat(1100)}&groupId=7`, LOBBY],
  ['/play?slug=2048', '/user/home'],
  ['brevanto://expo-development-client/?url=brevanto%3A%2F%2Fplay%3FgroupId%3D7', LOBBY],
])('%s never opens the game room', (path, target) => {
  expect(redirectSystemPath({ path })).toBe(target);
  // The router parses the returned route once more, so its own parser has the last word on whether
  // that would open `/play`.
  expect(extractExpoPathFromURL([], target)).not.toMatch(/^play/);
});

// The third column is the noted route where it differs from the returned one, and `undefined`
// means that they are equal. The join link of another site is returned unchanged but noted as '/'.
test.each([
  ['/open/user/tournaments/detail?id=7&game_id=3', '/user/tournaments/detail?id=7&game_id=3', undefined],
  ['brevanto://user/wallet/deposit', 'brevanto://user/wallet/deposit', '/user/wallet/deposit'],
  ['https://elsewhere.test/join/ab12', 'https://elsewhere.test/join/ab12', '/'],
])('%s is passed on as %s', (path, target, noted) => {
  expect(redirectSystemPath({ path })).toBe(target);
  expect(followedLink.get()).toBe(noted ?? target);
});
