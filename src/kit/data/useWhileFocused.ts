import { NavigationContext } from 'expo-router/react-navigation';
import { type DependencyList, use, useEffect, useEffectEvent } from 'react';

/**
 * An effect that runs only while the screen has focus, without rendering it again when the focus moves. `isReturn`
 * is true when the screen has just got the focus, and false on mount and when `dependencies` change. Outside a
 * navigator the component always counts as focused.
 */
export function useWhileFocused(
  effect: (isReturn: boolean) => (() => void) | void,
  dependencies: DependencyList,
): void {
  const navigation = use(NavigationContext);
  const start = useEffectEvent(effect);
  const restartOn = [navigation, ...dependencies];

  useEffect(() => {
    // The focus event also fires for a screen that is mounted with the focus.
    let isFocused = navigation?.isFocused() ?? true;
    let stop = isFocused ? start(false) : undefined;
    const onFocus = () => {
      if (!isFocused) stop = start(true);
      isFocused = true;
    };
    const onBlur = () => {
      if (isFocused) stop?.();
      isFocused = false;
    };
    const leaveFocus = navigation?.addListener('focus', onFocus);
    const leaveBlur = navigation?.addListener('blur', onBlur);
    return () => {
      leaveFocus?.();
      leaveBlur?.();
      onBlur();
    };
  }, restartOn);
}
