import { type ComponentProps, type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { type SharedValue } from 'react-native-reanimated';

import { FrameLayers } from './FrameLayers';
import { SheetLayers } from './SheetLayers';
import { spriteAtlasFor } from './spriteAtlases';
import { buildUris, keepRecent, readPose, type Strip } from './strips';

export type MovingStyle = ComponentProps<typeof Animated.View>['style'];

type Props = {
  /** A family and a frame id ("nova-jump-3"), or a still ("nova-hero"). */
  readonly pose: string | null;
  /** The number of frames in the pose's strip; 1 for a still. */
  readonly frames?: number;
  /** Moves through a strip that has a sheet without a render, in place of the frame that `pose` names. */
  readonly step?: SharedValue<number> | null;
  readonly width: number;
  readonly height: number;
  readonly flip?: boolean;
  readonly style?: MovingStyle;
  /** Drawn while there is no picture. */
  readonly fallback?: ReactNode;
  /** False draws only the fallback. */
  readonly usePng?: boolean;
  /** Strips to load before they are needed. */
  readonly warmFamilies?: readonly Strip[];
};

const NONE: readonly Strip[] = [];

/** One pose of a runner. The strips shown last stay mounted, so that no change of pose shows a blank box. */
export function RunnerSprite({
  pose,
  frames = 1,
  step = null,
  width,
  height,
  flip = false,
  style,
  fallback,
  usePng = true,
  warmFamilies = NONE,
}: Props) {
  const wanted = pose && usePng ? readPose(pose, frames) : null;
  const [kept, setKept] = useState(NONE);
  const recent = keepRecent(kept, wanted);
  if (recent !== kept) setKept(recent);
  if (!pose && !fallback) return null;

  const drawable = recent.filter(hasArt);
  const warm = usePng ? warmFamilies.filter(hasArt) : NONE;
  const isSheet = wanted !== null && hasSheet(wanted);
  const box = { width, height, fallback };
  return (
    <Animated.View aria-hidden pointerEvents="none" style={[{ width, height }, style]}>
      <View style={[StyleSheet.absoluteFill, flip && styles.mirrored]}>
        {wanted ? null : fallback}
        <SheetLayers
          {...box}
          recent={drawable.filter(hasSheet)}
          step={step}
          wanted={isSheet ? wanted : null}
          warm={warm.filter(hasSheet)}
        />
        <FrameLayers
          {...box}
          recent={drawable.filter(lacksSheet)}
          wanted={isSheet ? null : wanted}
          warm={warm.filter(lacksSheet)}
        />
      </View>
    </Animated.View>
  );
}

const hasArt = ({ family }: Strip) => buildUris(family, 1).length > 0;
const hasSheet = ({ family }: Strip) => spriteAtlasFor(family) !== null;
const lacksSheet = (strip: Strip) => !hasSheet(strip);

const styles = StyleSheet.create({ mirrored: { transform: [{ scaleX: -1 }] } });
