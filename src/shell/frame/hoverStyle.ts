import type { PressableStateCallbackType, StyleProp, ViewStyle } from 'react-native';

/** A `Pressable` style that adds a background colour while the control is hovered, focused or pressed. */
export function hoverStyle(style: StyleProp<ViewStyle>, background: string) {
  // Only a browser reports `hovered` and `focused`.
  return (state: PressableStateCallbackType & { hovered?: boolean; focused?: boolean }): StyleProp<ViewStyle> => [
    style,
    (state.hovered || state.focused || state.pressed) && { backgroundColor: background },
  ];
}
