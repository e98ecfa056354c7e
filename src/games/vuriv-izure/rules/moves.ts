import { areNeighbours, type Cell } from '@/games/seeded/squareBoard';

import { BOARD, EMPTY, gemsOf, isCrate, isGem } from './cells';
import { cascade, type Move, resolveClearStep, startMove } from './clearing';
import { finalizeMove, type MoveOutcome, refusal } from './finalizeMove';
import { exchange, isValidSwap } from './playable';
import type { GemTumbleState } from './state';

/** Swaps two neighbours; `from` is the cell on which the player began. */
export function trySwap(state: GemTumbleState, from: Cell, to: Cell): MoveOutcome {
  if (state.isOver || state.movesLeft <= 0 || !areNeighbours(from, to)) return refusal(state);
  const gems = gemsOf(state.grid);
  const start = BOARD.numberOf(from);
  const end = BOARD.numberOf(to);
  if (!isValidSwap(gems, start, end)) return refusal(state);

  const move = startMove(state, gems);
  exchange(gems, start, end);
  const specials = [gems[start]?.special, gems[end]?.special];
  if (specials[0] === 'orb') setOffOrb(move, start, end);
  else if (specials[1] === 'orb') setOffOrb(move, end, start);
  else if (!specials.includes('none')) setOffPair(move, from, specials.filter((special) => special === 'bomb').length);
  cascade(move, [start, end]);
  return finalizeMove({ ...state, movesTotal: state.movesTotal + 1, movesLeft: state.movesLeft - 1 }, move);
}

/** Smashes a gem or hits a crate. It costs a hammer and no swap. */
export function smashCell(state: GemTumbleState, cell: Cell): MoveOutcome {
  const gems = gemsOf(state.grid);
  const target = BOARD.numberOf(cell);
  const onCrate = isCrate(gems[target]);
  if (state.isOver || state.hammers <= 0 || !(onCrate || isGem(gems[target]))) return refusal(state);

  const move = startMove(state, gems);
  move.cascade = 1;
  resolveClearStep(move, new Set(onCrate ? [] : [target]), { crateHits: onCrate ? [target] : [] });
  cascade(move);
  return finalizeMove({ ...state, hammers: state.hammers - 1 }, move);
}

/** An orb clears all gems of its partner's colour, each as the special that the partner is; two orbs clear all. */
function setOffOrb(move: Move, orb: number, partner: number): void {
  const { gems } = move;
  const { colour, special } = gems[partner] ?? EMPTY;
  const clearing = new Set<number>();
  gems.forEach((jewel, cell) => {
    if (!isGem(jewel) || (special !== 'orb' && jewel.colour !== colour)) return;
    if (special !== 'orb' && special !== 'none') gems[cell] = { ...jewel, special };
    clearing.add(cell);
  });
  clearing.add(orb);
  move.cascade = 1;
  resolveClearStep(move, clearing);
}

/** Swapping two specials: rockets clear a cross, a rocket and a bomb a cross three wide, two bombs a square. */
function setOffPair(move: Move, center: Cell, bombs: number): void {
  const offsets = bombs === 1 ? [-1, 0, 1] : [0];
  const rows = offsets.flatMap((offset) => BOARD.rows[center.row + offset] ?? []);
  const columns = offsets.flatMap((offset) => BOARD.columns[center.col + offset] ?? []);
  const area = bombs === 2 ? BOARD.around(center, 2) : [...rows, ...columns];
  const clearing = new Set(area.filter((cell) => isGem(move.gems[cell])));
  move.cascade = 1;
  resolveClearStep(move, clearing, { crateHits: area.filter((cell) => isCrate(move.gems[cell])) });
}
