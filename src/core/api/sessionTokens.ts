import { AxiosError, type InternalAxiosRequestConfig } from 'axios';

import { setLogout } from '@/core/auth/authSlice';
import { fetchDeviceSession } from '@/core/auth/fetchDeviceSession';
import { onNewSession, sessionEpoch, watchSession } from '@/core/auth/sessionEpoch';
import { elapsedSince, now } from '@/core/device/now';
import { isObject } from '@/core/text/textUtils';

import type { ApiFailure } from './apiTypes';
import { callApi } from './callApi';
import { asFailure, outcomeOf, SESSION_ENDED } from './failures';
import { DEFAULT_HEADERS, httpClient } from './httpClient';
import { followNewestTokens, isPlayer, isRefreshTokenSure, type SessionStore } from './newestTokens';
import { blockedUntil, SIGNED_OUT_LIMIT } from './rateLimits';

const BREAKER_WINDOW_MS = 8000;
const BREAKER_LIMIT = 4;

let store: SessionStore;
/** What spends the refresh token or asks for new ones, one at a time. It never rejects. */
let exchange: Promise<unknown> | null = null;
/**
 * When refreshes that succeeded were sent, since another request last succeeded. Failed refreshes don't count, so an
 * outage never ends the session.
 */
let renewals: readonly number[] = [];

/** Renews the session's tokens, and ends the session when the service gives none any more. */
export function followSessionTokens(appStore: SessionStore): void {
  store = appStore;
  followNewestTokens(appStore);
  onNewSession(() => {
    exchange = null;
    renewals = [];
  });
}

/**
 * Call it before a request leaves. It waits while the refresh token is being spent, because its answer may bring another.
 * Only signing out does not: that brings none, and would come too late for the service to hear of it.
 */
export async function waitForExchange(config: InternalAxiosRequestConfig): Promise<void> {
  if (!exchange || config.isOutsideSession || config.url?.endsWith('/v1/auth/logout')) return;
  await exchange;
  if (config.epoch !== sessionEpoch()) throw SESSION_ENDED;
  await waitForExchange(config);
}

/** The tokens are good: refreshes from before are no loop. */
export function noteSuccess(): void {
  renewals = [];
}

/** Replaces an access token that the service has refused. Resolves with whether there is another one now. */
export async function renewToken(refused: string | null): Promise<boolean> {
  const hasSessionEnded = watchSession();
  const { token, refreshToken } = store.getState().auth;
  if (token === refused && refreshToken) await (exchange ?? startRefresh());
  return !hasSessionEnded() && store.getState().auth.token !== refused;
}

/** Like `callApi`, for a request that uses the refresh token up. The newest one is added to its headers and its body. */
export function spendRefreshToken<T>(...[method, path, options]: Parameters<typeof callApi<T>>) {
  return inTurn(async () => {
    await settleTokens();
    // Another answer may have brought tokens during that question, and nobody can tell which are the newest.
    await settleTokens();
    const body = { ...(isObject(options.body) && options.body), ...proof() };
    return callApi(method, path, { ...options, body, headers: { ...options.headers, ...proof() } });
  });
}

/** Runs it after the exchange that is under way. Other requests wait for its end. */
function inTurn<T>(work: () => Promise<T>): Promise<T> {
  const done = Promise.resolve(exchange).then(work);
  const ended = done
    .catch(() => null)
    .then(() => {
      if (exchange === ended) exchange = null;
    });
  exchange = ended;
  return done;
}

async function startRefresh(): Promise<void> {
  if (blockedUntil(SIGNED_OUT_LIMIT) > 0) return;
  const sentAt = now();
  renewals = renewals.filter((at) => elapsedSince(at) < BREAKER_WINDOW_MS);
  if (renewals.length >= BREAKER_LIMIT) {
    console.error(
      `[auth-interceptor] silent-refresh loop detected (${renewals.length} attempts in ${BREAKER_WINDOW_MS}ms) — forcing logout`,
    );
    store.dispatch(setLogout());
    return;
  }
  await inTurn(refresh).then(
    () => (renewals = [...renewals, sentAt]),
    () => null,
  );
}

/**
 * Gets new tokens, or ends the session. A refresh token works only once, so it is also refused when its successor was
 * lost: on the way, or in an app that was killed before it had stored it. Most services then still have the session.
 */
async function refresh(): Promise<void> {
  const hasSessionEnded = watchSession();
  const { token } = store.getState().auth;
  await settleTokens();
  if (store.getState().auth.token !== token) return;
  const hasSession = (await requestRefresh()) || hasSessionEnded() || (await findTokens());
  if (!hasSession && !hasSessionEnded()) store.dispatch(setLogout());
}

/**
 * Waits for answers that may bring a newer refresh token. If one was lost, or doesn't come, the service is asked for the
 * newest tokens. Throws if that answer is lost too, or the session ends meanwhile.
 */
async function settleTokens(): Promise<void> {
  const hasSessionEnded = watchSession();
  if (!(await isRefreshTokenSure()) && !hasSessionEnded()) {
    await findTokens().catch((failure: unknown) => {
      const { http_status } = asFailure(failure);
      // Behind a gateway's timeout the service may have given new tokens, as behind a lost answer. If it is only too busy
      // or limits the rate, the tokens that the app has are worth a try.
      if (!http_status || http_status === 504) throw failure;
    });
  }
  if (hasSessionEnded()) throw SESSION_ENDED;
}

/** Asks for new tokens, which are stored as those of any answer. False if the service refuses the refresh token. */
async function requestRefresh(): Promise<boolean> {
  const headers = { ...DEFAULT_HEADERS, ...proof() };
  const answer = httpClient.post('/v1/auth/refresh_token', proof(), { headers, epoch: sessionEpoch() });
  return (await answer.catch(nullIfRefused)) !== null;
}

/** The same without a refresh token. False if the service has no session of this player on this device. */
async function findTokens(): Promise<boolean> {
  const scope = { isOutsideSession: true, epoch: sessionEpoch() };
  const found = await fetchDeviceSession(store.getState().auth.deviceId, scope).catch(nullIfRefused);
  return Boolean(found?.session && isPlayer(found.session.user.id));
}

function proof() {
  return { refresh_token: store.getState().auth.refreshToken ?? '' };
}

/**
 * Whether the service itself gives no tokens. A lost answer, a busy service, a rate limit and a gateway's page say nothing
 * about the session; an answer that can't be read holds none.
 */
function nullIfRefused(error: unknown): null {
  if (!(error instanceof AxiosError)) return null;
  const { status = 0, data } = error.response ?? {};
  const isRefusal =
    status === 401 ||
    (isObject(data) &&
      (status === 403
        ? outcomeOf(status, data) === 'refused'
        : status >= 400 && status < 500 && status !== 408 && status !== 429));
  if (isRefusal) return null;
  throw { outcome: 'unknown', http_status: status } satisfies ApiFailure;
}
