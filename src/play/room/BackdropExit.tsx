import { useRef, useState } from 'react';
import { type GestureResponderEvent, Pressable, StyleSheet } from 'react-native';

import { useDoneAfter } from '@/play/kit/useDoneAfter';

const ARM_AFTER_MS = 700;
/** A touch that moves further than this is a swipe, not a tap. */
const TAP_SLOP = 10;

/**
 * The backdrop of the game-over sheet. It appears under a finger that may still be playing, so only a tap exits the
 * game, and only one that began after the player had time to see the result.
 */
export function BackdropExit({ onExit }: { readonly onExit: () => void }) {
  const [isArmed, setArmed] = useState(false);
  useDoneAfter(ARM_AFTER_MS, () => setArmed(true));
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
        down.current = isArmed ? { x: pageX, y: pageY } : null;
      }}
      style={StyleSheet.absoluteFill}
      testID="sheet-backdrop"
    />
  );
}
