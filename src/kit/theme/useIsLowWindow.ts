import { useContext } from 'react';
import { useWindowDimensions } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

/** In less height than this between the system's bars, a form with a keypad only fits when it is drawn tighter. */
const ROOMY_HEIGHT = 780;

export function useIsLowWindow(): boolean {
  const insets = useContext(SafeAreaInsetsContext);
  return useWindowDimensions().height - (insets?.top ?? 0) - (insets?.bottom ?? 0) < ROOMY_HEIGHT;
}
