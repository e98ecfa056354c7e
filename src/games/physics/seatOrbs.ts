/** A ball or a marble, in board units. */
export type Orb = { readonly x: number; readonly y: number; readonly color: string };

/** The colour of each view, and where it stands: x and y in turn, NaN for a view that no orb needs. */
export type Seating = { readonly colors: readonly string[]; readonly places: readonly number[] };

/** Views of one colour that are made at once, so that a growing chain does not render for every marble. */
const GROWTH = 3;

/**
 * Puts each orb on a view of its colour. Orbs of one colour look alike, so any of them will do, and a view
 * never changes its gradient. `colors` is the given list itself unless more views are needed.
 */
export function seatOrbs(colors: readonly string[], orbs: readonly Orb[]): Seating {
  let seats = colors;
  const places = Array.from({ length: 2 * colors.length }, () => NaN);
  const nextSeat = new Map<string, number>();
  for (const { x, y, color } of orbs) {
    let seat = seats.indexOf(color, nextSeat.get(color) ?? 0);
    if (seat < 0) {
      seat = seats.length;
      seats = [...seats, ...Array.from({ length: GROWTH }, () => color)];
      while (places.length < 2 * seats.length) places.push(NaN);
    }
    nextSeat.set(color, seat + 1);
    places[2 * seat] = x;
    places[2 * seat + 1] = y;
  }
  return { colors: seats, places };
}
