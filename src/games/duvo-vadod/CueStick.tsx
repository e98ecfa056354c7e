/*
 * Draws the cue as an SVG that is rendered once for a given size and then moved by an animated
 * transform alone. Position and angle come from the sight, the distance to the ball from the pull,
 * and visibility from its own shared value, so aiming needs no React render.
 */
import { StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg';

import { darken, lighten } from '@/kit/theme/lighten';
import { useAppTheme } from '@/kit/theme/useAppTheme';

import { BALL_R, TABLE_W } from './engine';
import type { Cue } from './useCue';

type Props = Pick<Cue, 'sight' | 'stickPull' | 'stickOpacity'> & { readonly pxPerUnit: number };

/** At the end of a thrust the tip stands at this share of its rest gap. */
const THRUST_GAP = 0.12;

/** The stick behind the cue ball: it turns with the aim and draws back with the power. */
export function CueStick({ sight, stickPull, stickOpacity, pxPerUnit }: Props) {
  const { cta, poolCue, poolRail } = useAppTheme().colors;
  const ballPx = 2 * BALL_R * pxPerUnit;
  // The lower limits keep the stick visible on a small table: at least 120 px long and 6 px thick.
  const length = Math.max(120, 0.46 * TABLE_W * pxPerUnit);
  const h = Math.max(6, 0.26 * ballPx);
  const restGap = 0.55 * ballPx + 4;
  const pullRange = 2.6 * ballPx + 56;

  // The view is centred on its parent's origin, so the first two moves put its middle on the ball.
  // The half turn points its x axis away from the shot, and the last move, made along that axis,
  // leaves the tip at the gap from the ball's centre.
  const place = useAnimatedStyle(() => {
    const { x, y, angle } = sight.get();
    const pull = stickPull.get();
    // A negative pull is the thrust. With a ball of 20 px the rest gap is 15 and the range 108:
    // pull 0.5 gives 69, pull 1 gives 123, and pull -1 gives 1.8, which is 0.12 of the rest gap.
    const gap = restGap + pull * (pull < 0 ? restGap * (1 - THRUST_GAP) : pullRange);
    return {
      opacity: stickOpacity.get(),
      transform: [
        { translateX: x * pxPerUnit },
        { translateY: y * pxPerUnit },
        { rotate: `${angle + Math.PI}rad` },
        { translateX: gap + length / 2 },
      ],
    };
  });

  const shaft = { y: 0.08 * h, height: 0.84 * h };
  return (
    <Animated.View
      pointerEvents="none"
      style={[styles.stick, { left: -length / 2, top: -h / 2 }, place]}
      testID="cue-stick"
    >
      <Svg height={h} width={length}>
        <Defs>
          <LinearGradient id="cue-shaft" x1="0" x2="0" y1="0" y2="1">
            <Stop offset="0" stopColor={lighten(poolRail, 0.34)} />
            <Stop offset="0.5" stopColor={poolRail} />
            <Stop offset="1" stopColor={darken(poolRail, 0.3)} />
          </LinearGradient>
          <LinearGradient id="cue-maple">
            <Stop offset="0" stopColor="#F1D9A8" stopOpacity={0.95} />
            <Stop offset="0.55" stopColor="#D9A760" stopOpacity={0.75} />
            <Stop offset="1" stopColor="#D9A760" stopOpacity={0} />
          </LinearGradient>
        </Defs>
        <Rect {...shaft} fill="url(#cue-shaft)" rx={0.4 * h} width={length - 1.2 * h} x={1.2 * h} />
        <Rect {...shaft} fill="url(#cue-maple)" width={0.66 * length} x={1.6 * h} />
        <Rect {...shaft} fill={cta} width={0.3 * h} x={0.7 * length} />
        <Rect fill={cta} height={h} rx={0.45 * h} width={1.2 * h} />
        <Rect fill={lighten(poolCue, 0.1)} height={h} width={0.7 * h} x={0.9 * h} />
      </Svg>
    </Animated.View>
  );
}

const styles = StyleSheet.create({ stick: { position: 'absolute' } });
