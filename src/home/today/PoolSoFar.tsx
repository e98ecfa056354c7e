import { AppText } from '@/kit/controls/AppText';

/** "₦3,080 prize pool so far", with the amount as the card's largest text. */
export function PoolSoFar({ amount, size }: { readonly amount: string; readonly size: number }) {
  return (
    <AppText variant="display" size={size} color="ctaText" tabular>
      {amount}
      <AppText variant="label">{' prize pool so far'}</AppText>
    </AppText>
  );
}
