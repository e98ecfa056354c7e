/*
 * Supplies the how-to-play cards for a level, held as three decks, one for each band of levels. A
 * level number goes through bandForLevel, which turns it into an index into CARDS, and
 * guideForLevel returns the deck found there. The exported object hands out both functions, so the
 * band and the cards of a level follow from the same rule.
 */
import type { GuideStep } from '@/play/progress/useGameGuide';

import { BOSS_WAVE } from './engine';

/**
 * The order of the decks matters, because bandForLevel returns a position in this list. The
 * figures in the texts are plain strings: a change to a rule, such as the health a cleared wave
 * gives back, has to be repeated here by hand. The heavy's seven health is spent by two headshots
 * at triple damage and one body shot: 2 × 3 + 1 = 7.
 */
const CARDS: readonly (readonly GuideStep[])[] = [
  [
    {
      icon: 'crosshairs-gps',
      title: 'Look, aim, fire',
      body: 'Drag anywhere to look around: a slow drag aims precisely, a quick flick swings the view across. Tap a soldier and the crosshair glides onto him. Hold FIRE to stand up and shoot; your rifle also fires on its own when the crosshair is on a soldier. The Sens button changes how far a swipe turns the view.',
    },
    {
      icon: 'shield-outline',
      title: 'Duck and turn',
      body: 'Tap Duck to drop behind your sandbags. Tap a red or white edge arrow to turn toward the soldier it points at.',
    },
    {
      icon: 'target',
      title: 'Watch for the red laser',
      body: 'Before a soldier fires, a red laser points from his rifle to you. Duck before he shoots and the bullet hits your cover. If you are still standing, it hits you: your health (the heart at the bottom left, starting at 100) drops by 5 to 13 points a shot, and the round is over when it reaches zero. A red arrow at the edge of the screen means someone you cannot see is aiming at you, so turn that way or duck.',
    },
    {
      icon: 'star-four-points',
      title: 'Aim for the head',
      body: 'A headshot does three times the damage and scores extra. Every kill in a row raises your streak bonus, and getting hit halves it. Clearing a wave gives back 40 health and moves you up to the next position. There are eight waves, then a commander; each one you take down is worth +500 and the next arrives straight away, across six arenas, until the clock runs out.',
    },
    {
      icon: 'keyboard-outline',
      title: 'On a computer',
      body: 'Drag with the mouse to look, hold Space to fire, press C to duck, R to reload, G for a grenade.',
    },
  ],
  [
    {
      icon: 'binoculars',
      title: 'Snipers and heavies',
      body: 'Snipers stand on rooftops and towers and hit hard, but they take longer to aim. Every board sends the same soldiers in the same order, so a wave you have learned plays the same next time. Heavies have seven health: two headshots and one body shot will drop one. Reload behind cover with Reload (or R).',
    },
    {
      icon: 'bomb',
      title: 'Grenades',
      body: 'Aim at a soldier or at the block he is hiding behind, then tap Grenade (or G). It is thrown to the first thing you are looking at, blows the block apart and kills the soldiers around it, so nothing can hide there for the rest of the wave. It cannot reach a sniper up on a roof. It recharges in ten seconds.',
    },
  ],
  [
    {
      icon: 'shield-star',
      title: 'The commander',
      body: 'The commander fires bursts of three and calls in riflemen. When his laser is on you, duck through the burst, then stand and go for the head. When he falls, you earn +500 and the next commander is waiting.',
    },
  ],
];

/** Levels are waves counted from 0. The bands are waves 1 and 2, waves 3 to 8, and the commanders. */
function bandForLevel(level: number): number {
  // Levels 0 and 1 stop here. Of the rest, BOSS_WAVE - 2 is the last to give 1, and BOSS_WAVE - 1
  // and everything above it give 2, so later commanders keep the same deck.
  if (level < 2) return 0;
  return level < BOSS_WAVE - 1 ? 1 : 2;
}

export const OUTPOST_GUIDE = {
  storageKey: 'zirazud-uzuder-guide-v2',
  bandForLevel,
  // CARDS has a deck for each of the three bands, so the empty list is reached only if a band is
  // added without cards.
  guideForLevel: (level: number) => CARDS[bandForLevel(level)] ?? [],
};
