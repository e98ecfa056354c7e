import type { DrawHolder } from '@/games/seeded/generator';
import type { Cell } from '@/games/seeded/squareBoard';

import {
  BOARD,
  EMPTY,
  gem,
  type GemCell,
  type Gems,
  isCrate,
  isCrown,
  isEmpty,
  isGem,
  matchColour,
  type Special,
} from './cells';
import { newGem } from './jewels';
import { findLines, groupLines, specialCell, specialFor } from './lines';
import type { GemTumbleState } from './state';

const GEM_POINTS = 30;
/** What each cascade adds to the score multiplier. */
const CASCADE_STEP = 0.5;
const SPECIAL_POINTS = 60;
const GOLD_POINTS = 40;
const CRATE_POINTS = 50;
const CROWN_POINTS = 200;

/** The most cells of each kind that a move reports for effects. */
const MOST_CELLS = 18;

/** The working state of one move: the board, the generator and the tallies so far. */
export type Move = {
  readonly gems: Gems;
  readonly holder: DrawHolder;
  readonly colours: number;
  score: number;
  cascade: number;
  cleared: number;
  specials: number;
  gold: number;
  crates: number;
  crowns: number;
  readonly clearCells: Cell[];
  readonly crownCells: Cell[];
  readonly crateCells: Cell[];
};

export function startMove({ rngState, colours }: GemTumbleState, gems: Gems): Move {
  return {
    gems,
    holder: { state: rngState },
    colours,
    score: 0,
    cascade: 0,
    cleared: 0,
    specials: 0,
    gold: 0,
    crates: 0,
    crowns: 0,
    clearCells: [],
    crownCells: [],
    crateCells: [],
  };
}

type SpecialSpawn = { readonly cell: number; readonly special: Special; readonly colour: number };

/** Clears lines until none is left. In the first pass only, new specials appear on the swapped cells. */
export function cascade(move: Move, swapped: readonly number[] = []): void {
  let seeds = swapped;
  for (let lines = findLines(move.gems); lines.length > 0; lines = findLines(move.gems)) {
    move.cascade += 1;
    const clearing = new Set<number>();
    const spawns: SpecialSpawn[] = [];
    for (const group of groupLines(lines)) {
      const special = specialFor(group);
      const kept = special === 'none' ? -1 : specialCell(group, seeds);
      if (special !== 'none') spawns.push({ cell: kept, special, colour: group.colour });
      for (const cell of group.cells) if (cell !== kept) clearing.add(cell);
    }
    resolveClearStep(move, clearing, { spawns });
    seeds = [];
  }
}

/**
 * One clearing step: removes the gems and all that their specials reach, hits each adjacent crate once, places new
 * specials and lets the rest fall.
 */
export function resolveClearStep(
  move: Move,
  clearing: Set<number>,
  { spawns = [], crateHits = [] }: { spawns?: readonly SpecialSpawn[]; crateHits?: Iterable<number> } = {},
): void {
  const { gems } = move;
  const crates = new Set(crateHits);
  detonate(gems, clearing, crates);
  for (const { cell } of spawns) clearing.delete(cell);
  for (const cell of clearing) for (const near of BOARD.beside[cell] ?? []) if (isCrate(gems[near])) crates.add(near);

  let cleared = 0;
  let gold = 0;
  for (const cell of clearing) {
    const jewel = gems[cell];
    if (!isGem(jewel)) continue;
    cleared += 1;
    if (jewel.gold) gold += 1;
    report(move.clearCells, cell);
    gems[cell] = EMPTY;
  }
  const factor = 1 + CASCADE_STEP * (Math.max(1, move.cascade) - 1);
  move.score += Math.round(cleared * GEM_POINTS * factor) + SPECIAL_POINTS * spawns.length + GOLD_POINTS * gold;
  move.cleared += cleared;
  move.specials += spawns.length;
  move.gold += gold;

  for (const { cell, colour, special } of spawns) gems[cell] = gem(colour, special);
  for (const cell of crates) hitCrate(move, cell);
  gravityAndCollect(move);
}

/** Sets off every special that is cleared or reached. The loop also visits cells that it adds to the set. */
function detonate(gems: Gems, clearing: Set<number>, crates: Set<number>): void {
  for (const cell of clearing) {
    for (const reached of blastCells(gems, cell)) {
      if (isCrate(gems[reached])) crates.add(reached);
      else if (isGem(gems[reached])) clearing.add(reached);
    }
  }
}

function blastCells(gems: Gems, cell: number): readonly number[] {
  const place = BOARD.cells[cell];
  if (!place) return [];
  switch (gems[cell]?.special) {
    case 'rocket-h':
      return BOARD.rows[place.row] ?? [];
    case 'rocket-v':
      return BOARD.columns[place.col] ?? [];
    case 'bomb':
      return BOARD.around(place, 1);
    case 'orb':
      return commonestGems(gems);
    default:
      return [];
  }
}

/** The cells of the most common colour. A tie goes to the colour found first. */
function commonestGems(gems: Gems): readonly number[] {
  const byColour = new Map<number, number[]>();
  gems.forEach((jewel, cell) => {
    const colour = matchColour(jewel);
    if (colour === 0) return;
    const cells = byColour.get(colour);
    if (cells) cells.push(cell);
    else byColour.set(colour, [cell]);
  });
  return [...byColour.values()].reduce((most, cells) => (cells.length > most.length ? cells : most), []);
}

function hitCrate(move: Move, cell: number): void {
  const crate = move.gems[cell];
  if (!crate) return;
  const hp = crate.hp - 1;
  move.gems[cell] = hp > 0 ? { ...crate, hp } : EMPTY;
  if (hp > 0) return;
  move.crates += 1;
  move.score += CRATE_POINTS;
  report(move.crateCells, cell);
}

/** Applies gravity and collects the crowns that reach the bottom row. */
function gravityAndCollect(move: Move): void {
  applyGravity(move);
  for (;;) {
    const crowns = (BOARD.rows.at(-1) ?? []).filter((cell) => isCrown(move.gems[cell]));
    if (crowns.length === 0) return;
    for (const cell of crowns) {
      move.gems[cell] = EMPTY;
      move.crowns += 1;
      move.score += CROWN_POINTS;
      report(move.crownCells, cell);
    }
    applyGravity(move);
  }
}

/** Lets gems and crowns fall, past crates too, and refills each column from its lowest gap upward. */
function applyGravity({ gems, holder, colours }: Move): void {
  for (const cells of BOARD.columns) {
    const slots = cells.filter((cell) => !isCrate(gems[cell]));
    const items: (GemCell | undefined)[] = slots.map((cell) => gems[cell]).filter((cell) => !isEmpty(cell));
    for (const slot of slots.reverse()) gems[slot] = items.pop() ?? newGem(holder, colours);
  }
}

function report(cells: Cell[], cell: number): void {
  const place = BOARD.cells[cell];
  if (place && cells.length < MOST_CELLS) cells.push(place);
}
