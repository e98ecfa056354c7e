import { NavigationContext } from 'expo-router/react-navigation';
import { use, useRef } from 'react';

import { watchSession } from '@/core/auth/sessionEpoch';

import { useWhileFocused } from './useWhileFocused';

/**
 * For what an answer leads to: the next screen, a question, an alert. It happens at once while the component's screen is
 * in front, else when the player comes back to it, and never once the component is gone or the session has changed.
 * Call the hook in a component that is mounted only while its sheet is open, and closing the sheet cancels it.
 *
 *     const whenInFront = useWhenInFront();
 *     const join = useAction(async () => {
 *       const { data } = await joinGroup(id, token);
 *       whenInFront(() => openLobby(data.group_id));
 *     });
 */
export function useWhenInFront(): (step: () => void) => void {
  const screen = use(NavigationContext);
  const isActive = useRef(false);
  const waiting = useRef<(() => void)[]>([]);

  useWhileFocused(() => {
    isActive.current = true;
    for (const step of waiting.current.splice(0)) step();
    return () => {
      isActive.current = false;
    };
  }, []);

  return (step) => {
    // The screen may have lost the focus a moment before its event arrives.
    if (isActive.current && screen?.isFocused() !== false) {
      step();
      return;
    }
    const hasSessionEnded = watchSession();
    waiting.current.push(() => hasSessionEnded() || step());
  };
}
