import type { GuideStep } from '@/play/progress/useGameGuide';

export type RunGuide = {
  readonly storageKey: string;
  readonly guideForLevel: (level: number) => readonly GuideStep[];
};

type Cards = readonly GuideStep[];

/** `level` counts from 0. */
export function bandForLevel(level: number): 0 | 1 | 2 {
  if (level < 2) return 0;
  return level < 5 ? 1 : 2;
}

/** A runner's how-to-play cards: those of the level's band, then the one about levels. */
export function runGuide(storageKey: string, bands: readonly [Cards, Cards, Cards], aboutLevels: string): RunGuide {
  const levels: GuideStep = { icon: 'flag-checkered', title: 'Climb the levels', body: aboutLevels };
  return { storageKey, guideForLevel: (level) => [...bands[bandForLevel(level)], levels] };
}
