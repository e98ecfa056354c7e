import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withRepeat, withTiming } from 'react-native-reanimated';

import { cancelAll } from '@/kit/controls/cancelAll';
import { ArtImage } from '@/play/art/ArtImage';
import { sceneArt } from '@/play/art/gameArt';

type Props = {
  /** Names of scene art, bottom first. */
  readonly layers: readonly string[];
  /** Points from one end of the sway to the other. */
  readonly drift?: number;
};

const SWAY_MS = 11_000;
/** Enlarges the art enough that swaying never exposes an edge. */
const OVERSIZE = 1.06;

/** Scene art that sways slowly from side to side. */
export function RunnerBackdrop({ layers, drift = 12 }: Props) {
  const sway = useSharedValue(0);
  useEffect(() => {
    if (drift <= 0) return undefined;
    sway.set(0);
    sway.set(withRepeat(withTiming(1, { duration: SWAY_MS, easing: Easing.inOut(Easing.sin) }), -1, true));
    return () => cancelAll(sway);
  }, [drift, sway]);
  const swaying = useAnimatedStyle(() => ({
    transform: [{ translateX: (sway.get() - 0.5) * drift }, { scale: OVERSIZE }],
  }));

  return (
    <Animated.View aria-hidden pointerEvents="none" style={[StyleSheet.absoluteFill, swaying]}>
      {layers.map((name) => (
        <ArtImage
          contentFit="cover"
          height="100%"
          key={name}
          showFallbackWhileLoading={false}
          style={StyleSheet.absoluteFill}
          uri={sceneArt(name)}
          width="100%"
        />
      ))}
    </Animated.View>
  );
}
