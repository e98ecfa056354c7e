import { Text, type TextProps } from 'react-native';

/**
 * Text on a board, a HUD or a game control. It ignores the phone's larger text setting: a tile would cut its number, and
 * a taller HUD would cover the game. Text that is meant for reading, such as a guide, uses a text that scales.
 */
export function GameText(props: TextProps) {
  return <Text allowFontScaling={false} {...props} />;
}
