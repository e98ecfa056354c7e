/*
 * Provides the two vertical sliders beside the table, one for power and one for fine aim. Both
 * hand a finger gesture to a common column, which measures its touch area and reports the height
 * of the track back. With that height a slider converts the finger's position into a value for the
 * cue, and the cue's shared value back into the handle's position. The handle therefore follows
 * the cue, not the finger, and also moves when something else changes the value.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';

import { useFinger } from '@/games/physics/useFinger';
import { appFonts } from '@/kit/theme/appFonts';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { GameText } from '@/play/kit/GameText';

import { LAYOUT } from './tableLayout';
import type { Cue } from './useCue';

/**
 * The track's height until the first layout, and also when the layout leaves no room for a track.
 * It must not be 0, because both sliders divide by the height.
 */
const UNMEASURED_TRACK = 220;
/** How far the power's handle reaches past either end of its track. The column takes touches there too. */
const HANDLE_REACH = 15;
/** Above this the power's fill turns toward the danger colour. */
const HARD_SHOT = 0.66;
/**
 * Nine marks spread evenly, so number 4 is the middle one. It is drawn longer to show where the
 * fine aim is 0.
 */
const TICKS = [0, 1, 2, 3, 4, 5, 6, 7, 8];

/** Pulled down for power; letting go strikes. */
export function PowerSlider({ cue }: { readonly cue: Cue }) {
  const { colors } = useAppTheme();
  const { power, pullPower, takeShot, dropPower } = cue;
  const [height, setHeight] = useState(UNMEASURED_TRACK);
  // Scaling works around the centre, so the fill is also shifted up to keep its top in place. With
  // a height of 200 and power 0.25 it becomes 50 high and moves up by 75, covering 0 to 50. The
  // small minimum keeps the scale from reaching 0.
  const fill = useAnimatedStyle(() => ({
    transform: [{ translateY: (-height * (1 - power.get())) / 2 }, { scaleY: Math.max(0.001, power.get()) }],
  }));
  // The gradient lies inside the fill and is scaled with it. Just its opacity switches, at once
  // and not gradually.
  const hard = useAnimatedStyle(() => ({ opacity: power.get() > HARD_SHOT ? 1 : 0 }));
  const knob = useAnimatedStyle(() => ({ transform: [{ translateY: power.get() * height }] }));
  const gesture = useFinger({
    // The touch area starts one reach above the track, so that is subtracted first: with a height
    // of 200, y = 115 gives 0.5. A finger above the track gives a value below 0.
    onMove: (_, y) => pullPower((y - HANDLE_REACH) / height),
    onLift: takeShot,
    onGone: dropPower,
  });
  return (
    <SliderColumn
      gesture={gesture}
      hint="Pull ↓"
      label="Power. Pull down and let go to strike."
      onHeight={setHeight}
      title="Power"
      width={LAYOUT.powerColumn}
    >
      <View style={[styles.track, styles.powerTrack]}>
        <Animated.View style={[StyleSheet.absoluteFill, { backgroundColor: colors.cta }, fill]}>
          <Animated.View style={[StyleSheet.absoluteFill, hard]}>
            <LinearGradient colors={[colors.cta, colors.danger]} style={StyleSheet.absoluteFill} />
          </Animated.View>
        </Animated.View>
      </View>
      <Animated.View style={[styles.knob, styles.powerKnob, { borderColor: colors.cta }, knob]} testID="power-handle">
        <View style={[styles.grip, { backgroundColor: colors.cta }]} />
        <View style={[styles.grip, { backgroundColor: colors.cta }]} />
      </Animated.View>
    </SliderColumn>
  );
}

