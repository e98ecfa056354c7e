/** The 5 × 5 board: tiles in cells, and how a line of them slides and merges. */

export const BOARD_SIZE = 5;

/** All cells in row-major order. */
export const CELLS = Array.from({ length: BOARD_SIZE * BOARD_SIZE }, (_, cell) => cell);

/** The index in this list is the argument of the replay log's "move" event. */
export const DIRECTIONS = ['up', 'down', 'left', 'right'] as const;
export type Direction = (typeof DIRECTIONS)[number];

/** A "wild" tile merges with anything; a "blocker" is a lock, which never moves and splits its lines. */
export type TileKind = 'normal' | 'wild' | 'blocker';

export type Game2048Tile = {
  readonly id: string;
  /** A power of two; 0 for a lock. */
  readonly value: number;
  readonly row: number;
  readonly col: number;
  /** A missing kind means "normal". */
  readonly kind?: TileKind;
  readonly isNew?: boolean;
  /** The tile that the last move merged into this one. */
  readonly mergedFromId?: string;
};

/** The cells in row-major order. */
export type Grid = (Game2048Tile | null)[];

export function tilesToGrid(tiles: readonly Game2048Tile[]): Grid {
  const grid: Grid = CELLS.map(() => null);
  for (const tile of tiles) {
    const { row, col } = tile;
    if (row >= 0 && row < BOARD_SIZE && col >= 0 && col < BOARD_SIZE) grid[row * BOARD_SIZE + col] = tile;
  }
  return grid;
}

export function gridTiles(grid: Grid): Game2048Tile[] {
  return grid.filter((tile) => tile !== null);
}

export function emptyCells(grid: Grid): number[] {
  const cells: number[] = [];
  for (let cell = 0; cell < grid.length; cell += 1) if (!grid[cell]) cells.push(cell);
  return cells;
}

/** The tile without its `isNew` and `mergedFromId` marks. */
export function unmarked(tile: Game2048Tile): Game2048Tile {
  const { isNew: _, mergedFromId: __, ...rest } = tile;
  return rest;
}

export function settled(tile: Game2048Tile): Game2048Tile {
  if (tile.isNew === false && tile.mergedFromId === undefined) return tile;
  return { ...unmarked(tile), isNew: false };
}

export type Slide = {
  readonly gained: number;
  readonly merges: number;
  readonly moved: boolean;
};

export function slideGrid(grid: Grid, direction: Direction): Slide & { readonly grid: Grid } {
  const next: Grid = grid.map(() => null);
  let gained = 0;
  let merges = 0;
  let moved = false;
  for (const cells of LINES[direction]) {
    const slide = slideLine(cells.map((cell) => grid[cell] ?? null));
    gained += slide.gained;
    merges += slide.merges;
    moved ||= slide.moved;
    slide.line.forEach((tile, i) => {
      const cell = cells[i] ?? 0;
      const row = Math.floor(cell / BOARD_SIZE);
      const col = cell % BOARD_SIZE;
      next[cell] = !tile || (tile.row === row && tile.col === col) ? tile : { ...tile, row, col };
    });
  }
  return { grid: next, gained, merges, moved };
}

/** Slides one line toward index 0. Each tile merges at most once. */
export function slideLine(line: Grid): Slide & { readonly line: Grid } {
  const next: Grid = line.map(() => null);
  let gained = 0;
  let merges = 0;
  let place = 0;
  /** The last tile placed, as long as it can still merge with the next one. */
  let open: Game2048Tile | null = null;
  line.forEach((tile, i) => {
    if (!tile) return;
    if (tile.kind === 'blocker') {
      next[i] = settled(tile);
      place = i + 1;
      open = null;
    } else if (open && canMerge(open, tile)) {
      const value = mergedValue(open, tile);
      next[place - 1] = { ...open, value, kind: 'normal', isNew: false, mergedFromId: tile.id };
      open = null;
      gained += value;
      merges += 1;
    } else {
      open = tile.kind ? settled(tile) : { ...settled(tile), kind: 'normal' };
      next[place] = open;
      place += 1;
    }
  });
  const moved = merges > 0 || line.some((tile, i) => tile?.id !== next[i]?.id);
  return { line: next, gained, merges, moved };
}

/** True when no move is possible: no tile is next to an empty cell or to a tile that it can merge with. */
export function isJammed(grid: Grid): boolean {
  return !grid.some((tile, cell) => {
    const right = cell % BOARD_SIZE < BOARD_SIZE - 1 && canMeet(tile, grid[cell + 1] ?? null);
    return right || (cell + BOARD_SIZE < grid.length && canMeet(tile, grid[cell + BOARD_SIZE] ?? null));
  });
}

function canMeet(a: Game2048Tile | null, b: Game2048Tile | null): boolean {
  if (a?.kind === 'blocker' || b?.kind === 'blocker') return false;
  return a && b ? canMerge(a, b) : a !== b;
}

function canMerge(a: Game2048Tile, b: Game2048Tile): boolean {
  return a.value === b.value || a.kind === 'wild' || b.kind === 'wild';
}

function mergedValue(front: Game2048Tile, back: Game2048Tile): number {
  if (front.kind !== 'wild') return front.value * 2;
  return back.kind === 'wild' ? 4 : back.value * 2;
}

const STEPS = [0, 1, 2, 3, 4];

/** For each direction, the cells of each line, starting at the wall that the tiles slide toward. */
const LINES: Readonly<Record<Direction, readonly (readonly number[])[]>> = {
  up: STEPS.map((col) => STEPS.map((i) => i * BOARD_SIZE + col)),
  down: STEPS.map((col) => STEPS.map((i) => (BOARD_SIZE - 1 - i) * BOARD_SIZE + col)),
  left: STEPS.map((row) => STEPS.map((i) => row * BOARD_SIZE + i)),
  right: STEPS.map((row) => STEPS.map((i) => row * BOARD_SIZE + BOARD_SIZE - 1 - i)),
};
