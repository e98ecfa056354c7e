/*
 * Draws the layer over the picture that shows aim and damage. Two kinds of input drive it:
 * selectors on the room's state mount and unmount the message and the weak frame, while the shared
 * values set opacity and scale in animated styles, so a fade needs no React render. The frames
 * come last and therefore lie over the crosshair and the score's gradient.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';

import { appFonts } from '@/kit/theme/appFonts';
import { useBoard } from '@/play/attempt/useGameRoom';
import { GameText } from '@/play/kit/GameText';

import { OUTLINED_TEXT } from './ink';
import { type InRoom, isLowOnHealth } from './inRoom';

type Props = InRoom & {
  /** Both values jump to 1 and then fade to 0. */
  readonly hitMarker: SharedValue<number>;
  readonly hurt: SharedValue<number>;
};

/** A dark gradient behind the score, which would be unreadable against a desert sky. */
const SCRIM = ['rgba(11,13,16,0.62)', 'rgba(11,13,16,0.4)', 'rgba(11,13,16,0)'] as const;

/** What lies on the picture and takes no touch: the crosshair, the hit marker and the red frames of being hurt. */
export function Sights({ room, hitMarker, hurt }: Props) {
  // The pause before wave 1 shows no message, because nothing has been cleared yet to move up
  // from.
  const isMovingUp = useBoard(room, ({ intermission, wave, isOver }) => intermission > 0 && wave > 1 && !isOver);
  // Health of 0 also counts as low, so without the check of `isOver` the steady frame would stay
  // after the run has ended.
  const isWeak = useBoard(room, (state) => isLowOnHealth(state) && !state.isOver);
  // At 1 the marker is opaque and 1.25 times its size; at 0.4 it has opacity 0.4 and scale 1.1, so
  // it shrinks as it fades.
  const marked = useAnimatedStyle(() => ({
    opacity: hitMarker.get(),
    transform: [{ scale: 1 + 0.25 * hitMarker.get() }],
  }));
  const flashed = useAnimatedStyle(() => ({ opacity: hurt.get() }));
  return (
    <View pointerEvents="none" style={styles.centred}>
      <LinearGradient colors={SCRIM} style={styles.scrim} />
      {[0, 90, 180, 270].map((degrees) => (
        <View key={degrees} style={[styles.bar, { transform: [{ rotate: `${degrees}deg` }, { translateX: 15 }] }]} />
      ))}
      <View style={styles.dot} />
      <Animated.View style={[styles.marker, marked]}>
        {[45, -45].map((degrees) => (
          <View key={degrees} style={[styles.stroke, { transform: [{ rotate: `${degrees}deg` }] }]} />
        ))}
      </Animated.View>
      {isMovingUp ? <GameText style={styles.movingUp}>Moving up…</GameText> : null}
      {isWeak ? <View style={styles.weak} /> : null}
      <Animated.View style={[styles.hurt, flashed]} />
    </View>
  );
}

/**
 * The parent centres its absolute children, and the transforms place them from there. A crosshair
 * bar is rotated first and then shifted 15 along its own axis; being 16 long, it covers 7 to 23
 * from the centre and leaves a gap around the dot.
 */
const styles = StyleSheet.create({
  centred: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  scrim: { position: 'absolute', top: 0, left: 0, right: 0, height: 100 },
  // The dark rim keeps the bars visible on sand and on a bright sky.
  bar: {
    position: 'absolute',
    width: 16,
    height: 4,
    borderWidth: 1,
    borderColor: '#2A2A30',
    backgroundColor: '#FFFFFF',
  },
  dot: { position: 'absolute', width: 4, height: 4, borderRadius: 2, backgroundColor: '#FF5A36' },
  marker: { position: 'absolute', width: 28, height: 28, alignItems: 'center', justifyContent: 'center' },
  stroke: { position: 'absolute', width: 28, height: 2, borderRadius: 1, backgroundColor: '#FFFFFF' },
  movingUp: { ...OUTLINED_TEXT, position: 'absolute', top: '62%', fontFamily: appFonts.poppins.bold, fontSize: 16 },
  weak: { ...StyleSheet.absoluteFill, borderWidth: 12, borderColor: 'rgba(255,40,30,0.28)' },
  hurt: { ...StyleSheet.absoluteFill, borderWidth: 26, borderColor: 'rgba(255,40,30,0.5)' },
});
