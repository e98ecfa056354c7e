import { getPreference, setPreference } from '@/core/device/preferences';
import { AUDIO_CDN_BASE } from '@/core/settings/settings';
import { type AudioPlayer, createPlayer, setAudioMode } from '@/platform/audio';

import { CUE_FILES, LIFECYCLE_CUES, type SoundCue } from './cues';
import { freeAudioPlayer } from './freeAudioPlayer';
import { localSoundFor } from './localSounds';
import { whenLoaded } from './whenLoaded';

/** A volume or rate stays in effect for later plays of the cue, until its player is released. */
type PlayOptions = { readonly volume?: number; readonly rate?: number };

const MUTED_KEY = 'qlr:sound:muted';
const GAME_AUDIO = { playsInSilentMode: true };

/** Plays the games' short sound effects. Each cue has one player, so playing a cue again restarts it. */
export const SoundService = createSoundService();

export function createSoundService() {
  const players = new Map<SoundCue, AudioPlayer>();
  const applied = new WeakMap<AudioPlayer, PlayOptions>();
  /** Cues that have no source or whose player could not be created. They stay silent until the app restarts. */
  const failed = new Set<SoundCue>();
  let isMuted = false;
  let hydration: Promise<void> | undefined;
  let isAudioModeSet = false;
  /** True from leaving one game room until entering the next. */
  let isSuspended = false;
  let isInRoom = false;
  /** Incremented when a room closes, so that cues that were still loading stay silent. */
  let generation = 0;

  function applyOptions(player: AudioPlayer, { volume, rate }: PlayOptions): void {
    const before = applied.get(player) ?? {};
    try {
      if (volume !== undefined && volume !== before.volume) player.volume = volume;
      if (rate !== undefined && rate !== before.rate) player.setRate(rate);
      applied.set(player, { volume: volume ?? before.volume, rate: rate ?? before.rate });
    } catch {}
  }

  function ensurePlayer(cue: SoundCue): AudioPlayer | undefined {
    const pooled = players.get(cue);
    if (pooled) return pooled;
    try {
      const player = createPlayer(sourceOf(cue));
      players.set(cue, player);
      return player;
    } catch {
      failed.add(cue);
      return undefined;
    }
  }

  function release(cue: SoundCue): void {
    freeAudioPlayer(players.get(cue));
    players.delete(cue);
  }

  async function readChoice(): Promise<void> {
    isMuted = (await getPreference(MUTED_KEY)) === '1';
    isAudioModeSet = true;
    await setAudioMode(GAME_AUDIO).catch(() => undefined);
  }

  return {
    /** Reads the stored mute preference and sets the audio mode, once per app run. */
    hydrate: () => (hydration ??= readChoice()),
    isMuted: () => isMuted,
    async setMuted(muted: boolean): Promise<void> {
      isMuted = muted;
      await setPreference(MUTED_KEY, muted ? '1' : '0');
    },

    play(cue: SoundCue, options: PlayOptions = {}): void {
      if (isMuted || isSuspended || failed.has(cue)) return;
      const pooled = players.get(cue);
      const player = pooled ?? ensurePlayer(cue);
      if (!player) return;
      const start = () => {
        applyOptions(player, options);
        player.rewind();
        player.play();
      };
      if (!pooled) {
        const born = generation;
        whenLoaded(player, () => generation === born && !isSuspended && players.get(cue) === player, start);
        return;
      }
      try {
        start();
      } catch {
        // Drop the broken player; the next call creates a new one.
        release(cue);
      }
    },
    preload(cues: readonly SoundCue[]): void {
      for (const cue of cues) if (!failed.has(cue)) ensurePlayer(cue);
    },

    /** Called when a game room opens. Allows cues, even when the phone is in silent mode. */
    resume(): void {
      isSuspended = false;
      isInRoom = true;
      if (isAudioModeSet) setAudioMode(GAME_AUDIO).catch(() => undefined);
    },
    /** Called when a game room closes. Stops all cues and releases every player except the lifecycle cues'. */
    suspend(): void {
      generation += 1;
      isSuspended = true;
      isInRoom = false;
      for (const [cue, player] of players) {
        for (const step of ['pause', 'rewind'] as const) {
          try {
            player[step]();
          } catch {}
        }
        if (!LIFECYCLE_CUES.includes(cue)) release(cue);
      }
    },
    release,
    isInRoom: () => isInRoom,
    dispose(): void {
      generation += 1;
      isSuspended = false;
      isInRoom = false;
      for (const cue of players.keys()) release(cue);
    },
  };
}

function sourceOf(cue: SoundCue): number | string {
  const file = CUE_FILES[cue];
  const source = file && (localSoundFor(file) ?? (AUDIO_CDN_BASE && `${AUDIO_CDN_BASE}/sounds/${file}`));
  if (!source) throw new Error(`No sound for ${cue}.`);
  return source;
}
