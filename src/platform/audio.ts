import { createAudioPlayer, setAudioModeAsync } from 'expo-audio';

export type AudioPlayer = {
  readonly isLoaded: boolean;
  /** From 0 to 1. */
  volume: number;
  loop: boolean;
  play(): void;
  rewind(): void;
  /** 1 is the normal speed; the pitch goes with it. */
  setRate(rate: number): void;
  /** Told at each change whether the sound is loaded. */
  onStatus(listener: (isLoaded: boolean) => void): () => void;
  pause(): void;
  remove(): void;
  release(): void;
};

/** A player for a sound of the app, or for one at an address. */
export function createPlayer(source: number | string): AudioPlayer {
  const player = createAudioPlayer(source);
  player.shouldCorrectPitch = false;
  return {
    get isLoaded() {
      return player.isLoaded;
    },
    get volume() {
      return player.volume;
    },
    set volume(volume) {
      player.volume = volume;
    },
    get loop() {
      return player.loop;
    },
    set loop(loop) {
      player.loop = loop;
    },
    play: () => player.play(),
    rewind: () => void player.seekTo(0).catch(() => undefined),
    setRate: (rate) => player.setPlaybackRate(rate, 'low'),
    onStatus(listener) {
      const subscription = player.addListener('playbackStatusUpdate', ({ isLoaded }) => listener(isLoaded));
      return () => subscription.remove();
    },
    pause: () => player.pause(),
    remove: () => player.remove(),
    release: () => player.release(),
  };
}

/**
 * For every sound of the app: whether the phone's silent switch holds it back. None plays in the background, and none
 * stops what the player listens to.
 */
export function setAudioMode({ playsInSilentMode }: { readonly playsInSilentMode: boolean }): Promise<void> {
  return setAudioModeAsync({ playsInSilentMode, shouldPlayInBackground: false, interruptionMode: 'mixWithOthers' });
}
