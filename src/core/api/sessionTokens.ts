import { AxiosError, type InternalAxiosRequestConfig } from 'axios';

import { setLogout } from '@/core/auth/authSlice';
import { fetchDeviceSession } from '@/core/auth/fetchAppAuthInitData';
import { onNewSession, sessionEpoch } from '@/core/auth/sessionEpoch';
import { elapsedSince } from '@/core/device/now';
import { isObject } from '@/core/text/textUtils';

import type { ApiFailure } from './apiTypes';
import { callApi } from './callApi';
import { asFailure, outcomeOf, SESSION_ENDED } from './failures';
import { DEFAULT_HEADERS, httpClient } from './httpClient';
import { headerText, isPlayer, isRefreshTokenSure, type SessionStore } from './newestTokens';
import { blockedUntil } from './rateLimits';

const BREAKER_WINDOW_MS = 8000;
const BREAKER_LIMIT = 4;

let store: SessionStore | null = null;
/** What spends the refresh token or asks for new ones, one at a time. Gives the new access token, or null. */
let exchange: Promise<string | null> | null = null;
/**
 * When refreshes that succeeded were sent, since another request last succeeded. Failed refreshes don't count, so an
 * outage never ends the session.
 */
let renewals: readonly number[] = [];
/** The rate limit that the last refresh met, or the question for the newest tokens. */
let limitMet = '';

/** Renews the session's tokens, and ends the session when the service gives none any more. */
export function followSessionTokens(appStore: SessionStore): void {
  store = appStore;
  onNewSession(() => {
    exchange = null;
    if (appStore.getState().auth.isLoggedIn) resetAuthInterceptorBreaker();
  });
}

function resetAuthInterceptorBreaker(): void {
  renewals = [];
  limitMet = '';
}

/**
 * Call it before a request leaves. It waits while the refresh token is being spent, because its answer may bring another.
 * Only signing out does not: that brings none, and would come too late for the service to hear of it.
 */
export async function waitForExchange(config: InternalAxiosRequestConfig): Promise<void> {
  if (!exchange || config.isOutsideSession || config.url?.endsWith('/v1/auth/logout')) return;
  await exchangesEnd();
  if (config.epoch !== sessionEpoch()) throw SESSION_ENDED;
}

/** The tokens are good: refreshes from before are no loop. */
export function noteSuccess(): void {
  renewals = [];
}

/**
 * Replaces an access token that the service has refused, sharing an exchange that is already under way. Gives the new
 * one or null.
 */
export async function renewToken(refused: string | null): Promise<string | null> {
  const auth = store?.getState().auth;
  if (!store || !auth?.refreshToken) return null;
  if (auth.token !== refused) return auth.token;
  const renewal = exchange ?? startRefresh(store);
  return (await renewal?.catch(() => null)) ?? null;
}

/** No refresh is sent while this rate limit blocks calls. */
export function blockRefreshes(limit: string): void {
  limitMet = limit;
}

/** Like `callApi`, for a request that uses the refresh token up. The newest one is added to its headers and its body. */
export async function spendRefreshToken<T>(...[method, path, options]: Parameters<typeof callApi<T>>) {
  const before = exchange?.catch(() => null);
  const answer = Promise.resolve(before)
    .then(settleTokens)
    .then(() => {
      const proof = { refresh_token: store?.getState().auth.refreshToken ?? '' };
      const body = { ...(isObject(options.body) && options.body), ...proof };
      return callApi(method, path, { ...options, body, headers: { ...options.headers, ...proof } });
    });
  void hold(
    answer.then(
      () => store?.getState().auth.token ?? null,
      () => null,
    ),
  );
  return answer;
}

async function exchangesEnd(): Promise<void> {
  if (!exchange) return;
  await exchange.catch(() => null);
  await exchangesEnd();
}

function hold(work: Promise<string | null>): Promise<string | null> {
  const held = work.finally(() => {
    if (exchange === held) exchange = null;
  });
  exchange = held;
  return held;
}

