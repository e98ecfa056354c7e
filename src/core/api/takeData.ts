import { empty } from '@/core/text/textUtils';

import type { ApiEnvelope, ApiResponse } from './apiTypes';

type Failure = { readonly message: string };

/**
 * The end of a REST wrapper: the answer with the envelope's data in it, or, when the service did not
 * succeed, a rejection with `failure` (a fixed sentence, or what `parseApiError` makes of the answer).
 */
export async function takeData<T>(answer: ApiResponse<ApiEnvelope<T>>, failure: Failure): Promise<ApiResponse<T>> {
  return empty(answer.data?.data) ? Promise.reject(failure) : takePresentData(answer, failure);
}

/** The same where a record without fields is an answer too. */
export async function takePresentData<T>(
  { data: envelope, status, statusText, headers, config }: ApiResponse<ApiEnvelope<T>>,
  failure: Failure,
): Promise<ApiResponse<T>> {
  const { success, data } = envelope ?? {};
  return empty(success) || !data ? Promise.reject(failure) : { data, status, statusText, headers, config };
}
