import { useEffect, useState } from 'react';

/** How long the phone must stay upright before the prompt shows. */
const ROTATE_SETTLE_MS = 700;

/** True when a landscape game has been in portrait for `ROTATE_SETTLE_MS`. */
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
