import { StyleSheet, View } from 'react-native';

import type { GradientStops } from '@/kit/theme/themeGradients';
import { ArtImage } from '@/play/art/ArtImage';

import { LayeredBackdrop } from './LayeredBackdrop';

export type BackdropProps = {
  readonly colors: GradientStops;
  /** Scene art; without it, or until it comes, the gradient shows. */
  readonly scene?: string | null;
};

/** Until anything else is there, and so that a veil hides what it should from its first frame. */
export const ROOM_COLOR = '#070A18';

/** Taller than the screen, so that the art's middle stays behind the game. Cut off here: a room must not scroll. */
export function RoomBackdrop({ colors, scene }: BackdropProps) {
  const gradient = <LayeredBackdrop colors={colors} />;
  return (
    <View pointerEvents="none" style={styles.frame}>
      <View style={styles.area}>
        {scene ? <ArtImage contentFit="cover" fallback={gradient} height="100%" uri={scene} width="100%" /> : gradient}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { ...StyleSheet.absoluteFill, overflow: 'hidden', backgroundColor: ROOM_COLOR },
  area: { ...StyleSheet.absoluteFill, top: -72, bottom: -72 },
});
