/*
 * Shows who is typing, beside three dots that bounce one after another. The names set the wording,
 * and without a first name nothing is drawn. Each dot runs its own endless animation, started on
 * mount and cancelled on unmount.
 */
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';

import { AppText } from '@/kit/controls/AppText';
import { cancelAll } from '@/kit/controls/cancelAll';
import { Row } from '@/kit/controls/Row';
import { space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';

const DELAYS_MS = [0, 150, 300] as const;
const STEP_MS = 300;

export function TypingIndicator({ names }: { readonly names: readonly string[] }) {
  const [first, second] = names;
  if (!first) return null;
  // Two names are both written out. With three or more, the first is kept and the rest are
  // counted: 4 names give "3 others".
  const others = names.length > 2 ? `${names.length - 1} others` : second;
  return (
    <Row gap={3} style={styles.row}>
      {DELAYS_MS.map((delay) => (
        <Dot key={delay} delay={delay} />
      ))}
      <AppText variant="caption" muted numberOfLines={1} style={styles.text}>
        {others ? `${first} and ${others} are typing…` : `${first} is typing…`}
      </AppText>
    </Row>
  );
}

function Dot({ delay }: { readonly delay: number }) {
  const { colors } = useAppTheme();
  const lift = useSharedValue(0);
  // Lift runs from 0 to 1, taking the dot from 40% to full opacity and 3 points up.
  const bounce = useAnimatedStyle(() => ({
    opacity: 0.4 + 0.6 * lift.get(),
    transform: [{ translateY: -3 * lift.get() }],
  }));
  useEffect(() => {
    const to = (value: number) => withTiming(value, { duration: STEP_MS });
    // One round lasts 900 ms: 300 up, 300 down and 300 at rest, as the last step goes from 0 to 0.
    // The delay stands outside the repeat, so it is spent once and the dots stay 150 ms apart.
    lift.set(withDelay(delay, withRepeat(withSequence(to(1), to(0), to(0)), -1)));
    // A repeat count of -1 never ends by itself.
    return () => cancelAll(lift);
  }, [lift, delay]);
  return <Animated.View style={[styles.dot, { backgroundColor: colors.accent }, bounce]} />;
}

const styles = StyleSheet.create({
  row: { paddingHorizontal: space.gutter, paddingBottom: 6 },
  dot: { width: 5, height: 5, borderRadius: 3 },
  text: { flexShrink: 1, marginLeft: space.xs },
});
