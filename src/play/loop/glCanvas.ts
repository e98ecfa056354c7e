import { type RootState, useFrame, useThree } from '@react-three/fiber';
import { useEffect, useRef, useState } from 'react';
import type { ViewStyle } from 'react-native';

import { isPhysicalDevice } from '@/platform/deviceFacts';
import { pixelRatio } from '@/platform/windowSize';
import { currentSettings } from '@/play/art/graphicsTier';

export const GL_CANVAS_GL = { alpha: true, antialias: false } as const;

/** For this many frames after a new context or size, the renderer's cached GL state is reset. */
const REPAIR_FRAMES = 45;

/** Prepares a new renderer for what the phone's GL context lacks or does slowly. */
function configureGlCanvas({ gl }: Pick<RootState, 'gl'>): void {
  try {
    // Shader error checks stall the first use of each shader.
    if (gl.debug) gl.debug.checkShaderErrors = false;
    // `resetState` reads the size from here. Without it, it throws half way and leaves the depth test and culling off.
    const context = gl.getContext();
    if (!context.canvas) Object.assign(context, { canvas: gl.domElement });
  } catch {}
}

/** The factor by which the canvas is scaled up, so that it renders at no more than the tier's pixel ratio. */
function glSurfaceScale(): number {
  try {
    const cap = isPhysicalDevice() ? Math.min(2, currentSettings().glDprCap) : 1;
    return Math.max(1, pixelRatio() / cap);
  } catch {
    return 1;
  }
}

/** The style of the view around a 3D canvas, and the canvas's `onCreated` handler. */
export function useGlCanvasSurface() {
  const [scale] = useState(glSurfaceScale);
  const [style, setStyle] = useState(() => surfaceStyle(scale));
  return {
    style,
    onCreated(state: RootState): void {
      configureGlCanvas(state);
      // A new GL context gets the right size only after another layout, which a new style object forces.
      setStyle(surfaceStyle(scale));
    },
  };
}

/** Render inside a canvas. Resets the renderer's GL state after the context or the size has changed. */
export function GlSurfaceRepair(): null {
  const seen = useRef({ context: null as unknown, width: 0, height: 0, framesLeft: REPAIR_FRAMES });
  useFrame(({ gl, size }) => {
    const last = seen.current;
    const width = size?.width ?? 0;
    const height = size?.height ?? 0;
    const isResized = width !== last.width || height !== last.height;
    try {
      const context = gl.getContext();
      if (isResized) seen.current = { context, width, height, framesLeft: REPAIR_FRAMES };
      if (context !== last.context) {
        seen.current = { context, width, height, framesLeft: REPAIR_FRAMES };
      }
      if (seen.current.framesLeft === 0) return;
      seen.current.framesLeft -= 1;
      gl.resetState();
    } catch {}
  });
  return null;
}

/** Render inside a canvas. Draws continuously while `active`, and only on demand otherwise. */
export function GlFrameloop({ active }: { readonly active: boolean }): null {
  const setFrameloop = useThree((state) => state.setFrameloop);
  const invalidate = useThree((state) => state.invalidate);
  useEffect(() => {
    setFrameloop(active ? 'always' : 'demand');
    if (active) invalidate();
  }, [active, setFrameloop, invalidate]);
  return null;
}

function surfaceStyle(scale: number): ViewStyle {
  if (scale === 1) return { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 };
  const inset = `${50 * (1 - 1 / scale)}%` as const;
  return { position: 'absolute', top: inset, right: inset, bottom: inset, left: inset, transform: [{ scale }] };
}
