import { isObject, isString } from '@/core/text/textUtils';

/** The sentence that a failed request or a refusal carries, if any. */
export function messageOf(failure: unknown): string | undefined {
  return isObject(failure) && isString(failure.message) && failure.message ? failure.message : undefined;
}
