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
const PIT = { depth: 0.42, near: 0.2, stretch: 2.8 } as const;
/** How far the explorer drops, in hero sizes: far enough to be gone before the game-over sheet comes. */
const DROP = 2;
const PIT_WALL = ['#7A5230', '#2A1A0E', '#05040A', '#05040A'] as const;
const ABYSS = ['rgba(8,6,16,0)', 'rgba(8,6,16,0.7)', '#05040A'] as const;

/** All that is drawn flat over the scene: the dark of a fall, speed streaks, the golems and the explorer. */
export function Explorer({ room, jumpY, isSliding, hudBottom }: Props) {
  const window = useRunWindow();
  const { width, height } = window;
  const size = backHeroSize(window, 0.46, 196);
  const bottom = 0.26 * height;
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
    fall.set(hasFallen ? withTiming(1, { duration: FALL_MS, easing: Easing.in(Easing.quad) }) : 0);
  }, [fall, hasFallen]);
  useEffect(() => () => cancelAll(bank, fall), [bank, fall]);

  const hidden = hasFallen ? bottom - (PIT.near - 0.08) * size : 0;
  const opening = useAnimatedStyle(() => ({
    transform: [
      { scaleX: PIT.stretch * Math.min(1, 0.4 + 40 * fall.get()) },
      { scaleY: Math.min(1, 0.4 + 40 * fall.get()) },
    ],
  }));
  const darkening = useAnimatedStyle(() => ({ opacity: 0.92 * fall.get() }));
  const moving = useAnimatedStyle(() => {
    const fallen = fall.get();
    const lift = LIFT * jumpY.get() * jumpFit(headTop, hudBottom.get(), RISE);
    return {
      transform: [
        { translateX: 0.07 * bank.get() * size },
        { translateY: -lift + (isSliding.get() ? 12 : 0) + DROP * fallen * size },
        { rotate: `${26 * fallen + 11 * bank.get()}deg` },
        { scale: isSliding.get() ? 0.84 : 1 },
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
      {hasFallen ? (
        <Animated.View
          style={[
            styles.pit,
            { bottom: bottom - PIT.near * size, width: PIT.depth * size, height: PIT.depth * size },
            opening,
          ]}
        >
          <Gradient colors={PIT_WALL} direction="down" style={StyleSheet.absoluteFill} />
        </Animated.View>
      ) : null}
      <Chasers heroSize={size} hidden={intro.front} room={room} />
      {/* The pit's near edge hides whoever falls behind it. */}
      <View style={[StyleSheet.absoluteFill, hasFallen && styles.clipped, { bottom: hidden }]}>
        <BackHero
          // The strip of a fall shows somebody who sits down on the path; the arms of a jump suit a drop.
          action={hasFallen ? 'jump' : action}
          actions={ACTIONS}
          bottom={bottom - hidden}
          character="explorer"
          hasShadow={!hasFallen}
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

function actionOf(state: TempleDashState): HeroAction | null {
  return !state.isOver && state.stumble > 0 ? 'stumble' : laneAction(state);
}

/** In twentieths, so that the slow rise of the speed does not render on every refresh. */
function streaksOf(state: TempleDashState): number {
  if (state.isOver || state.stumble > 0) return 0;
  return Math.ceil(20 * streakAmount(speedShare(state), state.boost > 0)) / 20;
}

const styles = StyleSheet.create({
  pit: {
    position: 'absolute',
    alignSelf: 'center',
    borderRadius: 999,
    overflow: 'hidden',
  },
  clipped: { overflow: 'hidden' },
});
