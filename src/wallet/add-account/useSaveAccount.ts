import { router, useNavigation } from 'expo-router';
import { useState } from 'react';

import { useUserRecord } from '@/account/useUserRecord';
import type { ApiFailure } from '@/core/api/apiTypes';
import { isObject, isString } from '@/core/text/textUtils';
import { useAction } from '@/kit/data/useAction';
import { Alert } from '@/kit/messages/Alert';
import { legalNameOf } from '@/wallet/legalName';
import { createPayoutAccount } from '@/wallet/payoutsApi';
import { PAYOUT_ACCOUNTS_HREF } from '@/wallet/walletRoutes';

import type { useAccountForm } from './useAccountForm';

export const MIN_REASON_LENGTH = 10;

export type Mismatch = { readonly holderName: string; readonly legalName: string; readonly isLocked: boolean };

type Intent = 'save' | 'review';

const UNDER_REVIEW =
  "We couldn't confirm with the bank that this account is in your name, so a person will check it. This usually takes less than 24 hours, and it won't appear when you withdraw until it is approved. Your money stays in your wallet until then.";

const textOf = (value: unknown) => (isString(value) ? value : '');

/** Saves the form after a step-up. When the bank names another holder, the player may ask for a person's review. */
export function useSaveAccount(form: ReturnType<typeof useAccountForm>) {
  const navigation = useNavigation();
  const { user, token, refresh } = useUserRecord();
  const [steppingUpFor, setSteppingUpFor] = useState<Intent | null>(null);
  const [mismatch, setMismatch] = useState<Mismatch | null>(null);
  const [reason, setReason] = useState('');
  const [reasonError, setReasonError] = useState<string | null>(null);
  // A refusal over the name or the reason leaves the token unspent, so the review needs no second step-up.
  const [heldToken, setHeldToken] = useState<string | null>(null);

  function takeRefusal(failure: ApiFailure): boolean {
    if (failure.review_note_required === true) {
      const note = isObject(failure.errors) ? textOf(failure.errors.review_note) : '';
      setReasonError(note || failure.message || 'Tell us why this account is yours.');
    } else if (failure.name_mismatch === true) {
      setMismatch({
        holderName: textOf(failure.bank_account_name),
        legalName: textOf(failure.legal_name) || legalNameOf(user),
        isLocked: failure.legal_name_locked === true,
      });
    } else {
      setHeldToken(null);
      return false;
    }
    return true;
  }

  const create = useAction(
    async (stepup_token: string, intent: Intent) => {
      if (!form.validate()) return;
      setHeldToken(stepup_token);
      const review = intent === 'review' ? ({ request_review: true, review_note: reason.trim() } as const) : null;
      const { data } = await createPayoutAccount({ ...form.request, stepup_token, ...review }, token);
      // A matching account locks the legal name.
      void refresh();
      if (data.review_pending) Alert.alert('Account saved — being checked', data.review_message || UNDER_REVIEW);
      if (navigation.isFocused()) router.dismissTo(PAYOUT_ACCOUNTS_HREF);
    },
    { fallback: "Couldn't save the account.", onFailure: takeRefusal },
  );

  function save(): void {
    // A lookup that failed on a bad line would otherwise repeat only when the number is typed again.
    if (form.lookup.resolveError) void form.lookup.retry();
    if (form.validate()) setSteppingUpFor('save');
  }

  function askForReview(): void {
    if (reason.trim().length < MIN_REASON_LENGTH) {
      setReasonError(`Tell us why this account is yours (at least ${MIN_REASON_LENGTH} characters).`);
    } else if (heldToken) void create.run(heldToken, 'review');
    else if (form.validate()) setSteppingUpFor('review');
  }

  return {
    legalName: legalNameOf(user),
    busy: create.busy,
    error: create.error,
    save,
    review: {
      mismatch,
      reason,
      reasonError,
      ask: askForReview,
      setReason: (text: string) => {
        setReason(text);
        setReasonError(null);
      },
    },
    stepUp: {
      visible: steppingUpFor !== null,
      onCancel: () => setSteppingUpFor(null),
      onVerified: (stepUpToken: string) => {
        setSteppingUpFor(null);
        void create.run(stepUpToken, steppingUpFor ?? 'save');
      },
    },
  };
}
