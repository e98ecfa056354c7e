import { isObject } from '@/core/text/textUtils';

/** Whether a call was refused because the player has no date of birth on file. */
export function needsDateOfBirth(failure: unknown): boolean {
  if (!isObject(failure)) return false;
  const answer = isObject(failure.response) ? failure.response.data : undefined;
  const body = answer ?? failure.data ?? failure;
  const inBody = isObject(body) ? [body.errors, body.error, body.data] : [];
  return [failure, body, ...inBody].some((place) => isObject(place) && place.needs_date_of_birth === true);
}
