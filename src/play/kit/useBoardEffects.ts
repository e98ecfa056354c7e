import { useRef } from 'react';

import type { AppThemeColors } from '@/kit/theme/themes';
import { useAppTheme } from '@/kit/theme/useAppTheme';

import type { JuiceOverlayHandle } from './JuiceOverlay';
import { useScreenShake } from './useScreenShake';

/** What plain functions need to play a move's effects, without calling hooks. */
export type BoardEffects = {
  readonly juice: { readonly current: JuiceOverlayHandle | null };
  readonly shake: ReturnType<typeof useScreenShake>['shake'];
  readonly colors: AppThemeColors;
};

/**
 * Sets up a board's effects. Give the view around the board `shakeStyle`, and put `<JuiceOverlay ref={juiceRef} />` in
 * it.
 */
export function useBoardEffects() {
  const { colors } = useAppTheme();
  const juiceRef = useRef<JuiceOverlayHandle>(null);
  const { shake, style } = useScreenShake();
  const effects: BoardEffects = { juice: juiceRef, shake, colors };
  return { effects, juiceRef, shakeStyle: style };
}
