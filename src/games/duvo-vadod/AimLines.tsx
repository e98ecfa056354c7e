import { StyleSheet, View } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import Svg, { Line } from 'react-native-svg';

import { useAppTheme } from '@/kit/theme/useAppTheme';

import { BALL_R, TABLE_H, TABLE_W } from './engine';
import type { Sight } from './useCue';

type Props = { readonly sight: SharedValue<Sight>; readonly pxPerUnit: number };

const THICKNESS = 4;
/** No line on the table is longer, in table units. */
const LONGEST = Math.hypot(TABLE_W, TABLE_H);

/** Where the cue ball will go, where it will touch a ball, and where that ball will go. */
export function AimLines({ sight, pxPerUnit }: Props) {
  const { colors } = useAppTheme();
  const ballPx = 2 * BALL_R * pxPerUnit;
  const place = useAnimatedStyle(() => {
    const { ghost } = sight.get();
    if (!ghost) return { opacity: 0 };
    return { opacity: 0.7, transform: [{ translateX: ghost.x * pxPerUnit }, { translateY: ghost.y * pxPerUnit }] };
  });
  const circle = { left: -ballPx / 2, top: -ballPx / 2, width: ballPx, height: ballPx, borderRadius: ballPx / 2 };
  return (
    <View pointerEvents="none" style={StyleSheet.absoluteFill}>
      <AimLine color={colors.poolCue} opacity={0.9} pxPerUnit={pxPerUnit} sight={sight} which={0} />
      <AimLine color={colors.poolCue} opacity={0.45} pxPerUnit={pxPerUnit} sight={sight} which={1} />
      <AimLine color={colors.cta} opacity={0.8} pxPerUnit={pxPerUnit} sight={sight} which="object" />
      <Animated.View style={[styles.ghost, circle, { borderColor: colors.poolCue }, place]} />
    </View>
  );
}

type LineProps = Props & { readonly which: 0 | 1 | 'object'; readonly color: string; readonly opacity: number };

/**
 * A line that is drawn once and then only transformed: a strip that starts at the line's start is clipped by a view
 * that ends at its end. Redrawing a felt-sized SVG on every finger move is too slow on a cheap phone.
 */
function AimLine({ sight, pxPerUnit, which, color, opacity }: LineProps) {
  const length = Math.ceil(LONGEST * pxPerUnit);
  const window = useAnimatedStyle(() => {
    const line = lineOf(sight.get(), which);
    if (!line) return { opacity: 0 };
    const [from, to] = line;
    return {
      opacity,
      transform: [
        { translateX: to.x * pxPerUnit },
        { translateY: to.y * pxPerUnit },
        { rotate: `${Math.atan2(to.y - from.y, to.x - from.x)}rad` },
        { translateX: -length / 2 },
      ],
    };
  });
  const strip = useAnimatedStyle(() => {
    const line = lineOf(sight.get(), which);
    const shown = line ? Math.hypot(line[1].x - line[0].x, line[1].y - line[0].y) * pxPerUnit : 0;
    return { transform: [{ translateX: length - shown }] };
  });
  return (
    <Animated.View style={[styles.window, { left: -length / 2, width: length }, window]}>
      <Animated.View style={strip}>
        <Svg height={THICKNESS} width={length}>
          <Line
            stroke={color}
            strokeDasharray={which === 'object' ? undefined : '6 7'}
            strokeLinecap="round"
            strokeWidth={2}
            x1={1}
            x2={length}
            y1={THICKNESS / 2}
            y2={THICKNESS / 2}
          />
        </Svg>
      </Animated.View>
    </Animated.View>
  );
}

function lineOf({ segments, objectLine }: Sight, which: LineProps['which']) {
  'worklet';
  return which === 'object' ? objectLine : segments[which];
}

const styles = StyleSheet.create({
  window: { position: 'absolute', top: -THICKNESS / 2, height: THICKNESS, overflow: 'hidden' },
  ghost: { position: 'absolute', borderWidth: 1.5 },
});
