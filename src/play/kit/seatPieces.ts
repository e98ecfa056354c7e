/** One reusable view of a board. A piece keeps its seat while it exists; then a new piece takes the seat over. */
export type Seat<P, M> = {
  /** The view's React key and its fixed index among the seats. */
  readonly key: number;
  /** The current piece, or the last one if the seat is free. */
  readonly piece: P;
  readonly isTaken: boolean;
  /** The shared values that move the view. */
  readonly motion: M;
};

/**
 * Assigns the board's pieces to seats after a change. New views are created only when the board is fuller than ever
 * before, because mounting and unmounting at every move is slow on a cheap phone. A freed seat stays empty for one
 * change, so that its old piece has left the screen before the new one appears. `isAlike` restricts a seat to pieces
 * that look like its last one, which avoids loading another picture.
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
