/*
 * Draws a switch that keeps no state of its own: the thumb's place and the track's colour both
 * follow `value`. A press only reports the opposite value to the parent, which has to pass it back
 * before anything moves. The sizes all derive from `TRACK`.
 */
import { StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle, withTiming } from 'react-native-reanimated';

import { useAppTheme } from '@/kit/theme/useAppTheme';

import { Touchable } from './Touchable';

type Props = {
  /** What screen readers call the switch. */
  readonly label: string;
  readonly value: boolean;
  readonly onChange: (value: boolean) => unknown;
  readonly disabled?: boolean;
};

const TRACK = { width: 46, height: 28, padding: 3 } as const;
/**
 * The room between the paddings is 46 - 6 = 40 and the thumb takes 22, which leaves 18: the same
 * as width minus height, as the padding cancels out.
 */
const TRAVEL = TRACK.width - TRACK.height;
const THUMB = TRACK.height - 2 * TRACK.padding;

/** An on/off switch. It moves only when `value` does, so a refused change never flickers. */
export function Toggle({ label, value, onChange, disabled }: Props) {
  const { colors } = useAppTheme();
  const slide = useAnimatedStyle(() => ({
    transform: [{ translateX: withTiming(value ? TRAVEL : 0, { duration: 140 }) }],
  }));
  return (
    <Touchable
      role="switch"
      label={label}
      selected={value}
      disabled={disabled}
      onPress={() => onChange(!value)}
      style={[styles.track, { backgroundColor: value ? colors.primary : colors.mutedText }]}
    >
      <Animated.View style={[styles.thumb, { backgroundColor: colors.onPrimary }, slide]} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  track: { ...TRACK, borderRadius: TRACK.height / 2 },
  thumb: { width: THUMB, height: THUMB, borderRadius: THUMB / 2 },
});
