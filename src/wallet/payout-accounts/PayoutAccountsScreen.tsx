import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { BackHeader } from '@/kit/controls/BackHeader';
import { ChipRow } from '@/kit/controls/ChipRow';
import { Gradient } from '@/kit/controls/Gradient';
import { Icon } from '@/kit/controls/Icon';
import { IconButton } from '@/kit/controls/IconButton';
import { Screen } from '@/kit/controls/Screen';
import { Touchable } from '@/kit/controls/Touchable';
import { DataList } from '@/kit/data/DataList';
import { EmptyState } from '@/kit/data/EmptyState';
import { Skeleton } from '@/kit/data/Skeleton';
import { space } from '@/kit/theme/tokens';
import { currencyChip } from '@/wallet/currencyChip';
import { addPayoutAccountHref, WALLET_HREF } from '@/wallet/walletRoutes';

import { AccountOptionsSheet, type OpenOptions } from './AccountOptionsSheet';
import { PayoutAccountRow } from './PayoutAccountRow';
import { usePayoutAccounts } from './usePayoutAccounts';

const ADD = 'Add payout account';
const FLOATING_SIZE = 56;

export function PayoutAccountsScreen() {
  const { load, held, currency, setCurrency, shown, accountsIn, makeDefault, remove, isGone } = usePayoutAccounts();
  const [options, setOptions] = useState<OpenOptions | null>(null);
  const add = () => router.push(addPayoutAccountHref(currency));
  const tabs = held.map((code) => {
    const count = accountsIn(code).length;
    const accessibilityLabel = `${code} payout accounts, ${count} saved`;
    return { ...currencyChip({ currency: code }), count: count || undefined, accessibilityLabel };
  });

  return (
    <Screen
      header={
        <BackHeader
          title="Payout accounts"
          fallbackHref={WALLET_HREF}
          trailing={<IconButton icon="add" label={ADD} onPress={add} />}
        />
      }
      toolbar={
        held.length > 1 ? (
          <ChipRow tabs label="Currency" layout="fill" options={tabs} value={currency} onChange={setCurrency} />
        ) : null
      }
    >
      <DataList
        state={load}
        rows={shown}
        keyOf={({ id }) => id}
        renderRow={(account) => (
          <PayoutAccountRow account={account} onMakeDefault={makeDefault} onOptions={setOptions} />
        )}
        skeleton={<Skeleton count={3} />}
        empty={
          <EmptyState
            icon="card-outline"
            title={currency ? `No ${currency} payout account yet` : 'No payout accounts yet'}
            text={
              currency
                ? `Add an account to withdraw your ${currency} balance.`
                : 'Add a bank account to start withdrawing your tournament winnings.'
            }
            actions={[{ label: 'Add account', onPress: add }]}
          />
        }
        contentStyle={styles.list}
      />
      {shown.length > 0 ? (
        <Touchable label={ADD} onPress={add} style={styles.floating}>
          <Gradient colors="primary" style={styles.disc}>
            <Icon name="add" size={28} color="onPrimary" />
          </Gradient>
        </Touchable>
      ) : null}
      {options ? (
        <AccountOptionsSheet
          {...options}
          onMakeDefault={makeDefault}
          onRemove={remove}
          isGone={isGone}
          onClose={() => {
            options.closeRow();
            setOptions(null);
          }}
        />
      ) : null}
    </Screen>
  );
}

const styles = StyleSheet.create({
  list: { paddingBottom: FLOATING_SIZE + space.xxl },
  floating: { position: 'absolute', right: space.gutter, bottom: space.gutter },
  disc: {
    width: FLOATING_SIZE,
    height: FLOATING_SIZE,
    borderRadius: FLOATING_SIZE / 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
