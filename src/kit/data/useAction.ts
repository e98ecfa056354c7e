import { useRef, useState } from 'react';

import type { ApiFailure } from '@/core/api/apiTypes';
import { lookNow, UNCONFIRMED } from '@/core/api/doubts';
import { asFailure } from '@/core/api/failures';
import { messageOf } from '@/core/api/messageOf';
import { sessionEpoch } from '@/core/auth/sessionEpoch';
import { useStableHandler } from '@/kit/controls/useStableHandler';

export type Action<Args extends readonly unknown[]> = {
  /** Ignored while an earlier call is running. Never rejects: what follows success belongs inside the action. */
  readonly run: (...args: Args) => Promise<void>;
  readonly busy: boolean;
  /** The arguments of the running call, to tell which row is busy. */
  readonly pending: Args | null;
  /** The last failure's sentence, until the next run. */
  readonly error: string | null;
  readonly failure: ApiFailure | null;
  readonly clearError: () => void;
};

type Options<Args extends readonly unknown[]> = {
  /** The error text for a failure without a message, or a function that turns the failure into text. */
  readonly fallback?: string | ((failure: ApiFailure) => string);
  /**
   * For an action that changes something: loads what it changes. It runs, and the action stays busy, after an unknown
   * outcome, such as a lost answer. The error text is then `unconfirmed`, since the action may have gone through. When the
   * answer shows that it did, resolve with true or with a function for what follows success: no failure then shows.
   */
  readonly recheck?: (...args: Args) => Promise<unknown>;
  /** Alone, where nothing can be loaded that tells what became of the action. */
  readonly unconfirmed?: string | ((...args: Args) => string);
  /** For an alert or a redirect. Return true when that handles the failure and no `error` should show. */
  readonly onFailure?: (failure: ApiFailure, text: string) => boolean | void;
};

type Failed = { readonly failure: ApiFailure; readonly error: string };

const ACTION_FAILED = 'Something went wrong. Please try again.';

/**
 * Runs the action of a button. A second press is ignored even within the same frame, and a failure that arrives after the
 * session has changed is shown to nobody. The action sees what was typed or chosen just before the press: a busy phone
 * hands over several touches and keys at once, without a render between them, so the action waits for that render.
 *
 *     const decline = useAction((gift: Gift) => declineGift(gift.id, token).then(gifts.reload), { recheck: gifts.reload });
 */
export function useAction<Args extends readonly unknown[]>(
  action: (...args: Args) => unknown,
  options: Options<Args> = {},
): Action<Args> {
  const newest = useStableHandler(() => ({ act: action, ...options }));
  const isRunning = useRef(false);
  const [pending, setPending] = useState<Args | null>(null);
  const [failed, setFailed] = useState<Failed | null>(null);

  async function run(...args: Args): Promise<void> {
    if (isRunning.current) return;
    isRunning.current = true;
    const epoch = sessionEpoch();
    setPending(args);
    setFailed(null);
    // React renders in a microtask of its own, which is queued before this one.
    await Promise.resolve();
    const { act, fallback = ACTION_FAILED, recheck, unconfirmed = recheck && UNCONFIRMED, onFailure } = newest();
    const problem = await problemOf(() => act(...args));
    const doubt = problem?.isInDoubt && epoch === sessionEpoch() ? unconfirmed : undefined;
    const seen = doubt && recheck ? await lookNow(() => recheck(...args)) : false;
    isRunning.current = false;
    setPending(null);
    if (!problem || seen === true || epoch !== sessionEpoch()) return;
    if (typeof seen === 'function') {
      seen();
      return;
    }
    const { failure } = problem;
    const ownText = () => (typeof fallback === 'function' ? fallback(failure) : (messageOf(failure) ?? fallback));
    const error = (typeof doubt === 'function' ? doubt(...args) : doubt) ?? ownText();
    if (onFailure?.(failure, error) !== true) setFailed({ failure, error });
  }

  return {
    run,
    busy: pending !== null,
    pending,
    error: failed?.error ?? null,
    failure: failed?.failure ?? null,
    clearError: () => setFailed(null),
  };
}

async function problemOf(work: () => unknown) {
  try {
    await work();
    return null;
  } catch (caught) {
    const failure = asFailure(caught);
    // An `Error` with a sentence for the player comes from the app itself, which knows what happened.
    const isOwnSentence = caught instanceof Error && messageOf(failure) !== undefined;
    return { failure, isInDoubt: failure.outcome === 'unknown' && !isOwnSentence };
  }
}
