import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { Icon } from '@/kit/controls/Icon';
import { useAppTheme } from '@/kit/theme/useAppTheme';

import { CAPACITY } from './engine';
import { liquidOf } from './liquids';
import { POUR_MS } from './pourTimes';

type Props = {
  /** One digit a layer, from the bottom: its colour, or 0 while it is hidden. */
  readonly layers: string;
  readonly layerHeight: number;
};

const FLOW = { duration: POUR_MS.hold, easing: Easing.out(Easing.quad) };

/** What a tube holds. Its level rises and sinks; layers that have run out stay drawn above it, out of sight. */
export function Liquid({ layers, layerHeight }: Props) {
  const [drawn, setDrawn] = useState(layers);
  if (!drawn.startsWith(layers)) setDrawn(layers + drawn.slice(layers.length));

  const level = useSharedValue(0);
  const count = layers.length;
  useEffect(() => level.set(withTiming(count, FLOW)), [level, count]);
  // A clipping view slides down while its content slides up equally, so the level changes without a layout pass.
  const window = useAnimatedStyle(() => ({ transform: [{ translateY: (CAPACITY - level.get()) * layerHeight }] }));
  const content = useAnimatedStyle(() => ({ transform: [{ translateY: (level.get() - CAPACITY) * layerHeight }] }));

  return (
    <Animated.View style={[styles.window, { height: CAPACITY * layerHeight }, window]}>
      <Animated.View style={[styles.layers, content]}>
        {drawn.split('').map((colour, index) => (
          <Layer colour={Number(colour)} height={layerHeight} key={index} />
        ))}
      </Animated.View>
      <View style={styles.surface} />
    </Animated.View>
  );
}

function Layer({ colour, height }: { readonly colour: number; readonly height: number }) {
  const { colors } = useAppTheme();
  const liquid = colour === 0 ? null : liquidOf(colour);
  return (
    <View style={[styles.layer, { height, backgroundColor: liquid ? colors[liquid.color] : HIDDEN }]}>
      {liquid ? (
        <Icon color="rgba(255,255,255,0.5)" name={liquid.sign} size={Math.round(0.36 * height)} />
      ) : (
        <Icon color="mutedText" name="help" size={Math.min(20, 0.55 * height)} />
      )}
    </View>
  );
}

/** Lighter than the empty glass, so that a hidden layer doesn't look like empty space. */
const HIDDEN = '#39365F';

const styles = StyleSheet.create({
  window: { position: 'absolute', left: 0, right: 0, bottom: 0, overflow: 'hidden' },
  layers: { flex: 1, flexDirection: 'column-reverse' },
  layer: {
    alignItems: 'center',
    justifyContent: 'center',
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: 'rgba(0,0,0,0.16)',
  },
  surface: { position: 'absolute', top: 0, left: 0, right: 0, height: 4, backgroundColor: 'rgba(255,255,255,0.36)' },
});
