import type { AudioPlayer } from '@/platform/audio';

/** Stops a player and frees its memory. A step that throws doesn't prevent the next. */
export function freeAudioPlayer(player: AudioPlayer | null | undefined): void {
  for (const step of ['pause', 'remove', 'release'] as const) {
    try {
      player?.[step]();
    } catch {}
  }
}
