import type { ApiEnvelope, ApiResponse } from '@/core/api/apiTypes';
import { AppClientApi } from '@/core/api/AppClientApi';
import { parseApiError } from '@/core/api/parseApiError';
import { takePresentData } from '@/core/api/takeData';
import type { AuthUser } from '@/core/auth/authSlice';

/** The fields that a change has touched; callers lay them over the stored record. */
type UserFields = Partial<AuthUser>;
type Answer<T> = Promise<ApiResponse<T>>;

export async function getMe(token: string): Answer<AuthUser> {
  return takePresentData(await me(token).get<AuthUser>(), { message: "Couldn't load your profile." });
}

export function updateMe(token: string, changes: UserFields): Answer<AuthUser> {
  return save(me(token).setPostData(changes).patch(), "Couldn't save your changes.");
}

export function confirmLegalName(token: string): Answer<UserFields> {
  return save(me(token, '/legal-name/confirm').setPostData({}).post(), "Couldn't confirm your name.");
}

export function submitDateOfBirth(token: string, date_of_birth: string): Answer<UserFields> {
  return save(me(token, '/date-of-birth').setPostData({ date_of_birth }).post(), "Couldn't save your date of birth.");
}

export function setTeamHandle(token: string, handle: string): Answer<UserFields> {
  return save(me(token, '/team-handle').setPostData({ handle }).put(), "Couldn't save your team name.");
}

function me(token: string, path = '') {
  return AppClientApi.setUrl(`/v1/me${path}`).setHeader({ Authorization: `Bearer ${token}` });
}

/** Rejects with the message and, when the service names one, the field that it is about. */
async function save<T>(request: Promise<ApiResponse<ApiEnvelope<T>>>, fallback: string): Answer<T> {
  const answer = await request.catch((failure: unknown) => Promise.reject(refusalOf(failure, fallback)));
  return takePresentData(answer, refusalOf(answer.data, fallback));
}

function refusalOf(source: unknown, fallback: string) {
  const { message, field } = parseApiError(source, fallback);
  return { message, field };
}
