import { space } from '@/kit/theme/tokens';
import { useIsLowWindow } from '@/kit/theme/useIsLowWindow';
import { useIsTurned } from '@/kit/theme/useIsTurned';

/**
 * How a deposit and a withdrawal stand on their `Screen`, so that a small phone shows the amount and its keypad whole. A
 * turned phone has room for the keypad only beside the amount, in the footer.
 */
export function useAmountFormLayout() {
  const isLow = useIsLowWindow();
  const gap = isLow ? space.xs : space.sm;
  return {
    gap,
    isLow,
    isFooterBeside: useIsTurned(),
    buttonSize: isLow ? 'medium' : 'large',
    contentStyle: { gap, paddingTop: isLow ? 0 : space.sm, paddingBottom: 0 },
    footerStyle: isLow && { gap, paddingVertical: space.xs },
  } as const;
}
