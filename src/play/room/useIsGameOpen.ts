import { usePathname } from 'expo-router';

import { isGameRoute } from './gameRoute';

/** Whether the player is in a game's room. What would lie over a game or close it waits for its end. */
export function useIsGameOpen(): boolean {
  return isGameRoute(usePathname());
}
