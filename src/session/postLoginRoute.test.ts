/*
 * Checks which routes may open after a sign-in and how such a route is put together from a path
 * and its parameters. Refused routes must also end at the home screen.
 */
import { buildRouteIntent, isReturnableRoute, resolvePostLoginTarget } from './postLoginRoute';

// '/user/homes' shows that a prefix has to end at a slash. The long query makes 11 + 502 = 513
// characters, one over the limit.
test.each([
  ['/user/home', true],
  ['/user/messages/12?from=push', true],
  ['/user/homes', false],
  ['/user/wallet', false],
  ['/user/wallet/deposit', false],
  ['/user/home/../wallet/withdraw', false],
  ['/user/home/%2e%2e/%2E%2E/play', false],
  ['//user/home', false],
  ['/%5cuser/home', false],
  ['/user/home\u0007', false],
  ['/auth/login', false],
  [`/user/home?${'x'.repeat(502)}`, false],
  [null, false],
])('%s may open after a sign-in: %s', (route, returnable) => {
  expect(isReturnableRoute(route)).toBe(returnable);
  expect(resolvePostLoginTarget(route)).toBe(returnable ? route : '/user/home');
});

test('a route intent keeps only the parameters that are not part of the path', () => {
  expect(buildRouteIntent('/user/tournaments/group/123', { groupId: '123' })).toBe('/user/tournaments/group/123');
  // An array gives one pair for each text in it; undefined and false give none.
  expect(buildRouteIntent('/user/games', { tag: ['a b', 'c'], gone: undefined, initial: false })).toBe(
    '/user/games?tag=a%20b&tag=c',
  );
  // With its query this route would pass 512 characters, so the path is kept alone.
  expect(buildRouteIntent('/user/games', { note: 'x'.repeat(512) })).toBe('/user/games');
  expect(buildRouteIntent('user/games')).toBe('');
});
