import type { ViewStyle } from 'react-native';

/** Hides an off-screen view so that it can't get keyboard focus. The transition lets it finish sliding out first. */
export function offScreenStyle(isOff: boolean): ViewStyle {
  return {
    visibility: isOff ? 'hidden' : 'visible',
    transitionProperty: 'visibility',
    transitionDuration: '0.3s',
  } as ViewStyle;
}
