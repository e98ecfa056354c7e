import { AppText } from '@/kit/controls/AppText';
import { Row } from '@/kit/controls/Row';
import { space } from '@/kit/theme/tokens';

/** "₦3,080 prize pool so far", with the amount as the card's largest text. Below a long amount the words start a line. */
export function PoolSoFar({ amount, size }: { readonly amount: string; readonly size: number }) {
  return (
    <Row wrap align="baseline" style={{ columnGap: space.sm, rowGap: 0 }}>
      <AppText variant="display" size={size} color="ctaText" tabular>
        {amount}
      </AppText>
      <AppText variant="label">prize pool so far</AppText>
    </Row>
  );
}