function startRefresh(appStore: SessionStore): Promise<string | null> | null {
  if (blockedUntil(limitMet) > 0) return null;
  // eslint-disable-next-line clock/no-phone-clock -- The other clocks stand still while the phone sleeps.
  const sentAt = Date.now();
  renewals = renewals.filter((at) => elapsedSince(at, sentAt) < BREAKER_WINDOW_MS);
  if (renewals.length >= BREAKER_LIMIT) {
    console.error(
      `[auth-interceptor] silent-refresh loop detected (${renewals.length} attempts in ${BREAKER_WINDOW_MS}ms) — forcing logout`,
    );
    appStore.dispatch(setLogout());
    return null;
  }
  return hold(
    performRefresh(appStore).then((token) => {
      if (token) {
        renewals = [...renewals, sentAt];
        limitMet = '';
      }
      return token;
    }),
  );
}

/**
 * Gets new tokens, or ends the session. A refresh token works only once, so it is also refused when its successor was
 * lost: on the way, or in an app that was killed before it had stored it. Most services then still have the session.
 */
async function performRefresh(appStore: SessionStore): Promise<string | null> {
  const epoch = sessionEpoch();
  const { token: refused } = appStore.getState().auth;
  await settleTokens();
  const { token } = appStore.getState().auth;
  if (token !== refused) return token;
  let given = await requestRefresh(appStore);
  if (given === null && epoch === sessionEpoch()) given = await findTokens(appStore);
  if (given === null && epoch === sessionEpoch()) appStore.dispatch(setLogout());
  return given || null;
}

/**
 * Waits for answers that may bring a newer refresh token. If one was lost, or doesn't come, the service is asked for the
 * newest tokens. Throws if that answer is lost too, or the session ends meanwhile.
 */
async function settleTokens(): Promise<void> {
  const epoch = sessionEpoch();
  const isSure = await isRefreshTokenSure();
  if (epoch === sessionEpoch() && store && !isSure) {
    await findTokens(store).catch((failure: unknown) => {
      const { http_status } = asFailure(failure);
      // Behind a gateway's timeout the service may have given new tokens, as behind a lost answer. If it is only too busy
      // or limits the rate, the tokens that the app has are worth a try.
      if (!http_status || http_status === 504) throw failure;
    });
  }
  if (epoch !== sessionEpoch()) throw SESSION_ENDED;
}

/** The access token for the refresh token: empty if the service gives none, and null if it refuses the refresh token. */
async function requestRefresh(appStore: SessionStore): Promise<string | null> {
  const proof = { refresh_token: appStore.getState().auth.refreshToken ?? '' };
  return httpClient
    .post('/v1/auth/refresh_token', proof, {
      headers: { ...DEFAULT_HEADERS, ...proof },
      isOutsideSession: true,
      epoch: sessionEpoch(),
    })
    .then((answer) => headerText(answer, 'access_token'), nullIfRefused);
}

/** The access token of the session that the service has of this player on this device. Null when it has none. */
async function findTokens(appStore: SessionStore): Promise<string | null> {
  const scope = { isOutsideSession: true, epoch: sessionEpoch() };
  const found = await fetchDeviceSession(appStore.getState().auth.deviceId, scope).catch(nullIfRefused);
  return found?.session && isPlayer(found.session.user.id) ? found.session.token : null;
}

/**
 * Whether the service itself gives no tokens. A lost answer, a busy service, a rate limit and a block by the network's
 * edge say nothing about the session; an answer that can't be read holds none.
 */
function nullIfRefused(error: unknown): null {
  if (!(error instanceof AxiosError)) return null;
  const { status = 0, data } = error.response ?? {};
  const isRefusal =
    status === 403
      ? isObject(data) && outcomeOf(status, data) === 'refused'
      : status >= 400 && status < 500 && status !== 408 && status !== 429;
  if (isRefusal) return null;
  throw { outcome: 'unknown', http_status: status } satisfies ApiFailure;
}
