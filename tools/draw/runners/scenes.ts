import type { Picture } from '../paint';
import { jungleScenes } from './jungleScenes';
import { spaceScenes } from './spaceScenes';
import { templeScenes } from './templeScenes';

const GAMES = [
  { slug: 'vavadi-rozi', scenes: jungleScenes, width: 2000 },
  { slug: 'rivu-zizi', scenes: spaceScenes, width: 1080 },
  { slug: 'zevova-duvi', scenes: templeScenes, width: 1080 },
];

/** Each biome for the content host, and its small twin that ships with the app. */
export const runnerScenes: readonly Picture[] = GAMES.flatMap(({ slug, scenes, width }) =>
  scenes.flatMap((draw, biome) => [
    { path: `content/games/backgrounds/${slug}-scene-${biome + 1}.webp`, width, draw, quality: 84 },
    { path: `games/backgrounds/${slug}-scene-${biome + 1}-lo.webp`, width: width / 2, draw, quality: 74 },
  ]),
);
