import { cancelAnimation, type SharedValue } from 'react-native-reanimated';

/** Cancels the animations of these shared values. A failure on one does not stop the others from being cancelled. */
export function cancelAll<T>(...values: SharedValue<T>[]): void {
  for (const value of values) {
    try {
      cancelAnimation(value);
    } catch {}
  }
}
