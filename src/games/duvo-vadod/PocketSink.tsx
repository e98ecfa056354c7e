/*
 * Plays the end of a potted ball from a single progress value, which both animated styles turn
 * back into milliseconds and compare with one timetable. The ball rolls, then shrinks and fades,
 * while a ring opens around the pocket. Two timers on the same timetable tell the parent when the
 * ball lands and when the sink can be removed.
 */
import { StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';

import { GlossyOrb } from '@/play/kit/GlossyOrb';
import { useDoneAfter } from '@/play/kit/useDoneAfter';
import { useProgress } from '@/play/kit/useProgress';

import { BALL_R } from './engine';
import { ORB_FILL } from './poolGame';
import type { Sink } from './sinks';

type Props = {
  readonly sink: Sink;
  readonly pxPerUnit: number;
  readonly onLand: (sink: Sink) => void;
  readonly onDone: (sink: Sink) => void;
};

/** Milliseconds from the start. */
const AT = { landed: 300, ringFull: 360, sunk: 500, ringGone: 720, done: 760 } as const;

/** One ball that rolls to the middle of its pocket and drops, with a ring that spreads from the pocket. */
export function PocketSink({ sink, pxPerUnit, onLand, onDone }: Props) {
  const { x, y, pocket, color, id } = sink;
  const size = 2 * BALL_R * pxPerUnit;
  // The orb fills just a share of its box, so the box is enlarged until the orb itself has the
  // ball's diameter.
  const box = size / ORB_FILL;
  const progress = useProgress(AT.ringGone);
  useDoneAfter(AT.landed, () => onLand(sink));
  useDoneAfter(AT.done, () => onDone(sink));

  const ball = useAnimatedStyle(() => {
    const ms = progress.get() * AT.ringGone;
    // Squared so that the ball speeds up: at 150 ms half the time has gone, but a quarter of the
    // way.
    const roll = shareOf(ms, 0, AT.landed) ** 2;
    // The drop starts where the roll ends. The scale is 0.72 at 300 ms and 0.06 at 500 ms.
    const drop = shareOf(ms, AT.landed, AT.sunk);
    return {
      opacity: 1 - drop,
      transform: [
        { translateX: (x + (pocket.x - x) * roll) * pxPerUnit },
        { translateY: (y + (pocket.y - y) * roll) * pxPerUnit },
        { scale: 1 - 0.28 * roll - 0.66 * drop ** 3 },
      ],
    };
  });
  // The difference of two shares makes a rise and a fall: full at 360 ms, half of that at 540 ms,
  // nothing at 720 ms.
  const ring = useAnimatedStyle(() => {
    const ms = progress.get() * AT.ringGone;
    return {
      opacity: 0.95 * (shareOf(ms, AT.landed, AT.ringFull) - shareOf(ms, AT.ringFull, AT.ringGone)),
      transform: [{ scale: 0.4 + 2.4 * shareOf(ms, AT.landed, AT.ringGone) }],
    };
  });

  const circle = {
    left: pocket.x * pxPerUnit - size / 2,
    top: pocket.y * pxPerUnit - size / 2,
    width: size,
    height: size,
    borderRadius: size / 2,
    borderWidth: Math.max(2, 0.12 * size),
    borderColor: color,
  };
  return (
    <>
      <Animated.View style={[styles.loose, circle, ring]} />
      <Animated.View style={[styles.loose, { left: -box / 2, top: -box / 2 }, ball]}>
        <GlossyOrb color={color} shadow={false} size={box} uid={`sink-${id}`} />
      </Animated.View>
    </>
  );
}

/**
 * Clamped, so a phase stays at 0 before its start and at 1 after its end. It must remain a
 * worklet, because the animated styles call it on the UI thread.
 */
function shareOf(ms: number, from: number, to: number): number {
  'worklet';
  return Math.min(1, Math.max(0, (ms - from) / (to - from)));
}

const styles = StyleSheet.create({ loose: { position: 'absolute' } });
