/*
 * Draws a shaded ground with a row of identical tiles that slides left as the distance grows. The
 * row moves by less than one tile and then starts over, so a few views serve a run of any length.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';

import type { StageLayout } from './stageLayout';

type Props = { readonly stage: StageLayout; readonly distance: SharedValue<number> };

const TILES_PER_STAGE = 9;
const SHADE = ['rgba(20,40,16,0)', 'rgba(20,40,16,0.32)', 'rgba(14,28,12,0.5)'] as const;
const SHADE_STOPS = [0, 0.6, 1] as const;

/** The ground line and the marks that scroll under it. They go on beyond the stage, to the window's edges. */
export function JungleGround({ stage: { width, ground, x, below }, distance }: Props) {
  // At least 1, because a stage of width 0 would make the tile count and the remainder below NaN
  // or infinite.
  const tile = Math.max(1, width / TILES_PER_STAGE);
  // One tile more than fills the window, to cover the gap that the shift opens on the right. With
  // a width of 900 and x of 50, tiles are 100 wide and 10 fill the 1000, so 11 are drawn.
  const tiles = Math.ceil((width + 2 * x) / tile) + 1;
  // `distance` counts stage widths. At 1.25 and a width of 900 that is 1125, and the remainder by
  // 100 shifts the row by 25. The jump back at each full tile can't be seen, as all tiles look
  // alike.
  const scrolling = useAnimatedStyle(() => ({ transform: [{ translateX: -((distance.get() * width) % tile) }] }));
  return (
    <View style={[styles.ground, { top: ground, left: -x, right: -x, bottom: -below }]}>
      <LinearGradient colors={SHADE} locations={SHADE_STOPS} style={StyleSheet.absoluteFill} />
      <View style={styles.line} />
      <Animated.View style={[styles.marks, { width: tiles * tile }, scrolling]}>
        {Array.from({ length: tiles }, (_, index) => (
          <View key={index} style={{ width: tile }}>
            <View style={[styles.dash, { width: 0.34 * tile }]} />
            <View style={[styles.pebble, { left: 0.58 * tile }]} />
          </View>
        ))}
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  ground: { position: 'absolute', overflow: 'hidden' },
  line: { height: 2, backgroundColor: 'rgba(255,255,255,0.18)' },
  marks: { flexDirection: 'row', height: 22, marginTop: 2 },
  dash: { marginTop: 2, height: 3, borderRadius: 2, backgroundColor: 'rgba(255,255,255,0.16)' },
  pebble: { position: 'absolute', top: 12, width: 6, height: 4, borderRadius: 2, backgroundColor: 'rgba(0,0,0,0.22)' },
});
