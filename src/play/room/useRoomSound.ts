/*
 * Ties both audio services to the life of the mounted room. Mounting lifts the cue suspension and
 * reads the stored mute choices before music may start; unmounting fades the music and suspends
 * the cues.
 */
import { useEffect, useEffectEvent, useState } from 'react';

import { LIFECYCLE_CUES } from '@/play/sound/cues';
import { MusicService, type MusicTrack } from '@/play/sound/MusicService';
import { SoundService } from '@/play/sound/SoundService';

const LEAVE_FADE_MS = 400;

/** Starts the sound cues and the entry music with the room and stops them with it. One toggle mutes both. */
export function useRoomSound(music: MusicTrack | false) {
  const [isMuted, setMuted] = useState(SoundService.isMuted);

  // Reads the latest `music` without making it an effect dependency, so a changed track doesn't
  // restart the room's sound.
  const begin = useEffectEvent(() => {
    setMuted(SoundService.isMuted());
    if (music) MusicService.playEntry(music);
  });

  useEffect(() => {
    let isOpen = true;
    SoundService.resume();
    SoundService.preload(LIFECYCLE_CUES);
    // `isOpen` keeps music from starting if the room closes during hydration.
    void Promise.all([SoundService.hydrate(), MusicService.hydrate()]).then(() => isOpen && begin());
    return () => {
      isOpen = false;
      MusicService.stop({ fadeMs: LEAVE_FADE_MS });
      SoundService.suspend();
    };
  }, []);

  async function toggleMuted(): Promise<void> {
    const muted = !SoundService.isMuted();
    setMuted(muted);
    await Promise.all([SoundService.setMuted(muted), MusicService.setMuted(muted)]);
    // Only unmuting is confirmed by a cue.
    if (!muted) SoundService.play('button');
  }

  return { isMuted, toggleMuted };
}
