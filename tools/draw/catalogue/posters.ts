/*
 * Turns tables of colours and models into the icons, covers and character portraits of the games,
 * and into covers for the tiers. A poster's two colours paint the backdrop, while its things are
 * photographed and given a shadow in the dark colour. Icon, cover and portrait lay the second over
 * the first at their own sizes. The exported lists hold drawing functions, so modelling starts
 * only when one of them is called.
 */
import { coin, controller, podium, put, starSign, trophy } from '../models';
import { drawing, photo, type Picture } from '../paint';
import { glow, sparkles } from '../scenery';
import type { Point } from '../solids';
import type { Part } from '../studio';
import { billiards, marbles, outpost } from './arcadeScenes';
import { explorerChased, juniRunning, novaRunning, SITTERS } from './cast';
import { star } from './props';
import { blocks, candies, digits, jewels, tiles, tubes } from './puzzleScenes';

/**
 * The slug becomes part of the output path, so it has to be unique within its table, or two
 * pictures would share one file.
 */
type Poster = {
  readonly slug: string;
  /** The background's dark edge colour and the glow behind the objects. */
  readonly colours: readonly [dark: string, light: string];
  /** The poster's objects, within one unit of the origin. */
  readonly things: () => Part[];
};

/**
 * The slugs also link the sitters to their game's colours, so one renamed here must be renamed
 * there, or its portrait drops out of the list.
 */
const POSTERS: readonly Poster[] = [
  { slug: '2048', colours: ['#24106E', '#8F55FF'], things: tiles },
  { slug: 'vidur-uzazo', colours: ['#0C1560', '#3F6BFF'], things: blocks },
  { slug: 'sudoku', colours: ['#073A52', '#1FC0C8'], things: digits },
  { slug: 'water-sort', colours: ['#071F52', '#1487D8'], things: tubes },
  { slug: 'duvav-edor', colours: ['#3E0B5E', '#D957D0'], things: candies },
  { slug: 'vuriv-izure', colours: ['#2A0B52', '#B240E0'], things: jewels },
  { slug: 'duvo-vadod', colours: ['#04301F', '#22C27A'], things: billiards },
  { slug: 'marble', colours: ['#062A38', '#12907F'], things: marbles },
  { slug: 'zirazud-uzuder', colours: ['#3A1230', '#F58A3C'], things: outpost },
  { slug: 'vavadi-rozi', colours: ['#0A3A22', '#7FCB2E'], things: juniRunning },
  { slug: 'rivu-zizi', colours: ['#0B0940', '#5A48F5'], things: novaRunning },
  { slug: 'zevova-duvi', colours: ['#40200C', '#F2AE2E'], things: explorerChased },
];

const pad = () => put(controller(), [-0.05, -0.32, 0.2], [-24, 22, 9], 1.1);
/**
 * Its z of -0.2 puts the trophy behind the controller, which stands at 0.2.
 */
const cup = (x: number, y: number, scale: number) => put(trophy(), [x, y, -0.2], [12, -14, -8], scale);
const stars = () => [star(0.2, [-0.62, 0.55, 0], [0, 20, 14]), star(0.13, [0.82, -0.62, 0.2], [0, -20, -10])];
/**
 * The pieces are functions, so they can be combined freely and each call models its own copy.
 */
const play = () => [...pad(), ...cup(0.36, 0.42, 0.95), ...stars()];
/**
 * Podium and trophy are tilted by the same 14 degrees. Change both together, or the cup no longer
 * stands straight on its step.
 */
const win = () => [
  ...put(podium(), [0, -0.84, 0], [14, 0, 0], 0.98),
  ...put(trophy(), [0, 0.34, 0.19], [14, 0, 0], 0.8),
];
const chip = (at: Point, turn: Point, scale: number) => put(coin(starSign), at, turn, scale);
const race = () => [
  ...put(controller(), [0, 0.02, 0.2], [-18, -20, -12], 1.3),
  ...chip([-0.62, 0.66, 0], [16, 28, 10], 0.42),
  ...chip([0.62, -0.66, 0.6], [10, -30, -12], 0.46),
  star(0.16, [0.68, 0.7, 0], [0, -20, -10]),
];
const haul = () => [
  ...put(trophy(), [0, 0.06, 0], [12, 10, 5], 1.3),
  ...chip([-0.66, -0.52, 0.4], [14, 30, 12], 0.48),
  ...chip([0.7, -0.4, 0.3], [10, -30, -12], 0.4),
  star(0.15, [-0.82, 0.7, 0], [0, 20, 14]),
];

/**
 * For tournaments in which the player picks the game, without any game's name or things: one for each tier, and more
 * for a tier that has several entry prices.
 */
const TIER_POSTERS: readonly Poster[] = [
  { slug: 'free', colours: ['#04301F', '#22C27A'], things: win },
  { slug: 'bronze', colours: ['#3A1608', '#E07F35'], things: play },
  { slug: 'bronze-2', colours: ['#40101E', '#E8626A'], things: race },
  { slug: 'bronze-3', colours: ['#2C1140', '#C8643C'], things: haul },
  { slug: 'silver', colours: ['#131C3E', '#7F9BD6'], things: play },
  { slug: 'silver-2', colours: ['#08283A', '#4FB4C8'], things: race },
  { slug: 'gold', colours: ['#40200C', '#F2AE2E'], things: win },
  { slug: 'platinum', colours: ['#24106E', '#8F55FF'], things: win },
];

