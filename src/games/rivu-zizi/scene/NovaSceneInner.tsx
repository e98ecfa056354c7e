import type { NovaRushState } from '@/games/rivu-zizi/engine';
import type { Decals } from '@/games/rivu-zizi/renderProfiles';
import { StagedScene } from '@/games/runner-kit/scene/StagedScene';

import { createNovaStage } from './novaStage';

type Props = {
  /** Called once per frame. */
  readonly getState: () => NovaRushState;
  readonly hideRunner?: boolean;
  readonly decals?: Decals;
};

/** The ribbon and what comes along it, inside a canvas. The sky is the screen's backdrop. */
export function NovaSceneInner({ getState, hideRunner = false, decals = 'opaque' }: Props) {
  return (
    <StagedScene
      build={() => createNovaStage(decals, hideRunner)}
      getState={getState}
      key={`${decals}|${hideRunner}`}
    />
  );
}
