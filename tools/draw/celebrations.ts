/*
 * Builds the win animations as Lottie documents. A piece is first a function that waits for its
 * layer number, so bursts and single pieces can be joined in one list before `numbered` counts
 * them through. Bursts come from `flyApart`, while confetti and coins set their own paths. All
 * variety is worked out from the index, not from chance, so each run gives the same animation.
 */
import { disc, document, fill, layer, line, moving, still } from './lottie';

/** What a game shows over its board when something was won. Frames are sixtieths of a second; the middle is (150, 150). */
const PAPER = ['#F0455A', '#F2B73A', '#3DD68C', '#34A8E8', '#A26BFF', '#FF7AB6'];
const GOLD = ['#EAA329', '#F5E9A0', '#FFC83D'];

const range = (count: number) => Array.from({ length: count }, (_, index) => index);
/** Spreads any number of pieces evenly without a pattern. */
const spread = (index: number) => (index * 0.618034) % 1;
/**
 * Colours repeat from the start when there are more pieces than colours.
 */
const paint = (colours: readonly string[], index: number) => colours[index % colours.length] ?? '';
const box = (width: number, height: number) => ({
  ty: 'rc',
  d: 1,
  p: still([0, 0]),
  s: still([width, height]),
  r: still(2),
});
const star = (size: number) => ({
  ty: 'sr',
  sy: 1,
  d: 1,
  pt: still(5),
  p: still([0, 0]),
  r: still(0),
  ir: still(size * 0.5),
  is: still(14),
  or: still(size),
  os: still(14),
});
/**
 * Only an outline, with no fill. It is a list, so it can be a layer's whole shape or be spread
 * after other shapes, as on the coins.
 */
const ring = (size: number, width: number, hex: string) => [disc(size), line(hex, width)];

/** Pieces that fly from a point to all sides and fade on the way. */
function flyApart(
  count: number,
  from: readonly [number, number],
  start: number,
  frames: number,
  reach: number,
  shape: (index: number) => readonly object[],
) {
  return range(count).map((index) => {
    const angle = (index / count) * 2 * Math.PI;
    // Pieces travel between 0.7 and 1 times the reach, so the burst has no hard edge. With a reach
    // of 78, piece 0 goes 54.6 and piece 1 about 69.
    const far = reach * (0.7 + 0.3 * spread(index));
    // y grows downwards, so the extra 14 lets all pieces sag a little. Piece 0 of the burst from
    // (90, 110) ends at (145, 124).
    const to = [from[0] + Math.cos(angle) * far, from[1] + Math.sin(angle) * far + 14, 0].map(Math.round);
    // A piece stays opaque for 24 frames and is gone 44 after its start, so a burst must start at
    // least 44 frames before its animation ends. The last firework starts at 52 and is gone at 96
    // of 110.
    return (at: number) =>
      layer(
        at,
        frames,
        {
          p: moving([
            [start, [...from, 0]],
            [start + 40, to],
          ]),
          o: moving([
            [Math.max(0, start - 1), [0]],
            [start, [100]],
            [start + 24, [100]],
            [start + 44, [0]],
          ]),
          r: moving([
            [start, [0]],
            [start + 44, [90 + 180 * spread(index)]],
          ]),
        },
        shape(index),
      );
  });
}

/**
 * Layer numbers start at 1 and must differ within a document, so number the joined list once, not
 * each burst.
 */
const numbered = (layers: readonly ((at: number) => object)[]) => layers.map((make, index) => make(index + 1));

export const celebrations = {
  confetti: document(
    'confetti',
    120,
    numbered(
      range(28).map((index) => {
        const x = Math.round(300 * spread(index));
        // The 28 starts all differ and lie between 0 and 29. The latest piece therefore lands at
        // frame 117, before the end at 120.
        const start = (index * 7) % 30;
        // The path begins above the picture and ends below it, so pieces never pop in or out. Odd
        // ones drift and spin one way, even ones the other.
        return (at) =>
          layer(
            at,
            120,
            {
              p: moving([
                [start, [x, -14, 0]],
                [start + 88, [x + (index % 2 ? 26 : -26), 316, 0]],
              ]),
              r: moving([
                [start, [0]],
                [start + 88, [index % 2 ? 540 : -540]],
              ]),
            },
            [box(12, index % 3 ? 6 : 12), fill(paint(PAPER, index))],
          );
      }),
    ),
  ),
  fireworks: document(
    'fireworks',
    110,
    numbered(
      (
        [
          [90, 110],
          [215, 90],
          [150, 190],
        ] as const
      ).flatMap((from, shot) =>
        flyApart(14, from, 4 + shot * 24, 110, 78, (index) => [
          disc(7 - (index % 3)),
          fill(paint(PAPER, index + shot * 2)),
        ]),
      ),
    ),
  ),
  sugarRush: document(
    'sugarRush',
    80,
    numbered(
      [0, 1].flatMap((wave) =>
        flyApart(12, [150, 150], wave * 14, 80, 130 - wave * 40, (index) => [
          index % 2 ? disc(16) : box(20, 10),
          fill(paint(['#FF7AB6', '#A26BFF', '#3FE0D0', '#F7D13B'], index + wave)),
        ]),
      ),
    ),
  ),
  coinBurst: document(
    'coinBurst',
    80,
    numbered(
      range(12).map((index) => {
        const x = Math.round(30 + 240 * spread(index));
        // The shift by 5 keeps a coin's height from following its sideways position.
        const top = Math.round(40 + 70 * spread(index + 5));
        const start = index;
        // Coin 0 leaves (150, 200), peaks at (90, 46) on frame 24 and drops out at (30, 320) on
        // frame 58. Squeezing the width to 20 percent and back makes the flat disc seem to spin.
        return (at) =>
          layer(
            at,
            80,
            {
              p: moving([
                [start, [150, 200, 0]],
                [start + 24, [(150 + x) / 2, top, 0]],
                [start + 58, [x, 320, 0]],
              ]),
              s: moving([
                [start, [100, 100, 100]],
                [start + 14, [20, 100, 100]],
                [start + 28, [100, 100, 100]],
                [start + 42, [20, 100, 100]],
                [start + 56, [100, 100, 100]],
              ]),
            },
            [disc(26), fill(paint(GOLD, index)), ...ring(26, 3, '#B87A1A')],
          );
      }),
    ),
  ),
  // The next board is in play already, so nothing of it stays hidden: the star is an outline that opens and is gone.
  levelComplete: document(
    'levelComplete',
    60,
    numbered([
      (at) =>
        layer(
          at,
          60,
          {
            s: moving([
              [0, [30, 30, 100]],
              [40, [230, 230, 100]],
            ]),
            r: moving([
              [0, [-60]],
              [30, [0]],
            ]),
            o: moving([
              [16, [100]],
              [40, [0]],
            ]),
          },
          [star(58), line('#FFC83D', 5)],
        ),
      (at) =>
        layer(
          at,
          60,
          {
            s: moving([
              [8, [20, 20, 100]],
              [44, [150, 150, 100]],
            ]),
            o: moving([
              [8, [90]],
              [44, [0]],
            ]),
          },
          ring(150, 7, '#EAA329'),
        ),
      ...flyApart(16, [150, 150], 4, 60, 138, (index) => [
        index % 2 ? star(9) : disc(9),
        fill(paint([...GOLD, '#A26BFF'], index)),
      ]),
    ]),
  ),
};
