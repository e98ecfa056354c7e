import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Card } from '@/kit/controls/Card';
import { Icon, type IconName } from '@/kit/controls/Icon';
import { Row } from '@/kit/controls/Row';
import { radius, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { useAppStore } from '@/store/hooks';
import { depositHref, HISTORY_HREF, PAYOUT_ACCOUNTS_HREF, withdrawHref } from '@/wallet/walletRoutes';

export function QuickActions({ moneyOutLocked }: { readonly moneyOutLocked: boolean }) {
  const router = useRouter();
  const store = useAppStore();
  // The wallet may have been chosen just before the press, and not be drawn yet.
  const currency = () => store.getState().wallet.activeWallet?.currency ?? null;
  const openPayouts = () => {
    const code = currency();
    router.push({ pathname: PAYOUT_ACCOUNTS_HREF, params: code ? { currency: code } : {} });
  };
  return (
    <Row role="group" aria-label="Quick actions">
      <QuickAction
        icon="arrow-down-circle-outline"
        label="Deposit"
        onPress={() => router.push(depositHref(currency()))}
      />
      {moneyOutLocked ? null : (
        <>
          <QuickAction
            icon="arrow-up-circle-outline"
            label="Withdraw"
            onPress={() => router.push(withdrawHref(currency()))}
          />
          <QuickAction icon="card-outline" label="Payouts" onPress={openPayouts} />
        </>
      )}
      <QuickAction icon="receipt-outline" label="History" onPress={() => router.push(HISTORY_HREF)} />
    </Row>
  );
}

function QuickAction({
  icon,
  label,
  onPress,
}: {
  readonly icon: IconName;
  readonly label: string;
  readonly onPress: () => void;
}) {
  const { colors } = useAppTheme();
  return (
    <Card label={label} onPress={onPress} padding={space.xs} style={styles.tile}>
      <View style={[styles.badge, { backgroundColor: colors.primary }]}>
        <Icon name={icon} color="onPrimary" />
      </View>
      <AppText variant="caption" weight="medium" numberOfLines={1}>
        {label}
      </AppText>
    </Card>
  );
}

const styles = StyleSheet.create({
  tile: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', minHeight: 88 },
  badge: { width: 40, height: 40, borderRadius: radius.round, alignItems: 'center', justifyContent: 'center' },
});
