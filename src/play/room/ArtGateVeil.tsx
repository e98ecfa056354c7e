/*
 * Lays a backdrop and a spinner over the room and removes them in two stages. When `ready` turns
 * true, the opacity runs to 0; when that fade completes, state on the React side unmounts the
 * veil.
 */
import { useEffect, useState } from 'react';
import { ActivityIndicator, StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { cancelAll } from '@/kit/controls/cancelAll';

import { type BackdropProps, RoomBackdrop } from './RoomBackdrop';

type Props = BackdropProps & {
  readonly ready: boolean;
  readonly spinnerColor: string;
};

const FADE_MS = 280;

/** Covers the room with a spinner until `ready`, then fades out for good. */
export function ArtGateVeil({ ready, colors, scene, spinnerColor }: Props) {
  // Never set back to false, so a later loading phase needs a newly mounted veil.
  const [isGone, setGone] = useState(false);
  const opacity = useSharedValue(1);

  useEffect(() => {
    if (!ready) return undefined;
    opacity.set(
      withTiming(0, { duration: FADE_MS }, (finished) => {
        // A cancelled fade reports `finished` as false and must not remove the veil. The callback
        // runs on the UI thread, so the state change is handed over to the React Native thread.
        if (finished) scheduleOnRN(setGone, true);
      }),
    );
    return () => cancelAll(opacity);
  }, [ready, opacity]);

  const lifting = useAnimatedStyle(() => ({ opacity: opacity.get() }));

  if (isGone) return null;
  return (
    <Animated.View pointerEvents={ready ? 'none' : 'auto'} style={[styles.veil, lifting]}>
      <RoomBackdrop colors={colors} scene={scene} />
      <ActivityIndicator
        accessibilityLabel="Loading the game"
        color={spinnerColor}
        size="large"
        style={styles.spinner}
      />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  veil: { ...StyleSheet.absoluteFill, zIndex: 10, alignItems: 'center', justifyContent: 'center' },
  spinner: { transform: [{ scale: 1.2 }] },
});
