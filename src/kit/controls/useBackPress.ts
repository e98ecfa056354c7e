import { useFocusEffect } from 'expo-router';
import { BackHandler } from 'react-native';

/** Takes over the phone's back button while the component is mounted and its screen has focus. */
export function useBackPress(onPress: () => void): void {
  useFocusEffect(() => {
    const listener = BackHandler.addEventListener('hardwareBackPress', () => {
      onPress();
      return true;
    });
    return () => listener.remove();
  });
}
