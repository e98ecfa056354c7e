import { useFrame, useThree } from '@react-three/fiber';
import { useEffect, useState } from 'react';
import { type Fog, type Object3D, PerspectiveCamera } from 'three';

/** A scene whose meshes are all made at once and only moved afterwards. It needs no GL, so tests can step it. */
export type Stage<State> = {
  readonly root: Object3D;
  readonly fog: Fog;
  /** `dt` and `t` are seconds: of this frame, and since the canvas began. */
  frame(state: State, camera: PerspectiveCamera, dt: number, t: number): void;
  dispose(): void;
};

type Props<State> = {
  /** Called once; a new `key` builds the stage again. */
  readonly build: () => Stage<State>;
  readonly getState: () => State;
};

/** The longest time step used for easing, so that a slow frame causes no jump. */
const MAX_FRAME_S = 0.05;

/** Inside a canvas: shows a stage, steps it with the live state on every frame, and frees it on leaving. */
export function StagedScene<State>({ build, getState }: Props<State>) {
  const [stage] = useState(build);
  useEffect(() => stage.dispose, [stage]);
  // Compile all shaders up front. Otherwise an obstacle's shader would stall the run when it first comes into view.
  const getCanvas = useThree((canvas) => canvas.get);
  useEffect(() => {
    const { gl, scene, camera } = getCanvas();
    gl.compile(scene, camera);
  }, [getCanvas]);
  useFrame(({ camera, clock }, seconds) => {
    if (camera instanceof PerspectiveCamera) {
      stage.frame(getState(), camera, Math.min(MAX_FRAME_S, seconds), clock.elapsedTime);
    }
  });
  return (
    <>
      <primitive attach="fog" object={stage.fog} />
      <primitive object={stage.root} />
    </>
  );
}
