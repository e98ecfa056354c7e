import { Canvas, type CanvasProps } from '@react-three/fiber';
import type { ReactNode } from 'react';
import { View } from 'react-native';

import { pixelRatio } from '@/platform/windowSize';

import { GL_CANVAS_GL, GlFrameloop, GlSurfaceRepair, useGlCanvasSurface } from './glCanvas';

type Props = {
  readonly camera: CanvasProps['camera'];
  /** False draws only on demand: the screen has no focus, or the app is in the background. */
  readonly active: boolean;
  /** The scene. */
  readonly children: ReactNode;
};

/** Without this a browser measures the scaled box, and the picture is scaled twice. */
const UNSCALED_SIZE = { offsetSize: true };

/** The 3D canvas of a game: it fills its parent, at the pixel ratio that the device can take, and takes no touches. */
export function GameCanvas({ camera, active, children }: Props) {
  const { style, onCreated } = useGlCanvasSurface();
  return (
    <View pointerEvents="none" style={style}>
      {/* Without `dpr` a browser's canvas stops at ratio 2, on top of the cap that the magnified view already applies. */}
      <Canvas camera={camera} dpr={pixelRatio()} gl={GL_CANVAS_GL} onCreated={onCreated} resize={UNSCALED_SIZE}>
        <GlSurfaceRepair />
        <GlFrameloop active={active} />
        {children}
      </Canvas>
    </View>
  );
}