const ICON = 256;
const PORTRAIT = 560;
const COVER = { width: 960, height: 540 };

/**
 * The centre of the light is a parameter because a cover's things stand off the middle. Only the
 * colours of the poster are used.
 */
function backdrop(
  { colours: [dark, light] }: Pick<Poster, 'colours'>,
  width: number,
  height: number,
  x: number,
): string {
  // Twelve triangles stand 30 degrees apart, the first at 8. Each opens about 7.4 degrees to
  // either side, so rays and gaps are nearly equal. They are as long as the picture is wide, but
  // their gradient fades out at 0.62 of that.
  const rays = Array.from(
    { length: 12 },
    (_, index) => `<path d="M0 0L${width} ${-width * 0.13}V${width * 0.13}Z" transform="rotate(${index * 30 + 8})"/>`,
  );
  // The core glow comes last, to cover the point where the rays meet. The ids are fixed names, so
  // one drawing can hold one backdrop.
  return `<rect width="${width}" height="${height}" fill="${dark}"/>
    ${glow('wide', x, height / 2, width * 1.05, height * 1.15, light, 0.7)}
    <radialGradient id="ray" gradientUnits="userSpaceOnUse" cx="0" cy="0" r="${width * 0.62}"><stop stop-color="#fff" stop-opacity=".2"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient>
    <g fill="url(#ray)" transform="translate(${x} ${height / 2})">${rays.join('')}</g>
    ${glow('core', x, height / 2, height * 0.6, height * 0.6, light, 0.6)}`;
}

/** The objects and their shadow, in a square of the given side. */
async function subject({ things, colours: [dark] }: Poster, side: number, x: number, y: number): Promise<string> {
  // Things stay within one unit of the origin, so they span 2 at most, and a frame of 2.14 leaves
  // a small margin around them.
  const shot = await photo({ width: side, height: side, frame: 2.14, parts: things() }, x, y);
  // The filter's area is 20% larger on every side so that the shadow isn't cut off. For a side of
  // 400 it drops by 12 with a blur of 8.8, and the 80 around it is ample.
  return `<filter id="lift" x="-20%" y="-20%" width="140%" height="140%"><feDropShadow dy="${side * 0.03}" stdDeviation="${side * 0.022}" flood-color="${dark}" flood-opacity=".65"/></filter><g filter="url(#lift)">${shot}</g>`;
}

async function icon(poster: Poster): Promise<string> {
  return drawing(ICON, ICON, backdrop(poster, ICON, ICON, ICON / 2) + (await subject(poster, ICON, 0, 0)));
}

/** Without a name, because screens print it over the picture. A phone crops the edges away, so the things stand near the middle. */
async function cover(poster: Poster): Promise<string> {
  const { width, height } = COVER;
  // A square of 400 placed at 330, 50 has its middle at 530, 250. The backdrop below is given the
  // same 530, so the rays start behind the things, and moving one means moving the other.
  const things = await subject(poster, 400, 330, 50);
  return drawing(width, height, backdrop(poster, width, height, 530) + sparkles(width, height, 34, 5) + things);
}

export const tierCovers: readonly Picture[] = TIER_POSTERS.map((poster) => ({
  path: `content/games/covers/tier-${poster.slug}.webp`,
  width: COVER.width,
  // The same function draws the covers of games and tiers, so a change of its layout shows in
  // both.
  draw: () => cover(poster),
  quality: 84,
}));

/** Each game's icon and cover, for the content host. */
export const posters: readonly Picture[] = POSTERS.flatMap((poster) => [
  { path: `content/games/icons/${poster.slug}.webp`, width: ICON, draw: () => icon(poster), quality: 88 },
  { path: `content/games/covers/${poster.slug}.webp`, width: COVER.width, draw: () => cover(poster), quality: 84 },
]);

/** The cast of the runner games, for their detail pages. */
export const portraits: readonly Picture[] = POSTERS.flatMap((poster) =>
  SITTERS.filter(({ slug }) => slug === poster.slug).map(({ art, pose }) => {
    // The sitter takes the place of the poster's own things through the spread below, while the
    // colours stay. A game without a sitter adds no portrait, and one with two, such as
    // zevova-duvi, adds both. The shift of -0.9 lowers the figure in the frame.
    const things = () => put(pose(), [0, -0.9, 0], [4, -12, 0], 0.84);
    const draw = async () =>
      drawing(
        PORTRAIT,
        PORTRAIT,
        backdrop(poster, PORTRAIT, PORTRAIT, PORTRAIT / 2) + (await subject({ ...poster, things }, PORTRAIT, 0, 0)),
      );
    return { path: `content/games/characters/${art}.webp`, width: PORTRAIT, draw };
  }),
);
