/*
 * Builds the guide shown for a level: the steps of the level's band, followed by a step that
 * states its quota.
 */
import type { GuideStep } from '@/play/progress/useGameGuide';

import { quotaForLevel } from './engine';

/** The guide's bands: levels 1 and 2 (counted from 1), levels 3 to 5, and all higher ones. */
export function bandForLevel(level: number): number {
  // `level` counts from 0 here, so 0 and 1 give band 0, 2 to 4 give band 1, and 5 upward gives
  // band 2.
  return level < 2 ? 0 : level < 5 ? 1 : 2;
}

export function guideForLevel(level: number): readonly GuideStep[] {
  const wave: GuideStep = {
    icon: 'flag-checkered',
    title: 'Clear the wave',
    body: `Pop ${quotaForLevel(level)} marbles to finish this level — each level-up banks a bonus, then the next wave adds colours and speed. Don’t let the chain reach the pit in the centre!`,
  };
  // The wave step comes last and is built per call, because its quota changes with the level, for
  // example 25 at level 0 and 65 at level 5.
  return [...(BANDS[bandForLevel(level)] ?? []), wave];
}

/**
 * Indexed by `bandForLevel`, so the order of the entries matters. It is read only when
 * `guideForLevel` runs, so it may stand below that function.
 */
const BANDS: readonly (readonly GuideStep[])[] = [
  [
    {
      icon: 'target',
      title: 'Aim & shoot',
      body: 'Drag to swing the frog’s aim, lift to spit the loaded marble into the chain. Land 3 or more of one colour together to pop them. Tap the on-deck chip to swap your loaded colour.',
    },
  ],
  [
    {
      icon: 'star-four-points',
      title: 'Boosters unlocked',
      body: 'You earn a booster every few levels. Blast pops a colour even when it’s only a pair, Slow-Mo eases the creep for a few seconds, and Swap changes your loaded colour. Tap one to use it.',
    },
    {
      icon: 'palette',
      title: 'More colours now',
      body: 'Levels add colours (up to six), so matching gets rarer. Lean on swaps and your boosters to keep the chain short.',
    },
  ],
  [
    {
      icon: 'fire',
      title: 'Full palette',
      body: 'All six colours are in play and the chain creeps faster. Chain combos for big multipliers and save a Blast for when the line gets dangerous.',
    },
  ],
];
