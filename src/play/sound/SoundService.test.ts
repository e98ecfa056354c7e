/*
 * Follows cues through their pooled players: first play, reuse, leaving a room, muting and
 * failure. The fakes' `heard` lists show what reached a player, and the number of players made
 * shows whether one was reused.
 */
import { setPreference } from '@/core/device/preferences';
import * as audio from '@/platform/audio';

import { LIFECYCLE_CUES, type SoundCue } from './cues';
import { fakePlayers } from './fakePlayers';
import { createSoundService } from './SoundService';

jest.mock('@/platform/audio', () => ({ createPlayer: jest.fn(), setAudioMode: jest.fn(async () => undefined) }));
// Every file but `swap.mp3` has a local sound, so only that cue falls back to the CDN address.
jest.mock('./localSounds', () => ({ localSoundFor: (file: string) => (file === 'swap.mp3' ? undefined : 7) }));

let players: ReturnType<typeof fakePlayers>;
beforeEach(() => {
  players = fakePlayers();
  jest.mocked(audio.createPlayer).mockImplementation(players.createPlayer);
});

test('a cue has one player, sounds once it has loaded, and keeps its volume', () => {
  const sounds = createSoundService();
  sounds.play('pop', { volume: 0.5, rate: 1.2 });
  const pop = players.made[0];
  expect(pop).toMatchObject({ source: 7, heard: [] });
  pop?.load();
  sounds.play('pop');
  sounds.play('pop', { rate: 1.2 });
  sounds.play('pop', { volume: 1 });
  // The repeated rate isn't set again, and plays without a volume keep 0.5 until 1 is passed.
  expect(pop?.heard).toEqual(['rate 1.2', 'play 0.5', 'play 0.5', 'play 0.5', 'play 1']);
  sounds.play('swap');
  expect(players.made.map(({ source }) => source)).toEqual([7, expect.stringMatching(/^http.*\/sounds\/swap\.mp3$/)]);
});

test('leaving a room stops all cues, including those still loading, and keeps the lifecycle cues loaded', () => {
  const sounds = createSoundService();
  sounds.resume();
  sounds.preload(LIFECYCLE_CUES);
  sounds.play('merge');
  expect(sounds.isInRoom()).toBe(true);
  sounds.suspend();
  const merge = players.made.at(-1);
  // Loading after `suspend` must not start the cue, since the room's generation has moved on.
  merge?.load();
  sounds.play('button');
  expect([sounds.isInRoom(), merge?.heard]).toEqual([false, ['freed']]);
  expect(players.made.slice(0, -1).flatMap(({ heard }) => heard)).toEqual([]);

  sounds.resume();
  sounds.play('button');
  // The extra player is `merge`'s; `button` reuses the one that was preloaded.
  expect(players.made).toHaveLength(LIFECYCLE_CUES.length + 1);
});

test('the mute choice is stored; a cue without a sound or a player stays silent', async () => {
  await setPreference('qlr:sound:muted', '1');
  const sounds = createSoundService();
  // Both calls share one promise, so the preference is read once.
  await Promise.all([sounds.hydrate(), sounds.hydrate()]);
  sounds.play('button');
  expect([sounds.isMuted(), players.made.length]).toEqual([true, 0]);
  await sounds.setMuted(false);
  const next = createSoundService();
  await next.hydrate();
  expect(next.isMuted()).toBe(false);

  // No file is found for this name, so the cue is marked as failed instead of throwing.
  next.play('unheard of' as SoundCue);
  players.breakDown();
  next.play('coin');
  // Forgets the failed attempt's call but keeps the throwing implementation, so any retry would be
  // counted.
  jest.mocked(audio.createPlayer).mockClear();
  next.play('coin');
  next.preload(['coin']);
  expect(audio.createPlayer).not.toHaveBeenCalled();
});
