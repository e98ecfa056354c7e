/** The game room's route. Every game is played on it. */
export const GAME_ROUTE = '/play';

/** Whether a path, with or without a query, is the game room's. */
export function isGameRoute(path: string | null | undefined): boolean {
  return path?.split('?')[0] === GAME_ROUTE;
}
