import { useRef, useState } from 'react';

import type { ApiFailure } from '@/core/api/apiTypes';
import { asFailure } from '@/core/api/failures';
import { messageOf } from '@/core/api/messageOf';
import { sessionEpoch } from '@/core/auth/sessionEpoch';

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

type Options = {
  /** The error text for a failure without a message, or a function that turns the failure into text. */
  readonly fallback?: string | ((failure: ApiFailure) => string);
  /** For an alert or a redirect. Return true when that handles the failure and no `error` should show. */
  readonly onFailure?: (failure: ApiFailure, text: string) => boolean | void;
};

type Failed = { readonly failure: ApiFailure; readonly error: string };

const ACTION_FAILED = 'Something went wrong. Please try again.';

/**
 * Runs the async action of a button. A second press is ignored even within the same frame, and a failure that arrives after the
 * session has changed is shown to nobody.
 *
 *     const decline = useAction((gift: Gift) => declineGift(gift.id, token).then(gifts.reload));
 */
export function useAction<Args extends readonly unknown[]>(
  action: (...args: Args) => Promise<unknown>,
  { fallback = ACTION_FAILED, onFailure }: Options = {},
): Action<Args> {
  const isRunning = useRef(false);
  const [pending, setPending] = useState<Args | null>(null);
  const [failed, setFailed] = useState<Failed | null>(null);

  async function run(...args: Args): Promise<void> {
    if (isRunning.current) return;
    isRunning.current = true;
    const epoch = sessionEpoch();
    setPending(args);
    setFailed(null);
    const failure = await failureOf(() => action(...args));
    isRunning.current = false;
    setPending(null);
    if (!failure || epoch !== sessionEpoch()) return;
    const error = typeof fallback === 'function' ? fallback(failure) : (messageOf(failure) ?? fallback);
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

async function failureOf(work: () => Promise<unknown>): Promise<ApiFailure | null> {
  try {
    await work();
    return null;
  } catch (caught) {
    return asFailure(caught);
  }
}
