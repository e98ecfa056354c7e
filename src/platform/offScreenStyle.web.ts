import type { ViewStyle } from 'react-native';

/** In a browser the keyboard's focus would still go there. Hidden takes as long as the way out, so nothing vanishes on it. */
export function offScreenStyle(isOff: boolean): ViewStyle {
  return {
    visibility: isOff ? 'hidden' : 'visible',
    transitionProperty: 'visibility',
    transitionDuration: '0.3s',
  } as ViewStyle;
}
