/*
 * Lays out one message row and turns touches on it into two callbacks. A horizontal pan writes its
 * travel to a shared value on the UI thread, an animated style moves the row by that value, and
 * the release may schedule the swipe callback on the JS thread. A long press calls the menu
 * callback in JS directly. Where `useFinePointer` returns true, a button beside the bubble opens
 * the same menu.
 */
import { type ReactNode, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, {
  Easing,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { cancelAll } from '@/kit/controls/cancelAll';
import { IconButton } from '@/kit/controls/IconButton';
import { space } from '@/kit/theme/tokens';
import { ignoreLift } from '@/platform/touchQuirks';

import { useFinePointer } from './useFinePointer';

type Props = {
  readonly isMine: boolean;
  readonly onSwipe: (() => void) | undefined;
  readonly onOpenMenu: (() => void) | undefined;
  readonly children: ReactNode;
};

/** Distances in points. The pan gives up after less vertical travel than it needs to start, so scrolling wins. */
const SWIPE = { startsAt: 10, failsAt: 8, furthest: 100, returnMs: 180 } as const;
/**
 * Compared with the raw travel in either direction: a release at -60 replies, one at 40 only
 * slides back.
 */
const SWIPE_REPLY_THRESHOLD = 56;
const LONG_PRESS_MS = 350;
const MENU_BUTTON = 26;

/** Places a bubble on its author's side and takes its gestures: a swipe to reply, a long press for the menu. */
export function MessageRow({ isMine, onSwipe, onOpenMenu, children }: Props) {
  const hasMouse = useFinePointer();
  const [isHovered, setHovered] = useState(false);
  // The button is hidden by opacity and stays mounted, so keyboard focus can still land on it and
  // make it visible.
  const [isButtonFocused, setButtonFocused] = useState(false);
  const offset = useSharedValue(0);
  const slide = useAnimatedStyle(() => ({ transform: [{ translateX: offset.get() }] }));
  // The shared value keeps its identity between renders, so this cleanup runs on unmount only.
  useEffect(() => () => cancelAll(offset), [offset]);

  return (
    <GestureDetector gesture={rowGestures(offset, onSwipe, onOpenMenu)} touchAction="pan-y">
      <Animated.View
        role="article"
        onPointerEnter={hasMouse ? () => setHovered(true) : undefined}
        onPointerLeave={hasMouse ? () => setHovered(false) : undefined}
        style={[styles.row, isMine && styles.ownRow, slide]}
      >
        <View style={[styles.column, isMine && styles.ownColumn]}>{children}</View>
        {hasMouse && onOpenMenu ? (
          <IconButton
            icon="chevron-down"
            label="Message actions"
            size={MENU_BUTTON}
            filled
            onPress={onOpenMenu}
            onFocus={() => setButtonFocused(true)}
            onBlur={() => setButtonFocused(false)}
            style={!isHovered && !isButtonFocused && styles.hidden}
          />
        ) : null}
      </Animated.View>
    </GestureDetector>
  );
}

function rowGestures(offset: SharedValue<number>, onSwipe: Props['onSwipe'], onOpenMenu: Props['onOpenMenu']) {
  // Defined outside the worklets, so it stays a JS-thread function that `scheduleOnRN` can call.
  // Without `onSwipe` it does nothing, though the row still slides.
  const reply = () => onSwipe?.();
  const swipe = Gesture.Pan()
    .activeOffsetX([-SWIPE.startsAt, SWIPE.startsAt])
    .failOffsetY([-SWIPE.failsAt, SWIPE.failsAt])
    .onUpdate(({ translationX }) => {
      'worklet';
      // Travel of 140 shows as 100, and -140 as -100.
      offset.set(Math.max(-SWIPE.furthest, Math.min(SWIPE.furthest, translationX)));
    })
    .onEnd(({ translationX }, isCompleted) => {
      'worklet';
      // Comes before the reply check and also runs for a cancelled pan, so the row returns whether
      // or not it replies.
      offset.set(withTiming(0, { duration: SWIPE.returnMs, easing: Easing.out(Easing.cubic) }));
      if (isCompleted && Math.abs(translationX) >= SWIPE_REPLY_THRESHOLD) scheduleOnRN(reply);
    });
  const hold = Gesture.LongPress()
    .minDuration(LONG_PRESS_MS)
    .runOnJS(true)
    .onStart(() => {
      ignoreLift();
      onOpenMenu?.();
    });
  // The first gesture to activate cancels the other, so one touch can't both reply and open the
  // menu.
  return Gesture.Race(swipe, hold);
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: space.xs },
  ownRow: { justifyContent: 'flex-end' },
  column: { maxWidth: '86%', flexShrink: 1, alignItems: 'flex-start', gap: 3 },
  ownColumn: { alignItems: 'flex-end' },
  hidden: { opacity: 0 },
});
