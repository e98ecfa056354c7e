import type { DepositInstruction, DepositStatus } from '@/wallet/depositTypes';

/** What is known of one started deposit. */
export type DepositWatch = {
  /** "pending", "credited", "failed", "expired", or a word that is newer than this app. */
  readonly status: string;
  /** The service keeps looking for a transfer that the player reported. */
  readonly watching: boolean;
  readonly lastChecked: string | null;
  /** The player reported a transfer from this view. */
  readonly hasReported: boolean;
  /** The service has called it failed or expired once. Its pay-in details may belong to somebody else by now. */
  readonly hasEnded: boolean;
};

export type DepositWatchEvent =
  | { readonly type: 'answered'; readonly answer: DepositStatus; readonly at: string }
  | { readonly type: 'reported' }
  | { readonly type: 'credited' };

export const NEW_DEPOSIT_WATCH: DepositWatch = {
  status: 'pending',
  watching: false,
  lastChecked: null,
  hasReported: false,
  hasEnded: false,
};

/** Answers overlap and land in any order, so "credited" is final. */
export function depositWatchReducer(watch: DepositWatch, event: DepositWatchEvent): DepositWatch {
  if (watch.status === 'credited') return watch;
  switch (event.type) {
    case 'answered': {
      const { status, watching, last_checked_at } = event.answer;
      const hasEnded = watch.hasEnded || status === 'expired' || status === 'failed';
      return { ...watch, status, watching: Boolean(watching), lastChecked: last_checked_at || event.at, hasEnded };
    }
    case 'reported':
      return { ...watch, watching: true, hasReported: true };
    case 'credited':
      return { ...watch, status: 'credited' };
  }
}

export type DepositOutlook = {
  readonly headline: string;
  readonly isCredited: boolean;
  readonly isStopped: boolean;
  /** The payment window has closed and new details are offered. */
  readonly isClosed: boolean;
  /** The pay-in details may be shown. */
  readonly showsDetails: boolean;
  /** The details are shown and the payment is still expected. */
  readonly isAwaited: boolean;
};

const PROMPTS: Readonly<Partial<Record<DepositInstruction['kind'], string>>> = {
  approve_on_phone: 'Approve the prompt on your phone',
  ussd: 'Dial the code to pay',
  redirect: 'Complete the payment, then come back',
  qr: 'Complete the payment, then come back',
};

/** What to tell the player. A watch keeps the deposit open past its expiry, but never brings the details back. */
export function depositOutlook(
  { status, watching, hasEnded }: DepositWatch,
  kind: DepositInstruction['kind'],
  isPastExpiry: boolean,
): DepositOutlook {
  const isCredited = status === 'credited';
  const isOver = isPastExpiry || hasEnded;
  const isClosed = !isCredited && (status === 'expired' || (isOver && !watching));
  const showsDetails = !isCredited && !isOver;

  function headline(): string {
    if (isCredited) return 'Money received';
    if (status === 'failed') return "This payment didn't go through";
    if (isClosed) return 'This payment window has closed';
    return (showsDetails && PROMPTS[kind]) || 'Waiting for your transfer…';
  }

  const isStopped = isClosed || status === 'failed';
  return {
    headline: headline(),
    isCredited,
    isStopped,
    isClosed,
    showsDetails,
    isAwaited: showsDetails && status === 'pending',
  };
}

/** How long this way of paying usually takes. */
export function speedLine(medianSeconds: number | null): string {
  if (medianSeconds === null) return "We'll add it the moment your bank sends it — you can close this screen.";
  const span = medianSeconds < 90 ? `${medianSeconds}s` : `${Math.round(medianSeconds / 60)} min`;
  return `Usually credited in about ${span} (last 30 days).`;
}
