/*
 * Turns what the player types and chooses into a started deposit. The form lives in a reducer, and
 * the currency in use, the amount in minor units and the payment options are worked out from it on
 * each render. `proceed` checks the amount against the options, `start` checks the chosen rail,
 * asks the service and passes its answer to the reducer, and `credited` records the arrival of the
 * money and reloads the wallets. Refusals go through the same `send` as progress does, so the
 * screen reads one state for both.
 */
import { useLocalSearchParams } from 'expo-router';
import { useReducer } from 'react';

import { useDateOfBirthGate } from '@/account/dateOfBirthGate';
import { trackEvent } from '@/core/analytics/trackEvent';
import { selectAuthToken } from '@/core/auth/authSlice';
import { paramText } from '@/core/links/paramText';
import { depositCurrencies, useMonetizationConfig } from '@/core/money/monetization';
import { parseAmountMinor } from '@/core/money/typedAmount';
import { fetchWallets, selectWallets } from '@/core/money/walletSlice';
import { useAction } from '@/kit/data/useAction';
import { useLoad } from '@/kit/data/useLoad';
import { paymentReturnLink } from '@/platform/paymentPage';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import type { DepositRail, DepositStart } from '@/wallet/depositTypes';
import { getDepositOptions, startDeposit } from '@/wallet/paymentsApi';
import { useStaticAccount } from '@/wallet/static-account/useStaticAccount';

import { amountBucket } from './amountBucket';
import { depositReducer, initialDeposit } from './depositMachine';
import { amountProblem, currencyInUse, railFields, railProblem } from './depositRules';

export type Deposit = ReturnType<typeof useDeposit>;

const OPTIONS_FAILED = "Couldn't load payment options.";
/** A second prompt beside the first would be a second payment. */
const PROMPT_IN_DOUBT =
  "We couldn't confirm your deposit. If your phone asks you to approve a payment, approve it there and don't start another.";

/** Where to pay would only have come with the answer. */
const START_IN_DOUBT = "We couldn't confirm your deposit. You haven't paid anything yet, so you can start it again.";

/** Feeds the deposit's state machine with what the player and the service do. */
export function useDeposit() {
  const dispatch = useAppDispatch();
  const askForAge = useDateOfBirthGate('deposit');
  const params = useLocalSearchParams();
  const token = useAppSelector(selectAuthToken) ?? '';
  const wallets = useAppSelector(selectWallets);
  const { config } = useMonetizationConfig();
  // React uses the initial state on the first render only, so route parameters or wallets that
  // change later do not overwrite the form. The route's currency wins, then the first wallet's,
  // then NGN.
  const [state, send] = useReducer(
    depositReducer,
    initialDeposit(paramText(params.currency) || wallets[0]?.currency || 'NGN', paramText(params.amount)),
  );

  const { form } = state;
  const depositWallets = wallets.filter((wallet) => depositCurrencies(config).includes(wallet.currency));
  // The currency in use may differ from the one chosen in the form, because it is settled against
  // the wallets that the config allows deposits to. Requests, options and links below use this
  // one.
  const currency = currencyInUse(form.chosenCurrency, depositWallets);
  const amountMinor = parseAmountMinor(form.amountText);
  const optionsLoad = useLoad(() => loadOptions(currency, token), [currency], { fallback: OPTIONS_FAILED });
  const options = optionsLoad.data ?? null;
  const staticAccount = useStaticAccount(currency);

  // A missing token is reported before the amount is looked at. `options` is still null until they
  // have loaded, so `amountProblem` has to accept null.
  const { run: proceed } = useAction(() => {
    const error = token ? amountProblem(amountMinor, options) : 'You need to sign in again.';
    send(error ? { type: 'refused', error } : { type: 'continued' });
  });

  const starting = useAction(
    async (rail: DepositRail) => {
      // The rail is checked before "requested" is sent, so a refusal neither marks the deposit as
      // under way nor reaches the service.
      const error = railProblem(rail, form);
      if (error) return send({ type: 'refused', error });
      send({ type: 'requested' });
      const redirect_url = paymentReturnLink('/user/wallet/deposit-return');
      // The service takes major units here while the app counts in minor ones: 250050 is sent as
      // 2500.5.
      const request = { amount: amountMinor / 100, currency, rail, ...railFields(rail, form), redirect_url };
      const { data: start } = await startDeposit(request, token);
      // Tracked after the answer, so a start that failed is not counted as initiated.
      trackEvent('deposit_initiated', { currency, amount_bucket: amountBucket(amountMinor), rail });
      return send({ type: 'started', rail, start });
    },
    {
      fallback: "Couldn't start the deposit.",
      unconfirmed: (rail) => (rail === 'mobile_money' ? PROMPT_IN_DOUBT : START_IN_DOUBT),
      onFailure: (failure, error) => {
        // Carries the form across the age question: these are the two parameters that the initial
        // state reads. Both are encoded because the amount is the player's raw text; "1,500"
        // travels as `amount=1%2C500`.
        const next = `/user/wallet/deposit?currency=${encodeURIComponent(currency)}&amount=${encodeURIComponent(form.amountText)}`;
        send(askForAge(failure, next) ? { type: 'ageNeeded' } : { type: 'refused', error });
      },
    },
  );

  /** Also runs when the player has left the screen meanwhile, so the wallets are still reloaded. */
  function credited(start: DepositStart, creditedMinor: number | null) {
    send({ type: 'credited', start, amountMinor: creditedMinor });
    // The currency comes from `start`, so the event describes the deposit that was credited,
    // whatever the form holds by now.
    trackEvent('deposit_completed', { currency: start.currency, amount_bucket: amountBucket(creditedMinor) });
    void dispatch(fetchWallets());
  }

  // `hasUnplayedFee` needs an explicit true, so a config that is absent or lacks the fee reads as
  // no fee.
  return {
    state,
    send,
    token,
    currency,
    depositWallets,
    amountMinor,
    options,
    optionsLoad,
    staticAccount,
    hasUnplayedFee: config?.unplayed_cashout_fee?.enabled === true,
    proceed,
    start: starting.run,
    credited,
  };
}

/** Options for another currency would carry the wrong limits and rails. */
async function loadOptions(currency: string, token: string) {
  const answer = await getDepositOptions(currency, token);
  // A mismatch is rejected with the text that the load also falls back to, so it reads like any
  // other failed load.
  return answer.data.currency === currency ? answer : Promise.reject({ message: OPTIONS_FAILED });
}
