import { useRef } from 'react';

import { useWhileFocused } from './useWhileFocused';

/**
 * Tells, at the moment of asking, whether the screen is still the one in front. Ask it before navigating after a slow
 * answer: by then "back" may close a different screen.
 */
export function useIsShown(): () => boolean {
  const isShown = useRef(false);
  useWhileFocused(() => {
    isShown.current = true;
    return () => {
      isShown.current = false;
    };
  }, []);
  return () => isShown.current;
}
