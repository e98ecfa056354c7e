/** The process-wide player of sound cues; it has no cues to play yet. */
export const SoundService = {
  /** Restores the mute choice and sets the phone's audio mode. */
  async hydrate(): Promise<void> {},
  play(_cue: string, _options?: { readonly volume?: number; readonly rate?: number }): void {},
};
