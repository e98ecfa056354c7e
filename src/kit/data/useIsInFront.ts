import { NavigationContext } from 'expo-router/react-navigation';
import { type ContextType, use, useSyncExternalStore } from 'react';

import { createListeners } from '@/core/listeners';

import { useWhileFocused } from './useWhileFocused';

type Screen = ContextType<typeof NavigationContext>;

/** The screen that a game is on; null while no game is open. */
let game: { readonly screen: Screen } | null = null;
const gameChanged = createListeners();

/**
 * Whether the component's screen is the one that the player sees, and no game of another screen lies over it. Outside a
 * navigator only a game counts: it hides what belongs to the whole app, such as an alert.
 */
export function useIsInFront(): boolean {
  const screen = use(NavigationContext);

  function subscribe(onChange: () => void) {
    const stops = [
      gameChanged.add(onChange),
      screen?.addListener('focus', onChange),
      screen?.addListener('blur', onChange),
    ];
    return () => stops.forEach((stop) => stop?.());
  }
  const isInFront = () => (screen?.isFocused() ?? true) && (game === null || game.screen === screen);
  return useSyncExternalStore(subscribe, isInFront, isInFront);
}

/** While the component's screen has focus, no sheet or alert shows but those of that screen. */
export function useGameInFront(): void {
  const screen = use(NavigationContext);
  useWhileFocused(() => {
    const own = { screen };
    setGame(own);
    return () => {
      if (game === own) setGame(null);
    };
  }, []);
}

function setGame(next: typeof game): void {
  game = next;
  gameChanged.tell();
}
