import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';

import { OrbLayer } from '@/games/physics/OrbLayer';
import { useFinger } from '@/games/physics/useFinger';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import type { useBoardEffects } from '@/play/kit/useBoardEffects';

import { AimLines } from './AimLines';
import { CueStick } from './CueStick';
import { BALL_R, TABLE_H, TABLE_W } from './engine';
import { PocketSink } from './PocketSink';
import { ORB_FILL } from './poolGame';
import { Cloth, Pockets, Rails } from './TableFrame';
import { LAYOUT } from './tableLayout';
import type { Cue } from './useCue';
import type { ShotShow } from './useShotShow';

type Props = {
  readonly pxPerUnit: number;
  readonly boardLift: number;
  readonly cue: Cue;
  readonly show: ShotShow;
  readonly shakeStyle: ReturnType<typeof useBoardEffects>['shakeStyle'];
  /** Drawn on the felt above the aiming view, so that buttons among them get their touches. */
  readonly children: ReactNode;
};

/** By how much the table grows when a level is cleared. */
const ZOOM = 0.16;

/** The table with all that lies on it. Dragging on the felt aims. */
export function PoolTable({ pxPerUnit, boardLift, cue, show, shakeStyle, children }: Props) {
  const { colors } = useAppTheme();
  const { zoom, zoomTarget } = show;
  const { aimAt, sight, stickPull, stickOpacity } = cue;
  const aiming = useFinger({ onMove: (x, y) => aimAt(x / pxPerUnit, y / pxPerUnit) });
  // The offset keeps the target in place while the table grows around it.
  const zoomed = useAnimatedStyle(() => {
    const growth = ZOOM * zoom.get();
    const { x, y } = zoomTarget.get();
    return {
      transform: [
        { translateX: -growth * (x - TABLE_W / 2) * pxPerUnit },
        { translateY: -growth * (y - TABLE_H / 2) * pxPerUnit - boardLift },
        { scale: 1 + growth },
      ],
    };
  });

  const felt = { width: TABLE_W * pxPerUnit, height: TABLE_H * pxPerUnit, backgroundColor: colors.poolFelt };
  return (
    <Animated.View style={zoomed}>
      <Animated.View style={[styles.frame, { backgroundColor: colors.poolRail }, shakeStyle]}>
        <Rails pxPerUnit={pxPerUnit} />
        <View style={[styles.felt, felt]}>
          <Cloth pxPerUnit={pxPerUnit} />
          <AimLines pxPerUnit={pxPerUnit} sight={sight} />
          <OrbLayer name="ball" orbs={show.balls} pxPerUnit={pxPerUnit} size={(2 * BALL_R * pxPerUnit) / ORB_FILL} />
          <GestureDetector gesture={aiming}>
            <View
              accessibilityLabel="Table. Drag to aim."
              accessible
              collapsable={false}
              role="img"
              style={StyleSheet.absoluteFill}
            />
          </GestureDetector>
          {children}
        </View>
        <View aria-hidden pointerEvents="none" style={styles.pockets}>
          <Pockets pxPerUnit={pxPerUnit} />
          {show.sinks.map((sink) => (
            <PocketSink
              key={sink.id}
              onDone={show.onSinkDone}
              onLand={show.onSinkLanded}
              pxPerUnit={pxPerUnit}
              sink={sink}
            />
          ))}
          {/* Drawn over the rails. If it were clipped to the felt, the stick would vanish when the cue ball is near a rail. */}
          <CueStick pxPerUnit={pxPerUnit} sight={sight} stickOpacity={stickOpacity} stickPull={stickPull} />
        </View>
      </Animated.View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  frame: { padding: LAYOUT.rail, borderRadius: 18, boxShadow: '0 8px 22px rgba(0,0,0,0.55)' },
  felt: { borderRadius: 10, overflow: 'hidden' },
  pockets: { position: 'absolute', top: LAYOUT.rail, right: LAYOUT.rail, bottom: LAYOUT.rail, left: LAYOUT.rail },
});
