/** A ball or a marble, in board units. */
export type Orb = { readonly x: number; readonly y: number; readonly color: string };

/** Each view's colour, and the views' positions as x, y, x, y …, with NaN for an unused view. */
export type Seating = { readonly colors: readonly string[]; readonly places: readonly number[] };

/** Views are added this many at a time, so that a growing chain doesn't render for every marble. */
const GROWTH = 3;

/**
 * Assigns each orb to a view of its colour, so that a view never changes its gradient. The returned `colors` is the
 * same list unless views had to be added.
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
