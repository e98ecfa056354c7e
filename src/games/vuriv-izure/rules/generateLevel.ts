import { type DrawHolder, shuffle } from '@/games/seeded/generator';

import { BOARD, crate, crown, gem, type Gems, isGem } from './cells';
import { fillJewels, randInt } from './jewels';
import { CROWN_COLUMNS, type GemLevelPlan, levelPlan, movesForPlan } from './levelPlan';
import { hasLine } from './lines';
import { hasValidSwap, reshuffle } from './playable';

const ATTEMPTS = 80;
/** Crowns start in the upper half. */
const CROWN_ROWS = 4;
/** How much more gold is placed than the goal asks for. */
const SPARE_GOLD = 0.6;

export type GemObjective = {
  readonly type: 'gold' | 'crates' | 'crowns';
  readonly target: number;
  readonly collected: number;
};

export type GemLevel = {
  readonly gems: Gems;
  readonly objectives: readonly GemObjective[];
  readonly movesLeft: number;
};

/** Deals a level: the first board that has no line and has a move, or else the last one tried. */
export function generateLevel(level: number, holder: DrawHolder, colours: number): GemLevel {
  const plan = levelPlan(level);
  let deal = dealBoard(plan, holder, colours);
  for (let left = ATTEMPTS - 1; !isAcceptable(deal.gems, holder) && left > 0; left -= 1)
    deal = dealBoard(plan, holder, colours);
  return { gems: deal.gems, objectives: objectivesFor(plan, deal), movesLeft: movesForPlan(plan) };
}

type Deal = { readonly gems: Gems; readonly gold: number; readonly crates: number; readonly crowns: number };

function dealBoard(plan: GemLevelPlan, holder: DrawHolder, colours: number): Deal {
  const gems = fillJewels(holder, colours);
  const columns = shuffledIndices(BOARD.columns.length, holder);
  const crownColumns = plan.crowns > 0 ? columns.splice(0, CROWN_COLUMNS) : [];

  // Crates fill the bottom row first, so that none floats above an empty cell.
  const places = BOARD.rows
    .slice(-2)
    .reverse()
    .flatMap((cells) => columns.map((col) => cells[col] ?? -1));
  const crates = places.slice(0, plan.crates);
  for (const cell of crates) gems[cell] = crate(plan.crateHp);

  const crowns = crownColumns.slice(0, plan.crowns);
  for (const col of crowns) gems[BOARD.columns[col]?.[randInt(CROWN_ROWS, holder)] ?? -1] = crown();

  const jewels = gems.flatMap((cell, i) => (isGem(cell) ? [i] : []));
  // Shuffle even for a board without gold, so that later draws don't shift.
  const order = shuffledIndices(jewels.length, holder);
  const golden = order.slice(0, plan.gold + Math.ceil(plan.gold * SPARE_GOLD)).map((i) => jewels[i] ?? -1);
  for (const cell of golden) gems[cell] = gem(gems[cell]?.colour ?? 0, 'none', true);
  return { gems, gold: golden.length, crates: crates.length, crowns: crowns.length };
}

function isAcceptable(gems: Gems, holder: DrawHolder): boolean {
  return !hasLine(gems) && (hasValidSwap(gems) || reshuffle(gems, holder));
}

function objectivesFor(plan: GemLevelPlan, deal: Deal): GemObjective[] {
  const targets = [
    { type: 'gold', target: Math.min(plan.gold, deal.gold) },
    { type: 'crates', target: Math.min(plan.crateTarget ?? deal.crates, deal.crates) },
    { type: 'crowns', target: deal.crowns },
  ] as const;
  const wanted = targets.filter(({ target }) => target > 0);
  return (wanted.length > 0 ? wanted : [{ type: 'gold', target: 1 } as const]).map((objective) => ({
    ...objective,
    collected: 0,
  }));
}

function shuffledIndices(count: number, holder: DrawHolder): number[] {
  return shuffle(
    Array.from({ length: count }, (_, i) => i),
    holder,
  );
}
