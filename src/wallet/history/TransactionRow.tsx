import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { useClock } from '@/core/device/clock';
import { getCurrencySymbol } from '@/core/money/currencies';
import { formatAge } from '@/core/time/age';
import { formatBritishDate } from '@/core/time/dateTexts';
import { AppText } from '@/kit/controls/AppText';
import { Card } from '@/kit/controls/Card';
import { IconBadge } from '@/kit/controls/IconBadge';
import { ListRow } from '@/kit/controls/ListRow';
import { inkOf } from '@/kit/theme/paint';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { formatMinor } from '@/wallet/payInTexts';
import { txColorKey, txConfigFor, txSign, txStateFor, txStatusLabelFor } from '@/wallet/txDisplay';

import type { TransactionListRow } from './transactionRows';

const AGE_WORDING = { fresh: 'now', date: formatBritishDate };

/** One transaction of a list; a press opens its detail. */
export function TransactionRow({ tx }: { readonly tx: TransactionListRow }) {
  const theme = useAppTheme();
  const router = useRouter();
  const age = useClock((nowMs) => formatAge(tx.created, nowMs, AGE_WORDING));
  const { icon, colorKey, label } = txConfigFor(tx.type);
  const state = txStateFor(tx.status);
  const badge = txStatusLabelFor(tx.type, state, tx.stage_label);
  const amount = formatMinor(Math.abs(tx.amount), getCurrencySymbol(tx.currency));

  return (
    <Card padding={0}>
      <ListRow
        // Without the badge a failed deposit would be read out like one that arrived.
        label={`${label} ${amount}${badge ? `, ${badge.text}` : ''}`}
        onPress={() => router.push(`/user/wallet/transactions/${encodeURIComponent(tx.id)}`, { withAnchor: true })}
        leading={<IconBadge icon={icon} color={colorKey} size={38} />}
        title={label}
        subtitle={age}
        trailing={
          <View style={styles.end}>
            <AppText
              variant="strong"
              tabular
              color={state === 'settled' ? inkOf(theme, txColorKey(tx.direction)) : 'mutedText'}
              style={state === 'failed' && styles.struck}
            >
              {txSign(tx.direction) + amount}
            </AppText>
            {badge ? (
              <AppText weight="medium" size={11} color={inkOf(theme, badge.colorKey)} numberOfLines={1}>
                {badge.text}
              </AppText>
            ) : null}
          </View>
        }
      />
    </Card>
  );
}

const styles = StyleSheet.create({
  end: { alignItems: 'flex-end', gap: 2, maxWidth: '50%' },
  struck: { textDecorationLine: 'line-through' },
});
