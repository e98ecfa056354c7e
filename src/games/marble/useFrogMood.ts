import { useEffect, useState } from 'react';

import { createListeners } from '@/core/listeners';

import type { DezaPose } from './Deza';

export type FrogMood = ReturnType<typeof createFrogMood>;

/** Whether the frog aims, and the pose that it holds after an event. It changes several times a shot, so it lives outside the screen's state. */
export function useFrogMood(): FrogMood {
  const [mood] = useState(createFrogMood);
  useEffect(() => mood.stop, [mood]);
  return mood;
}

function createFrogMood() {
  const listeners = createListeners();
  let isAiming = false;
  let heldPose: DezaPose | null = null;
  let timer: ReturnType<typeof setTimeout> | undefined;

  function hold(pose: DezaPose | null): void {
    heldPose = pose;
    listeners.tell();
  }

  return {
    subscribe: listeners.add,
    isAiming: () => isAiming,
    pose: (isInDanger: boolean): DezaPose => heldPose ?? (isInDanger ? 'oops' : isAiming ? 'aim' : 'idle'),
    setAiming(next: boolean): void {
      isAiming = next;
      listeners.tell();
    },
    /** A new pose replaces the held one and its timer. */
    holdPose(pose: DezaPose, ms: number): void {
      clearTimeout(timer);
      timer = setTimeout(() => hold(null), ms);
      hold(pose);
    },
    stop: () => clearTimeout(timer),
  };
}
