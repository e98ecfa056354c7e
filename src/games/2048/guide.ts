/*
 * Chooses the guide cards for a level. The level picks a band, the band picks a fixed list of
 * cards, and the target tile from the engine's level rules is written into the card that names the
 * goal.
 */
import type { GuideStep } from '@/play/progress/useGameGuide';

import { targetForLevel } from './engine';

/** Band 0 covers display levels 1 and 2, band 1 level 3, band 2 level 4, and band 3 the rest. */
export function bandForLevel(level: number): number {
  // The level counts from 0. Level 0 would give -1 and is raised to 0; level 9 would give 8 and is
  // held at 3.
  return Math.min(3, Math.max(0, level - 1));
}

export function guideForLevel(level: number): readonly GuideStep[] {
  // Level 1 gives 512, for example, and both cards below quote the same number.
  const reach = targetForLevel(level);
  const target: GuideStep = {
    icon: 'target',
    title: `Reach the ${reach} tile`,
    body: `Each level has a target tile that climbs (256 → 512 → 1024 → 2048 …). Make the ${reach} tile to level up, bank a bonus and raise the target. The round only ends when the board jams or the timer runs out.`,
  };
  const climb: GuideStep = {
    icon: 'trophy-variant',
    title: 'Keep climbing',
    body: `Beyond 2048 the target keeps doubling and locks cap out at 9. It’s all about lock management now — reach ${reach} to bank another bonus and climb the mastery ladder.`,
  };
  // The list has entries for bands 0 to 2 only; band 3 finds nothing and falls through to the
  // climb card.
  return (
    [
      [SWIPE, target],
      [LOCKS, BOOSTERS, target],
      [EPIC, target],
    ][bandForLevel(level)] ?? [climb]
  );
}

/**
 * These cards don't depend on the level. They are declared below their use, which works because
 * guideForLevel reads them when called, after the module has loaded.
 */
const SWIPE: GuideStep = {
  icon: 'gesture-swipe-horizontal',
  title: 'Swipe to merge',
  body: 'Swipe to slide every tile. Two tiles with the same number merge into one worth double. Build in a corner so your big tile stays put.',
};
const LOCKS: GuideStep = {
  icon: 'lock',
  title: 'Locks appear',
  body: 'From here some cells become LOCKS — they don’t move and don’t merge, so they clog the board. More arrive each level, so keep space open.',
};
const BOOSTERS: GuideStep = {
  icon: 'hammer',
  title: 'Boosters to the rescue',
  body: 'You earn a booster every few levels. Hammer: tap it, then DRAG across a row or down a column to select it and tap Confirm to clear every tile on that line (and free one lock). Shuffle re-rolls the loose tiles.',
};
const EPIC: GuideStep = {
  icon: 'crown',
  title: 'The epic 2048',
  body: 'This is the big one. Locks ramp up fast now — save the Hammer for the most clogged row or column to open the board back up.',
};
