/*
 * Draws random gems, singly for refills or as a whole board for a new level. All draws advance the
 * holder's generator, so changing their number or order changes every later result of the same
 * seed.
 */
import { draw, type DrawHolder } from '@/games/seeded/generator';

import { BOARD, gem, type GemCell, type Gems } from './cells';

const COLOUR_DRAWS = 40;

export function randInt(limit: number, holder: DrawHolder): number {
  return Math.floor(draw(holder) * limit);
}

export function newGem(holder: DrawHolder, colours: number): GemCell {
  // Colours start at 1, because 0 marks a cell without a gem.
  return gem(randInt(colours, holder) + 1);
}

/** A board of plain gems. Each gem is redrawn, a limited number of times, until it completes no line. */
export function fillJewels(holder: DrawHolder, colours: number): Gems {
  const gems: Gems = [];
  const width = BOARD.columns.length;
  BOARD.cells.forEach(({ col }, cell) => {
    const follows = ({ colour }: GemCell, step: number) =>
      gems[cell - step]?.colour === colour && gems[cell - 2 * step]?.colour === colour;
    // Without the column check, a row's first gems would be compared with the end of the row
    // above. Upward, a missing cell simply never matches.
    const endsLine = (jewel: GemCell) => (col >= 2 && follows(jewel, 1)) || follows(jewel, width);
    let jewel = newGem(holder, colours);
    // The last draw is kept even if it ends a line.
    for (let draws = 1; draws < COLOUR_DRAWS && endsLine(jewel); draws += 1) jewel = newGem(holder, colours);
    gems.push(jewel);
  });
  return gems;
}
