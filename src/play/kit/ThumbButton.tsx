import { type ReactNode, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';

import { selectionState } from '@/kit/controls/Touchable';

type Props = {
  readonly label: string;
  readonly onPress: () => void;
  readonly isDisabled?: boolean;
  readonly isSelected?: boolean;
  /** An opacity in it replaces the dimming of a disabled button. */
  readonly style: StyleProp<ViewStyle>;
  readonly pressedStyle?: StyleProp<ViewStyle>;
  readonly children: ReactNode;
};

/** Further than any finger travels: the pan never activates, so it cancels no other gesture. */
const NEVER_PX = 100_000;
/** Takes touches this many points around the button too. */
const SLOP = 4;

/**
 * A button that acts on touch-down, also while another finger drags or rests on the play area. A `Pressable` gets no
 * second finger.
 */
export function ThumbButton({
  label,
  onPress,
  isDisabled = false,
  isSelected,
  style,
  pressedStyle = styles.pressed,
  children,
}: Props) {
  const [isPressed, setPressed] = useState(false);
  const press = () => {
    if (!isDisabled) onPress();
  };
  const touchDown = () => {
    setPressed(!isDisabled);
    press();
  };
  const lift = () => setPressed(false);
  return (
    <GestureDetector gesture={touchOf(touchDown, lift)}>
      <View
        accessibilityActions={[{ name: 'activate' }]}
        accessibilityLabel={label}
        accessibilityRole="button"
        accessible
        aria-disabled={isDisabled}
        {...selectionState('button', isSelected)}
        onAccessibilityAction={press}
        style={[isDisabled && styles.disabled, style, isPressed && pressedStyle]}
      >
        {children}
      </View>
    </GestureDetector>
  );
}

function touchOf(onDown: () => void, onLift: () => void) {
  return Gesture.Pan().minDistance(NEVER_PX).hitSlop(SLOP).runOnJS(true).onBegin(onDown).onFinalize(onLift);
}

const styles = StyleSheet.create({
  pressed: { transform: [{ scale: 0.96 }] },
  disabled: { opacity: 0.45 },
});
