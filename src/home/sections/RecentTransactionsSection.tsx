/*
 * Lists the newest entries of the store's recent transactions in the order they are held, each
 * turned into a history row and drawn with a short amount and its age. The heading's link opens
 * the full history, from the empty view as well.
 */
import { router } from 'expo-router';

import { getCurrencySymbol } from '@/core/money/currencies';
import { formatTimeAgo } from '@/home/formatTimeAgo';
import { selectHomeRecentTransactions } from '@/home/homeSlice';
import { Card } from '@/kit/controls/Card';
import { useAppSelector } from '@/store/hooks';
import { TransactionLine } from '@/wallet/history/TransactionRow';
import { toHistoryRow } from '@/wallet/history/transactionRows';

import { DividedRows } from './DividedRows';
import { HomeSectionEmpty } from './HomeSectionEmpty';
import { KnownSection } from './KnownSection';
import { SectionFrame } from './SectionFrame';

const TITLE = 'Recent Transactions';
const MAX_ROWS = 5;

/**
 * Made once and shared by all rows. Undefined picks the device's locale, and whole amounts show no
 * decimals.
 */
const shortAmount = new Intl.NumberFormat(undefined, { maximumFractionDigits: 2 });
const openHistory = () => router.push('/user/transactions');

export function RecentTransactionsSection() {
  // Cutting before mapping converts five entries at most. The mapping stays outside the selector,
  // which would otherwise return a new array each time.
  const rows = useAppSelector(selectHomeRecentTransactions).slice(0, MAX_ROWS).map(toHistoryRow);
  if (rows.length === 0) {
    return (
      <KnownSection name="recent_transactions">
        <HomeSectionEmpty
          title={TITLE}
          message="No transactions yet. Fund your wallet to get started."
          iconName="receipt-outline"
          onSeeAllPress={openHistory}
        />
      </KnownSection>
    );
  }
  // Amounts are in hundredths and lose their sign here: -125050 becomes 1250.5 before formatting.
  return (
    <SectionFrame title={TITLE} link={{ label: 'See all', onPress: openHistory }}>
      <Card padding={0} gap={0}>
        <DividedRows>
          {rows.map((tx) => (
            <TransactionLine
              key={tx.id}
              tx={tx}
              amount={getCurrencySymbol(tx.currency) + shortAmount.format(Math.abs(tx.amount) / 100)}
              ageAt={formatTimeAgo}
              round
            />
          ))}
        </DividedRows>
      </Card>
    </SectionFrame>
  );
}
