import { useEffect, useSyncExternalStore } from 'react';

import { selectAuthToken } from '@/core/auth/authSlice';
import { sessionEpoch } from '@/core/auth/sessionEpoch';
import { now } from '@/core/device/now';
import { createListeners } from '@/core/listeners';
import { useAppSelector } from '@/store/hooks';
import type { InviteLinkSummary } from '@/tournaments/groupTypes';
import { fetchInviteLinkSummary } from '@/tournaments/tournamentsApi';

type Entry = {
  /** The last summary that arrived; it stays through a refresh and after a failed one. */
  readonly data?: InviteLinkSummary;
  readonly failed?: boolean;
  /** When the summary must be loaded again, in ms; Infinity while its request runs. */
  readonly freshUntil: number;
};

const FRESH_MS = { afterSuccess: 30_000, afterFailure: 60_000 } as const;

/** By session and code: a summary says whether this player is a member, so the next player must not get it. */
const entries = new Map<string, Entry>();
const listeners = createListeners();

/** What an invite code leads to. All cards of one code share one request and its answer. */
export function useInviteSummary(code: string) {
  const token = useAppSelector(selectAuthToken) || '';
  const key = `${useAppSelector(sessionEpoch)}:${code}`;
  const entry = useSyncExternalStore(listeners.add, () => entries.get(key));
  useEffect(() => {
    if (token) void lookUp(key, code, token);
  }, [key, code, token]);
  return { summary: entry?.data, isUnavailable: !token || entry?.failed === true };
}

async function lookUp(key: string, code: string, token: string): Promise<void> {
  const held = entries.get(key);
  if (held && now() < held.freshUntil) return;
  entries.set(key, { ...held, freshUntil: Infinity });
  const entry = await fetchInviteLinkSummary(code, token).then(
    ({ data }): Entry => ({ data, freshUntil: now() + FRESH_MS.afterSuccess }),
    (): Entry => ({ data: held?.data, failed: true, freshUntil: now() + FRESH_MS.afterFailure }),
  );
  entries.set(key, entry);
  listeners.tell();
}
