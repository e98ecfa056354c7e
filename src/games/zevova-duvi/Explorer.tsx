/*
 * Lays the flat figures over the 3D scene and animates the explorer. Slow-changing values such as
 * the action, cadence, streaks and lean are picked from the board and cause renders, while jump
 * height, sliding and the edge of the HUD arrive as shared values and are read inside animated
 * styles. Two local shared values add to these: bank follows the lean in a corner, and fall runs
 * from 0 to 1 once the run ends in a fall. The order of the children sets what covers what.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';

import { BackHero, backHeroSize, jumpFit, laneAction } from '@/games/runner-kit/hero/BackHero';
import type { HeroAction } from '@/games/runner-kit/hero/RunnerHero';
import { useRunnerIntro } from '@/games/runner-kit/hero/useRunnerIntro';
import { runCadenceFps, streakAmount } from '@/games/runner-kit/motion';
import { SpeedStreaks } from '@/games/runner-kit/scenery/SpeedStreaks';
import { useRunWindow } from '@/games/runner-kit/screen/useRunWindow';
import { cancelAll } from '@/kit/controls/cancelAll';
import { Gradient } from '@/kit/controls/Gradient';
import { type Room, useBoard } from '@/play/attempt/useGameRoom';

import { Chasers } from './Chasers';
import { cornerLean } from './corner';
import { JUMP_AIRTIME_S, JUMP_HEIGHT, speedMultiplierOf, type TempleDashState } from './engine';
import { speedShare } from './speedShare';

type Props = {
  readonly room: Room<TempleDashState>;
  /** The jump height from the live state, updated in every frame. */
  readonly jumpY: SharedValue<number>;
  readonly isSliding: SharedValue<boolean>;
  readonly hudBottom: SharedValue<number>;
};

const ACTIONS = ['jump', 'slide', 'stumble'] as const;
/** Points for each unit of a jump, and for a whole one. */
const LIFT = 36;
const RISE = LIFT * JUMP_HEIGHT;
const FALL_MS = 1180;
const LEAN_MS = 140;
/** The hole in the path that a fall opens, in hero sizes: its depth on screen, and how far its near edge lies below the feet. */
const PIT = { depth: 0.42, near: 0.2, stretch: 3.2 } as const;
const ABYSS = ['rgba(8,6,16,0)', 'rgba(8,6,16,0.7)', '#05040A'] as const;

