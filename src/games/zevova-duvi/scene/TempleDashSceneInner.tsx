import { StagedScene } from '@/games/runner-kit/scene/StagedScene';
import type { TempleDashState } from '@/games/zevova-duvi/engine';

import { createTempleStage, type TempleStageOptions } from './templeStage';

/** The options are read when the scene is built. */
type Props = TempleStageOptions & {
  /** Called once per frame. */
  readonly getState: () => TempleDashState;
};

/** The corridors and what stands in them, inside a canvas. The sky is the screen's backdrop. */
export function TempleDashSceneInner({ getState, ...options }: Props) {
  const figures = `${options.hideRunner}|${options.hideGuardian}`;
  return <StagedScene build={() => createTempleStage(options)} getState={getState} key={figures} />;
}
