/*
 * Feeds fifty seeded boards through `seatFaces` in turn, handing each result to the next call, so
 * that views left free by one board can be taken by a later one.
 */
import { createInitialState } from './engine';
import { describeCell } from './gems';
import { type FaceSeat, seatFaces } from './seatFaces';

test('every board is shown exactly, by views that keep their picture, stay where nothing changed, and are reused', () => {
  const pictureOf = ({ cell }: FaceSeat) => describeCell({ ...cell, gold: false });
  let seats: readonly FaceSeat[] = [];
  for (let seed = 1; seed <= 50; seed += 1) {
    const cells = createInitialState(0, seed).grid.flat();
    const before = seats;
    seats = seatFaces(before, cells);

    const shown = seats.filter(({ isTaken }) => isTaken).sort((a, b) => a.at - b.at);
    expect(shown.map(({ at, cell }) => [at, cell])).toEqual([...cells.entries()]);
    // Compared by index: old views keep their place in the list, and new ones are only appended.
    expect(seats.slice(0, before.length).map(pictureOf)).toEqual(before.map(pictureOf));
    expect(seatFaces(seats, cells)).toEqual(seats);
  }
  expect(seats.length).toBeLessThan(2 * 64);
});
