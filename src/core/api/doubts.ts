import { watchSession } from '@/core/auth/sessionEpoch';
import { sleep } from '@/core/time/sleep';

import { asFailure, isRefusal } from './failures';

/** What the player reads when nobody can tell whether a request was carried out. */
export const UNCONFIRMED = "We couldn't confirm that. Check how it stands now before trying again.";
export const SAFE_TO_REPEAT = "We couldn't confirm that. Please try again: nothing is sent twice.";

/** On a dead connection the player reads the doubt sooner than a look would give up. */
const LOOK_LIMIT_MS = 10_000;

/** What `look` resolves with after a lost answer; undefined when it fails or takes too long. */
export async function lookNow<T>(look: () => Promise<T>): Promise<T | undefined> {
  try {
    return (await Promise.race([look(), sleep(LOOK_LIMIT_MS)])) ?? undefined;
  } catch (failure) {
    // A programming bug is logged.
    asFailure(failure);
    return undefined;
  }
}

/**
 * Sends a request, and after a lost answer looks for what it was to do. Resolves with what `look` finds; when that is
 * undefined, the request fails as it did.
 */
export async function sendOrLook<T, Found>(
  send: () => Promise<T>,
  look: () => Promise<Found | undefined>,
): Promise<T | Found> {
  const hasSessionEnded = watchSession();
  try {
    return await send();
  } catch (failure) {
    if (isRefusal(failure) || hasSessionEnded()) throw failure;
    const seen = await lookNow(async () => ({ found: await look() }));
    if (!seen) throw { ...asFailure(failure), message: UNCONFIRMED };
    if (seen.found === undefined) throw failure;
    return seen.found;
  }
}
