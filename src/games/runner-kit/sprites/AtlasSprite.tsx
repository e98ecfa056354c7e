import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';

import type { SpriteAtlas } from './spriteAtlases';

type Props = {
  readonly family: string;
  readonly atlas: SpriteAtlas;
  /** The cells of the strip's frames, and the frame to show: the first one without a `step`. */
  readonly cells: readonly number[];
  readonly step: SharedValue<number> | null;
  /** A hidden sheet stays drawn, fully transparent, so that showing it needs no load. */
  readonly isShown: boolean;
  readonly width: number;
  readonly height: number;
  readonly onPainted: (family: string) => void;
};

/** One cell of a sheet, fitted into the middle of a box. Another cell only moves the sheet behind its window. */
export function AtlasSprite({ family, atlas, cells, step, isShown, width, height, onPainted }: Props) {
  const { mod, cols, rows, frameW, frameH } = atlas;
  const scale = Math.min(width / frameW, height / frameH);
  const cellW = frameW * scale;
  const cellH = frameH * scale;
  const window = { left: (width - cellW) / 2, top: (height - cellH) / 2, width: cellW, height: cellH };
  const shift = useAnimatedStyle(() => {
    const cell = cells[step?.get() ?? 0] ?? 0;
    return { transform: [{ translateX: -(cell % cols) * cellW }, { translateY: -Math.floor(cell / cols) * cellH }] };
  });
  return (
    <View style={[styles.window, window, { opacity: isShown ? 1 : 0 }]} testID={family}>
      <Animated.View style={shift}>
        <Image
          alt=""
          cachePolicy="memory-disk"
          contentFit="fill"
          onLoad={() => onPainted(family)}
          source={mod}
          style={{ width: cols * cellW, height: rows * cellH }}
          transition={0}
        />
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({ window: { position: 'absolute', overflow: 'hidden' } });
