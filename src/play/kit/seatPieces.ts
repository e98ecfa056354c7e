/** One view of a board. A piece keeps its seat for life; afterwards the next new piece takes it over. */
export type Seat<P, M> = {
  /** Of the view: it never changes its place among the others. */
  readonly key: number;
  /** The last piece that sat here, also when it has gone. */
  readonly piece: P;
  readonly isTaken: boolean;
  /** What moves the view. */
  readonly motion: M;
};

/**
 * The seats after a change of the board. Views are made only when a board is fuller than ever before: making and
 * removing some with every move costs a slow phone more than the move itself. A seat that was given up rests for one
 * change, so that its old piece has left the screen when the new one comes. `isAlike` keeps a seat for pieces that
 * look like its last one, where another look would have to load a picture.
 */
export function seatPieces<P extends { readonly id: string }, M>(
  seats: readonly Seat<P, M>[],
  pieces: readonly P[],
  makeMotion: (piece: P) => M,
  isAlike: (a: P, b: P) => boolean = () => true,
): readonly Seat<P, M>[] {
  const waiting = new Map(pieces.map((piece) => [piece.id, piece]));
  const next = seats.map((seat) => {
    const piece = seat.isTaken ? waiting.get(seat.piece.id) : undefined;
    if (!piece) return seat.isTaken ? { ...seat, isTaken: false } : seat;
    waiting.delete(piece.id);
    return { ...seat, piece };
  });
  let free = seats.filter(({ isTaken }) => !isTaken);
  for (const piece of waiting.values()) {
    const seat = free.find((one) => isAlike(one.piece, piece));
    free = free.filter((one) => one !== seat);
    if (seat) next[seat.key] = { ...seat, piece, isTaken: true };
    else next.push({ key: next.length, piece, isTaken: true, motion: makeMotion(piece) });
  }
  return next;
}
