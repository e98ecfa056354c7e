import { CAPACITY, type Tube } from './tubes';

export type Move = { readonly from: number; readonly to: number };

/** The number of positions that the solver visits before it gives up. */
const SOLVER_BUDGET = 200000;

/**
 * Finds moves that sort the tubes, or returns null. The search is depth first, with completing pours first and empty
 * tubes last, and visits each position once whatever the order of its tubes. Which boards are dealt depends on this
 * order and the budget, so neither may change; after the budget is spent the remaining moves are still tried. For speed
 * a tube is one number, four bits per layer with the top layer lowest.
 */
export function solveBoard(tubes: readonly Tube[], budget = SOLVER_BUDGET): Move[] | null {
  const position = tubes.map((tube) => tube.reduce((code, colour) => code * 16 + colour, 0));
  const seen = new Set<string>();
  const path: Step[] = [];
  let visits = 0;

  /** The moves to try from the current position; none if it was seen before or the budget is spent. */
  const visit = (): number[] => {
    visits += 1;
    if (visits > budget) return [];
    const key = String.fromCharCode(...[...position].sort((a, b) => a - b));
    if (seen.has(key)) return [];
    seen.add(key);
    return rankedMoves(position);
  };

  if (position.every(isDone)) return [];
  let open = { moves: visit(), next: 0 };
  for (;;) {
    const move = open.moves[open.next];
    if (move === undefined) {
      const step = path.pop();
      if (!step) return null;
      position[step.from] = step.source;
      position[step.to] = step.target;
      open = step.open;
      continue;
    }
    open.next += 1;
    const from = move >> 8;
    const to = move & 255;
    const source = position[from] ?? 0;
    const target = position[to] ?? 0;
    path.push({ from, to, source, target, open });
    let left = source;
    let filled = target;
    for (let count = Math.min(runOf(source), CAPACITY - lengthOf(target)); count > 0; count -= 1) {
      filled = filled * 16 + (left & 15);
      left >>= 4;
    }
    position[from] = left;
    position[to] = filled;
    if (position.every(isDone)) return path.map((step) => ({ from: step.from, to: step.to }));
    open = { moves: visit(), next: 0 };
  }
}

/** A move on the search path, with the data needed to undo it. */
type Step = Move & {
  readonly source: number;
  readonly target: number;
  readonly open: { readonly moves: number[]; next: number };
};

/** Moves as from · 256 + to: those that complete a tube, then those onto a colour, then those into empty tubes. */
function rankedMoves(position: readonly number[]): number[] {
  const completing: number[] = [];
  const joining: number[] = [];
  const emptying: number[] = [];
  for (let from = 0; from < position.length; from += 1) {
    const source = position[from] ?? 0;
    if (isDone(source)) continue;
    const colour = source & 15;
    const run = runOf(source);
    const uniform = run === lengthOf(source);
    for (let to = 0; to < position.length; to += 1) {
      const target = position[to] ?? 0;
      if (to === from) continue;
      if (target === 0) {
        if (!uniform) emptying.push(from * 256 + to);
        continue;
      }
      const length = lengthOf(target);
      if (length >= CAPACITY || (target & 15) !== colour) continue;
      const completes = length + run >= CAPACITY && runOf(target) === length;
      (completes ? completing : joining).push(from * 256 + to);
    }
  }
  return [...completing, ...joining, ...emptying];
}

function isDone(tube: number): boolean {
  return tube === 0 || tube === (tube & 15) * 0x1111;
}

function lengthOf(tube: number): number {
  if (tube < 0x100) return tube < 0x10 ? Math.min(tube, 1) : 2;
  return tube < 0x1000 ? 3 : 4;
}

function runOf(tube: number): number {
  const colour = tube & 15;
  let run = 0;
  for (let rest = tube; rest !== 0 && (rest & 15) === colour; rest >>= 4) run += 1;
  return run;
}
