import { useEffect, useState, useSyncExternalStore } from 'react';
import { useReducedMotion } from 'react-native-reanimated';

import { createListeners } from '@/core/listeners';

import type { LiveNumber } from './liveNumber';

/** The easing's time constant: about two thirds of the gap are closed in this time. */
const EASE_MS = 120;
const MAX_FRAME_MS = 100;
const FIRST_FRAME_MS = 16;
/** The shortest time between two beats. Faster digits can't be read, and their renders would delay the game's. */
const BEAT_MS = 95;
/** How much later a beat comes by itself: until then the next refresh of the HUD brings it, in one render with its own. */
const GRACE_MS = 16;

/**
 * A whole number that rolls up to its target; a target below it is shown at once.
 * A live target may change in every frame: the caller renders only when the shown number changes.
 */
export function useRollingNumber(target: number | LiveNumber): number {
  const isStill = useReducedMotion();
  const [roller] = useState(() => createRoller(typeof target === 'number' ? target : target.read()));
  useEffect(() => {
    if (typeof target === 'number') return roller.aim(target, isStill);
    const follow = () => roller.aim(target.read(), isStill);
    follow();
    return target.subscribe(follow);
  }, [roller, target, isStill]);
  useEffect(() => roller.stop, [roller]);
  return useSyncExternalStore(roller.subscribe, roller.shown);
}

type Roller = ReturnType<typeof createRoller>;

/** All numbers that lag behind their targets. They share one frame loop and change on the same beat, in one render. */
const rolling = new Set<Roller>();
let frame: number | null = null;
/** 0 while nothing rolls: the first frame of a roll has no time before it. */
let frameAt = 0;
let beatAt = 0;

function roll(at: number): void {
  const frameMs = frameAt === 0 ? FIRST_FRAME_MS : Math.min(MAX_FRAME_MS, Math.max(0, at - frameAt));
  frameAt = at;
  for (const roller of rolling) roller.move(frameMs);
  beatAfter(BEAT_MS + GRACE_MS);
  if (rolling.size > 0) frame = requestAnimationFrame(roll);
  else rest();
}

function rest(): void {
  if (frame !== null) cancelAnimationFrame(frame);
  frame = null;
  frameAt = 0;
}

function beatAfter(ms: number): void {
  if (frameAt - beatAt < ms) return;
  beatAt = frameAt;
  for (const roller of rolling) if (roller.show()) rolling.delete(roller);
}

function createRoller(start: number) {
  const listeners = createListeners();
  let shown = start;
  let value = start;
  let target = start;
  let jumps = false;

  const roller = {
    subscribe: listeners.add,
    shown: () => shown,
    aim(next: number, isStill: boolean): void {
      target = next;
      jumps = isStill;
      if (value === target && value === shown) return;
      rolling.add(roller);
      frame ??= requestAnimationFrame(roll);
      beatAfter(BEAT_MS);
    },
    move(frameMs: number): void {
      value = jumps ? target : approach(value, target, frameMs);
      if (value < shown) roller.show();
    },
    /** Shows the value as it is, and says whether it has arrived. */
    show(): boolean {
      const next = Math.round(value);
      if (next !== shown) {
        shown = next;
        listeners.tell();
      }
      return value === target;
    },
    stop(): void {
      rolling.delete(roller);
      if (rolling.size === 0) rest();
    },
  };
  return roller;
}

function approach(value: number, target: number, frameMs: number): number {
  const gap = target - value;
  if (gap < 1) return target;
  return value + gap * (1 - Math.exp(-frameMs / EASE_MS));
}