/** Turns the shot a little either way. */
export function FineAimSlider({ cue }: { readonly cue: Cue }) {
  const { colors } = useAppTheme();
  const { fineAim, setFineAim } = cue;
  const [height, setHeight] = useState(UNMEASURED_TRACK);
  // Fine aim runs from -1 at the top to 1 at the bottom, with 0 in the middle of the track.
  const knob = useAnimatedStyle(() => ({ transform: [{ translateY: ((fineAim.get() + 1) / 2) * height }] }));
  // The inverse of the handle's formula: with a height of 200, y = 115 gives 0 and y = 165 gives
  // 0.5. Lifting the finger has no handler here, so the slider doesn't spring back or strike.
  const gesture = useFinger({ onMove: (_, y) => setFineAim((2 * (y - HANDLE_REACH)) / height - 1) });
  return (
    <SliderColumn
      gesture={gesture}
      hint="Fine"
      label="Fine aim. Drag up or down."
      onHeight={setHeight}
      title="Aim"
      width={LAYOUT.aimColumn}
    >
      <View style={[styles.track, styles.aimTrack]}>
        {TICKS.map((tick) => (
          <View key={tick} style={[styles.tick, { width: tick === 4 ? 18 : 10 }]} />
        ))}
      </View>
      <Animated.View style={[styles.knob, styles.aimKnob, { borderColor: colors.gem4 }, knob]}>
        <View style={[styles.grip, { backgroundColor: colors.gem4 }]} />
      </Animated.View>
    </SliderColumn>
  );
}

type ColumnProps = {
  readonly title: string;
  readonly hint: string;
  readonly label: string;
  readonly width: number;
  readonly gesture: ReturnType<typeof useFinger>;
  /**
   * Receives the height of the track, without the padding above and below it.
   */
  readonly onHeight: (height: number) => void;
  readonly children: ReactNode;
};

/** The whole width of the column takes the touch: the track alone is narrower than a thumb. */
function SliderColumn({ title, hint, label, width, gesture, onHeight, children }: ColumnProps) {
  const { colors } = useAppTheme();
  return (
    <View style={[styles.column, { width }]}>
      <GameText style={[styles.title, { color: colors.onBackground }]}>{title}</GameText>
      <GestureDetector gesture={gesture}>
        <View
          accessibilityLabel={label}
          accessible
          collapsable={false}
          onLayout={({ nativeEvent: { layout } }) =>
            onHeight(Math.max(0, layout.height - 2 * HANDLE_REACH) || UNMEASURED_TRACK)
          }
          role="img"
          style={styles.touch}
        >
          {children}
        </View>
      </GestureDetector>
      <GameText style={[styles.hint, { color: colors.mutedText }]}>{hint}</GameText>
    </View>
  );
}

/**
 * The vertical padding of the touch area has to equal HANDLE_REACH, since the sliders subtract
 * that amount. The tops of the knobs depend on it too: the aim knob is 22 high and starts at 4, so
 * its centre lies at 15, exactly where the track begins.
 */
const styles = StyleSheet.create({
  // Above the stick, which reaches out over the rails.
  column: { zIndex: 1, alignItems: 'center', justifyContent: 'center', gap: 2, paddingTop: 10 },
  title: { fontFamily: appFonts.poppins.semiBold, fontSize: 10, letterSpacing: 1.2, textTransform: 'uppercase' },
  hint: { fontFamily: appFonts.poppins.medium, fontSize: 10 },
  touch: {
    flex: 1,
    maxHeight: 280 + 2 * HANDLE_REACH,
    alignSelf: 'stretch',
    alignItems: 'center',
    paddingVertical: HANDLE_REACH,
  },
  track: {
    flex: 1,
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.2)',
    backgroundColor: 'rgba(8,5,22,0.66)',
  },
  powerTrack: { width: 34, borderRadius: 17 },
  aimTrack: { width: 26, borderRadius: 13, alignItems: 'center', justifyContent: 'space-between' },
  tick: { height: 1.5, borderRadius: 1, backgroundColor: 'rgba(255,255,255,0.4)' },
  knob: {
    position: 'absolute',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    borderWidth: 2,
    backgroundColor: '#1C1540',
    boxShadow: '0 3px 8px rgba(0,0,0,0.5)',
  },
  powerKnob: { top: 0, width: 46, height: 2 * HANDLE_REACH, borderRadius: 11 },
  aimKnob: { top: HANDLE_REACH - 11, width: 40, height: 22, borderRadius: 9 },
  grip: { width: 20, height: 2, borderRadius: 1 },
});
