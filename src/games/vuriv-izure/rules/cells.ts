import { squareBoard } from '@/games/seeded/squareBoard';

export const ROWS = 8;
export const COLS = 8;
/** Gem colours, numbered from 1. */
export const COLOURS = 6;

export const BOARD = squareBoard(ROWS);

export type Special = 'none' | 'rocket-h' | 'rocket-v' | 'bomb' | 'orb';

/** A crate stays in its place; a crown falls like a gem. */
export type GemCell = {
  /** The gem's colour; 0 when the cell holds no gem. */
  readonly colour: number;
  readonly special: Special;
  readonly blocker: 'none' | 'crate' | 'crown';
  /** The hits that a crate needs before it breaks. */
  readonly hp: number;
  readonly gold: boolean;
};

/** The board as it is stored: rows from the top. */
export type GemGrid = readonly (readonly GemCell[])[];

/** The board as a flat, mutable list during one operation. Cells are replaced, never changed. */
export type Gems = GemCell[];

export function gemsOf(grid: GemGrid): Gems {
  return BOARD.cells.map(({ row, col }) => grid[row]?.[col] ?? EMPTY);
}

export function gridOf(gems: Gems): GemGrid {
  return BOARD.rows.map((cells) => cells.map((cell) => gems[cell] ?? EMPTY));
}

export const EMPTY: GemCell = { colour: 0, special: 'none', blocker: 'none', hp: 0, gold: false };

export function gem(colour: number, special: Special = 'none', gold = false): GemCell {
  return { ...EMPTY, colour, special, gold };
}

export function crate(hp = 1): GemCell {
  return { ...EMPTY, blocker: 'crate', hp };
}

export function crown(): GemCell {
  return { ...EMPTY, blocker: 'crown' };
}

export function isEmpty(cell?: GemCell): boolean {
  return cell?.blocker === 'none' && cell.colour === 0;
}

export function isGem(cell?: GemCell): cell is GemCell {
  return cell?.blocker === 'none' && cell.colour >= 1;
}

export function isCrate(cell?: GemCell): boolean {
  return cell?.blocker === 'crate';
}

export function isCrown(cell?: GemCell): boolean {
  return cell?.blocker === 'crown';
}

/** The colour with which a gem forms lines; 0 for an orb and for anything that is not a gem. */
export function matchColour(cell?: GemCell): number {
  return isGem(cell) && cell.special !== 'orb' ? cell.colour : 0;
}
