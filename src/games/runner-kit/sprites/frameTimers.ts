import { useEffect, useEffectEvent, useState } from 'react';

const ACTION_FPS = 14;
const SLOWEST_JUMP_FPS = 4;
const HELD_SLIDE_FRAME = 3;

/** The index of the frame to show in a looping strip; 0 while it is off. A new rate does not restart it. */
export function useRunFrame(count: number, fps: number, on: boolean): number {
  const [index, setIndex] = useState(0);
  const runs = on && count > 1;
  const rate = useEffectEvent(() => fps);
  useEffect(() => {
    if (!runs) return undefined;
    return stepFrames(
      () => rate(),
      (steps) => setIndex((shown) => (shown + steps) % count),
    );
  }, [runs, count]);
  if (!runs && index !== 0) setIndex(0);
  return runs ? index : 0;
}

/** The index of the frame to show in a strip that plays once and stops on `hold`, or on its last frame. */
export function useActionSequence(action: string | null, count: number, fps: number, hold?: number): number {
  const last = action === null ? 0 : Math.max(0, Math.min(count - 1, hold ?? count - 1));
  const sequence = `${action}|${count}|${fps}|${hold}`;
  const [played, setPlayed] = useState({ sequence, index: 0 });
  if (played.sequence !== sequence) setPlayed({ sequence, index: 0 });
  useEffect(() => {
    if (last === 0) return undefined;
    let index = 0;
    const stop = stepFrames(
      () => fps,
      (steps) => {
        index = Math.min(last, index + steps);
        setPlayed({ sequence, index });
        if (index === last) stop();
      },
    );
    return stop;
  }, [sequence, last, fps]);
  return played.sequence === sequence ? played.index : 0;
}

/** A jump's frames are spread over its time in the air. */
export function actionFpsFor(action: string | null, count: number, airtimeS: number): number {
  return action === 'jump' && airtimeS > 0 ? Math.max(SLOWEST_JUMP_FPS, count / airtimeS) : ACTION_FPS;
}

export function heldActionFrame(_character: string, action: string | null): number | undefined {
  return action === 'slide' ? HELD_SLIDE_FRAME : undefined;
}

/** Reports whole animation steps on each display frame and carries the remainder. Returns a function that stops it. */
function stepFrames(fps: () => number, onSteps: (steps: number) => void): () => void {
  let previous: number | null = null;
  let owedMs = 0;
  let request = requestAnimationFrame(function frame(at) {
    request = requestAnimationFrame(frame);
    owedMs += at - (previous ?? at);
    previous = at;
    const stepMs = 1000 / Math.max(1, fps());
    const steps = Math.floor(owedMs / stepMs);
    owedMs -= steps * stepMs;
    if (steps > 0) onSteps(steps);
  });
  return () => cancelAnimationFrame(request);
}
