import type { AuthUser } from '@/core/auth/authSlice';
import { trim } from '@/core/text/textUtils';

type MaybeUser = AuthUser | null | undefined;

/** Where the name is edited. Push it, so that back returns to the flow that asked. */
export const EDIT_PROFILE_HREF = '/user/account/edit';

const MIN_NAME_LENGTH = 2;

export function legalNameOf(user: MaybeUser): string {
  return [user?.first_name, user?.middle_name, user?.last_name]
    .map((name) => trim(name ?? ''))
    .filter(Boolean)
    .join(' ');
}

export function needsLegalNameConfirm(user: MaybeUser): boolean {
  return Boolean(user) && !user?.legal_name_confirmed && !user?.legal_name_locked;
}

/** Whether a bank could match the name: a first and a last name that are more than initials. */
export function hasUsableName(user: MaybeUser): boolean {
  return [user?.first_name, user?.last_name].every((name) => trim(name ?? '').length >= MIN_NAME_LENGTH);
}