/** All that is drawn flat over the scene: the dark of a fall, speed streaks, the golems and the explorer. */
export function Explorer({ room, jumpY, isSliding, hudBottom }: Props) {
  const window = useRunWindow();
  const { width, height } = window;
  const size = backHeroSize(window, 0.46, 196);
  const bottom = 0.26 * height;
  // The free space above the standing hero's head. In a window 800 high with a size of 180, it is
  // 800 - 208 - 180 = 412.
  const headTop = height - bottom - size;
  const intro = useRunnerIntro(room.preRoll.count);
  const action = useBoard(room, actionOf);
  const runFps = useBoard(room, (state) => runCadenceFps(13, 28, speedShare(state), speedMultiplierOf(state), 34));
  const streaks = useBoard(room, streaksOf);
  const lean = useBoard(room, cornerLean);
  const hasFallen = room.endReason === 'fell';

  const bank = useSharedValue(0);
  const fall = useSharedValue(0);
  useEffect(() => bank.set(withTiming(lean, { duration: LEAN_MS })), [bank, lean]);
  useEffect(() => {
    // Going back to 0 is immediate, so a new run doesn't open with the explorer climbing out of
    // the pit.
    fall.set(hasFallen ? withTiming(1, { duration: FALL_MS, easing: Easing.in(Easing.quad) }) : 0);
  }, [fall, hasFallen]);
  useEffect(() => () => cancelAll(bank, fall), [bank, fall]);

  // Height of the strip cut off at the bottom during a fall. Its edge lies 0.12 sizes below the
  // feet: with a bottom of 208 and a size of 180, 208 - 21.6 = 186.4. BackHero's own bottom is
  // reduced by the same amount, so the explorer doesn't shift when the clipping starts.
  const hidden = hasFallen ? bottom - (PIT.near - 0.08) * size : 0;
  // The pit starts at 0.4 of its full size and is fully open when fall reaches 0.1, as 0.4 + 6 ×
  // 0.1 = 1. It is a circle stretched sideways into an ellipse.
  const opening = useAnimatedStyle(() => ({
    transform: [
      { scaleX: PIT.stretch * Math.min(1, 0.4 + 6 * fall.get()) },
      { scaleY: Math.min(1, 0.4 + 6 * fall.get()) },
    ],
  }));
  const darkening = useAnimatedStyle(() => ({ opacity: 0.92 * fall.get() }));
  const moving = useAnimatedStyle(() => {
    const fallen = fall.get();
    // The jump is scaled by jumpFit, which gets the room above the head, the HUD's lower edge and
    // the height of a whole jump.
    const lift = LIFT * jumpY.get() * jumpFit(headTop, hudBottom.get(), RISE);
    // The sine makes the explorer hop before dropping. At a fall of 0.1 the sum is about -0.027 of
    // the height, so upwards; near 0.5 it is back around 0, and at 1 it is 0.42 downwards.
    const plunge = (0.42 * fallen * fallen - 0.1 * Math.sin(Math.PI * fallen)) * height;
    // Lean, slide, jump and fall add up in one transform. At the end of a fall the explorer is at
    // half opacity and, unless sliding, at 0.38 of the normal scale.
    return {
      opacity: 1 - 0.5 * fallen,
      transform: [
        { perspective: 700 },
        { translateX: (0.18 * fallen + 0.07 * bank.get()) * size },
        { translateY: -lift + (isSliding.get() ? 12 : 0) + plunge },
        { rotateX: `${72 * fallen}deg` },
        { rotate: `${26 * fallen + 11 * bank.get()}deg` },
        { scale: (isSliding.get() ? 0.84 : 1) * (1 - 0.62 * fallen) },
      ],
    };
  });

  return (
    <>
      {hasFallen ? (
        <Animated.View style={[StyleSheet.absoluteFill, darkening]}>
          <Gradient colors={ABYSS} direction="down" style={StyleSheet.absoluteFill} />
        </Animated.View>
      ) : null}
      <SpeedStreaks amount={streaks} direction="down" height={height} width={width} />
      <Chasers heroSize={size} hidden={intro.front} room={room} />
      {hasFallen ? (
        <Animated.View
          style={[
            styles.pit,
            { bottom: bottom - PIT.near * size, width: PIT.depth * size, height: PIT.depth * size },
            opening,
          ]}
        />
      ) : null}
      {/* The pit's near edge hides whoever falls behind it. */}
      <View style={[StyleSheet.absoluteFill, hasFallen && styles.clipped, { bottom: hidden }]}>
        <BackHero
          action={action}
          actions={ACTIONS}
          bottom={bottom - hidden}
          character="explorer"
          intro={intro}
          jumpAirtimeS={JUMP_AIRTIME_S}
          playing={room.isPlaying}
          runFps={runFps}
          size={size}
          style={moving}
        />
      </View>
    </>
  );
}

/**
 * A stumble wins over any lane action while the run lasts; once it is over, laneAction alone
 * decides.
 */
function actionOf(state: TempleDashState): HeroAction | null {
  return !state.isOver && state.stumble > 0 ? 'stumble' : laneAction(state);
}

/** In twentieths, so that the slow rise of the speed does not render on every refresh. */
function streaksOf(state: TempleDashState): number {
  if (state.isOver || state.stumble > 0) return 0;
  // Rounding up keeps a faint streak visible: 0.01 becomes 0.05, and 0.31 becomes 0.35.
  return Math.ceil(20 * streakAmount(speedShare(state), state.boost > 0)) / 20;
}

const styles = StyleSheet.create({
  pit: {
    position: 'absolute',
    alignSelf: 'center',
    borderRadius: 999,
    backgroundColor: '#05040A',
    borderTopWidth: 5,
    borderColor: '#3A2313',
  },
  clipped: { overflow: 'hidden' },
});
