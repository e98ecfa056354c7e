import { useLayoutEffect, useRef } from 'react';

import { subscribeForeground } from '@/platform/appState';

import { useWhileFocused } from './useWhileFocused';

/**
 * Calls `onFocus` whenever the screen comes in front of the player: when it opens, when it gets the focus back, and when
 * the app returns to the foreground with it. `isReturn` is false only for the opening. A system dialog and the photo
 * picker count as a way out of the app too, so what the player is typing must outlast the call.
 */
export function useOnFocus(onFocus: (isReturn: boolean) => void): void {
  const newest = useRef(onFocus);
  useLayoutEffect(() => {
    newest.current = onFocus;
  });
  useWhileFocused((isReturn) => {
    newest.current(isReturn);
    return subscribeForeground((isBack) => void (isBack && newest.current(true)));
  }, []);
}
