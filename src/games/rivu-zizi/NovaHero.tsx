import { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';

import { BackHero, backHeroSize, laneAction } from '@/games/runner-kit/hero/BackHero';
import { useRunnerIntro } from '@/games/runner-kit/hero/useRunnerIntro';
import { runCadenceFps } from '@/games/runner-kit/motion';
import { useRunWindow } from '@/games/runner-kit/screen/useRunWindow';
import { type Room, useBoard } from '@/play/attempt/useGameRoom';

import { JUMP_AIRTIME_S, type NovaRushState, speedMultiplierOf } from './engine';
import { speedShare } from './speedShare';

type Props = { readonly room: Room<NovaRushState>; readonly heroY: SharedValue<number> };

const ACTIONS = ['jump', 'slide'] as const;

export function NovaHero({ room, heroY }: Props) {
  const window = useRunWindow();
  const intro = useRunnerIntro(room.preRoll.count);
  const action = useBoard(room, laneAction);
  const runFps = useBoard(room, (state) => runCadenceFps(16, 30, speedShare(state), speedMultiplierOf(state), 36));
  const lifted = useAnimatedStyle(() => ({ transform: [{ translateY: heroY.get() }] }));
  return (
    <BackHero
      action={action}
      actions={ACTIONS}
      bottom={0.2 * window.height}
      character="nova"
      intro={intro}
      jumpAirtimeS={JUMP_AIRTIME_S}
      playing={room.isPlaying}
      runFps={runFps}
      size={backHeroSize(window, 0.44, 188)}
      style={lifted}
    />
  );
}
