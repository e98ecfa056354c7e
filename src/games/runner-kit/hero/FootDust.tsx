/*
 * Shows a puff of dust at a runner's feet when the owner calls kick through the ref. A kick
 * restarts one of two shared values from 0 to 1, and the Puff bound to it turns that progress into
 * fading, drift and growth. Kicks therefore animate without rendering React again.
 */
import { type Ref, useEffect, useImperativeHandle, useRef } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Animated, {
  Easing,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';

import { cancelAll } from '@/kit/controls/cancelAll';

import type { RunnerView } from './CodeRunner';

export type FootDustHandle = { kick(): void };

type Look = { readonly view: RunnerView; readonly size: number; readonly color?: string };
type Props = Look & { readonly ref: Ref<FootDustHandle>; readonly style?: StyleProp<ViewStyle> };

const PUFF_MS = 420;
const SAND = 'rgba(214,200,180,0.9)';

/** Two puffs that take turns, so that one can fade while the next foot lands. */
export function FootDust({ ref, style, ...look }: Props) {
  // A progress of 1 means fully faded, so both puffs start invisible.
  const first = useSharedValue(1);
  const second = useSharedValue(1);
  const isSecondNext = useRef(false);
  useEffect(() => () => cancelAll(first, second), [first, second]);
  useImperativeHandle(
    ref,
    () => ({
      kick() {
        const puff = isSecondNext.current ? second : first;
        isSecondNext.current = !isSecondNext.current;
        // Without the reset, a finished puff would animate from 1 to 1 and show nothing.
        puff.set(0);
        puff.set(withTiming(1, { duration: PUFF_MS, easing: Easing.out(Easing.quad) }));
      },
    }),
    [first, second],
  );

  return (
    <View pointerEvents="none" style={[styles.box, { width: look.size, height: look.size }, style]}>
      <Puff {...look} progress={first} side={1} />
      <Puff {...look} progress={second} side={-1} />
    </View>
  );
}

type PuffProps = Look & { readonly progress: SharedValue<number>; readonly side: 1 | -1 };

function Puff({ view, size, color = SAND, progress, side }: PuffProps) {
  const isSide = view === 'side';
  const drift = useAnimatedStyle(() => {
    const p = progress.get();
    // The squared fade drops fast: at half progress a side puff has an opacity of 0.5 * 0.25 =
    // 0.125. From behind, `side` sends the two puffs to opposite sides of the middle.
    return {
      opacity: (isSide ? 0.5 : 0.55) * (1 - p) * (1 - p),
      transform: [
        { translateX: isSide ? -0.32 * size * p : side * size * (0.05 + 0.05 * p) },
        { translateY: (isSide ? -0.02 : 0.035) * size * p },
        { scale: isSide ? 0.5 + 0.9 * p : 0.55 + p },
      ],
    };
  });
  // At size 100 a side puff is 22 by 7 points, starts 51 from the left and hangs 2.45 below the
  // box.
  const height = 0.07 * size;
  const width = (isSide ? 0.22 : 0.2) * size;
  const left = (isSide ? 0.62 : 0.5) * size - width / 2;
  const shape = { left, bottom: -0.35 * height, width, height, borderRadius: height / 2, backgroundColor: color };
  return <Animated.View style={[styles.puff, shape, drift]} />;
}

const styles = StyleSheet.create({
  box: { position: 'absolute', left: 0, bottom: 0 },
  puff: { position: 'absolute' },
});
