import { useEffect, useState } from 'react';
import { useWindowDimensions } from 'react-native';

import { isLandscape, lockOrientation, subscribeOrientation, unlockOrientation } from '@/platform/orientation';

import { useHasLasted } from './useHasLasted';

export type OrientationWish = 'landscape' | 'portrait' | undefined;

/** How long the phone must stay upright before the prompt shows. */
const ROTATE_SETTLE_MS = 700;
/** Some phones report their old orientation right after a lock, so it is read again after this long. */
const READ_AGAIN_MS = 1200;

/** Locks the orientation that the game wants, and says whether to ask the player to turn the phone. */
export function useRoomOrientation(wish: OrientationWish) {
  const { width, height } = useWindowDimensions();
  const [isWide, setWide] = useState<boolean | null>(null);
  const [isDismissed, setDismissed] = useState(false);
  const wantsLandscape = wish === 'landscape';

  useEffect(() => {
    if (!wish) {
      void unlockOrientation();
      return undefined;
    }
    void lockOrientation(wish);
    return () => void unlockOrientation();
  }, [wish]);

  useEffect(() => {
    if (!wantsLandscape) return undefined;
    let isOpen = true;
    const read = async () => {
      const answer = await isLandscape();
      if (isOpen && answer !== null) setWide(answer);
    };
    void read();
    const timer = setTimeout(read, READ_AGAIN_MS);
    const stop = subscribeOrientation(setWide);
    return () => {
      isOpen = false;
      clearTimeout(timer);
      stop();
    };
  }, [wantsLandscape]);

  const isUpright = isWide !== true && height > width;
  const isPrompted = useHasLasted(wantsLandscape && isUpright, ROTATE_SETTLE_MS) && !isDismissed;
  return { isPrompted, dismissPrompt: () => setDismissed(true) };
}
