import { useRef } from 'react';

import type { AppThemeColors } from '@/kit/theme/themes';
import { useAppTheme } from '@/kit/theme/useAppTheme';

import type { JuiceOverlayHandle } from './JuiceOverlay';
import { useScreenShake } from './useScreenShake';

/** What a move's effects are made with; a plain function takes it and needs no hook. */
export type BoardEffects = {
  readonly juice: { readonly current: JuiceOverlayHandle | null };
  readonly shake: ReturnType<typeof useScreenShake>['shake'];
  readonly colors: AppThemeColors;
};

/** A board's overlay and its shake: the view around the board wears `shakeStyle` and holds `<JuiceOverlay ref={juiceRef} />`. */
export function useBoardEffects() {
  const { colors } = useAppTheme();
  const juiceRef = useRef<JuiceOverlayHandle>(null);
  const { shake, style } = useScreenShake();
  const effects: BoardEffects = { juice: juiceRef, shake, colors };
  return { effects, juiceRef, shakeStyle: style };
}
