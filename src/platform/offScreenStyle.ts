import type { ViewStyle } from 'react-native';

/** For what can slide off the screen; a phone lets nobody reach it there. */
export function offScreenStyle(_isOff: boolean): ViewStyle {
  return {};
}
