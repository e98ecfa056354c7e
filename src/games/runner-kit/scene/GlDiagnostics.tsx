import { useFrame } from '@react-three/fiber';
import { useRef, useState } from 'react';

export type GlDiagnosticsReport = {
  /** Time from mounting to the first frame. */
  readonly firstFrameMs: number | null;
  readonly fps: number;
  /** Draw calls and triangles of the last frame. */
  readonly calls: number;
  readonly triangles: number;
  readonly width: number;
  readonly height: number;
  readonly dpr: number;
  readonly frameloop: string;
  readonly near: number;
  readonly far: number;
};

const REPORT_EVERY_MS = 1000;

/** Inside a canvas: draws nothing, and reports once a second for as long as frames come. */
export function GlDiagnostics({ onReport }: { readonly onReport: (report: GlDiagnosticsReport) => void }): null {
  const [mountedAt] = useState(() => performance.now());
  const tally = useRef({ firstFrameMs: null as number | null, since: mountedAt, frames: 0 });
  useFrame(({ gl, size, viewport, frameloop, camera }) => {
    const now = performance.now();
    const counted = tally.current;
    if (counted.firstFrameMs === null) counted.firstFrameMs = now - mountedAt;
    counted.frames += 1;
    if (now - counted.since < REPORT_EVERY_MS) return;
    onReport({
      firstFrameMs: counted.firstFrameMs,
      fps: Math.round((counted.frames * 1000) / (now - counted.since)),
      calls: gl.info.render.calls,
      triangles: gl.info.render.triangles,
      width: Math.round(size.width),
      height: Math.round(size.height),
      dpr: Math.round(viewport.dpr * 100) / 100,
      frameloop,
      near: camera.near,
      far: camera.far,
    });
    counted.frames = 0;
    counted.since = now;
  });
  return null;
}
