import { useEffect, useRef, useState } from 'react';
import { useSharedValue, withDelay, withSequence, withTiming } from 'react-native-reanimated';

import { useOrbs } from '@/games/physics/OrbLayer';
import { cancelAll } from '@/kit/controls/cancelAll';
import { useRoomParts } from '@/play/attempt/useGameRoom';
import { useRoundState } from '@/play/attempt/useRoundState';

import type { PotEvent } from './engine';
import { ballColor, type PoolRoom } from './poolGame';
import { type Felt, potEffects, tickEffects } from './shotEffects';
import { type Sink, withSink } from './sinks';

export type ShotShow = ReturnType<typeof useShotShow>;

const ZOOM_MS = { in: 280, stay: 560, out: 380 } as const;

/** What a shot shows while it runs: the rolling balls, those that sink, and the zoom and banner of a cleared level. */
export function useShotShow(room: PoolRoom, felt: Felt) {
  const { round } = room;
  const { colors } = felt;
  const balls = useOrbs();
  const [sinks, setSinks] = useState<readonly Sink[]>([]);
  const [bannerLevel, setBannerLevel] = useRoundState<number | null>(round, null);
  /** From 0 to 1, toward a point of the felt in table units. */
  const zoom = useSharedValue(0);
  const zoomTarget = useSharedValue({ x: 0, y: 0 });
  // The last ball drops long before the table rests, and only then is the level cleared.
  const lastPot = useRef<PotEvent | null>(null);

  useEffect(() => () => cancelAll(zoom), [zoom]);

  function celebrateLevel(level: number): void {
    setBannerLevel(level);
    if (!lastPot.current) return;
    zoomTarget.set({ x: lastPot.current.x, y: lastPot.current.y });
    const back = withDelay(ZOOM_MS.stay, withTiming(0, { duration: ZOOM_MS.out }));
    zoom.set(withSequence(withTiming(1, { duration: ZOOM_MS.in }), back));
  }

  useRoomParts(room, {
    onBoard: ({ world }) =>
      balls.set(world.bodies.map((ball) => ({ x: ball.x, y: ball.y, color: ballColor(ball, colors) }))),
    onTicks(result) {
      for (const pot of result.potted) {
        setSinks((earlier) => withSink(earlier, pot, ballColor(pot, colors)));
        if (!pot.isCue) lastPot.current = pot;
      }
      tickEffects(felt, result);
      const shot = result.shotSummary;
      if (shot?.levelCleared && !shot.completed) celebrateLevel(shot.newLevel);
    },
  });

  return {
    balls,
    sinks,
    zoom,
    zoomTarget,
    bannerLevel,
    onBannerDone: () => setBannerLevel(null),
    onSinkLanded(sink: Sink): void {
      if (!sink.isCue) potEffects(felt, sink);
    },
    onSinkDone: (sink: Sink) => setSinks((all) => all.filter((other) => other !== sink)),
  };
}
