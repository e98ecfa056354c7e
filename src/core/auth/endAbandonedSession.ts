import { DEFAULT_HEADERS, httpClient } from '@/core/api/httpClient';

/**
 * Ends a session that the service opened for a sign-in which the player had given up. Somebody else may be signed in
 * by now: the request has no epoch, so its answer neither stores tokens nor starts a refresh.
 */
export async function endAbandonedSession(token: string): Promise<void> {
  const headers = { ...DEFAULT_HEADERS, Authorization: `Bearer ${token}` };
  await httpClient
    .post('/v1/auth/logout', {}, { headers, isOutsideSession: true })
    .catch(() => console.warn('An abandoned sign-in could not be ended at the service.'));
}
