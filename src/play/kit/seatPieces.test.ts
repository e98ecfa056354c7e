/*
 * Plays a series of board changes, feeding each result into the next call.
 */
import { type Seat, seatPieces } from './seatPieces';

type Piece = { readonly id: string };

test('pieces keep their views, and a new piece reuses a view that has been free for one change', () => {
  let seats: readonly Seat<Piece, string>[] = [];
  const after = (ids: string) => {
    seats = seatPieces(
      seats,
      [...ids].map((id) => ({ id })),
      ({ id }) => `made for ${id}`,
    );
    return seats.map(({ piece, isTaken }) => (isTaken ? piece.id : '-')).join('');
  };
  // In 'cad', b's seat stays empty and d gets a fourth; e takes b's seat one change later. Each
  // motion still names its seat's first piece.
  expect(['abc', 'cad', 'dea', 'eadf', ''].map(after)).toEqual(['abc', 'a-cd', 'ae-d', 'aefd', '----']);
  expect(seats.map(({ key, motion }) => [key, motion])).toEqual([
    [0, 'made for a'],
    [1, 'made for b'],
    [2, 'made for c'],
    [3, 'made for d'],
  ]);
});
