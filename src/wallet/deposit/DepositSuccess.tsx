import { useRef } from 'react';

import { ReferInviteRow } from '@/account/ReferInviteRow';
import { getCurrencySymbol } from '@/core/money/currencies';
import { BackHeader } from '@/kit/controls/BackHeader';
import { Button } from '@/kit/controls/Button';
import { IconBadge } from '@/kit/controls/IconBadge';
import { Screen } from '@/kit/controls/Screen';
import { useWhileFocused } from '@/kit/data/useWhileFocused';
import { formatMinor } from '@/wallet/payInTexts';
import { StaticAccountPromo } from '@/wallet/static-account/StaticAccountPromo';
import { StatusMessage } from '@/wallet/StatusMessage';
import { WALLET_HREF } from '@/wallet/walletRoutes';

type Props = {
  readonly currency: string;
  readonly addedMinor: number;
  /** The player could get a personal account number. */
  readonly offersAccount: boolean;
  readonly onAgain: () => void;
  readonly onDone: () => void;
  /** The player has read the result, and comes back to it from another screen. */
  readonly onReturn: () => void;
};

/** A result that was there for less than this was not read. */
const READ_MS = 1000;

export function DepositSuccess({ currency, addedMinor, offersAccount, onAgain, onDone, onReturn }: Props) {
  const wasRead = useRef(false);
  useWhileFocused(() => {
    if (wasRead.current) onReturn();
    // A push that brings the player back to the app leads on to its own screen at once.
    const timer = setTimeout(() => (wasRead.current = true), READ_MS);
    return () => clearTimeout(timer);
  }, []);
  return (
    <Screen narrow scroll header={<BackHeader title="Deposit" button="none" fallbackHref={WALLET_HREF} />}>
      <StatusMessage
        mark={<IconBadge icon="checkmark" color="successBright" size={96} round />}
        title="Deposit successful"
        text={`${formatMinor(addedMinor, getCurrencySymbol(currency))} has been added to your ${currency} wallet.`}
      />
      {offersAccount ? <StaticAccountPromo variant="inline" /> : null}
      <Button label="Deposit again" variant="secondary" onPress={onAgain} />
      <Button label="Back to wallet" onPress={onDone} />
      <ReferInviteRow currency={currency} />
    </Screen>
  );
}
