/*
 * Draws the room, the cloth and a pocket of a billiard table. Each drawing function returns SVG
 * text, into which the room and the pocket set photographs of solid models. The list at the end
 * ties these functions to output paths, widths and qualities, and the room serves two entries.
 */
import { drawing, photo, type Picture } from './paint';
import { blend, blurred, dice, times } from './runners/landscape';
import { glow } from './scenery';
import { ball, cut, disc, place, ring } from './solids';
import type { Part } from './studio';

const ROOM = { width: 2000, height: 1000 };
const FELT = { width: 1330, height: 700 };
const POCKET = 192;

/** Herringbone parquet in dark walnut. */
function parquet(): string {
  const roll = dice(14);
  // The long side is four short ones, and both the plank's size and the spacing of the pattern
  // depend on these two numbers.
  const [long, short] = [176, 44];
  const plank = (x: number, y: number, width: number, height: number) =>
    `<rect x="${x}" y="${y}" width="${width}" height="${height}" fill="${blend('#24121E', '#4B2727', roll(0, 1))}" stroke="#0F0713" stroke-width="2.5"/>`;
  const planks = times(16 * 70, (index) => {
    // An index is split into a band from -8 to 7 and a step from -35 to 34. Index 0 gives band -8
    // and step -35, so x = -1540 - 1408 = -2948 and y = -1540 + 1408 = -132. After the turn by 45
    // degrees, steps run down the room about 62 apart and bands run across it about 249 apart,
    // well past its edges.
    const [band, step] = [Math.floor(index / 70) - 8, (index % 70) - 35];
    const [x, y] = [step * short + band * long, step * short - band * long];
    // One lying and one standing plank form the L that repeats as herringbone.
    return plank(x, y, long, short) + plank(x, y + short, short, long);
  });
  // The shift is half of the room's width and height, so it has to change along with them.
  return `<g transform="translate(1000 500) rotate(45)">${planks}</g>`;
}

/** A billiard club from above: the lamp's pool of light where the table stands, stray balls in the dusk around it. */
async function room(): Promise<string> {
  const { width, height } = ROOM;
  const strays = [
    ['#F0455A', 236, 905, 104],
    ['#F2B73A', 1790, 250, 84],
    ['#34A8E8', 1752, 940, 120],
    ['#A26BFF', 205, 300, 70],
  ] as const;
  // The table holds centres, while the photo is placed by its corner: the first ball, 104 wide at
  // 236, 905, starts at 184, 853. Promise.all keeps the table's order.
  const balls = await Promise.all(
    strays.map(([colour, x, y, size]) =>
      photo(
        { width: size, height: size, frame: 2.1, parts: [[ball(1), { colour, rough: 0.15 }]] },
        x - size / 2,
        y - size / 2,
      ),
    ),
  );
  // Order matters: the dusk covers the floor and the lamp, while the tinted glows and the balls
  // come after it and so are not darkened by it.
  return drawing(
    width,
    height,
    `${blurred('floor', 1.6, parquet())}${glow('lamp', 1000, 540, 1250, 820, '#FFB65C', 0.42)}
    <radialGradient id="dusk" r=".72"><stop offset=".4" stop-color="#0B0730" stop-opacity="0"/><stop offset="1" stop-color="#0B0730" stop-opacity=".92"/></radialGradient>
    <rect width="${width}" height="${height}" fill="url(#dusk)"/>
    ${glow('violet', 40, 1000, 620, 560, '#7032E2', 0.4)}${glow('teal', 2000, 60, 600, 520, '#2F6BE8', 0.28)}
    <g opacity=".42">${blurred('strays', 6, balls.join(''))}</g>`,
  );
}

/** Cloth under the lamp, with its weave and the shadow of the cushions. */
function felt(): string {
  const { width, height } = FELT;
  // The weave's opacity is 1.1 times the noise's red less 0.42, so noise below about 0.38 leaves
  // no mark. The cushion's stroke is centred on the edge, so half of its 26 falls inside. Moved
  // down by 3, it reaches 16 in at the top and 10 at the bottom, before the blur.
  return drawing(
    width,
    height,
    `<radialGradient id="cloth" r=".74"><stop stop-color="#1F9562"/><stop offset=".55" stop-color="#13764B"/><stop offset="1" stop-color="#0A4A30"/></radialGradient>
    <filter id="weave" x="0" y="0" width="1" height="1"><feTurbulence type="fractalNoise" baseFrequency=".55" numOctaves="2" seed="4"/><feColorMatrix values="0 0 0 0 0  0 0 0 0 .06  0 0 0 0 .02  1.1 0 0 0 -.42"/></filter>
    <rect width="${width}" height="${height}" fill="url(#cloth)"/><rect width="${width}" height="${height}" filter="url(#weave)" opacity=".5"/>
    <path d="M${0.22 * width} 0V${height}" stroke="#FFF" stroke-opacity=".1" stroke-width="2"/>
    ${blurred('cushions', 11, `<rect y="3" width="${width}" height="${height}" fill="none" stroke="#01140C" stroke-opacity=".75" stroke-width="26"/>`)}
    <rect width="${width}" height="${height}" rx="24" fill="none" stroke="#04291A" stroke-width="6"/>`,
  );
}

/** A brass rim around a leather throat and the dark below it. */
async function pocket(): Promise<string> {
  const parts: Part[] = [
    [ring(0.9, 0.095), { colour: '#D9A441', metal: 0.8, rough: 0.35 }],
    [
      cut(place(disc(0.88, 0.3, 0.04), [0, 0, -0.2]), place(ball(0.82), [0, 0, 0.15]), 0.08),
      { colour: '#1C1016', rough: 0.8 },
    ],
  ];
  // The dark circle lies under the photo, and the black glow over it deepens the throat.
  const middle = POCKET / 2;
  return drawing(
    POCKET,
    POCKET,
    `<circle cx="${middle}" cy="${middle}" r="${0.9 * middle}" fill="#020104"/>${await photo({ width: POCKET, height: POCKET, eye: 60, parts })}
    ${glow('depth', middle, middle, 0.95 * middle, 0.95 * middle, '#000000', 1)}`,
  );
}

/**
 * The two scene entries share one function, so a change to the room alters both. The second is
 * half as wide, 1000.
 */
export const billiardPictures: readonly Picture[] = [
  { path: 'content/games/pieces/duvo-vadod-felt.webp', width: FELT.width, draw: felt, quality: 80 },
  { path: 'content/games/pieces/duvo-vadod-pocket.webp', width: POCKET, draw: pocket, quality: 88 },
  { path: 'content/games/backgrounds/duvo-vadod-scene.webp', width: ROOM.width, draw: room, quality: 84 },
  { path: 'games/backgrounds/duvo-vadod-scene-lo.webp', width: ROOM.width / 2, draw: room, quality: 76 },
];
