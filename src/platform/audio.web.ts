/*
 * Implements the `AudioPlayer` contract over one HTML audio element, which the returned methods
 * share through their closure.
 */
import { Asset } from 'expo-asset';

import type { AudioPlayer } from './audio';

/** A browser blocks audio before the first user gesture; such a `play` stays silent. */
export function createPlayer(source: number | string): AudioPlayer {
  // A number is a bundled asset's module id, which must be resolved to a URI first.
  const sound = new Audio(typeof source === 'string' ? source : Asset.fromModule(source).uri);
  sound.preload = 'auto';
  // Lets the pitch follow the speed, as `setRate` promises.
  sound.preservesPitch = false;
  return {
    get isLoaded() {
      return sound.readyState >= HTMLMediaElement.HAVE_CURRENT_DATA;
    },
    get volume() {
      return sound.volume;
    },
    set volume(volume) {
      sound.volume = volume;
    },
    get loop() {
      return sound.loop;
    },
    set loop(loop) {
      sound.loop = loop;
    },
    play: () => void sound.play().catch(() => undefined),
    rewind() {
      sound.currentTime = 0;
    },
    setRate(rate) {
      sound.playbackRate = rate;
    },
    onStatus(listener) {
      // Reports only true, since `loadeddata` fires once the first frame is available.
      const tell = () => listener(true);
      sound.addEventListener('loadeddata', tell);
      return () => sound.removeEventListener('loadeddata', tell);
    },
    pause: () => sound.pause(),
    remove: () => sound.removeAttribute('src'),
    // After `remove` has dropped the source, `load` makes the element let go of its media.
    release: () => sound.load(),
  };
}

/** A browser has no silent switch. */
export async function setAudioMode(): Promise<void> {}
