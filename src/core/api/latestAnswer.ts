import { sessionEpoch } from '@/core/auth/sessionEpoch';

/**
 * For one list that can be filtered, refreshed and paged: call `begin` before each request, and after it
 * drop the answer unless the returned check still holds. Calling `begin` alone invalidates any request in flight.
 *
 *     const begin = latestAnswer();
 *     const isLatest = begin();
 *     const page = await load();
 *     if (isLatest()) show(page);
 */
export function latestAnswer(): () => () => boolean {
  let newest = 0;
  return function begin() {
    newest += 1;
    const mine = newest;
    const epoch = sessionEpoch();
    return () => mine === newest && epoch === sessionEpoch();
  };
}
