import { renderScreenHook } from '@/kit/testing/renderScreen';
import { exitGameToOrigin } from '@/play/room/launchOrigin';

import { lobbyAttemptCta } from './lobbyAttemptCta';
import { useLaunchGame } from './useLaunchGame';

test('a game leads back to the screen that it was launched from', async () => {
  const app = await renderScreenHook(useLaunchGame, { params: { tab: 'a&b' } });
  await app.after(() => app.result.current('2048', { groupId: 'g1' }));
  expect(app.location()).toBe('/play?slug=2048&groupId=g1');
  await app.after(exitGameToOrigin);
  expect(app.location()).toBe('/?tab=a%26b');
});

const NOW = Date.parse('2026-03-12T12:00:00Z');

test.each([
  ['JOINED', { play_state: 'in_play' }, null],
  ['playing', null, 'resume'],
  ['PLAYING', { play_state: 'in_play', deadline_at: 'soon' }, 'resume'],
  ['PLAYING', { play_state: 'in_play', deadline_at: '2026-03-12T12:00:06Z' }, 'resume'],
  ['PLAYING', { play_state: 'in_play', deadline_at: '2026-03-12T12:00:05Z' }, 'saving'],
  ['PLAYING', { play_state: 'submitted', deadline_at: '2026-03-12T12:05:00Z' }, 'saving'],
])('a member who is %s with the attempt %j is offered %s', (status, attempt, prompt) => {
  expect(lobbyAttemptCta(status, attempt, NOW)).toBe(prompt);
});
