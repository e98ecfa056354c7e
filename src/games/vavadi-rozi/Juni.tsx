/*
 * Shows the runner at a fixed place across the stage while the world moves past her. Pose, step
 * rate and streaks are picked from the game's state and render only when their value changes,
 * whereas height and shadow follow `runnerY` in animated styles. The shadow and the hero are both
 * centred on `runnerX`.
 */
import { StyleSheet, View } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';

import { codePoseFor, type HeroAction, RunnerHero } from '@/games/runner-kit/hero/RunnerHero';
import { runCadenceFps, speedFraction, streakAmount } from '@/games/runner-kit/motion';
import { SpeedStreaks } from '@/games/runner-kit/scenery/SpeedStreaks';
import { type Room, useBoard } from '@/play/attempt/useGameRoom';

import {
  BASE_SPEED,
  finalMinuteMult,
  JUMP_AIRTIME_S,
  type JungleDashState,
  MAX_SPEED,
  speedAt,
  speedMultiplierOf,
} from './engine';
import type { StageLayout } from './stageLayout';

type Props = {
  readonly room: Room<JungleDashState>;
  readonly stage: StageLayout;
  readonly runnerY: SharedValue<number>;
};

const ACTIONS = ['jump', 'slide'] as const;
/** In height units: from here up the shadow is at its smallest. */
const FULLY_AIRBORNE = 0.4;

/** The runner with her shadow, and the streaks that show her speed. */
export function Juni({ room, stage, runnerY }: Props) {
  const { width, height, ground, unit, heroSize, runnerX } = stage;
  const action = useBoard(room, actionOf);
  const runFps = useBoard(room, cadenceOf);
  const streaks = useBoard(room, streaksOf);
  // Only the hero gets this lift. The shadow stays on the ground and shows the height by shrinking
  // instead.
  const lifted = useAnimatedStyle(() => ({ transform: [{ translateY: -runnerY.get() * unit }] }));
  const shrinking = useAnimatedStyle(() => {
    // Capped at 1, so higher jumps change nothing more. At a height of 0.2, `air` is 0.5, the
    // opacity 0.56 and the scale 0.75; from 0.4 up they stay at 0.32 and 0.5.
    const air = Math.min(1, runnerY.get() / FULLY_AIRBORNE);
    return { opacity: 0.8 * (1 - 0.6 * air), transform: [{ scale: 1 - 0.5 * air }] };
  });
  // Later children are drawn on top, so the hero covers both her shadow and the streaks.
  return (
    <>
      <Animated.View
        style={[styles.shadow, { left: runnerX - 0.28 * heroSize, top: ground - 6, width: 0.56 * heroSize }, shrinking]}
      />
      <SpeedStreaks amount={streaks} direction="left" height={height} width={width} />
      <View style={[styles.hero, { left: runnerX - heroSize / 2, top: ground - heroSize }]}>
        <RunnerHero
          action={action}
          actions={ACTIONS}
          character="juni"
          codePose={codePoseFor(action)}
          height={heroSize}
          isOver={action === 'fall'}
          jumpAirtimeS={JUMP_AIRTIME_S}
          playing={room.isPlaying}
          runFps={runFps}
          style={lifted}
          view="side"
          width={heroSize}
        />
      </View>
    </>
  );
}

function actionOf({ isOver, onGround, ducking }: JungleDashState): HeroAction | null {
  // The order matters: a run that ends in mid-air shows the fall, and ducking in the air still
  // shows the jump. Null stands for plain running.
  if (isOver) return 'fall';
  if (!onGround) return 'jump';
  return ducking ? 'slide' : null;
}

const speedShare = ({ distance }: JungleDashState) => speedFraction(speedAt(distance), BASE_SPEED, MAX_SPEED);

function cadenceOf(state: JungleDashState): number {
  // Rounded to twentieths, so that tiny changes from tick to tick leave the factor as it is: 1.13
  // becomes 1.15.
  const finalMinute = Math.round(finalMinuteMult(state.tickCount) * 20) / 20;
  return runCadenceFps(
    19.2,
    28.8,
    speedShare(state),
    speedMultiplierOf({ slowTicks: state.slowTicks }) * finalMinute,
    32,
  );
}

/** In twentieths, so that the slow rise of the speed does not render on every refresh. */
function streaksOf(state: JungleDashState): number {
  // Rounding up keeps even a faint amount visible as 0.05, and 0.31 becomes 0.35. There are no
  // streaks after the run's end or while a slowdown lasts, whatever the distance says.
  return state.isOver || state.slowTicks > 0 ? 0 : Math.ceil(20 * streakAmount(speedShare(state), false)) / 20;
}

const styles = StyleSheet.create({
  shadow: { position: 'absolute', height: 10, borderRadius: 5, backgroundColor: 'rgba(0,0,0,0.3)' },
  hero: { position: 'absolute' },
});
