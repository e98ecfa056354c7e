/*
 * Draws the tubes of a water-sort board and, during a pour, the stream. Tubes, concealed counts
 * and the board's seed come from the room, while `shownPour` names the pouring tube and carries
 * both its path and the stream's place and colour. Only the tube at `from` gets the path; the
 * others get null and stay put.
 */
import { StyleSheet, View } from 'react-native';
import Animated, { Easing, interpolate, useAnimatedStyle } from 'react-native-reanimated';

import { useAppTheme } from '@/kit/theme/useAppTheme';
import { type Room, useBoard } from '@/play/attempt/useGameRoom';
import { useProgress } from '@/play/kit/useProgress';

import { isTubeComplete, type WaterSortState } from './engine';
import { liquidOf } from './liquids';
import { POUR_MS } from './pourTimes';
import type { RackLayout } from './rackLayout';
import { Tube } from './Tube';
import type { ShownPour } from './useWaterMoves';

type Props = {
  readonly room: Room<WaterSortState>;
  readonly layout: RackLayout;
  readonly selected: number | null;
  readonly shownPour: ShownPour | null;
  readonly onTap: (tube: number) => void;
};

/** The stream's times in milliseconds, from the tap: it begins, has its length, begins to end, is gone. */
const STREAM_AT = [0, 150, 300, 470].map((ms) => POUR_MS.tilt + ms);
/**
 * Must equal the last entry of `STREAM_AT`, or the stream would be cut off before it is gone.
 */
const STREAM_MS = POUR_MS.tilt + 470;

/** The tubes of the board. Those of a new board are mounted anew, so they fill up as they appear. */
export function Rack({ room, layout, selected, shownPour, onTap }: Props) {
  const tubes = useBoard(room, (state) => state.tubes);
  const concealed = useBoard(room, (state) => state.concealed);
  const boardSeed = useBoard(room, (state) => state.boardSeed);
  return (
    <View style={{ width: layout.width, height: layout.height, zIndex: 0 }}>
      {shownPour ? <Stream {...shownPour} /> : null}
      {tubes.map((tube, index) => (
        <Tube
          index={index}
          isComplete={isTubeComplete(tube)}
          isSelected={index === selected}
          key={`${boardSeed} ${index}`}
          layers={shownLayers(tube, concealed[index] ?? 0)}
          layout={layout}
          onPress={onTap}
          path={shownPour?.from === index ? shownPour : null}
        />
      ))}
    </View>
  );
}

/** A finished tube has nothing left to hide. */
function shownLayers(tube: readonly number[], concealed: number): string {
  // An unfinished tube [3, 3, 5] with 2 concealed layers becomes '005'. Each layer must stay one
  // character, so colours run from 1 to 9, with 0 kept for hidden ones.
  return tube.map((colour, layer) => (layer < concealed && !isTubeComplete(tube) ? 0 : colour)).join('');
}

function Stream({ stream, colour }: ShownPour) {
  const { colors } = useAppTheme();
  // Linear, because `flow` multiplies the progress by `STREAM_MS` to get elapsed milliseconds; any
  // easing here would shift the times in `STREAM_AT`.
  const progress = useProgress(STREAM_MS, Easing.linear);
  const flow = useAnimatedStyle(() => {
    const share = interpolate(progress.get() * STREAM_MS, STREAM_AT, [0, 1, 1, 0], 'clamp');
    // A share of 0.5 already gives 0.875, so the stream opens fast and thins out late.
    const streamT = 1 - (1 - share) ** 3;
    return { opacity: streamT, transform: [{ scaleY: streamT }] };
  });
  return (
    <Animated.View
      pointerEvents="none"
      style={[styles.stream, stream, { backgroundColor: colors[liquidOf(colour).color] }, flow]}
    />
  );
}

/**
 * The stream lies above resting tubes, which have a `zIndex` of 0, and below the pouring one at
 * 60. Its origin at the top makes it grow downwards from the mouth.
 */
const styles = StyleSheet.create({
  stream: { position: 'absolute', zIndex: 1, borderRadius: 6, transformOrigin: 'top' },
});
