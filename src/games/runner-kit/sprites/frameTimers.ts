import { useEffect, useEffectEvent, useState } from 'react';
import { type SharedValue, useSharedValue } from 'react-native-reanimated';

const ACTION_FPS = 14;
const SLOWEST_JUMP_FPS = 4;
const HELD_SLIDE_FRAME = 3;

/**
 * The index of the frame to show in a looping strip; 0 while it is off. A new rate does not restart it. It moves
 * without a render, because a run takes up to 36 steps a second; `onStep` is told of each.
 */
export function useRunFrame(
  count: number,
  fps: number,
  on: boolean,
  onStep?: (index: number) => void,
): SharedValue<number> {
  const frame = useSharedValue(0);
  const runs = on && count > 1;
  const rate = useEffectEvent(() => fps);
  const show = useEffectEvent((index: number) => {
    frame.set(index);
    onStep?.(index);
  });
  useEffect(() => {
    if (!runs) return undefined;
    let index = 0;
    const stop = stepFrames(
      () => rate(),
      (steps) => {
        index = (index + steps) % count;
        show(index);
      },
    );
    return () => {
      stop();
      show(0);
    };
  }, [runs, count]);
  return frame;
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
