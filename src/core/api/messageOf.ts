import { isObject, isString } from '@/core/text/textUtils';

/** The sentence that a failed request or a refusal carries, if any. */
export function messageOf(failure: unknown): string | undefined {
  return isObject(failure) && isString(failure.message) && failure.message ? failure.message : undefined;
}

/** Makes a function that gives a failure's own message, or else `fallback`. Pass it as the `fallback` of `useLoad`. */
export function messageOr(fallback: string): (failure: unknown) => string {
  return (failure) => messageOf(failure) ?? fallback;
}
