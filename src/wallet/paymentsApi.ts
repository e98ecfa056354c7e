import { callApi, type CallOptions } from '@/core/api/callApi';
import { newRequestId } from '@/core/api/sendOnce';

import {
  createdStaticAccount,
  depositOptions,
  depositStart,
  type DepositStartRequest,
  depositStatus,
  type DepositWatchRequest,
  staticAccountAnswer,
  type StaticAccountCreateRequest,
} from './depositTypes';
import { asPaymentError } from './paymentError';
import {
  withdrawalQuote,
  type WithdrawalQuoteRequest,
  withdrawalReceipt,
  type WithdrawalRequest,
} from './withdrawalTypes';

const START_FAILED = "Couldn't start your deposit. Try again.";

export const getDepositOptions = (currency: string, token: string) =>
  callPayments('GET', ['deposit', 'options'], {
    token,
    query: { currency },
    schema: depositOptions,
    fallback: "Couldn't load payment options.",
  });

export const startDeposit = (body: DepositStartRequest, token: string) =>
  callPayments('POST', ['deposit', 'start'], { token, body, schema: depositStart, fallback: START_FAILED });

/**
 * The older way to begin a deposit; screens use `startDeposit`.
 * @public
 */
export const initiateDeposit = (body: unknown, token: string) =>
  callPayments('POST', ['deposit', 'initiate'], { token, body, fallback: START_FAILED });

/** With `check` the service asks the provider again instead of answering from what it knows. */
export const getDepositStatus = (txRef: string, token: string, check = false) =>
  callPayments('GET', ['deposit', txRef, 'status'], {
    token,
    query: { check: check ? 1 : null },
    schema: depositStatus,
    fallback: "Couldn't check right now. Your deposit will still be credited automatically.",
  });

export const watchDeposit = (txRef: string, body: DepositWatchRequest, token: string) =>
  callPayments('POST', ['deposit', txRef, 'watch'], {
    token,
    body,
    schema: depositStatus,
    fallback: "Couldn't record that. Please try again.",
  });

/** Succeeds only once the deposit is credited. */
export const verifyDeposit = (body: { readonly tx_ref: string }, token: string) =>
  callPayments('POST', ['deposit', 'verify'], {
    token,
    body,
    fallback: "Couldn't confirm that deposit. We'll retry — refresh in a moment.",
  });

export const getStaticAccount = (token: string) =>
  callPayments('GET', ['static-account'], {
    token,
    schema: staticAccountAnswer,
    fallback: "Couldn't load your account number.",
  });

export const createStaticAccount = (body: StaticAccountCreateRequest, token: string) =>
  callPayments('POST', ['static-account'], {
    token,
    body,
    schema: createdStaticAccount,
    fallback: "We couldn't create your account number. Please try again later.",
  });

export const quoteWithdrawal = (body: WithdrawalQuoteRequest, token: string) =>
  callPayments('POST', ['withdrawal', 'quote'], {
    token,
    body,
    schema: withdrawalQuote,
    fallback: "Couldn't calculate the fee.",
  });

export const requestWithdrawal = (body: WithdrawalRequest, token: string) =>
  callPayments('POST', ['withdrawal', 'request'], {
    token,
    body: { ...body, client_request_id: body.client_request_id || undefined },
    schema: withdrawalReceipt,
    fallback: "Couldn't process your withdrawal. Try again.",
  });

export const newWithdrawalRequestId = () => newRequestId('w');

/** Rejects with a `PaymentError`. */
function callPayments<T>(method: 'GET' | 'POST', segments: readonly string[], options: CallOptions<T>) {
  return callApi(method, ['/v1/payments', ...segments], options).catch((failure: unknown) =>
    Promise.reject(asPaymentError(failure)),
  );
}
