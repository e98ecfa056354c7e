import { type ReactNode, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';

import { selectionState } from '@/kit/controls/Touchable';
import { useStableHandler } from '@/kit/controls/useStableHandler';

import { type Drag, trackPan } from './trackPan';

type Props = {
  readonly label: string;
  readonly onPress: () => void;
  /**
   * 'down' is for what a thumb holds or must do at once. 'lift' is for what is spent: it acts only when the finger has
   * hardly moved.
   */
  readonly actsOn: 'down' | 'lift';
  /** What a finger does that drags away from a 'lift' button, which may lie where the player swipes. */
  readonly startDrag?: (() => Drag) | undefined;
  readonly isDisabled?: boolean;
  readonly isSelected?: boolean;
  /** An opacity in it replaces the dimming of a disabled button. */
  readonly style: StyleProp<ViewStyle>;
  readonly pressedStyle?: StyleProp<ViewStyle>;
  readonly children: ReactNode;
};

type Touch = { onDown(): void; onTap(): void; onLift(): void; startDrag(): Drag | undefined };

/** Further than any finger travels: the pan never activates, so it cancels no other gesture. */
const NEVER_PX = 100_000;
/** A finger that moves further than this drags. */
const TAP_PX = 10;
/** Takes touches this many points around the button too. */
const SLOP = 4;

/**
 * A button that can be pressed while another finger drags or rests on the play area. A `Pressable` gets no second
 * finger.
 */
export function ThumbButton({
  label,
  onPress,
  actsOn,
  startDrag,
  isDisabled = false,
  isSelected,
  style,
  pressedStyle = styles.pressed,
  children,
}: Props) {
  const [isPressed, setPressed] = useState(false);
  const press = useStableHandler(() => {
    if (!isDisabled) onPress();
  });
  const touch = {
    onDown: useStableHandler(() => setPressed(!isDisabled)),
    onTap: press,
    onLift: () => setPressed(false),
    startDrag: useStableHandler(() => startDrag?.()),
  };
  // Made once: a render in the middle of a drag must not forget what the drag has done.
  const [gesture] = useState(() => (actsOn === 'down' ? pressOnDown(touch) : pressOnLift(touch)));
  return (
    <GestureDetector gesture={gesture}>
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

function pressOnDown({ onDown, onTap, onLift }: Touch) {
  const begin = () => {
    onDown();
    onTap();
  };
  return Gesture.Pan().minDistance(NEVER_PX).hitSlop(SLOP).runOnJS(true).onBegin(begin).onFinalize(onLift);
}

function pressOnLift({ onDown, onTap, onLift, startDrag }: Touch) {
  const follow = (): Drag => {
    const drag = startDrag();
    onDown();
    return {
      move(dx, dy) {
        onLift();
        drag?.move(dx, dy);
      },
      release: (...end) => drag?.release?.(...end),
      tap: onTap,
      end() {
        onLift();
        drag?.end?.();
      },
    };
  };
  return trackPan(TAP_PX, follow).hitSlop(SLOP);
}

const styles = StyleSheet.create({
  pressed: { transform: [{ scale: 0.96 }] },
  disabled: { opacity: 0.45 },
});
