/*
 * Holds the typed details of one payout account and merges three sources into the values that are
 * shown and sent: prefills from the user, then what was typed, then the holder's name that the
 * lookup found. A later source overrides an earlier one for the same key. The merged values feed
 * the validation, the request and the test whether an account in a newer list is the one just
 * made.
 */
import { useState } from 'react';

import { messageOr } from '@/core/api/messageOf';
import { useLoad } from '@/kit/data/useLoad';
import { useSettled } from '@/kit/data/useSettled';
import { useAppSelector } from '@/store/hooks';
import { fetchBanksForCountry, resolveBankAccount } from '@/wallet/payoutsApi';
import type { PayoutAccount, PayoutCorridor } from '@/wallet/payoutTypes';

import { defaultNickname, fieldErrorsOf, type FieldTexts, prefillsOf } from './corridorFields';

/**
 * A number of 7 characters never starts a lookup; from 8 on it may, once the typing has paused for
 * 400 ms.
 */
const LOOKUP = { minLength: 8, pauseMs: 400 } as const;

/**
 * The details of one new account in this corridor, beside those that the player had before. The holder's name is derived
 * from the lookup, never kept.
 */
export function useAccountForm(corridor: PayoutCorridor, saved: readonly PayoutAccount[]) {
  const user = useAppSelector((state) => state.auth.user);
  const [typed, setTyped] = useState<Readonly<Record<string, string>>>({});
  const [fieldErrors, setFieldErrors] = useState<FieldTexts>({});
  const [nickname, setNickname] = useState('');
  // True when no saved account shares this currency, and so also for an empty list. This is only
  // the initial state: a later change of `saved` leaves it alone.
  const [preferred, setPreferred] = useState(saved.every(({ currency }) => currency !== corridor.currency));

  const hasBankField = corridor.fields.some(({ type }) => type === 'bank_select');
  const banks = useLoad((token) => fetchBanksForCountry(corridor.country_code, token), [corridor.country_code], {
    enabled: hasBankField,
    fallback: "Couldn't load banks.",
  });

  // A cleared field is typed as '', which still overrides its prefill, so it stays empty.
  const entered = { ...prefillsOf(corridor, user), ...typed };
  const lookup = useHolderLookup(corridor, entered);
  const holderKey = corridor.fields.find(({ autofill }) => autofill === 'resolve_account')?.key;
  // Null spreads to nothing, so a holder's name that was typed shows until the lookup has one.
  const holder = holderKey && lookup.resolvedName ? { [holderKey]: lookup.resolvedName } : null;
  const values = { ...entered, ...holder };

  return {
    values,
    fieldErrors: holder && holderKey ? { ...fieldErrors, [holderKey]: undefined } : fieldErrors,
    banks,
    lookup,
    nickname,
    preferred,
    setNickname,
    setPreferred,
    setValue: (key: string, text: string) => {
      setTyped((before) => ({ ...before, [key]: text }));
      setFieldErrors((before) => ({ ...before, [key]: undefined }));
    },
    /** Shows what is wrong, and returns whether nothing is. */
    validate: () => {
      // The keys are counted on the fresh result, not on the state, where `setValue` leaves keys
      // whose value is undefined.
      const errors = fieldErrorsOf(corridor, values);
      setFieldErrors(errors);
      return Object.keys(errors).length === 0;
    },
    /** Whether it is the account that these details have made. */
    isMade: ({ id, bank_account_number: number }: PayoutAccount) =>
      !!number && Object.values(values).includes(number) && saved.every((one) => one.id !== id),
    request: {
      corridor_id: corridor.id,
      nickname: nickname || defaultNickname(corridor, values, lookup.resolvedName),
      preferred,
      fields: values,
    },
  };
}

/** Asks the bank whose account this is, once typing pauses. An answer belongs to its own bank and number alone. */
function useHolderLookup(corridor: PayoutCorridor, { bank_code = '', account_number = '' }: FieldTexts) {
  // A corridor without one of these keys gets '' for it and is never complete.
  const isComplete = bank_code !== '' && account_number.length >= LOOKUP.minLength;
  const hasPaused = useSettled(`${bank_code}:${account_number}`, LOOKUP.pauseMs);
  const enabled = corridor.supports_resolve_account === true && isComplete && hasPaused;
  const { status, data, error, retry } = useLoad(
    (token) => resolveBankAccount({ bank_code, account_number }, token),
    [bank_code, account_number],
    { enabled, fallback: messageOr("Couldn't resolve this account.") },
  );
  // An empty name counts as none, so an answer that has arrived without a name becomes an error
  // below.
  const resolvedName = data?.account?.account_name || null;
  return {
    resolveLoading: enabled && status === 'loading',
    resolvedName,
    resolveError: data && !resolvedName ? "Couldn't resolve this account. Check the number and try again." : error,
    retry,
  };
}
