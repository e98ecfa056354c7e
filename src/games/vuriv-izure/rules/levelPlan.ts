import { clamp } from '@/games/seeded/clamp';

import { COLS } from './cells';

/** What a level asks for and holds. Levels are 0-based here; the player sees one more. */
export type GemLevelPlan = {
  readonly gold: number;
  readonly crates: number;
  readonly crateHp: number;
  readonly crowns: number;
  /** The number of crates to smash, when that is not all of them. */
  readonly crateTarget?: number;
};

/** One cycle of levels. Each repetition asks for more gold, crates and crowns. */
const CHAPTER = [
  { gold: 6, crates: 0, mostCrowns: 0 },
  { gold: 0, crates: 5, mostCrowns: 0, hardens: true },
  { gold: 8, crates: 4, mostCrowns: 0 },
  { gold: 0, crates: 0, mostCrowns: 4 },
  { gold: 8, crates: 0, mostCrowns: 3 },
  { gold: 8, crates: 4, mostCrowns: 3, hardens: true },
] as const;

const GROWTH = 0.375;
const MOST_GOLD = 24;
const MIN_MOVES = 18;
const MAX_MOVES = 75;

/** Columns that a level with crowns keeps free of crates. */
export const CROWN_COLUMNS = 2;

export function levelPlan(level: number): GemLevelPlan {
  const chapter = Math.floor(level / CHAPTER.length);
  const kind = CHAPTER[level % CHAPTER.length] ?? CHAPTER[0];
  const growth = 1 + GROWTH * chapter;
  const crowns = Math.min(1 + chapter, kind.mostCrowns);
  // Two rows of crates, in every column that no crown needs.
  const mostCrates = 2 * (crowns > 0 ? COLS - CROWN_COLUMNS : COLS);
  return {
    gold: Math.min(MOST_GOLD, Math.round(kind.gold * growth)),
    crates: Math.min(mostCrates, Math.round(kind.crates * growth)),
    crateHp: 'hardens' in kind && chapter > 0 ? 2 : 1,
    crowns,
    ...(level === 1 && { crateTarget: 4 }),
  };
}

export function movesForPlan({ gold, crates, crateHp, crowns }: GemLevelPlan): number {
  return clamp(Math.round((gold * 1.5 + crates * (crateHp + 2) + crowns * 6 + 12) * 1.25), MIN_MOVES, MAX_MOVES);
}
