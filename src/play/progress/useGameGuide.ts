import type MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { type ComponentProps, useEffect, useEffectEvent, useState } from 'react';

import { useHelpLevel } from './useHelpLevel';

/** One card of a how-to-play tour. */
export type GuideStep = {
  readonly icon: ComponentProps<typeof MaterialCommunityIcons>['name'];
  readonly title: string;
  readonly body: string;
};

export type GuideTour = {
  readonly steps: readonly GuideStep[];
  /** Index of the card that is shown. */
  readonly step: number;
};

type Options = {
  readonly storageKey: string;
  /** The current level, in the numbering that `guideForLevel` and `bandForLevel` take. */
  readonly level: number;
  /** Play is live. */
  readonly ready: boolean;
  readonly guideForLevel: (level: number) => readonly GuideStep[];
  /** Levels of one band share one tour. */
  readonly bandForLevel: (level: number) => number;
  /** Opens by itself only at the start of play. */
  readonly startOnly?: boolean;
};

/** For each game, the bands whose tour has already opened by itself. Kept in memory only. */
const seenBands = new Map<string, Set<number>>();

/** A game's how-to-play tour. It opens by itself at the first level of a new band, and whenever `open` is called. */
export function useGameGuide({ storageKey, level, ready, guideForLevel, bandForLevel, startOnly = false }: Options) {
  const { tour, show, close, next } = useTour();
  /** Null until play first opens. */
  const [startLevel, setStartLevel] = useState<number | null>(null);
  if (ready && startLevel === null) setStartLevel(level);
  const helpLevel = useHelpLevel(level, ready);
  const dueLevel = startOnly || startLevel === null ? startLevel : helpLevel;

  const open = () => show(guideForLevel(level));

  const offer = useEffectEvent((at: number) => {
    const seen = seenBands.get(storageKey) ?? new Set();
    seenBands.set(storageKey, seen);
    const band = bandForLevel(at);
    if (seen.has(band)) return;
    seen.add(band);
    show(guideForLevel(at));
  });
  useEffect(() => {
    if (dueLevel !== null) offer(dueLevel);
  }, [dueLevel]);

  return { tour, open, close, next };
}

/** The state of an open tour, without any rule for when it opens. */
export function useTour() {
  const [tour, setTour] = useState<GuideTour | null>(null);
  const show = (steps: readonly GuideStep[]) => setTour({ steps, step: 0 });
  const close = () => setTour(null);
  // From the card that is drawn: of two presses in one task, the second was made before the player saw the next card.
  const next = () => setTour(tour && tour.step + 1 < tour.steps.length ? { ...tour, step: tour.step + 1 } : null);
  return { tour, show, close, next };
}
