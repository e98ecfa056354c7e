import { useEffect, useRef, useState } from 'react';
import { useReducedMotion } from 'react-native-reanimated';

/** In this time about two thirds of the way to the target are done. */
const EASE_MS = 120;
const MAX_FRAME_MS = 100;
/** Digits that change more often can't be read, and each change is a drawing that the game's own has to wait for. */
const SHOW_EVERY_MS = 110;

/** A whole number that rolls up to its target; a target below it is shown at once. */
export function useRollingNumber(target: number): number {
  const isStill = useReducedMotion();
  const value = useRef(target);
  const [shown, setShown] = useState(target);
  useEffect(() => {
    let last = performance.now();
    let shownAt = last;
    let frame = 0;
    const roll = (at: number) => {
      value.current = isStill ? target : approach(value.current, target, at - last);
      last = at;
      if (value.current === target || at - shownAt >= SHOW_EVERY_MS) {
        shownAt = at;
        setShown(Math.round(value.current));
      }
      if (value.current !== target) frame = requestAnimationFrame(roll);
    };
    if (value.current !== target) frame = requestAnimationFrame(roll);
    return () => cancelAnimationFrame(frame);
  }, [target, isStill]);
  return shown;
}

export function approach(value: number, target: number, frameMs: number): number {
  const gap = target - value;
  if (gap < 1) return target;
  return value + gap * (1 - Math.exp(-Math.min(MAX_FRAME_MS, Math.max(0, frameMs)) / EASE_MS));
}
