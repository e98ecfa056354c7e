import { useEffect, useState } from 'react';

import type { DezaPose } from './Deza';

/** A pose that the frog holds for a while after an event; a new one replaces it and its timer. */
export function useHeldPose() {
  const [held, setHeld] = useState<{ readonly pose: DezaPose; readonly ms: number } | null>(null);
  useEffect(() => {
    if (!held) return undefined;
    const timer = setTimeout(() => setHeld(null), held.ms);
    return () => clearTimeout(timer);
  }, [held]);
  return { heldPose: held?.pose ?? null, holdPose: (pose: DezaPose, ms: number) => setHeld({ pose, ms }) };
}
