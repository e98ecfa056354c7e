import { useFocusEffect } from 'expo-router';
import { BackHandler } from 'react-native';

import { useStableHandler } from './useStableHandler';

/**
 * Takes over the phone's back button while the component is mounted and its screen has focus. The newest component is
 * asked first; `onPress` returns false to leave the press to the one before.
 */
export function useBackPress(onPress: () => boolean | void): void {
  // The listener is added once: adding it again after a render would put it before those of newer components.
  const press = useStableHandler(onPress);
  useFocusEffect(() => {
    const listener = BackHandler.addEventListener('hardwareBackPress', () => press() !== false);
    return () => listener.remove();
  });
}
