/*
 * Shows the payout account of a withdrawal and lets the player choose another in a sheet, with a
 * separate note for accounts still being checked. The chosen account lives in the `entry` that the
 * parent passes down; only whether the sheet is open is kept here. A choice goes back through
 * `chooseAccount`, and the card then shows whatever `entry.account` has become.
 */
import { router } from 'expo-router';
import { useState } from 'react';

import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Card } from '@/kit/controls/Card';
import { Icon } from '@/kit/controls/Icon';
import { IconNote } from '@/kit/controls/IconNote';
import { ListRow } from '@/kit/controls/ListRow';
import { Skeleton } from '@/kit/data/Skeleton';
import { ErrorBanner } from '@/kit/messages/ErrorBanner';
import { SheetScaffold } from '@/kit/messages/SheetScaffold';
import { space } from '@/kit/theme/tokens';
import { AccountSummary } from '@/wallet/payout-accounts/AccountSummary';
import { addPayoutAccountHref } from '@/wallet/walletRoutes';

import type { WithdrawEntry } from './useWithdrawEntry';

/** The account that the money goes to, and the sheet in which another is chosen. */
export function AccountPicker({ entry }: { readonly entry: WithdrawEntry }) {
  const { accountsLoad, account, currency } = entry;
  // Both forms of the card open the sheet. Even without an account the player goes there first,
  // because it also says whether one is being checked.
  const [isOpen, setIsOpen] = useState(false);
  const open = () => setIsOpen(true);

  // Loading and failure return before the card, so the row that offers to add an account isn't
  // shown while it is unknown whether there is one.
  if (accountsLoad.status === 'loading') return <Skeleton count={1} height={66} />;
  if (accountsLoad.status === 'failed')
    return <ErrorBanner error={accountsLoad.error} onRetry={accountsLoad.retry} dismissible={false} />;
  return (
    <>
      <Card padding={0}>
        {account ? (
          <AccountSummary
            account={account}
            marksDefault={false}
            trailing={<Icon name="chevron-down" size={18} color="mutedText" />}
            onPress={open}
          />
        ) : (
          <ListRow
            icon="add"
            title="Add a payout account"
            subtitle={`You'll need one to withdraw ${currency}.`}
            onPress={open}
          />
        )}
      </Card>
      <AccountSheet entry={entry} visible={isOpen} onClose={() => setIsOpen(false)} />
    </>
  );
}

/**
 * Takes the fields of the entry as its own props, so the caller spreads the entry instead of
 * passing it whole.
 */
export function PendingAccountsNote({ accountsLoad, pendingCount }: WithdrawEntry) {
  // Waits for `ready`, since a count taken earlier may not be the real one.
  if (accountsLoad.status !== 'ready' || pendingCount === 0) return null;
  return (
    <IconNote icon="time-outline">
      {pendingCount === 1
        ? 'One account is being checked. It appears here once it is approved, usually within 24 hours.'
        : `${pendingCount} accounts are being checked. They appear here once approved, usually within 24 hours.`}
    </IconNote>
  );
}

type SheetProps = { readonly entry: WithdrawEntry; readonly visible: boolean; readonly onClose: () => void };

/**
 * Lists the approved accounts and marks the current one by id; without a current account no card
 * is marked. The empty text tells a player with accounts under review from one who has saved none.
 */
function AccountSheet({
  entry: { accounts, account, currency, pendingCount, chooseAccount },
  visible,
  onClose,
}: SheetProps) {
  // Read only when the count is above 0: 1 gives "One is being checked", 3 gives "3 are being
  // checked".
  const pending = pendingCount === 1 ? 'One is' : `${pendingCount} are`;

  function add() {
    // The sheet closes before the route changes, or it would still be open when the player comes
    // back from the form.
    onClose();
    router.push(addPayoutAccountHref(currency));
  }

  return (
    <SheetScaffold
      visible={visible}
      title="Pay out to"
      maxWidth={560}
      onRequestClose={onClose}
      contentContainerStyle={{ gap: space.sm, paddingVertical: space.sm }}
      footer={<Button variant="outline" icon="add" label="Add account" onPress={add} />}
    >
      {accounts.map((one) => (
        <Card
          key={one.id}
          padding={0}
          selected={one.id === account?.id}
          onPress={() => {
            // One press both chooses and closes; there is no separate confirmation in the sheet.
            chooseAccount(one.id);
            onClose();
          }}
        >
          <AccountSummary account={one} />
        </Card>
      ))}
      {accounts.length === 0 ? (
        <AppText muted center style={{ padding: space.lg }}>
          {pendingCount > 0
            ? `No approved account for ${currency} yet. ${pending} being checked.`
            : `No saved accounts for ${currency}.`}
        </AppText>
      ) : null}
    </SheetScaffold>
  );
}
