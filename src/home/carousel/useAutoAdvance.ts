import { useState } from 'react';

import { isPageScrolling } from '@/home/sections/pageScroll';
import { useWhileFocused } from '@/kit/data/useWhileFocused';

/** A finger on the carousel, or one that has just left it. Each touch is a new record, which restarts the pause. */
type Touch = { readonly isDown: boolean };

const ADVANCE_MS = 5000;
const RESUME_MS = 4000;

/** Calls `advance` at intervals, except while the player touches the carousel or scrolls the page. */
export function useAutoAdvance(advance: () => void, isOn: boolean) {
  const [touch, setTouch] = useState<Touch | null>(null);

  useWhileFocused(() => {
    if (!isOn || touch?.isDown) return undefined;
    if (touch) {
      const pause = setTimeout(() => setTouch(null), RESUME_MS);
      return () => clearTimeout(pause);
    }
    const timer = setInterval(() => isPageScrolling() || advance(), ADVANCE_MS);
    return () => clearInterval(timer);
  }, [advance, isOn, touch]);

  return { hold: () => setTouch({ isDown: true }), scheduleAutoScrollResume: () => setTouch({ isDown: false }) };
}
