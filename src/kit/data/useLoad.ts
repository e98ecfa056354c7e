import { useEffect, useEffectEvent, useLayoutEffect, useState, useSyncExternalStore } from 'react';
import type { GenericSchema } from 'valibot';

import type { ApiFailure } from '@/core/api/apiTypes';
import { loadFailureText, withLoadRetry } from '@/core/api/loadRetry';
import { validRows } from '@/core/api/schemas';
import { selectAuthToken } from '@/core/auth/authSlice';
import { sessionEpoch } from '@/core/auth/sessionEpoch';
import { selectUserId } from '@/core/auth/userId';
import { cacheGetSyncFor, cacheSet, ensureAppCacheLoaded } from '@/core/device/appCache';
import { useReconnect } from '@/core/socket/useSocket';
import { empty } from '@/core/text/textUtils';
import { useAppSelector } from '@/store/hooks';

import { createLoader, type Loader } from './createLoader';
import { useHold } from './useHold';
import { useOnFocus } from './useOnFocus';
import { useWhileFocused } from './useWhileFocused';

/** The state that every load exposes to its screen. None of its promises rejects. */
export type LoadState = {
  /** 'loading' and 'failed' have nothing to show. 'ready' has data, also while a later load runs or has failed. */
  readonly status: 'loading' | 'failed' | 'ready';
  /** The sentence for the error banner. */
  readonly error: string | null;
  readonly failure: ApiFailure | null;
  readonly refreshing: boolean;
  /** For pull to refresh: `refreshing` is on until the load ends. */
  readonly refresh: () => Promise<void>;
  /** For the banner's Retry: clears the error first. */
  readonly retry: () => Promise<void>;
  /** After an action or an event: nothing changes on screen until the answer is there. */
  readonly reload: () => Promise<void>;
};

export type Load<T> = LoadState & {
  readonly data: T | undefined;
  /** The data is the copy that `cache` keeps: the service has not answered yet. */
  readonly isStored: boolean;
  /** Edits the loaded data in place of a reload; does nothing while there is none. */
  readonly setData: (update: (data: T) => T) => void;
};

/** Plain values only: an object made during render would start a new load on every render. */
export type LoadInputs = readonly (string | number | boolean | null | undefined)[];

export type LoadOptions<T> = {
  /** The error text when `loadFailureText` finds none, or a function that turns the failure into text. */
  readonly fallback?: string | ((failure: ApiFailure) => string);
  /** While false, nothing is requested and the status stays 'loading'. */
  readonly enabled?: boolean;
  /** Also loads while nobody is signed in; the token is then empty. */
  readonly isPublic?: boolean;
  /** Tries a transient failure again (`withLoadRetry`) before showing it. */
  readonly retry?: boolean;
  /** Reloads when the screen gets the focus back, or the app comes back to it, unless it has just loaded. */
  readonly onFocus?: boolean;
  /** Reloads at this interval while the screen has focus, and at once on its return. */
  readonly pollMs?: number | null;
  /** Shows the player's last good answer until the service has answered. An empty one counts as none. */
  readonly cache?: { readonly key: string; readonly schema: GenericSchema<unknown, T> };
  /** A failure gives no `error` while there is data to show. */
  readonly silentWithData?: boolean;
};

const LOAD_FAILED = "Couldn't load this. Please try again.";

/**
 * Loads on mount, and from scratch whenever `inputs` or the session change: data of other inputs or of another player
 * is never returned, not even for one render. What failed to load is asked for again when the connection is back.
 *
 *     const groups = useLoad((token) => fetchOpenGroups(tournamentId, token), [tournamentId], { pollMs: 10_000 });
 */
export function useLoad<T>(
  load: (token: string) => Promise<{ readonly data: T }>,
  inputs: LoadInputs,
  options: LoadOptions<NoInfer<T>> = {},
): Load<T> {
  const { fallback, enabled = true, isPublic, retry, onFocus, pollMs, cache, silentWithData } = options;
  const token = useAppSelector((state) => (state.auth.isLoggedIn && selectAuthToken(state)) || '');
  const userId = useAppSelector(selectUserId);
  const epoch = useAppSelector(sessionEpoch);
  const isActive = enabled && (isPublic === true || token !== '');

  const key = JSON.stringify([epoch, cache?.key, inputs]);
  const [held, setHeld] = useState(() => loaderFor(key, cache, userId));
  const current = held.key === key ? held : loaderFor(key, cache, userId);
  if (current !== held) setHeld(current);
  const { loader } = current;

  // After every render, so that each request uses the newest `load`.
  useLayoutEffect(() => {
    const request = async () => (await load(token)).data;
    const fetch = retry ? () => withLoadRetry(request) : request;
    loader.setSource(isActive ? { fetch, onLoaded: (data) => void (cache && cacheSet(cache.key, data)) } : null);
  });
  // Not the layout effect's cleanup: that also runs while Suspense hides the screen, and would lose its answer.
  useEffect(() => () => loader.setSource(null), [loader]);

  const begin = useEffectEvent(({ ensure, offer }: Loader<T>) => {
    void ensure();
    if (cache) void ensureAppCacheLoaded().then(() => offer(readCache(cache, userId)));
  });
  useEffect(() => {
    if (isActive) begin(loader);
  }, [loader, isActive]);

  useOnFocus((isReturn) => void (isReturn && (onFocus || pollMs) && loader.freshen()));
  useWhileFocused(() => {
    const timer = pollMs ? setInterval(loader.ensure, pollMs) : undefined;
    return () => clearInterval(timer);
  }, [loader, pollMs]);

  const { data, isStored, failure, refreshing } = useSyncExternalStore(loader.subscribe, loader.snapshot);
  const hasData = data !== undefined;
  // A request that left before the connection was cut may still fail long after it is back.
  useReconnect(() => void ((failure || !hasData) && loader.reload()));
  useHold(isActive && !hasData && !failure, 'optional');
  return {
    status: hasData ? 'ready' : failure ? 'failed' : 'loading',
    data,
    isStored,
    error: failure && !(silentWithData && hasData) ? loadErrorText(failure, fallback) : null,
    failure,
    refreshing,
    refresh: loader.refresh,
    retry: loader.retry,
    reload: loader.reload,
    setData: loader.setData,
  };
}

export function loadErrorText(failure: ApiFailure, fallback: LoadOptions<unknown>['fallback'] = LOAD_FAILED): string {
  return typeof fallback === 'function' ? fallback(failure) : loadFailureText(failure, fallback);
}

function loaderFor<T>(key: string, cache: LoadOptions<T>['cache'], userId: string) {
  return { key, loader: createLoader(readCache(cache, userId)) };
}

function readCache<T>(cache: LoadOptions<T>['cache'], userId: string): T | undefined {
  const stored = cache && cacheGetSyncFor(cache.key, userId)?.value;
  if (!cache || empty(stored)) return undefined;
  // Checked like an answer, since an older version of the app may have stored it.
  return validRows(cache.schema, [stored]).at(0);
}
