import { space } from '@/kit/theme/tokens';
import { useIsLowWindow } from '@/kit/theme/useIsLowWindow';

/** How a deposit and a withdrawal stand on their `Screen`, so that a small phone shows the amount and its keypad whole. */
export function useAmountFormLayout() {
  const isLow = useIsLowWindow();
  const gap = isLow ? space.xs : space.sm;
  return {
    gap,
    isLow,
    buttonSize: isLow ? 'medium' : 'large',
    contentStyle: { gap, paddingTop: isLow ? 0 : space.sm, paddingBottom: 0 },
    footerStyle: isLow && { gap, paddingVertical: space.xs },
  } as const;
}
