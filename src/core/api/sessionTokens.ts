import { AxiosError, type AxiosResponse, type InternalAxiosRequestConfig } from 'axios';

import { type AuthState, setLogout, setRefreshedTokens } from '@/core/auth/authSlice';
import { fetchDeviceSession } from '@/core/auth/fetchAppAuthInitData';
import { onNewSession, sessionEpoch, sessionUserId } from '@/core/auth/sessionEpoch';
import { elapsedSince } from '@/core/device/now';
import { isObject, isString } from '@/core/text/textUtils';
import { sleep } from '@/core/time/sleep';

import type { ApiFailure } from './apiTypes';
import { asFailure, outcomeOf, SESSION_ENDED } from './failures';
import { DEFAULT_HEADERS, httpClient } from './httpClient';
import { blockedUntil } from './rateLimits';

export type SessionStore = {
  getState(): { readonly auth: AuthState };
  dispatch(action: ReturnType<typeof setLogout> | ReturnType<typeof setRefreshedTokens>): unknown;
};

/** How long the refresh token is kept back for answers on their way, which may bring a newer one. */
const ANSWER_WAIT_MS = 5000;
const ANSWER_POLL_MS = 20;
const BREAKER_WINDOW_MS = 8000;
const BREAKER_LIMIT = 4;

let store: SessionStore | null = null;
/** The requests whose answers are not here yet. */
const onTheirWay = new Set<InternalAxiosRequestConfig>();
/** Counts requests, and answers with new tokens. */
let lastSequence = 0;
/** The `sequence` of the request whose answer brought each of the current tokens. */
const broughtBy = { token: 0, refreshToken: 0 };
/** When new tokens last came, or may have been lost, in the order that `lastSequence` counts. */
let lastGiven = 0;
/** The service may have replaced the refresh token: an answer was lost, or several brought one at the same time. */
let isInDoubt = false;
/** Asked for the newest tokens, the service was too busy to say, or limited the rate. No refresh has succeeded since. */
let hasNotSaid = false;
/** What spends the refresh token or asks for new ones, one at a time. Gives the new access token, or null. */
let exchange: Promise<string | null> | null = null;
/**
 * When refreshes that succeeded were sent, since another request last succeeded. Failed refreshes don't count, so an
 * outage never ends the session.
 */
let renewals: readonly number[] = [];
/** The rate limit that the last refresh met, or the question for the newest tokens. */
let limitMet = '';

/**
 * Keeps the session's newest tokens. A service may void the earlier ones whenever it gives new ones, and may take a
 * replaced refresh token for stolen. So one is only spent when no answer is on its way, or lost, that may replace it.
 */
export function followTokens(appStore: SessionStore): void {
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
export async function noteRequest(config: InternalAxiosRequestConfig): Promise<void> {
  if (exchange && !isExchange(config) && !config.url?.endsWith('/v1/auth/logout')) {
    await exchangesEnd();
    if (config.epoch !== sessionEpoch()) throw SESSION_ENDED;
  }
  config.startedAt = performance.now();
  config.sequence = nextSequence();
  onTheirWay.add(config);
}

/** Takes the new tokens of an answer. Call it without one when it was lost, as it is when a gateway answers instead. */
export function noteAnswer(config: InternalAxiosRequestConfig, answer?: AxiosResponse): void {
  onTheirWay.delete(config);
  const given = { token: headerText(answer, 'access_token'), refreshToken: headerText(answer, 'refresh_token') };
  const cameAlone = (config.sequence ?? 0) > lastGiven;
  if (given.refreshToken || !answer || answer.status >= 500) {
    lastGiven = nextSequence();
    isInDoubt = true;
  }
  const isLate = config.epoch !== sessionEpoch();
  if (!answer || answer.status >= 300 || isLate || (config.ownerOf && !isPlayer(config.ownerOf(answer)))) return;
  if (given.refreshToken && cameAlone) isInDoubt = false;
  if (!isExchange(config)) renewals = [];
  storeTokens(config.sequence ?? 0, given);
}

/** While the player's own record is missing, this device's session is theirs. */
function isPlayer(userId: string | undefined): boolean {
  return ['', userId].includes(sessionUserId());
}

/** A request that renews the tokens by itself, or isn't the player's. A 401 to it leads to no refresh. */
export function isExchange({ headers, isOutsideSession }: InternalAxiosRequestConfig): boolean {
  return isOutsideSession === true || headers.has('refresh_token');
}

/**
 * Any response may rotate a session's tokens, but none opens a session: a sign-in stores its own tokens. Answers may
 * arrive in another order than their requests were sent in, so a token only replaces one of an earlier request.
 */
function storeTokens(sequence: number, given: Readonly<Record<'token' | 'refreshToken', string>>): void {
  const auth = store?.getState().auth;
  if (!store || !auth?.isLoggedIn || !given.token) return;
  const tokens = { token: auth.token, refreshToken: auth.refreshToken };
  for (const kind of ['token', 'refreshToken'] as const) {
    if (given[kind] === '' || sequence <= broughtBy[kind]) continue;
    broughtBy[kind] = sequence;
    tokens[kind] = given[kind];
  }
  if (tokens.token === auth.token && tokens.refreshToken === auth.refreshToken) return;
  store.dispatch(setRefreshedTokens(tokens));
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

/** Runs a request that uses the refresh token up. `request` reads the token from the store when it is called. */
export async function spendRefreshToken<T>(request: () => Promise<T>): Promise<T> {
  await exchangesEnd();
  const answer = settleTokens().then(request);
  void hold(
    answer.then(
      () => store?.getState().auth.token ?? null,
      () => {
        isInDoubt = true;
        return null;
      },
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
        hasNotSaid = false;
      }
      return token;
    }),
  );
}

/**
 * Gets new tokens, or ends the session. A refresh token works only once, so it is also refused when its successor was
 * lost: on the way, or in an app that was killed before it had stored it. Then the service still has the session.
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
 * Waits for answers that may bring a newer refresh token. If one was lost, or doesn't come, the tokens are asked for
 * anew. Throws if that fails, or the session ends meanwhile.
 */
async function settleTokens(): Promise<void> {
  const epoch = sessionEpoch();
  const until = performance.now() + ANSWER_WAIT_MS;
  while (onTheirWay.size > 0 && performance.now() < until) await sleep(ANSWER_POLL_MS);
  if (epoch === sessionEpoch() && store && (isInDoubt || onTheirWay.size > 0)) {
    const hadNotSaid = hasNotSaid;
    hasNotSaid = false;
    await findTokens(store).catch((failure: unknown) => {
      hasNotSaid = Number(asFailure(failure).http_status) > 0;
      // If that goes on, only the refresh token is left: without it no board is saved and no score sent.
      if (!hadNotSaid || !hasNotSaid) throw failure;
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

function nextSequence(): number {
  lastSequence += 1;
  return lastSequence;
}

function headerText(answer: AxiosResponse | undefined, name: string): string {
  const value: unknown = answer?.headers[name];
  return isString(value) ? value : '';
}
