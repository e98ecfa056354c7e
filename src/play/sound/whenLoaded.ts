import { isForeground } from '@/platform/appState';
import type { AudioPlayer } from '@/platform/audio';

/** Runs `start` as soon as the player has loaded, unless `isLive` has turned false or the app was left by then. */
export function whenLoaded(player: AudioPlayer, isLive: () => boolean, start: () => void, onStale?: () => void): void {
  let stop: (() => void) | undefined;
  const begin = () => {
    try {
      if (isLive() && isForeground()) start();
    } catch {}
  };
  try {
    if (player.isLoaded) return begin();
  } catch {}
  try {
    stop = player.onStatus((isLoaded) => {
      if (isLive() && !isLoaded) return;
      stop?.();
      if (isLive()) begin();
      else onStale?.();
    });
  } catch {
    begin();
  }
}
