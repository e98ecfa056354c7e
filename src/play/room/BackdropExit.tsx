import { useRef } from 'react';
import { type GestureResponderEvent, Pressable, StyleSheet } from 'react-native';

/** A touch that moves further than this is a swipe, not a tap. */
const TAP_SLOP = 10;

/** The backdrop of the game-over sheet. A finger that is still playing may rest on it, so only a tap exits the game. */
export function BackdropExit({ onExit }: { readonly onExit: () => void }) {
  const down = useRef<{ x: number; y: number } | null>(null);

  const press = ({ nativeEvent: { pageX, pageY } }: GestureResponderEvent) => {
    const from = down.current;
    down.current = null;
    if (from && Math.hypot(pageX - from.x, pageY - from.y) <= TAP_SLOP) onExit();
  };
  // Hidden from screen readers and keyboards, which use the sheet's own buttons.
  return (
    <Pressable
      accessible={false}
      focusable={false}
      onPress={press}
      onPressIn={({ nativeEvent: { pageX, pageY } }) => {
        down.current = { x: pageX, y: pageY };
      }}
      style={StyleSheet.absoluteFill}
      testID="sheet-backdrop"
    />
  );
}
