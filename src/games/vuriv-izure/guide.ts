/*
 * Holds the texts that introduce a level and picks a set of them by the kind of goals the level
 * has. The kind is used directly as an index into the list of tours, so the order of that list is
 * a contract with the callers: kind 4, for instance, gives the tour for gold and crowns. Moving or
 * inserting a tour changes what the later kinds show.
 */
import type { GuideStep } from '@/play/progress/useGameGuide';

/**
 * A kind without a tour, such as 6, falls back to tour 0, which explains swapping. The list is
 * declared further down, which works because it is read only when this function is called.
 */
export function tourOfKind(kind: number): readonly GuideStep[] {
  return TOURS[kind] ?? TOURS[0];
}

/**
 * Must stay above the tours, whose literal reads it while the module loads.
 */
const GOAL = {
  icon: 'flag-checkered',
  title: 'Beat the goal in time',
  body: 'Finish the level goal (top bar) before your moves run out. Chain combos for bigger scores.',
} as const;

/** Gold; crates; gold and crates; crowns; gold and crowns; all three. */
const TOURS = [
  [
    {
      icon: 'swap-horizontal-bold',
      title: 'Swap to match',
      body: 'Drag a jewel onto a touching one to line up 3 or more of the same colour. They burst, and the jewels above tumble down to refill.',
    },
    {
      icon: 'diamond-stone',
      title: 'Collect the gold jewels',
      body: 'This level: clear every glowing 👑 gold jewel. Make a match that includes a gold jewel to collect it — there are spare gold dots, so you have room to breathe.',
    },
    {
      icon: 'hammer',
      title: 'Golden Hammer',
      body: "You earn a hammer each level. Tap it, then any jewel or crate, to smash it instantly when you're stuck.",
    },
  ],
  [
    {
      icon: 'package-variant-closed',
      title: 'Smash the crates',
      body: "New here: wooden crates. You can't swap a crate — clear a match RIGHT NEXT TO it to crack it. Sturdier crates take two hits.",
    },
    GOAL,
  ],
  [
    {
      icon: 'diamond-stone',
      title: 'Gold and crates',
      body: 'This level mixes both goals: collect the gold jewels AND smash every crate before your moves run out.',
    },
  ],
  [
    {
      icon: 'crown',
      title: 'Escort the crown',
      body: 'New here: a royal crown. Clear the jewels beneath it so it sinks, then deliver it to the throne on the bottom row to crown the King.',
    },
    GOAL,
  ],
  [
    {
      icon: 'crown',
      title: 'Gold and crowns',
      body: 'Two goals this level: collect the gold jewels AND escort every crown down to the throne.',
    },
  ],
  [
    {
      icon: 'trophy-variant',
      title: 'Royal challenge',
      body: 'Everything at once — gold, crates and crowns. Save your hammer for the tough spot and chain combos for a big finish.',
    },
  ],
] as const;
