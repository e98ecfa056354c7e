import type { Transaction } from '@/wallet/transactionTypes';
import type { WithdrawalReceipt } from '@/wallet/withdrawalTypes';

import { DELAYED_PAYOUT_NOTE } from './withdrawalFigures';

type WithdrawalOutcome = {
  readonly queued: boolean;
  readonly note: string | null;
  readonly arrival: string | null;
};

export type WithdrawState =
  | { readonly step: 'ENTRY' }
  /** `cover` is what lies over the confirmation for the moment. */
  | { readonly step: 'CONFIRM'; readonly cover?: 'stepUp' | 'alert' }
  | { readonly step: 'PROCESSING' }
  | {
      readonly step: 'SUCCESS';
      readonly reference: string | null;
      readonly outcome: WithdrawalOutcome;
      /** A repeat can find that the earlier try went through, and then nothing more was sent. See `earlierRecord`. */
      readonly earlier: Transaction | 'unclear' | null;
      readonly markSeen: () => void;
    }
  /** In doubt, the money may have left: no text may say that it failed. */
  | { readonly step: 'FAILURE'; readonly error: string | null; readonly isInDoubt: boolean };

/** @public */
export type WithdrawStep = WithdrawState['step'];

export type WithdrawEvent =
  | { readonly type: 'reviewed' | 'returned' | 'confirmed' | 'uncovered' | 'sent' }
  | ({
      readonly type: 'accepted';
      readonly receipt: WithdrawalReceipt;
      readonly wasQuotedSlow: boolean;
    } & Pick<Extract<WithdrawState, { step: 'SUCCESS' }>, 'earlier' | 'markSeen'>)
  /** The service wants something first, such as a date of birth; the confirmation waits. */
  | { readonly type: 'heldBack'; readonly cover?: 'alert' }
  | { readonly type: 'failed'; readonly error: string | null; readonly isInDoubt: boolean };

/** An event that does not belong to the current step changes nothing. Only an earlier withdrawal is not the end. */
export function withdrawReducer(state: WithdrawState, event: WithdrawEvent): WithdrawState {
  switch (state.step) {
    case 'ENTRY':
      return event.type === 'reviewed' ? { step: 'CONFIRM' } : state;
    case 'CONFIRM':
      if (event.type === 'returned') return { step: 'ENTRY' };
      if (event.type === 'confirmed') return { step: 'CONFIRM', cover: 'stepUp' };
      if (event.type === 'uncovered') return { step: 'CONFIRM' };
      return event.type === 'sent' ? { step: 'PROCESSING' } : state;
    case 'PROCESSING':
      if (event.type === 'heldBack') return { step: 'CONFIRM', cover: event.cover };
      if (event.type === 'failed') return { step: 'FAILURE', error: event.error, isInDoubt: event.isInDoubt };
      if (event.type !== 'accepted') return state;
      return {
        step: 'SUCCESS',
        reference: event.receipt.reference || null,
        outcome: outcomeOf(event),
        earlier: event.earlier,
        markSeen: event.markSeen,
      };
    case 'FAILURE':
      return event.type === 'returned' ? { step: 'ENTRY' } : state;
    case 'SUCCESS':
      return event.type === 'returned' && state.earlier ? { step: 'ENTRY' } : state;
  }
}

function outcomeOf({ receipt, wasQuotedSlow }: Extract<WithdrawEvent, { type: 'accepted' }>): WithdrawalOutcome {
  const queued = receipt.queued ?? (receipt.status === 'INSUFFICIENT_FLOAT' || wasQuotedSlow);
  return queued
    ? { queued, note: receipt.payout_note || DELAYED_PAYOUT_NOTE, arrival: null }
    : { queued, note: null, arrival: receipt.payout_arrival || null };
}
