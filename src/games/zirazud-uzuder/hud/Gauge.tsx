/*
 * Draws a horizontal bar filled from the left to the given share of its width; a share below 0 or
 * above 1 shows as empty or full.
 */
import { StyleSheet, View } from 'react-native';

import { clamp } from '@/games/seeded/clamp';

type Props = { readonly share: number; readonly color: string; readonly width: number; readonly height: number };

/** A health bar. */
export function Gauge({ share, color, width, height }: Props) {
  return (
    <View style={[styles.track, { width, height }]}>
      <View style={{ width: width * clamp(share, 0, 1), height, backgroundColor: color }} />
    </View>
  );
}

const styles = StyleSheet.create({
  track: { borderRadius: 4, overflow: 'hidden', backgroundColor: 'rgba(255,255,255,0.2)' },
});
