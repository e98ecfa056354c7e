/*
 * Shows a character running, acting or facing the camera, with dust under its feet. While it plays
 * with no action, a run clock picks the strip's step and kicks the dust on landing frames; an
 * action takes its frame from a second clock instead. The resulting pose goes to RunnerSprite,
 * together with the frame families to warm and a drawn figure as fallback. That figure has its own
 * clock, since its run has four steps.
 */
import { type ComponentProps, useRef, useState } from 'react';

import { isFootfall } from '@/games/runner-kit/motion';
import { actionFpsFor, heldActionFrame, useActionSequence, useRunFrame } from '@/games/runner-kit/sprites/frameTimers';
import { type MovingStyle, RunnerSprite } from '@/games/runner-kit/sprites/RunnerSprite';
import { RUNNER_ACTION_FRAMES, RUNNER_ART_READY, RUNNER_RUN_FRAMES, runnerFrameIds } from '@/play/art/runnerFrames';

import { type Character, type CodePose, CodeRunner, type RunnerView } from './CodeRunner';
import { FootDust, type FootDustHandle } from './FootDust';

export type HeroAction = 'jump' | 'slide' | 'fall' | 'stumble';

type Props = {
  readonly character: Character;
  /** The strips to load before they are needed. */
  readonly actions: readonly HeroAction[];
  /** Null while running. */
  readonly action: HeroAction | null;
  readonly runFps: number;
  readonly jumpAirtimeS: number;
  readonly playing: boolean;
  /** Shows the still that faces the camera. */
  readonly front?: boolean;
  /**
   * Here it only stops the dust; the fall itself comes from `action`.
   */
  readonly isOver: boolean;
  /** The pose of the drawn figure that replaces missing pictures. */
  readonly codePose: CodePose;
  readonly view: RunnerView;
  readonly width: number;
  readonly height: number;
  /** Moves the figure; the dust stays on the ground. */
  readonly style?: MovingStyle;
};

/**
 * A stumble has no drawn pose of its own, so it uses the run stances.
 */
const CODE_POSES = { jump: 'jump', slide: 'slide', fall: 'crash', stumble: 'run' } as const;
const CODE_RUN_STEPS = 4;

export function codePoseFor(action: HeroAction | null): CodePose {
  return action === null ? 'run' : CODE_POSES[action];
}

/** The animated character, and the dust under its feet. */
export function RunnerHero(props: Props) {
  const { character, actions, action, runFps, jumpAirtimeS, playing, front = false, isOver } = props;
  const { codePose, view, width, height, style } = props;
  const runFamily = `${character}-run`;
  const runIds = runnerFrameIds(runFamily, RUNNER_RUN_FRAMES);
  const runFrames = runIds.length;
  const isRunning = playing && action === null;
  const raisesDust = isRunning && !front && !isOver;
  const dust = useRef<FootDustHandle>(null);
  // The clock reports an index, but footfalls are listed by frame id, so `runIds` translates
  // first. A family without a list, such as the golem's, raises no dust.
  const runStep = useRunFrame(runFrames, runFps, isRunning, (index) => {
    if (raisesDust && isFootfall(runFamily, runIds[index])) dust.current?.kick();
  });
  const actionIndex = useActionSequence(
    action,
    RUNNER_ACTION_FRAMES,
    actionFpsFor(action, RUNNER_ACTION_FRAMES, jumpAirtimeS),
    heldActionFrame(character, action),
  );

  // Action frames are numbered from 1, so index 0 of nova's jump gives `nova-jump-1`. A run keeps
  // its first frame's name as the pose and moves through `step`.
  const moving = action
    ? { pose: `${character}-${action}-${actionIndex + 1}`, frames: RUNNER_ACTION_FRAMES }
    : { pose: `${runFamily}-${runIds[0]}`, frames: runFrames, step: runStep };
  // The dust comes first so that the character is drawn over it.
  return (
    <>
      <FootDust
        ref={dust}
        size={width}
        style={view === 'back' && { left: '50%', marginLeft: -width / 2 }}
        view={view}
      />
      <RunnerSprite
        {...(front ? { pose: `${character}-hero`, frames: 1 } : moving)}
        fallback={<DrawnFigure character={character} fps={runFps} isRunning={isRunning} pose={codePose} view={view} />}
        height={height}
        style={style}
        usePng={RUNNER_ART_READY}
        warmFamilies={[
          { family: runFamily, frames: runFrames },
          ...actions.map((name) => ({ family: `${character}-${name}`, frames: RUNNER_ACTION_FRAMES })),
        ]}
        width={width}
      />
    </>
  );
}

type FigureProps = Pick<ComponentProps<typeof CodeRunner>, 'character' | 'pose' | 'view'> & {
  readonly fps: number;
  readonly isRunning: boolean;
};

function DrawnFigure({ fps, isRunning, ...figure }: FigureProps) {
  // Kept here, so a step of this clock needs no render of `RunnerHero`.
  const [frame, setFrame] = useState(0);
  useRunFrame(CODE_RUN_STEPS, fps, isRunning && figure.pose === 'run', setFrame);
  return <CodeRunner {...figure} frame={frame} />;
}
