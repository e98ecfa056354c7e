import { useEffect, useState } from 'react';
import { AccessibilityInfo } from 'react-native';
import { useReducedMotion } from 'react-native-reanimated';

/** The phone's "remove animations" setting as it changes. `useReducedMotion` alone knows only its value at start-up. */
export function useLiveReducedMotion(): boolean {
  const [isOn, setIsOn] = useState(useReducedMotion());
  useEffect(() => {
    const subscription = AccessibilityInfo.addEventListener('reduceMotionChanged', setIsOn);
    return () => subscription?.remove();
  }, []);
  return isOn;
}
