import { useEffect, useState } from 'react';

export type KingMood = 'idle' | 'wave' | 'cheer';

const MOOD_MS = 1300;

/** The king waves at each new level and cheers when told to; a moment later he is idle again. */
export function useKingMood(level: number) {
  const [last, setLast] = useState<{ readonly mood: KingMood; readonly level: number }>({ mood: 'wave', level });
  if (last.level !== level) setLast({ mood: 'wave', level });
  useEffect(() => {
    if (last.mood === 'idle') return undefined;
    const timer = setTimeout(() => setLast({ ...last, mood: 'idle' }), MOOD_MS);
    return () => clearTimeout(timer);
  }, [last]);
  return { mood: last.mood, cheer: () => setLast({ mood: 'cheer', level }) };
}
