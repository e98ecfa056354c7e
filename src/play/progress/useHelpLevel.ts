import { useEffect, useState } from 'react';

/** As long as the longest banner of a new level, with its bonus. */
const CELEBRATION_MS = 2600;

/**
 * The level whose help may open by itself now. Before the first round and whenever play opens that is `level`; a level
 * that begins during play first has its celebration, and none begins once the run is over.
 */
export function useHelpLevel(level: number, isPlaying: boolean): number {
  const [help, setHelp] = useState({ level, isPlaying, hasPlayed: isPlaying });
  const { hasPlayed } = help;
  if (help.isPlaying !== isPlaying) {
    setHelp({ level: isPlaying || !hasPlayed ? level : help.level, isPlaying, hasPlayed: hasPlayed || isPlaying });
  } else if (!hasPlayed && help.level !== level) setHelp({ ...help, level });

  const isCelebrating = isPlaying && help.level !== level;
  useEffect(() => {
    if (!isCelebrating) return undefined;
    const timer = setTimeout(() => setHelp((now) => ({ ...now, level })), CELEBRATION_MS);
    return () => clearTimeout(timer);
  }, [isCelebrating, level]);
  return help.level;
}
