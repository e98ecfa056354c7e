import { useEffect, useState } from 'react';

/** A phone that is being turned gets this long before it is asked for. */
const ROTATE_SETTLE_MS = 700;

/** True while a landscape game sees an upright phone that stays so. */
export function useRotatePrompt(wantsLandscape: boolean, isPortrait: boolean): boolean {
  const isWanted = wantsLandscape && isPortrait;
  const [isShown, setShown] = useState(false);
  useEffect(() => {
    if (!isWanted) return undefined;
    const timer = setTimeout(() => setShown(true), ROTATE_SETTLE_MS);
    return () => {
      clearTimeout(timer);
      setShown(false);
    };
  }, [isWanted]);
  return isWanted && isShown;
}
