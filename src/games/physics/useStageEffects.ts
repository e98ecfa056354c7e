import { useRef } from 'react';

import type { JuiceOverlayHandle } from '@/play/kit/JuiceOverlay';
import { useScreenShake } from '@/play/kit/useScreenShake';

export type StageEffects = Pick<JuiceOverlayHandle, 'burst' | 'float' | 'lottie'> & {
  shake(level: 'light' | 'medium' | 'heavy'): void;
};

/** A stage's effects layer and shake as plain functions, with the ref and the style that the stage must wear. */
export function useStageEffects() {
  const juiceRef = useRef<JuiceOverlayHandle>(null);
  const { shake, style } = useScreenShake();
  const effects: StageEffects = {
    shake,
    burst: (...args) => juiceRef.current?.burst(...args),
    float: (...args) => juiceRef.current?.float(...args),
    lottie: (...args) => juiceRef.current?.lottie(...args),
  };
  return { effects, juiceRef, shakeStyle: style };
}
