import { cancelAnimation, type SharedValue } from 'react-native-reanimated';

/** Stops what still moves these values; one that can't be stopped doesn't keep the others going. */
export function cancelAll<T>(...values: SharedValue<T>[]): void {
  for (const value of values) {
    try {
      cancelAnimation(value);
    } catch {}
  }
}
