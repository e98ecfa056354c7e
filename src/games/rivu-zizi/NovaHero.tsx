import { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';

import { BackHero, backHeroSize, jumpFit, laneAction } from '@/games/runner-kit/hero/BackHero';
import { useRunnerIntro } from '@/games/runner-kit/hero/useRunnerIntro';
import { runCadenceFps } from '@/games/runner-kit/motion';
import { useRunWindow } from '@/games/runner-kit/screen/useRunWindow';
import { type Room, useBoard } from '@/play/attempt/useGameRoom';

import { JUMP_AIRTIME_S, JUMP_HEIGHT, type NovaRushState, speedMultiplierOf } from './engine';
import { speedShare } from './speedShare';
import { HERO } from './useNovaRush';

type Props = {
  readonly room: Room<NovaRushState>;
  readonly heroY: SharedValue<number>;
  readonly hudBottom: SharedValue<number>;
};

/** Points that a whole jump rises. */
const RISE = HERO.lift * JUMP_HEIGHT;
const ACTIONS = ['jump', 'slide'] as const;

export function NovaHero({ room, heroY, hudBottom }: Props) {
  const window = useRunWindow();
  const intro = useRunnerIntro(room.preRoll.count);
  const action = useBoard(room, laneAction);
  const runFps = useBoard(room, (state) => runCadenceFps(16, 30, speedShare(state), speedMultiplierOf(state), 36));
  const size = backHeroSize(window, 0.44, 188);
  const bottom = 0.2 * window.height;
  const headTop = window.height - bottom - size;
  const lifted = useAnimatedStyle(() => {
    const y = heroY.get();
    return { transform: [{ translateY: y < 0 ? y * jumpFit(headTop, hudBottom.get(), RISE) : y }] };
  });
  return (
    <BackHero
      action={action}
      actions={ACTIONS}
      bottom={bottom}
      character="nova"
      intro={intro}
      jumpAirtimeS={JUMP_AIRTIME_S}
      playing={room.isPlaying}
      runFps={runFps}
      size={size}
      style={lifted}
    />
  );
}
