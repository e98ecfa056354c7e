/*
 * Reads, requests and cancels an account closure with three verbs on one path. All three replies
 * have the same shape, so the reply to a cancel can be merged into the state already loaded.
 */
import type { ApiFailure } from '@/core/api/apiTypes';
import { callApi } from '@/core/api/callApi';
import { validRows } from '@/core/api/schemas';
import { isObject } from '@/core/text/textUtils';

import { accountDeletionState, type DeletionBlocker, deletionBlocker, type DeletionRequest } from './deletionTypes';

export const getAccountDeletionStatus = (token: string) => call('GET', token, "Couldn't check your account status.");

export const requestAccountDeletion = (token: string, request: DeletionRequest) =>
  call('POST', token, "Couldn't submit your request.", request);

export const cancelAccountDeletion = (token: string) => call('DELETE', token, "Couldn't cancel your request.");

/** The blockers that a refusal names. */
export function blockersOf(failure: ApiFailure): DeletionBlocker[] {
  // Looks under errors when that is an object, and at the top of the failure otherwise; anything
  // but an array gives no blockers.
  const { blockers } = isObject(failure.errors) ? failure.errors : failure;
  return Array.isArray(blockers) ? validRows(deletionBlocker, blockers) : [];
}

function call(method: 'GET' | 'POST' | 'DELETE', token: string, fallback: string, body?: DeletionRequest) {
  return callApi(method, '/v1/me/deletion', { token, body, fallback, schema: accountDeletionState, wording: 'always' });
}
