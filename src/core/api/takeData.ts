import { empty } from '@/core/text/textUtils';

import type { ApiEnvelope, ApiResponse } from './apiTypes';

/**
 * The end of a REST wrapper: the answer with the envelope's data in it, or, when the service did not
 * succeed, a rejection with `failure` (a fixed sentence, or what `parseApiError` makes of the answer).
 */
export async function takeData<T>(
  answer: ApiResponse<ApiEnvelope<T>>,
  failure: { readonly message: string },
): Promise<ApiResponse<T>> {
  const { data: envelope, status, statusText, headers, config } = answer;
  const { success, data } = envelope ?? {};
  if (empty(success) || data === undefined || empty(data)) return Promise.reject(failure);
  return { data, status, statusText, headers, config };
}
