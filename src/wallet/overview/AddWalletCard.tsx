import { StyleSheet } from 'react-native';

import { CURRENCY_NAMES } from '@/core/money/currencies';
import { AppText } from '@/kit/controls/AppText';
import { Card } from '@/kit/controls/Card';
import { IconBadge } from '@/kit/controls/IconBadge';
import { space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { WALLET_CARD_RADIUS } from '@/wallet/WalletCardSurface';

type Props = {
  /** The currencies that the player could still add. */
  readonly missing: readonly string[];
  readonly onPress: () => void;
};

/** The last card of the carousel. */
export function AddWalletCard({ missing, onPress }: Props) {
  const { colors } = useAppTheme();
  const only = missing.length === 1 ? missing[0] : undefined;
  return (
    <Card
      label="Add another wallet"
      onPress={onPress}
      padding={space.xl}
      style={[styles.card, { borderColor: colors.primarySurfaceBorder }]}
    >
      <IconBadge icon="add" size={52} round />
      <AppText variant="heading" center>
        {only ? `Add a ${only} wallet` : 'Add another wallet'}
      </AppText>
      <AppText size={13} muted center>
        {only
          ? `Hold ${CURRENCY_NAMES[only] ?? only} alongside your other wallet and join tournaments priced in ${only}.`
          : 'Hold naira and cedis side by side and join tournaments in either currency.'}
      </AppText>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: WALLET_CARD_RADIUS,
    borderStyle: 'dashed',
    borderWidth: 1.5,
  },
});
