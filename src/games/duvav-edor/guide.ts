/*
 * Picks the guide steps for a level by sorting it into one of three bands, which then indexes the
 * list of tours.
 */
import type { GuideStep } from '@/play/progress/useGameGuide';

/** The first level, those with two orders, and those with three; `level` counts from 0. */
export function bandForLevel(level: number): 0 | 1 | 2 {
  // Level 0 gives band 0, levels 1 to 5 give band 1, and level 6 onward gives band 2.
  // `ordersForLevel` changes its number of orders at the same levels, so the two must change
  // together.
  return level < 1 ? 0 : level < 6 ? 1 : 2;
}

export function tourForLevel(level: number): readonly GuideStep[] {
  return CANDY_TOURS[bandForLevel(level)];
}

/**
 * Tours stand in band order. Their texts repeat numbers from the rules: the half and the 600 are
 * `LEVEL_FAIL_KEEP_SHARE` and `LEVEL_FAIL_KEEP_CAP`, and 3×3 follows from a `BLAST_RADIUS` of 1,
 * so a change there needs one here. Failing with 1300 points in the level keeps 600, not 650.
 */
const CANDY_TOURS = [
  [
    {
      icon: 'gesture-tap-hold',
      title: 'Link to clear',
      body: 'Drag across 2 or more touching candies of the same colour, then release — they pop and the candies above tumble down to refill.',
    },
    {
      icon: 'clipboard-list-outline',
      title: 'Fill the order',
      body: 'The order up top shows which candies to clear and how many. Fill every quota to complete the order and roll into the next level.',
    },
    {
      icon: 'sync',
      title: 'Loop for a big clear',
      body: 'Bring a link back round to where it started to close a LOOP — it clears EVERY candy of that colour at once. The fast way to finish an order.',
    },
    {
      icon: 'star-four-points',
      title: 'Boosters',
      body: 'Tap Hammer then a candy to smash a single one, Blast to clear a 3×3 area, or Shuffle to re-roll a stuck board. You earn more as you climb levels.',
    },
  ],
  [
    {
      icon: 'layers-triple-outline',
      title: 'Two orders now',
      body: 'From here the order has TWO candy colours. Fill both quotas before your moves run out — a loop still wipes a whole colour in one move. Fill the order to bank all of that level’s points. Run out of moves first and you keep half of them (up to 600), then the level starts again with a new order; only the timer ends your round.',
    },
  ],
  [
    {
      icon: 'trophy-variant-outline',
      title: 'Three to juggle',
      body: 'Three colours in the order now, with bigger quotas. Hunt for loop setups to clear a colour in one move and chain straight into the next level.',
    },
  ],
] as const;
