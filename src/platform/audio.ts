import { createAudioPlayer, setAudioModeAsync } from 'expo-audio';

export type AudioPlayer = {
  readonly isLoaded: boolean;
  /** From 0 to 1. */
  volume: number;
  loop: boolean;
  play(): void;
  rewind(): void;
  /** Sets the playback speed, where 1 is normal. The pitch changes with it. */
  setRate(rate: number): void;
  /** Calls the listener on each status change with whether the sound is loaded. */
  onStatus(listener: (isLoaded: boolean) => void): () => void;
  pause(): void;
  remove(): void;
  release(): void;
};

/** Creates a player for a bundled sound or a URL. */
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

let isSilentModeIgnored: boolean | undefined;

/** Sets whether the app's sounds play in silent mode. They never interrupt other apps' audio. */
export async function setAudioMode({ playsInSilentMode }: { readonly playsInSilentMode: boolean }): Promise<void> {
  // Each native call also switches the phone to its loudspeaker, even in the middle of a phone call.
  if (playsInSilentMode === isSilentModeIgnored) return;
  isSilentModeIgnored = playsInSilentMode;
  try {
    await setAudioModeAsync({ playsInSilentMode, shouldPlayInBackground: false, interruptionMode: 'mixWithOthers' });
  } catch (failure) {
    isSilentModeIgnored = undefined;
    throw failure;
  }
}
