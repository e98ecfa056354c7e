import type { ViewStyle } from 'react-native';

/** The style for a view that slides off the screen. A phone needs none: an off-screen view can't get focus. */
export function offScreenStyle(_isOff: boolean): ViewStyle {
  return {};
}
