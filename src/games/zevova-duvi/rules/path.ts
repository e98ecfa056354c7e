import { drawRng } from '@/games/seeded/generator';
import { cos, sin } from '@/games/seeded/maths';

import { populateCorridor } from './layout';
import { entryPadAt, planMult, speedAt, turnWindowAt } from './pace';
import type { Draft, TempleCorridor } from './state';

/** The path is generated this far ahead of the runner. */
export const LOOKAHEAD = 120;
export const FIRST_CORRIDOR_LEN = 60;

/** The running time that a corridor is sized for, in seconds: at the start, and at least. */
export const CORRIDOR_SECONDS_BASE = 7.5;
export const CORRIDOR_SECONDS_MIN = 4.6;

const MAX_CORRIDORS_AT_ONCE = 8;
/** The least length between a corridor's entry pad and its turn window. */
const SPARE_LENGTH = 9.5;
const MAX_EXTRA_LENGTH = 12;

/** The first corridor, which is empty. */
export function firstCorridor(): TempleCorridor {
  return { id: 1, startS: 0, length: FIRST_CORRIDOR_LEN, endS: FIRST_CORRIDOR_LEN, turnDir: 0, ox: 0, oz: 0, theta: 0 };
}

export function ensurePath(state: Draft): void {
  for (let added = 0; added < MAX_CORRIDORS_AT_ONCE; added += 1) {
    const last = state.corridors.at(-1);
    if (!last || !(last.endS < state.s + LOOKAHEAD)) return;
    addCorridor(state, last);
  }
}

function addCorridor(state: Draft, last: TempleCorridor): void {
  const turn = drawRng(state) < 0.5 ? -1 : 1;
  last.turnDir = turn;
  const startS = last.endS;
  const length = corridorLength(state, startS);
  const corridor: TempleCorridor = {
    id: state.nextCorridorId,
    startS,
    length,
    endS: startS + length,
    turnDir: 0,
    ox: last.ox + sin(last.theta) * last.length,
    oz: last.oz + -cos(last.theta) * last.length,
    theta: last.theta + turn * (Math.PI / 2),
  };
  state.nextCorridorId += 1;
  state.corridors.push(corridor);
  populateCorridor(state, corridor);
}

function corridorLength(state: Draft, startS: number): number {
  const distance = state.distance + startS - state.s;
  const mult = planMult(state.tickCount);
  const seconds = Math.max(CORRIDOR_SECONDS_MIN, CORRIDOR_SECONDS_BASE - distance * 0.006);
  const shortest = entryPadAt(distance, mult) + turnWindowAt(distance, mult) + SPARE_LENGTH;
  return Math.max(shortest, speedAt(distance) * mult * seconds) + drawRng(state) * MAX_EXTRA_LENGTH;
}
