import { useEffect, useEffectEvent, useState } from 'react';

import { getPreference, setPreference } from '@/core/device/preferences';
import { useTour } from '@/play/progress/useGameGuide';
import { useHelpLevel } from '@/play/progress/useHelpLevel';

import { kindOf } from './chapters';
import { tourOfKind } from './guide';

const SEEN_KEY = 'vuriv_izure_tour_seen_v2';

/** The tour for each kind of level. It opens automatically once per device, and whenever the player asks. */
export function useLevelTours(level: number, isPlaying: boolean) {
  const { tour, show, close, next } = useTour();
  /** Null until the stored list has been read. */
  const [seen, setSeen] = useState<readonly number[] | null>(null);
  const kind = kindOf(useHelpLevel(level, isPlaying));
  const open = () => show(tourOfKind(kindOf(level)));

  useEffect(() => {
    void getPreference(SEEN_KEY).then((stored) => setSeen(kindsIn(stored ?? '')));
  }, []);

  const offer = useEffectEvent((kinds: readonly number[]) => {
    setSeen(kinds);
    void setPreference(SEEN_KEY, kinds.join(','));
    open();
  });
  useEffect(() => {
    if (seen && !seen.includes(kind)) offer([...seen, kind]);
  }, [seen, kind]);

  return { tour, open, close, next };
}

function kindsIn(stored: string): number[] {
  const numbers = stored.split(',').map((piece) => parseInt(piece, 10));
  return [...new Set(numbers.filter(Number.isInteger))];
}
