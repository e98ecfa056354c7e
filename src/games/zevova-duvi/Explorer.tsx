import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  Easing,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';

import { BackHero, backHeroSize, laneAction } from '@/games/runner-kit/hero/BackHero';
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
import { JUMP_AIRTIME_S, speedMultiplierOf, type TempleDashState } from './engine';
import { speedShare } from './speedShare';

type Props = {
  readonly room: Room<TempleDashState>;
  /** The jump height from the live state, updated in every frame. */
  readonly jumpY: SharedValue<number>;
  readonly isSliding: SharedValue<boolean>;
};

const ACTIONS = ['jump', 'slide', 'stumble'] as const;
const FALL_MS = 1180;
const LEAN_MS = 140;
const ABYSS = ['rgba(8,6,16,0)', 'rgba(8,6,16,0.7)', '#05040A'] as const;

/** All that is drawn flat over the scene: the dark of a fall, speed streaks, the golems and the explorer. */
export function Explorer({ room, jumpY, isSliding }: Props) {
  const window = useRunWindow();
  const { width, height } = window;
  const size = backHeroSize(window, 0.46, 196);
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

  const darkening = useAnimatedStyle(() => ({ opacity: 0.92 * fall.get() }));
  const moving = useAnimatedStyle(() => {
    const fallen = fall.get();
    const plunge = (0.42 * fallen * fallen - 0.1 * Math.sin(Math.PI * fallen)) * height;
    return {
      opacity: 1 - 0.5 * fallen,
      transform: [
        { perspective: 700 },
        { translateX: (0.18 * fallen + 0.07 * bank.get()) * size },
        { translateY: -36 * jumpY.get() + (isSliding.get() ? 12 : 0) + plunge },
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
      <BackHero
        action={action}
        actions={ACTIONS}
        bottom={0.26 * height}
        character="explorer"
        intro={intro}
        jumpAirtimeS={JUMP_AIRTIME_S}
        playing={room.isPlaying}
        runFps={runFps}
        size={size}
        style={moving}
      />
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
