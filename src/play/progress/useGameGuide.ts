import type MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { type ComponentProps, useEffect, useEffectEvent, useState } from 'react';

/** One card. */
export type GuideStep = {
  readonly icon: ComponentProps<typeof MaterialCommunityIcons>['name'];
  readonly title: string;
  readonly body: string;
};

export type GuideTour = {
  readonly steps: readonly GuideStep[];
  /** The card on show. */
  readonly step: number;
};

type Options = {
  readonly storageKey: string;
  /** In the numbering of the two functions below. */
  readonly level: number;
  /** Play is live. */
  readonly ready: boolean;
  readonly guideForLevel: (level: number) => readonly GuideStep[];
  /** Levels of one band share one tour. */
  readonly bandForLevel: (level: number) => number;
  /** Opens by itself only at the start of play. */
  readonly startOnly?: boolean;
};

/** Bands whose tour has opened by itself, by game; known as long as the app runs. */
const seenBands = new Map<string, Set<number>>();

/** The how-to-play tour of a game: by itself on the first level of a new band, and whenever the player asks. */
export function useGameGuide({ storageKey, level, ready, guideForLevel, bandForLevel, startOnly = false }: Options) {
  const { tour, show, close, next } = useTour();
  const [isStarted, setStarted] = useState(false);
  if (ready && !isStarted) setStarted(true);

  const open = () => show(guideForLevel(level));

  const offer = useEffectEvent((at = level) => {
    const seen = seenBands.get(storageKey) ?? new Set();
    seenBands.set(storageKey, seen);
    const band = bandForLevel(at);
    if (seen.has(band)) return;
    seen.add(band);
    open();
  });
  useEffect(() => {
    if (isStarted) offer();
  }, [isStarted]);
  useEffect(() => {
    if (isStarted && !startOnly) offer(level);
  }, [isStarted, startOnly, level]);

  return { tour, open, close, next };
}

/** The cards on show, whoever decides when they open. */
export function useTour() {
  const [tour, setTour] = useState<GuideTour | null>(null);
  const show = (steps: readonly GuideStep[]) => setTour({ steps, step: 0 });
  const close = () => setTour(null);
  const next = () => setTour(tour && tour.step + 1 < tour.steps.length ? { ...tour, step: tour.step + 1 } : null);
  return { tour, show, close, next };
}
