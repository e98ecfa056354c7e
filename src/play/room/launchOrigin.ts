import { router, type Href } from 'expo-router';

import { insteadOfGameRoom } from '@/core/links/insteadOfGameRoom';
import { launchAddress } from '@/platform/launchAddress';

import { isGameRoute } from './gameRoute';
import { endPrizeVisit } from './prizeVisit';

const HOME = '/user/home';
const GAME_INFO = '/user/games/info';

/** A browser that is reloaded in a game opens the game again, which then leads to its lobby. */
let originPath: string | null = insteadOfGameRoom(launchAddress() ?? '');
let lastSlug: string | null = null;

/** Remembers the route that a game is launched from, so that leaving the game leads back there. */
export function setLaunchOrigin(path: string, slug: string): void {
  if (path && !isGameRoute(path)) originPath = path;
  if (slug) lastSlug = slug;
}

export function exitGameToOrigin(): void {
  const target = withGame(originPath ?? HOME, lastSlug);
  originPath = null;
  lastSlug = null;
  endPrizeVisit();
  router.navigate(target as Href);
}

/** Adds the slug to a target that is the game information screen, which is empty without one. */
function withGame(target: string, slug: string | null): string {
  const [path, query = ''] = target.split('?');
  const parameters = query.split('&').filter((parameter) => parameter && parameter !== 'slug=' && parameter !== 'slug');
  if (!slug || path !== GAME_INFO || parameters.some((parameter) => parameter.startsWith('slug='))) return target;
  return `${path}?${[...parameters, `slug=${encodeURIComponent(slug)}`].join('&')}`;
}
