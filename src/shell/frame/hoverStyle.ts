import type { PressableStateCallbackType, StyleProp, ViewStyle } from 'react-native';

/** A ground that shows while a mouse rests on the control or the keyboard has brought the focus to it. */
export function hoverStyle(style: StyleProp<ViewStyle>, ground: string) {
  // Only a browser reports these two.
  return (state: PressableStateCallbackType & { hovered?: boolean; focused?: boolean }): StyleProp<ViewStyle> => [
    style,
    (state.hovered || state.focused || state.pressed) && { backgroundColor: ground },
  ];
}
