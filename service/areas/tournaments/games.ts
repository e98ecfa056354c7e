/*
 * Holds the fixed catalogue of games and derives everything else from it: the slug type, the list
 * used for validation, the Game objects and the feed's entries. A new row in the table therefore
 * reaches all of them at once.
 */
import type { CatalogGame } from '../../../src/home/homeTypes';

export type Game = {
  readonly id: string;
  readonly slug: string;
  readonly name: string;
  readonly category: string;
  readonly description: string;
  /** The score of a good run; the rivals' scores lie below it. */
  readonly goodScore: number;
};

/**
 * Columns are read by position: slug, name, category, good score, description. The constant
 * assertion keeps the slugs as literal types, and the order of the rows is the order on the home
 * feed.
 */
const CATALOGUE = [
  ['2048', '2048', 'Puzzle', 6200, 'Slide the tiles, merge equal numbers and keep the board from filling up.'],
  ['vidur-uzazo', 'Vidur Uzazo', 'Puzzle', 4800, 'Turn the falling pieces and clear rows before the stack tops out.'],
  ['duvo-vadod', 'Duvo Vadod', 'Sports', 900, 'Line up the shot, judge its power and pot ball after ball.'],
  ['marble', 'Davido Ruziz', 'Arcade', 2400, 'Shoot marbles into the chain and pop them before they reach the pit.'],
  ['vavadi-rozi', 'Vavadi Rozi', 'Runner', 3100, 'Jump, duck and collect stars on a run that only gets faster.'],
  ['zirazud-uzuder', 'Zirazud Uzuder', 'Action', 2700, 'Leave cover, take your shot and duck before they take theirs.'],
  ['duvav-edor', 'Duvav Edor', 'Puzzle', 5200, 'Link candies of one colour, and close a loop to clear them all.'],
  ['sudoku', 'Sudoku', 'Puzzle', 1900, 'Fill the grid against the clock. A streak of right numbers scores more.'],
  ['water-sort', 'Water Sort', 'Puzzle', 2200, 'Pour from tube to tube until each holds a single colour.'],
  ['vuriv-izure', 'Vez Ididez', 'Puzzle', 3600, 'Swap jewels, set off cascades and meet the goal of each level.'],
  ['rivu-zizi', 'Rivu Zizi', 'Runner', 2900, 'Switch lanes, gather stardust and surge through what stands in the way.'],
  ['zevova-duvi', 'Ruzez Izaro', 'Runner', 3000, 'Take every corner and stay ahead of the guardian behind you.'],
] as const;

export type GameSlug = (typeof CATALOGUE)[number][0];

export const GAME_SLUGS = CATALOGUE.map(([slug]) => slug);

/**
 * Built once when the module loads, so other code can compare games by identity, as the levels
 * route does with its set. The id is the slug with a prefix: "sudoku" becomes "game-sudoku".
 */
export const GAMES: readonly Game[] = CATALOGUE.map(([slug, name, category, goodScore, description]) => ({
  id: `game-${slug}`,
  slug,
  name,
  category,
  description,
  goodScore,
}));

export function gameBySlug(slug: GameSlug): Game {
  const game = GAMES.find((one) => one.slug === slug);
  // The slug type already rules this out for checked callers; the error stops a slug that got past
  // the compiler from continuing as undefined.
  if (!game) throw new Error(`No game has the slug ${slug}.`);
  return game;
}

/** `origin` is the address by which the caller reached the service. */
export function iconUrl(origin: string, game: Game): string {
  return `${origin}/games/icons/${game.slug}.webp`;
}

/**
 * Asks for nothing but the slug, so a caller without a whole Game can use it too.
 */
export function coverUrl(origin: string, { slug }: Pick<Game, 'slug'>): string {
  return `${origin}/games/covers/${slug}.webp`;
}

/** The catalogue as the home feed sends it. */
export function catalogGames(origin: string): CatalogGame[] {
  // Positions start at 1, so the first row gets 1 and "sudoku", the eighth, gets 8.
  return GAMES.map((game, index) => ({
    _id: game.id,
    slug: game.slug,
    name: game.name,
    description: game.description,
    category: game.category,
    icon_url: iconUrl(origin, game),
    cover_image_url: coverUrl(origin, game),
    placement: 'featured',
    sort_order: index + 1,
  }));
}
