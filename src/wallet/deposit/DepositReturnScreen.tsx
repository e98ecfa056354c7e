/*
 * Asks the service to verify the deposit named in the link, shows how that went and then moves on
 * to the wallet. The load's status becomes one of three outcomes, which drives both the refresh of
 * the wallets and the timer for leaving. Without a reference nothing is verified, and the screen
 * leaves after 250 ms.
 */
import { useLocalSearchParams, useRouter } from 'expo-router';
import { useEffect } from 'react';

import { fetchWallets } from '@/core/money/walletSlice';
import { isString } from '@/core/text/textUtils';
import { IconBadge } from '@/kit/controls/IconBadge';
import { Screen } from '@/kit/controls/Screen';
import { useLoad } from '@/kit/data/useLoad';
import { useWhileFocused } from '@/kit/data/useWhileFocused';
import { useAppDispatch } from '@/store/hooks';
import { verifyDeposit } from '@/wallet/paymentsApi';
import { StatusMessage } from '@/wallet/StatusMessage';
import { WALLET_HREF } from '@/wallet/walletRoutes';

/** How long each outcome shows before the wallet. */
const STAY_MS = { noReference: 250, done: 1200, pending: 2200 } as const;

/** Where a provider's page sends the player back to. The return itself proves nothing: only the service confirms. */
export function DepositReturnScreen() {
  const outcome = useDepositReturn();
  return (
    <Screen>
      {outcome === 'verifying' ? <StatusMessage title="Confirming your deposit…" /> : null}
      {outcome === 'done' ? (
        <StatusMessage
          mark={<IconBadge icon="checkmark" color="successBright" size={96} round />}
          title="Deposit confirmed"
          text="Your wallet has been updated."
        />
      ) : null}
      {outcome === 'pending' ? (
        <StatusMessage
          mark={<IconBadge icon="time-outline" color="cta" size={96} round />}
          title="Almost there"
          text="We're still confirming your payment. If it completed, your wallet will be credited automatically within a few minutes."
        />
      ) : null}
    </Screen>
  );
}

function useDepositReturn() {
  const router = useRouter();
  const dispatch = useAppDispatch();
  const { tx_ref: param } = useLocalSearchParams();
  // A parameter that is missing or given twice isn't a string, and counts as no reference.
  const tx_ref = isString(param) ? param : '';
  const { status } = useLoad((token) => verifyDeposit({ tx_ref }, token), [tx_ref], { enabled: tx_ref !== '' });
  // A failed check is shown as pending, because it doesn't prove that the payment failed.
  const outcome = ({ loading: 'verifying', ready: 'done', failed: 'pending' } as const)[status];

  useEffect(() => {
    // The wallets are fetched after a failed check too, as the money may have been credited all
    // the same.
    if (outcome !== 'verifying') void dispatch(fetchWallets());
  }, [outcome, dispatch]);

  // A player who has gone elsewhere meanwhile is not pulled back.
  useWhileFocused(() => {
    // With a reference, the timer waits for an outcome. Without one the load is disabled and no
    // outcome would come, so the short stay applies.
    if (outcome === 'verifying' && tx_ref) return undefined;
    const timer = setTimeout(
      () => router.dismissTo(WALLET_HREF),
      STAY_MS[outcome === 'verifying' ? 'noReference' : outcome],
    );
    // Without this cleanup, an old timer could still move the player to the wallet.
    return () => clearTimeout(timer);
  }, [outcome, tx_ref]);

  return outcome;
}
