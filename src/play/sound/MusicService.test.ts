/*
 * Drives the music service through fake timers and fake players, with a new service in each test
 * so that no track, timer or mute flag carries over. Loading is triggered by hand, which lets a
 * test stop a track before it is ready. Time is then advanced to exact points in a fade.
 */
import { setPreference } from '@/core/device/preferences';
import * as appState from '@/platform/appState';
import * as audio from '@/platform/audio';

import { fakePlayers } from './fakePlayers';
import { createMusicService } from './MusicService';

jest.mock('@/platform/audio', () => ({ createPlayer: jest.fn() }));

let players: ReturnType<typeof fakePlayers>;
beforeEach(() => {
  jest.useFakeTimers();
  players = fakePlayers();
  jest.mocked(audio.createPlayer).mockImplementation(players.createPlayer);
});
afterEach(() => jest.useRealTimers());

test('the entry music fades in, holds, fades out and is freed once', () => {
  const music = createMusicService();
  music.playEntry();
  const [entry] = players.made;
  entry?.load();
  expect(entry).toMatchObject({ source: expect.stringMatching(/\/music\/entry_theme\.mp3$/), heard: ['play 0'] });
  // The 1200 ms fade has 20 steps of 60 ms; after 10 of them the volume is 0.55 * 10 / 20 = 0.275.
  jest.advanceTimersByTime(600);
  expect(entry?.player.volume).toBeCloseTo(0.275);
  jest.advanceTimersByTime(600 + 9000);
  expect(entry?.player.volume).toBeCloseTo(0.55);
  jest.advanceTimersByTime(1800);
  expect([entry?.player.volume, entry?.heard]).toEqual([0, ['play 0', 'freed']]);
  // Passes the grace timer 400 ms after the fade, whose second attempt to free the player must do
  // nothing.
  jest.advanceTimersByTime(5000);
  expect(entry?.heard).toHaveLength(2);
  expect(jest.getTimerCount()).toBe(0);
});

test('a track that was stopped while it loaded stays silent; one whose fade is cut off is still freed', () => {
  const music = createMusicService();
  music.playEntry('entry');
  music.stop({ fadeMs: 300 });
  players.made[0]?.load();
  music.playLoop('candy');
  players.made[1]?.load();
  jest.advanceTimersByTime(699);
  expect(players.made.map(({ heard }) => heard)).toEqual([['freed'], ['play 0']]);
  music.playLoop('candy');
  // By 699 ms, 11 of 20 steps have run, so the volume is about 0.5 * 11 / 20 = 0.275. Replaying
  // the current track reuses its player.
  expect(players.made[1]?.heard).toEqual(['play 0', expect.stringMatching(/^play 0\.2/)]);
});

test('a track that loads after the player has left the app stays silent', () => {
  const isForeground = jest.spyOn(appState, 'isForeground').mockReturnValue(false);
  createMusicService().playEntry();
  players.made[0]?.load();
  expect(players.made[0]?.heard).toEqual([]);
  isForeground.mockRestore();
});

test('muting fades the music out and stops it from starting again', async () => {
  const music = createMusicService();
  music.playEntry();
  await music.setMuted(true);
  // 250 ms rounds to 4 steps, so the fade ends at 240 ms.
  jest.advanceTimersByTime(250);
  expect(players.made[0]?.heard).toEqual(['freed']);
  music.playEntry();
  await setPreference('qlr:music:muted', '1');
  const next = createMusicService();
  await next.hydrate();
  next.playEntry();
  expect([next.isMuted(), players.made.length]).toEqual([true, 1]);
});
