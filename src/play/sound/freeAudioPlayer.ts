import type { AudioPlayer } from '@/platform/audio';

/** Silences a player and gives its memory back; a step that fails doesn't keep the next from running. */
export function freeAudioPlayer(player: AudioPlayer | null | undefined): void {
  for (const step of ['pause', 'remove', 'release'] as const) {
    try {
      player?.[step]();
    } catch {}
  }
}
