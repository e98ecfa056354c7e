import type { ApiResponse } from '@/core/api/apiTypes';
import { callApi } from '@/core/api/callApi';
import type { AuthUser } from '@/core/auth/authSlice';
import { userRecord } from '@/core/auth/userRecord';

/** The fields that a change has touched; callers lay them over the stored record. */
export type UserFields = Partial<AuthUser>;
type Answer<T> = Promise<ApiResponse<T>>;

export function getMe(token: string): Answer<AuthUser> {
  return callApi('GET', '/v1/me', {
    token,
    schema: userRecord,
    fallback: "Couldn't load your profile.",
    wording: 'fixed',
  });
}

export function updateMe(token: string, changes: UserFields): Answer<AuthUser> {
  return callApi('PATCH', '/v1/me', change(token, changes, "Couldn't save your changes."));
}

export function confirmLegalName(token: string): Answer<UserFields> {
  return callApi('POST', '/v1/me/legal-name/confirm', change(token, {}, "Couldn't confirm your name."));
}

export function submitDateOfBirth(token: string, date_of_birth: string): Answer<UserFields> {
  return callApi('POST', '/v1/me/date-of-birth', change(token, { date_of_birth }, "Couldn't save your date of birth."));
}

export function setTeamHandle(token: string, handle: string): Answer<UserFields> {
  return callApi('PUT', '/v1/me/team-handle', change(token, { handle }, "Couldn't save your team name."));
}

/** A change always fails with a message, and with `field` when the service names one. */
function change(token: string, body: object, fallback: string) {
  return { token, body, fallback, schema: userRecord, wording: 'always' } as const;
}
