import { StyleSheet, View } from 'react-native';

import type { GradientStops } from '@/kit/theme/themeGradients';
import { ArtImage } from '@/play/art/ArtImage';

import { LayeredBackdrop } from './LayeredBackdrop';

export type BackdropProps = {
  readonly colors: GradientStops;
  /** The URL of the scene art. The gradient shows when there is none, and while it loads. */
  readonly scene?: string | null;
};

/** The opaque base colour, which also makes the veil hide the game from its first frame. */
export const ROOM_COLOR = '#070A18';

/** The room's scene or gradient. It is taller than the screen and clipped, so that the room can't scroll. */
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
