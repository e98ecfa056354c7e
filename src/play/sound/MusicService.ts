import { getPreference, setPreference } from '@/core/device/preferences';
import { AUDIO_CDN_BASE } from '@/core/settings/settings';
import { type AudioPlayer, createPlayer } from '@/platform/audio';

import { freeAudioPlayer } from './freeAudioPlayer';
import { whenLoaded } from './whenLoaded';

const MUSIC_FILES = { entry: 'entry_theme.mp3', candy: 'candy_theme.mp3' } as const;

export type MusicTrack = keyof typeof MUSIC_FILES;

type EntryOptions = {
  readonly holdMs?: number;
  readonly fadeInMs?: number;
  readonly fadeOutMs?: number;
  readonly maxVolume?: number;
};

const MUTED_KEY = 'qlr:music:muted';
const FADE_STEP_MS = 60;
const MUTE_FADE_MS = 250;
const STOP_FADE_MS = 600;
/** If another fade interrupts a stop's fade, the old player is freed this long after that fade would have ended. */
const GRACE_MS = 400;

/** The process-wide player of background music: one track at a time, faded in and out. */
export const MusicService = createMusicService();

export function createMusicService() {
  const failed = new Set<MusicTrack>();
  const freed = new WeakSet<AudioPlayer>();
  let current: { readonly player: AudioPlayer; readonly track: MusicTrack } | null = null;
  let isMuted = false;
  let hydration: Promise<void> | undefined;
  let fadeTimer: ReturnType<typeof setInterval> | undefined;
  let holdTimer: ReturnType<typeof setTimeout> | undefined;
  /** Incremented to cancel a pending start, so that a track that loads later stays silent. */
  let generation = 0;

  async function readChoice(): Promise<void> {
    isMuted = (await getPreference(MUTED_KEY)) === '1';
  }

  function free(player: AudioPlayer): void {
    if (freed.has(player)) return;
    freed.add(player);
    freeAudioPlayer(player);
  }

  function playWhenReady(player: AudioPlayer): void {
    const born = generation;
    whenLoaded(
      player,
      () => generation === born && current?.player === player,
      () => player.play(),
      () => {
        if (current?.player !== player) free(player);
      },
    );
  }

  function fadeTo(target: number, ms: number, onEnd?: () => void): void {
    clearInterval(fadeTimer);
    const player = current?.player;
    if (!player) return onEnd?.();
    const from = volumeOf(player);
    const steps = Math.max(1, Math.round(ms / FADE_STEP_MS));
    let step = 0;
    const timer = setInterval(() => {
      step += 1;
      try {
        player.volume = Math.min(1, Math.max(0, from + ((target - from) * step) / steps));
      } catch {}
      if (step < steps) return;
      clearInterval(timer);
      onEnd?.();
    }, FADE_STEP_MS);
    fadeTimer = timer;
  }

  /** Makes the track the current one, at volume 0. Returns false when it can't be played. */
  function start(track: MusicTrack): boolean {
    if (failed.has(track)) return false;
    if (current?.track === track) {
      generation += 1;
      try {
        current.player.rewind();
        playWhenReady(current.player);
        return true;
      } catch {
        // The player could not be rewound, so a new one is created below.
      }
    }
    dispose();
    try {
      const player = createPlayer(sourceOf(track));
      player.loop = true;
      player.volume = 0;
      current = { player, track };
      playWhenReady(player);
      return true;
    } catch {
      failed.add(track);
      return false;
    }
  }

  function stop({ fadeMs = STOP_FADE_MS }: { readonly fadeMs?: number } = {}): void {
    generation += 1;
    clearTimeout(holdTimer);
    if (!current) return;
    const { player } = current;
    fadeTo(0, fadeMs, () => free(player));
    current = null;
    setTimeout(() => free(player), fadeMs + GRACE_MS);
  }

  function dispose(): void {
    generation += 1;
    clearInterval(fadeTimer);
    clearTimeout(holdTimer);
    if (current) free(current.player);
    current = null;
  }

  return {
    /** Reads the stored mute preference, once per app run. */
    hydrate: () => (hydration ??= readChoice()),
    isMuted: () => isMuted,
    async setMuted(muted: boolean): Promise<void> {
      isMuted = muted;
      if (muted) stop({ fadeMs: MUTE_FADE_MS });
      await setPreference(MUTED_KEY, muted ? '1' : '0');
    },

    /** Plays a game's entry music: it fades in, holds, and fades out by itself. */
    playEntry(track: MusicTrack = 'entry', options: EntryOptions = {}): void {
      const { holdMs = 9000, fadeInMs = 1200, fadeOutMs = 1800, maxVolume = 0.55 } = options;
      if (isMuted || !start(track)) return;
      fadeTo(maxVolume, fadeInMs);
      clearTimeout(holdTimer);
      holdTimer = setTimeout(() => stop({ fadeMs: fadeOutMs }), fadeInMs + holdMs);
    },
    /** Plays until it is stopped. */
    playLoop(track: MusicTrack = 'entry', { maxVolume = 0.5, fadeInMs = 1200 }: EntryOptions = {}): void {
      if (isMuted || !start(track)) return;
      clearTimeout(holdTimer);
      fadeTo(maxVolume, fadeInMs);
    },
    stop,
    dispose,
  };
}

function sourceOf(track: MusicTrack): string {
  const file = MUSIC_FILES[track];
  if (!AUDIO_CDN_BASE || !file) throw new Error(`No music for ${track}.`);
  return `${AUDIO_CDN_BASE}/music/${file}`;
}

function volumeOf(player: AudioPlayer): number {
  try {
    return player.volume;
  } catch {
    return 0;
  }
}
