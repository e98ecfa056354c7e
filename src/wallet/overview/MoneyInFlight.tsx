import { StyleSheet, View } from 'react-native';

import type { Wallet } from '@/core/money/walletSlice';
import { AppText } from '@/kit/controls/AppText';
import { Icon, type IconName } from '@/kit/controls/Icon';
import { Row } from '@/kit/controls/Row';
import { radius, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';

type Line = { readonly icon: IconName; readonly label: string; readonly amount: number; readonly why?: string };

type Props = { readonly wallet: Wallet; readonly amountText: (minor: number) => string };

/** The money of a wallet that is not part of its balance right now. */
export function MoneyInFlight({ wallet, amountText }: Props) {
  const { colors } = useAppTheme();
  const lines = linesOf(wallet).filter(({ amount }) => amount > 0);
  if (lines.length === 0) return null;

  return (
    <View style={[styles.box, { backgroundColor: colors.walletCardChip }]}>
      {lines.map(({ icon, label, amount, why }) => (
        <View key={label} style={styles.line}>
          <Row>
            <Icon name={icon} size={16} color="walletCardLabelStrong" />
            <AppText variant="label" color="walletCardText" style={styles.label}>
              {label}
            </AppText>
            <AppText variant="label" weight="semiBold" color="walletCardText" tabular>
              {amountText(amount)}
            </AppText>
          </Row>
          {why ? (
            <AppText size={11} color="walletCardTextSecondary">
              {why}
            </AppText>
          ) : null}
        </View>
      ))}
    </View>
  );
}

function linesOf(wallet: Wallet): Line[] {
  return [
    {
      icon: 'paper-plane-outline',
      label: 'On its way to your bank',
      amount: wallet.on_its_way ?? wallet.pending_balance ?? 0,
    },
    {
      icon: 'pause-circle-outline',
      label: 'On hold',
      amount: wallet.on_hold ?? 0,
      why: 'Safe in your wallet while your bank confirms. It cannot be used or withdrawn meanwhile, and it returns to your balance if the bank does not confirm.',
    },
    {
      icon: 'alert-circle-outline',
      label: 'Owed to Brevanto',
      amount: wallet.owed ?? 0,
      why: 'A withdrawal reached your bank after it had been returned to your wallet. It is taken from your next winnings and deposits, and withdrawals are paused until it is cleared.',
    },
  ];
}

const styles = StyleSheet.create({
  box: { gap: space.sm, padding: space.md, borderRadius: radius.control },
  line: { gap: space.xs },
  label: { flex: 1 },
});
