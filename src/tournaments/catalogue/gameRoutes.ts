/*
 * Names the games route and opens a game's info page by slug.
 */
import { router } from 'expo-router';

export const GAMES_ROUTE = '/user/games';

export function openGameDetail(slug: string): void {
  router.navigate({ pathname: '/user/games/info', params: { slug } });
}
