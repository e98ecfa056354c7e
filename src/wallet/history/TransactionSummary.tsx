import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';

import { getCurrencySymbol } from '@/core/money/currencies';
import { displayLabel } from '@/core/text/textUtils';
import { formatMoment } from '@/core/time/dateTexts';
import { AppText } from '@/kit/controls/AppText';
import { Card, Divider } from '@/kit/controls/Card';
import { IconBadge } from '@/kit/controls/IconBadge';
import { inkOf } from '@/kit/theme/paint';
import { space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { DetailRow } from '@/wallet/DetailRow';
import { formatMinor } from '@/wallet/payInTexts';
import type { Transaction, TransactionTimelineStep } from '@/wallet/transactionTypes';
import { txColorKey, txConfigFor, txDirectionFor, txLabel, txSign } from '@/wallet/txDisplay';

import { transactionHeadline } from './transactionHeadline';

type Props = { readonly transaction: Transaction; readonly steps: readonly TransactionTimelineStep[] };

const CREATED = { day: 'numeric', month: 'short', year: 'numeric', hour: '2-digit', minute: '2-digit' } as const;

/** The amount and status of a transaction, and a card of its details. */
export function TransactionSummary({ transaction: tx, steps }: Props) {
  const theme = useAppTheme();
  const headline = transactionHeadline(tx.status, steps);
  const direction = txDirectionFor(tx.type, tx.amount);
  const money = (minor: number) => formatMinor(Math.abs(minor), getCurrencySymbol(tx.currency || 'NGN'));
  const total = tx.total_amount || tx.amount;
  const details = {
    Type: txLabel(tx.type),
    Description: tx.description,
    'Service fee': tx.service_fee ? money(tx.service_fee) : null,
    Total: typeof total === 'number' ? money(total) : null,
    Provider: displayLabel(tx.provider),
    Method: displayLabel(tx.payment_method),
    Created: formatMoment(tx.created, CREATED, 'en-GB'),
  };

  return (
    <>
      <View style={styles.hero}>
        <IconBadge icon={txConfigFor(tx.type).icon} color={headline.colorKey} size={64} round />
        <AppText variant="display" tabular center color={inkOf(theme, txColorKey(direction))}>
          {tx.amount ? txSign(direction) + money(tx.amount) : '—'}
        </AppText>
        <AppText variant="strong" center header color={inkOf(theme, headline.colorKey)}>
          {headline.text}
        </AppText>
      </View>
      <Card gap={space.md}>
        {Object.entries(details).map(([label, value], index) => (
          <Fragment key={label}>
            {index > 0 ? <Divider /> : null}
            <DetailRow label={label} value={value} />
          </Fragment>
        ))}
      </Card>
    </>
  );
}

const styles = StyleSheet.create({
  hero: { alignItems: 'center', gap: space.xs, paddingBottom: space.sm },
});
