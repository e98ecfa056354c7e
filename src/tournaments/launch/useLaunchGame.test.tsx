/*
 * Checks the round trip of a launch: the hook records the current screen with its query, and
 * leaving the game returns there with special characters still escaped.
 */
import { renderScreenHook } from '@/kit/testing/renderScreen';
import { exitGameToOrigin } from '@/play/room/launchOrigin';

import { useLaunchGame } from './useLaunchGame';

test('a game leads back to the screen that it was launched from', async () => {
  const app = await renderScreenHook(useLaunchGame, { params: { tab: 'a&b' } });
  await app.after(() => app.result.current('2048', { groupId: 'g1' }));
  expect(app.location()).toBe('/play?slug=2048&groupId=g1');
  await app.after(exitGameToOrigin);
  expect(app.location()).toBe('/?tab=a%26b');
});
