import { selectWallets } from '@/core/money/walletSlice';
import { BackHeader } from '@/kit/controls/BackHeader';
import { ChipRow } from '@/kit/controls/ChipRow';
import { Screen } from '@/kit/controls/Screen';
import { DataList } from '@/kit/data/DataList';
import { Skeleton } from '@/kit/data/Skeleton';
import { space } from '@/kit/theme/tokens';
import { useAppSelector } from '@/store/hooks';
import { currencyChip } from '@/wallet/currencyChip';
import { useWalletList } from '@/wallet/useHeaderWallet';
import { WALLET_HREF } from '@/wallet/walletRoutes';

import { NoTransactions } from './NoTransactions';
import { TransactionRow } from './TransactionRow';
import { ALL_CURRENCIES, useTransactionHistory } from './useTransactionHistory';

export function TransactionsListScreen() {
  // A link can open the history before any screen has loaded the wallets that its chips name.
  useWalletList();
  const wallets = useAppSelector(selectWallets);
  const { filter, setFilter, list } = useTransactionHistory();
  const chips = [{ key: ALL_CURRENCIES, label: 'All' }, ...wallets.map(currencyChip)];

  return (
    <Screen
      header={<BackHeader title="Transactions" fallbackHref={WALLET_HREF} />}
      toolbar={<ChipRow label="Currency" layout="wrap" options={chips} value={filter} onChange={setFilter} />}
    >
      <DataList
        state={list}
        rows={list.rows}
        keyOf={(row, index) => row.id || String(index)}
        renderRow={(row) => <TransactionRow tx={row} />}
        gap={space.sm}
        skeleton={<Skeleton count={5} height={66} gap={space.sm} />}
        empty={<NoTransactions />}
      />
    </Screen>
  );
}
