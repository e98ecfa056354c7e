import type { GemCell } from './engine';

/** One view of the board. It never changes its picture. */
export type FaceSeat = {
  readonly key: number;
  readonly cell: GemCell;
  /** The cell's number, row by row. A free view waits unseen where it was. */
  readonly at: number;
  readonly isTaken: boolean;
};

/**
 * The views after a move. A changed cell takes a free view that already shows its picture: giving a view another
 * picture costs several renders and a load, during which the player still sees the old jewel.
 */
export function seatFaces(seats: readonly FaceSeat[], cells: readonly GemCell[]): readonly FaceSeat[] {
  const waiting = new Map(cells.entries());
  const next = seats.map((seat) => {
    const cell = seat.isTaken ? waiting.get(seat.at) : undefined;
    if (!cell || !looksAlike(cell, seat.cell)) return { ...seat, isTaken: false };
    waiting.delete(seat.at);
    return { ...seat, cell };
  });
  for (const [at, cell] of waiting) {
    const key = next.find((seat) => !seat.isTaken && looksAlike(cell, seat.cell))?.key ?? next.length;
    next[key] = { key, cell, at, isTaken: true };
  }
  return next;
}

/** A gold badge and a crate's hits are drawn over the picture. */
function looksAlike(a: GemCell, b: GemCell): boolean {
  return a.colour === b.colour && a.special === b.special && a.blocker === b.blocker;
}
