import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Card } from '@/kit/controls/Card';
import { Icon, type IconName } from '@/kit/controls/Icon';
import { Row } from '@/kit/controls/Row';
import { radius, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { depositHref, HISTORY_HREF, withdrawHref } from '@/wallet/walletRoutes';

type Props = { readonly currency: string | null; readonly moneyOutLocked: boolean };

export function QuickActions({ currency, moneyOutLocked }: Props) {
  const router = useRouter();
  const openPayouts = () =>
    router.push({ pathname: '/user/wallet/payout-accounts', params: currency ? { currency } : {} });
  return (
    <Row role="group" aria-label="Quick actions">
      <QuickAction
        icon="arrow-down-circle-outline"
        label="Deposit"
        onPress={() => router.push(depositHref(currency))}
      />
      {moneyOutLocked ? null : (
        <>
          <QuickAction
            icon="arrow-up-circle-outline"
            label="Withdraw"
            onPress={() => router.push(withdrawHref(currency))}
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
