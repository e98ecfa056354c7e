import { canDraw3d } from '@/platform/graphics';
import { integrityProblem } from '@/platform/integrity';

import { getGameEntry } from './registry';

export const NO_3D = "This phone can't draw 3D games. All other games run on it.";
/** The service offers a new game on the day it goes live, also to versions of the app that don't have it yet. */
export const TOO_OLD = 'Update Brevanto to play this game.';

/**
 * Why the player may not enter a prize game on this phone, or null. Ask before an entry is paid, with the slug of each
 * game that the entry may lead to.
 */
export async function phoneProblem(slugs: readonly string[]): Promise<string | null> {
  const problem = await integrityProblem();
  if (problem) return problem;
  const games = slugs.map(getGameEntry);
  if (games.includes(null)) return TOO_OLD;
  return games.some((game) => game?.is3d) && !(await canDraw3d()) ? NO_3D : null;
}
