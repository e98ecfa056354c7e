import { useEffect, useState } from 'react';
import { useReducedMotion } from 'react-native-reanimated';

import type { LiveNumber } from './liveNumber';

/** The easing's time constant: about two thirds of the gap are closed in this time. */
const EASE_MS = 120;
const MAX_FRAME_MS = 100;
/** The shortest time between two renders. Faster digits can't be read, and their renders would delay the game's. */
const SHOW_EVERY_MS = 110;

/**
 * A whole number that rolls up to its target; a target below it is shown at once.
 * A live target may change in every frame: the caller renders only when the shown number changes.
 */
export function useRollingNumber(target: number | LiveNumber): number {
  const isStill = useReducedMotion();
  const [shown, setShown] = useState(() => (typeof target === 'number' ? target : target.read()));
  const [roller] = useState(() => createRoller(shown, setShown));
  useEffect(() => {
    if (typeof target === 'number') return roller.aim(target, isStill);
    const follow = () => roller.aim(target.read(), isStill);
    follow();
    return target.subscribe(follow);
  }, [roller, target, isStill]);
  useEffect(() => roller.stop, [roller]);
  return shown;
}

/** Runs one frame loop while the value lags behind its target. A new target doesn't restart the loop. */
function createRoller(start: number, show: (value: number) => void) {
  let value = start;
  let target = start;
  let jumps = false;
  let frame: number | null = null;
  let previous: number | null = null;
  let shownAt = -Infinity;

  function roll(at: number): void {
    const hasFallen = target < value;
    value = jumps ? target : approach(value, target, at - (previous ?? at - 16));
    const isDue = hasFallen || at - shownAt >= SHOW_EVERY_MS;
    if (isDue) {
      shownAt = at;
      show(Math.round(value));
    }
    const isDone = isDue && value === target;
    previous = isDone ? null : at;
    frame = isDone ? null : requestAnimationFrame(roll);
  }

  return {
    aim(next: number, isStill: boolean): void {
      target = next;
      jumps = isStill;
      if (value !== target) frame ??= requestAnimationFrame(roll);
    },
    stop(): void {
      if (frame !== null) cancelAnimationFrame(frame);
      frame = null;
    },
  };
}

function approach(value: number, target: number, frameMs: number): number {
  const gap = target - value;
  if (gap < 1) return target;
  return value + gap * (1 - Math.exp(-Math.min(MAX_FRAME_MS, Math.max(0, frameMs)) / EASE_MS));
}
