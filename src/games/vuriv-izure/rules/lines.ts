import { BOARD, type Gems, matchColour, type Special } from './cells';

/** A run of three or more gems of one colour, from the left or from the top. */
export type MatchLine = { readonly colour: number; readonly cells: readonly number[]; readonly horizontal: boolean };

/** A group of lines that share cells. */
export type MatchGroup = {
  readonly colour: number;
  readonly cells: readonly number[];
  readonly lines: readonly MatchLine[];
};

const PLACES = [...BOARD.rows, ...BOARD.columns];

/** Whether any of the given rows and columns holds a line. Faster than `findLines`, for trying out swaps. */
export function hasLine(gems: Gems, places: readonly (readonly number[])[] = PLACES): boolean {
  for (const cells of places) {
    let colour = 0;
    let run = 0;
    for (const cell of cells) {
      const next = matchColour(gems[cell]);
      run = next === colour ? run + 1 : 1;
      colour = next;
      if (run >= 3 && colour !== 0) return true;
    }
  }
  return false;
}

/** All lines: those in rows from the top, then those in columns from the left. */
export function findLines(gems: Gems): MatchLine[] {
  const lines: MatchLine[] = [];
  for (const cells of BOARD.rows) addLines(lines, gems, cells, true);
  for (const cells of BOARD.columns) addLines(lines, gems, cells, false);
  return lines;
}

function addLines(lines: MatchLine[], gems: Gems, cells: readonly number[], horizontal: boolean): void {
  let start = 0;
  let colour = 0;
  for (let i = 0; i <= cells.length; i += 1) {
    const next = i < cells.length ? matchColour(gems[cells[i] ?? -1]) : 0;
    if (next === colour && next !== 0) continue;
    if (colour !== 0 && i - start >= 3) lines.push({ colour, cells: cells.slice(start, i), horizontal });
    start = i;
    colour = next;
  }
}

/** Groups lines that share cells, ordered by each group's first line. */
export function groupLines(lines: readonly MatchLine[]): MatchGroup[] {
  const groups: MatchGroup[] = [];
  const grouped = new Set<MatchLine>();
  for (const first of lines) {
    if (grouped.has(first)) continue;
    const joined = new Set([first]);
    for (const line of joined) {
      grouped.add(line);
      for (const other of lines) if (other.cells.some((cell) => line.cells.includes(cell))) joined.add(other);
    }
    const own = lines.filter((line) => joined.has(line));
    groups.push({ colour: first.colour, cells: [...new Set(own.flatMap(({ cells }) => cells))], lines: own });
  }
  return groups;
}

/** The special that a cleared group leaves behind. A group of several lines is always a crossing. */
export function specialFor({ lines: [line, crossing] }: MatchGroup): Special {
  if (!line) return 'none';
  if (crossing) return 'bomb';
  if (line.cells.length >= 5) return 'orb';
  if (line.cells.length < 4) return 'none';
  return line.horizontal ? 'rocket-h' : 'rocket-v';
}

/** Where the special stands: on a swapped cell, else on a crossing, else in the middle of the line. */
export function specialCell({ cells, lines }: MatchGroup, seeds: readonly number[]): number {
  const swapped = seeds.find((cell) => cells.includes(cell));
  if (swapped !== undefined) return swapped;
  const [across = [], down = []] = [true, false].map((side) =>
    lines.filter(({ horizontal }) => horizontal === side).flatMap((line) => line.cells),
  );
  return across.find((cell) => down.includes(cell)) ?? cells[Math.floor(cells.length / 2)] ?? -1;
}
