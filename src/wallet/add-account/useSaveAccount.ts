/*
 * Takes the form through validation, a step-up and the creating request, then returns to the
 * payout accounts. `save` opens the step-up, whose token starts `create`; that either finishes or
 * hands its refusal to `takeRefusal`. A refusal over the name stores the mismatch and keeps the
 * token, so a review can send the same details again with a reason and the token it already has.
 * The step-up remembers which of the two intents opened it.
 */
import { router } from 'expo-router';
import { useState } from 'react';

import { useUserRecord } from '@/account/useUserRecord';
import type { ApiFailure } from '@/core/api/apiTypes';
import { isObject, isString } from '@/core/text/textUtils';
import { useAction } from '@/kit/data/useAction';
import { useWhenInFront } from '@/kit/data/useWhenInFront';
import { Alert } from '@/kit/messages/Alert';
import { legalNameOf } from '@/wallet/legalName';
import { createPayoutAccount, fetchPayoutAccounts } from '@/wallet/payoutsApi';
import { PAYOUT_ACCOUNTS_HREF } from '@/wallet/walletRoutes';

import type { useAccountForm } from './useAccountForm';

/**
 * Compared with the trimmed reason: "  my account  " has exactly 10 characters and passes, while
 * ten spaces count as 0.
 */
export const MIN_REASON_LENGTH = 10;

export type Mismatch = {
  readonly holderName: string;
  readonly legalName: string;
  readonly isLocked: boolean;
  /** The name in the profile at that time. A corrected one has not been compared with the bank's yet. */
  readonly profileName: string;
};

/**
 * Both intents send the same details; 'review' adds the request for a review and the reason.
 */
type Intent = 'save' | 'review';

const UNDER_REVIEW =
  "We couldn't confirm with the bank that this account is in your name, so a person will check it. This usually takes less than 24 hours, and it won't appear when you withdraw until it is approved. Your money stays in your wallet until then.";

/**
 * Turns whatever isn't text into '', so that the `||` fallbacks below apply to it.
 */
const textOf = (value: unknown) => (isString(value) ? value : '');

/** Saves the form after a step-up. When the bank names another holder, the player may ask for a person's review. */
export function useSaveAccount(form: ReturnType<typeof useAccountForm>) {
  const whenInFront = useWhenInFront();
  const { user, token, refresh } = useUserRecord();
  const [steppingUpFor, setSteppingUpFor] = useState<Intent | null>(null);
  // Kept when the profile changes, but handed out only while the profile's name still equals its
  // `profileName`.
  const [mismatch, setMismatch] = useState<Mismatch | null>(null);
  const [reason, setReason] = useState('');
  const [reasonError, setReasonError] = useState<string | null>(null);
  // A refusal over the name or the reason leaves the token unspent, so the review needs no second step-up.
  const [heldToken, setHeldToken] = useState<string | null>(null);

  // Returns whether the refusal was about the reason or the name. A missing reason is tested
  // first, so a failure with both flags sets the reason's error and leaves the stored mismatch as
  // it was.
  function takeRefusal(failure: ApiFailure): boolean {
    if (failure.review_note_required === true) {
      const note = isObject(failure.errors) ? textOf(failure.errors.review_note) : '';
      setReasonError(note || failure.message || 'Tell us why this account is yours.');
    } else if (failure.name_mismatch === true) {
      setMismatch({
        holderName: textOf(failure.bank_account_name),
        legalName: textOf(failure.legal_name) || legalNameOf(user),
        isLocked: failure.legal_name_locked === true,
        profileName: legalNameOf(user),
      });
    } else {
      // After any other failure the next review request goes through a step-up again.
      setHeldToken(null);
      return false;
    }
    return true;
  }

  function finish(reviewText: string | null): void {
    // A matching account locks the legal name.
    void refresh();
    whenInFront(() => {
      router.dismissTo(PAYOUT_ACCOUNTS_HREF);
      if (reviewText) Alert.alert('Account saved — being checked', reviewText);
    });
  }

  const create = useAction(
    async (stepup_token: string, intent: Intent) => {
      if (!form.validate()) return;
      // Held before the request is sent, because a refusal over the name relies on finding it
      // here. A form that fails its check never gets this far.
      setHeldToken(stepup_token);
      const review = intent === 'review' ? ({ request_review: true, review_note: reason.trim() } as const) : null;
      const { data } = await createPayoutAccount({ ...form.request, stepup_token, ...review }, token);
      finish(data.review_pending ? data.review_message || UNDER_REVIEW : null);
    },
    {
      fallback: "Couldn't save the account.",
      // Looks for the new account in a freshly loaded list. When it is there, the returned
      // function finishes just as a normal answer would; otherwise the result is undefined. A
      // pending account gets the built-in text here.
      recheck: async () => {
        const { accounts } = (await fetchPayoutAccounts(token)).data;
        const saved = accounts.find(form.isMade);
        return saved && (() => finish(saved.review_status === 'pending' ? UNDER_REVIEW : null));
      },
      unconfirmed: "We couldn't confirm that this account was saved. Check your payout accounts before trying again.",
      onFailure: takeRefusal,
    },
  );

  const { run: save } = useAction(() => {
    // A lookup that failed on a bad line would otherwise repeat only when the number is typed again.
    if (form.lookup.resolveError) void form.lookup.retry();
    // The retry isn't awaited, so the form is judged by the values it has now, not by the answer
    // still to come.
    if (form.validate()) setSteppingUpFor('save');
  });

  // A short reason stops with an error, a held token sends the review at once, and without a token
  // a valid form opens the step-up for it.
  const { run: askForReview } = useAction(() => {
    if (reason.trim().length < MIN_REASON_LENGTH) {
      setReasonError(`Tell us why this account is yours (at least ${MIN_REASON_LENGTH} characters).`);
    } else if (heldToken) void create.run(heldToken, 'review');
    else if (form.validate()) setSteppingUpFor('review');
  });

  return {
    legalName: legalNameOf(user),
    busy: create.busy,
    error: create.error,
    save,
    review: {
      mismatch: mismatch?.profileName === legalNameOf(user) ? mismatch : null,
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
        // `steppingUpFor` is still the value of this render, so clearing the state just before
        // doesn't lose the intent.
        void create.run(stepUpToken, steppingUpFor ?? 'save');
      },
    },
  };
}
