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

type Props = { readonly tx: TransactionListRow };

type LineProps = Props & {
  /** Without its sign. */
  readonly amount: string;
  readonly ageAt: (created: string, nowMs: number) => string;
  /** A circle behind the icon. */
  readonly round?: boolean;
};

const AGE_WORDING = { fresh: 'now', date: formatBritishDate };

/** One transaction of a list; a press opens its detail. */
export function TransactionRow({ tx }: Props) {
  return (
    <Card padding={0}>
      <TransactionLine
        tx={tx}
        amount={formatMinor(Math.abs(tx.amount), getCurrencySymbol(tx.currency))}
        ageAt={(created, nowMs) => formatAge(created, nowMs, AGE_WORDING)}
      />
    </Card>
  );
}

/** The row without its card, for a list that words the amount and the age itself. */
export function TransactionLine({ tx, amount, ageAt, round }: LineProps) {
  const theme = useAppTheme();
  const router = useRouter();
  const age = useClock((nowMs) => ageAt(tx.created, nowMs));
  const { icon, colorKey, label } = txConfigFor(tx.type);
  const state = txStateFor(tx.status);
  const badge = txStatusLabelFor(tx.type, state, tx.stage_label);

  return (
    <ListRow
      // Without the badge a failed deposit would be read out like one that arrived.
      label={`${label} ${amount}${badge ? `, ${badge.text}` : ''}`}
      onPress={() => router.push(`/user/wallet/transactions/${encodeURIComponent(tx.id)}`, { withAnchor: true })}
      leading={<IconBadge icon={icon} color={colorKey} size={38} round={round} />}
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
  );
}

const styles = StyleSheet.create({
  end: { alignItems: 'flex-end', gap: 2, maxWidth: '50%' },
  struck: { textDecorationLine: 'line-through' },
});
