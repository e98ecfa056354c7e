/*
 * Stands in for the platform's players without real audio or timing. A player stays unloaded until
 * the test calls its `load`, which notifies the listeners.
 */
import type { AudioPlayer } from '@/platform/audio';

/** For tests: fake audio players that record what they are asked to do. */
export function fakePlayers() {
  const made: { source: number | string; heard: string[]; player: AudioPlayer; load(): void }[] = [];
  let isBroken = false;
  return {
    made,
    // Affects later creations only; players already made keep working.
    breakDown: () => {
      isBroken = true;
    },
    createPlayer(source: number | string): AudioPlayer {
      if (isBroken) throw new Error('The phone has no player left.');
      const heard: string[] = [];
      const listeners = new Set<(isLoaded: boolean) => void>();
      let isLoaded = false;
      const player: AudioPlayer = {
        // A getter, so code holding the player sees the change made by `load`.
        get isLoaded() {
          return isLoaded;
        },
        volume: 1,
        loop: false,
        // Records the volume at the moment of playing, which exposes fades.
        play: () => void heard.push(`play ${player.volume}`),
        rewind: () => undefined,
        setRate: (rate) => void heard.push(`rate ${rate}`),
        onStatus(listener) {
          listeners.add(listener);
          return () => listeners.delete(listener);
        },
        pause: () => undefined,
        remove: () => undefined,
        // Of the three freeing steps only this one is recorded, so each release adds one entry.
        release: () => void heard.push('freed'),
      };
      const load = () => {
        isLoaded = true;
        for (const listener of listeners) listener(true);
      };
      made.push({ source, heard, player, load });
      return player;
    },
  };
}
