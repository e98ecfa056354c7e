import { useLocalSearchParams } from 'expo-router';

import { messageOr } from '@/core/api/messageOf';
import { BackHeader } from '@/kit/controls/BackHeader';
import { Screen } from '@/kit/controls/Screen';
import { useHierarchicalBack } from '@/kit/controls/useHierarchicalBack';
import { EmptyState } from '@/kit/data/EmptyState';
import { Skeleton } from '@/kit/data/Skeleton';
import { useLoad } from '@/kit/data/useLoad';
import { fetchTransactionById } from '@/wallet/transactionsApi';
import { HISTORY_HREF } from '@/wallet/walletRoutes';

import { TransactionSummary } from './TransactionSummary';
import { TransactionTimeline } from './TransactionTimeline';

export function TransactionDetailScreen() {
  const { transactionId = '' } = useLocalSearchParams<{ transactionId?: string }>();
  const back = useHierarchicalBack(HISTORY_HREF);
  const detail = useLoad((token) => fetchTransactionById(transactionId, token), [transactionId], {
    enabled: transactionId !== '',
    onFocus: true,
    fallback: messageOr("Couldn't load this transaction."),
  });
  const { data } = detail;

  return (
    <Screen
      narrow
      header={<BackHeader title="Transaction" fallbackHref={HISTORY_HREF} />}
      scroll
      refresh={detail}
      load={detail}
    >
      {data?.transaction ? (
        <>
          <TransactionSummary transaction={data.transaction} steps={data.timeline} />
          <TransactionTimeline steps={data.timeline} supportNote={data.support_note} />
        </>
      ) : data || transactionId === '' ? (
        <EmptyState
          icon="receipt-outline"
          title="Transaction not found"
          text="We couldn't find this transaction. It may have been removed, or the link is no longer valid."
          actions={[{ label: 'Back to transactions', onPress: back }]}
        />
      ) : detail.status === 'loading' ? (
        <>
          <Skeleton count={1} height={140} />
          <Skeleton height={48} />
        </>
      ) : null}
    </Screen>
  );
}
