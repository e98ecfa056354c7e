/*
 * Loads the prize guide of a corridor and shares it between screens through a map that outlives
 * them. A plain load returns the held copy while it is under five minutes old; a forced one marks
 * that copy stale first and so reaches the server. The old copy remains in the map until a new one
 * replaces it, so a failed load still leaves something to show.
 */
import { callApi } from '@/core/api/callApi';
import { messageOr } from '@/core/api/messageOf';
import { sessionEpoch } from '@/core/auth/sessionEpoch';
import { elapsedSince, now } from '@/core/device/now';
import { selectCorridor } from '@/home/selectCorridor';
import { useLoad } from '@/kit/data/useLoad';
import { useAppSelector } from '@/store/hooks';

import { prizeGuide, type PrizeGuide } from './prizeGuideTypes';

const GUIDE_ERROR = "Couldn't load how prizes and fees work. Pull down to try again.";
const FRESH_MS = 300_000;

/** By session and corridor, for as long as the app runs: several screens read the guide for its fee tiers. */
const guides = new Map<string, { readonly guide: PrizeGuide; readonly fetchedAt: number; readonly isStale?: true }>();

function fetchPrizeGuide(token: string, corridor?: string | null) {
  return callApi('GET', '/v1/prize-guide', { token, query: { corridor }, schema: prizeGuide, fallback: GUIDE_ERROR });
}

/** The guide of that corridor, by default of the active wallet's. An old copy shows while a new one loads. */
export function usePrizeGuide(wanted?: string | null) {
  const walletCorridor = useAppSelector(selectCorridor);
  // Null and an empty string both fall back to the wallet's corridor.
  const corridor = wanted || walletCorridor;
  // The session is part of the key, so a guide fetched in one session is not served in another. A
  // new key also makes `useLoad` run again.
  const key = `${useAppSelector(sessionEpoch)}|${corridor ?? ''}`;
  const state = useLoad((token) => freshGuide(key, token, corridor), [key], {
    fallback: messageOr(GUIDE_ERROR),
  });
  // Until this hook has loaded, the held copy is used, even an outdated one.
  const guide = state.data ?? guides.get(key)?.guide ?? null;

  function load(force = false): Promise<void> {
    if (!force) return state.reload();
    // Must come before the refresh: `freshGuide` would otherwise answer with the held copy.
    markStale(key);
    return state.refresh();
  }

  // With an old copy on screen there is no loading state, just `refreshing` and perhaps an error
  // beside the guide.
  return { guide, error: state.error, loading: !guide && !state.error, refreshing: state.refreshing, load };
}

async function freshGuide(key: string, token: string, corridor: string | null): Promise<{ data: PrizeGuide }> {
  const held = guides.get(key);
  // The limit is strict: at exactly 300000 ms a new request is made.
  if (held && !held.isStale && elapsedSince(held.fetchedAt) < FRESH_MS) return { data: held.guide };
  const { data } = await fetchPrizeGuide(token, corridor);
  // Reached after a successful request alone, so a failure leaves the held entry as it was. The
  // new entry carries no stale mark.
  guides.set(key, { guide: data, fetchedAt: now() });
  return { data };
}

function markStale(key: string): void {
  const held = guides.get(key);
  // Marks the entry instead of deleting it, because `usePrizeGuide` still shows that guide while
  // the request runs or after it fails.
  if (held) guides.set(key, { ...held, isStale: true });
}
