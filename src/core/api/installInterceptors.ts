import { AxiosError, type AxiosResponse, type InternalAxiosRequestConfig } from 'axios';

import { APP_CHANNEL, APP_CHANNEL_HEADER } from '@/core/analytics/buildInfo';
import { type AuthState, setLogout, setRefreshedTokens } from '@/core/auth/authSlice';
import { getDeviceId } from '@/core/auth/deviceIdentity';
import { fetchDeviceSession } from '@/core/auth/fetchAppAuthInitData';
import { sessionEpoch, sessionUserId } from '@/core/auth/sessionEpoch';
import { userIdOf } from '@/core/auth/userId';
import { now } from '@/core/device/now';
import { isObject, isString } from '@/core/text/textUtils';
import { sleep } from '@/core/time/sleep';
import { phoneId } from '@/platform/appInfo';

import type { ApiFailure } from './apiTypes';
import { outcomeOf, SESSION_ENDED } from './failures';
import { DEFAULT_HEADERS, httpClient, READ_ONLY_CODE } from './httpClient';
import { noteSample } from './latency';
import { noteRateLimited } from './rateLimits';
import { followServiceTime, noteServiceTime } from './serviceTime';

type Tokens = Readonly<Record<'token' | 'refreshToken', string>>;

type SessionStore = {
  getState(): { readonly auth: AuthState };
  dispatch(action: ReturnType<typeof setLogout> | ReturnType<typeof setRefreshedTokens>): unknown;
  subscribe(listener: () => void): unknown;
};

const TIMEOUT_MS = 30_000;
/** How long the refresh token is kept for answers on their way, which may bring a newer one. */
const ANSWER_WAIT_MS = 5000;
const ANSWER_POLL_MS = 20;
/** Requests that a screen sends together find the same access token valid or expired. */
const TOGETHER_MS = 1000;
const BREAKER_WINDOW_MS = 8000;
const BREAKER_LIMIT = 4;
const READING_METHODS = ['GET', 'HEAD', 'OPTIONS'];
const TOO_MANY_REQUESTS = 'Too many requests. Please try again shortly.';

let store: SessionStore | null = null;
/** Set when token refreshes loop: if the service keeps refusing fresh tokens, the session ends instead of retrying. */
let isBreakerTripped = false;
/** When recent refreshes succeeded, by `performance.now()`. Failed ones don't count, so an outage never trips the breaker. */
let renewals: readonly number[] = [];
/** No refresh is sent before this time (ms), which comes from a 429. 0 once one has succeeded since. */
let refreshBlockedUntil = 0;
let refreshInFlight: Promise<string | null> | null = null;
/** The session's requests whose answers are not here yet. */
const onTheirWay = new Set<InternalAxiosRequestConfig>();
let lastSequence = 0;
/** The `sequence` of the request whose answer brought each of the current tokens. */
const broughtBy = { token: 0, refreshToken: 0 };
/** The service may have given a newer refresh token, in an answer that was lost or came too late to count. */
let mayBeReplaced = false;
let deviceKey = '';

/** Installs the request and response interceptors. Call it once, right after the store is created. */
export function installAuthInterceptor(appStore: SessionStore): void {
  if (store) return;
  store = appStore;
  httpClient.defaults.timeout = TIMEOUT_MS;
  void followServiceTime();

  let epoch = sessionEpoch();
  appStore.subscribe(() => {
    if (sessionEpoch() === epoch) return;
    epoch = sessionEpoch();
    refreshInFlight = null;
    mayBeReplaced = false;
    if (appStore.getState().auth.isLoggedIn) resetAuthInterceptorBreaker();
  });

  httpClient.interceptors.request.use(prepare);
  httpClient.interceptors.response.use(acceptAnswer, (error: unknown) => acceptFailure(error));
}

function resetAuthInterceptorBreaker(): void {
  isBreakerTripped = false;
  renewals = [];
  refreshBlockedUntil = 0;
  refreshInFlight = null;
}

/** Replaces a token that was refused outside HTTP, as in a socket handshake. True when there is a new one. */
export async function renewSession(refused: string): Promise<boolean> {
  const auth = store?.getState().auth;
  if (!store || !auth?.refreshToken || isBreakerTripped) return false;
  return auth.token !== refused || (await refreshOnce(store)) !== null;
}

/**
 * Call it before using the refresh token, which a service may take for stolen once it has given another. Waits for answers
 * on their way that may bring a newer one: requests sent after the access token had expired, at `expiredAt` by
 * `performance.now()`, bring none. After a lost one, the session's tokens are asked for anew. Throws if that fails, or the
 * session ends meanwhile.
 */
export async function settleTokens(expiredAt = Infinity): Promise<void> {
  const epoch = sessionEpoch();
  const mayRenew = (request: InternalAxiosRequestConfig) =>
    asksForSession(request) || (request.startedAt ?? 0) < expiredAt;
  const until = performance.now() + ANSWER_WAIT_MS;
  const isWaiting = () => [...onTheirWay].some(mayRenew);
  while (isWaiting() && performance.now() < until) await sleep(ANSWER_POLL_MS);
  if (epoch !== sessionEpoch()) throw SESSION_ENDED;
  if (store && (mayBeReplaced || isWaiting())) {
    const wasLimited = refreshBlockedUntil > 0;
    await findTokens(store).catch((failure: unknown) => {
      // Under a rate limit that goes on, only the refresh token is left: without it no board is saved and no score sent.
      if (!wasLimited || now() >= refreshBlockedUntil) throw failure;
    });
  }
  if (epoch !== sessionEpoch()) throw SESSION_ENDED;
}

/** The question for this device's session is answered with new tokens even if the access token has expired. */
function asksForSession({ ownerOf }: InternalAxiosRequestConfig): boolean {
  return ownerOf !== undefined;
}

/** The `device_key` header: the id that Android gives this app, or empty when there is none. */
function getDeviceKey(): string {
  const id = deviceKey ? '' : phoneId();
  if (id) deviceKey = `a:${id}`;
  return deviceKey;
}

/** Exchanges the refresh token; null when the service gave no new one or the session has changed meanwhile. */
async function performRefresh(appStore: SessionStore, refusedAt: number): Promise<string | null> {
  const epoch = sessionEpoch();
  const refused = appStore.getState().auth.token;
  await settleTokens(refusedAt - TOGETHER_MS);
  const { token, refreshToken } = appStore.getState().auth;
  if (token !== refused) return token;
  const proof = refreshToken ? { refresh_token: refreshToken } : {};
  try {
    const { headers } = await httpClient.post('/v1/auth/refresh_token', proof, {
      headers: { ...DEFAULT_HEADERS, ...proof },
      isRefresh: true,
      epoch,
    });
    // The tokens themselves were stored when the answer passed the interceptor.
    return epoch === sessionEpoch() ? headerText(headers, 'access_token') || null : null;
  } catch (error) {
    if (epoch !== sessionEpoch() || !isVerdict(error)) throw error;
    return recoverSession(appStore, refreshToken);
  }
}

/**
 * Decides what a refused refresh token means. It works only once, so it is also refused when its successor was lost: on
 * the way, or in an app that was killed before it had stored it. The service then still has a session of this player on
 * this device, and gives new tokens for it. Otherwise the session has ended.
 */
async function recoverSession(appStore: SessionStore, refused: string | null): Promise<string | null> {
  const epoch = sessionEpoch();
  const { auth } = appStore.getState();
  if (auth.refreshToken !== refused) return auth.token;
  const token = await findTokens(appStore);
  if (token === null && epoch === sessionEpoch()) appStore.dispatch(setLogout());
  return token;
}

/** Takes new tokens for the session that the service has of this player on this device. Null when it has none. */
async function findTokens(appStore: SessionStore): Promise<string | null> {
  const epoch = sessionEpoch();
  const { auth } = appStore.getState();
  const found = await fetchDeviceSession(auth.deviceId, { isOutsideSession: true }).catch((error: unknown) => {
    if (isVerdict(error)) return null;
    throw { outcome: 'unknown' } satisfies ApiFailure;
  });
  const session = found?.session;
  const userId = userIdOf(auth.user);
  if (!session || (userId !== '' && session.user.id !== userId) || epoch !== sessionEpoch()) return null;
  storeTokens(nextSequence(), session);
  return session.token;
}

/**
 * Whether the service itself gives no tokens. A lost answer, a busy service, a rate limit and a block by the network's
 * edge say nothing about the session; an answer that can't be read holds none.
 */
function isVerdict(error: unknown): boolean {
  if (!(error instanceof AxiosError)) return true;
  const { status = 0, data } = error.response ?? {};
  if (status === 403) return isObject(data) && outcomeOf(status, data) === 'refused';
  return status >= 400 && status < 500 && status !== 408 && status !== 429;
}

async function prepare(config: InternalAxiosRequestConfig): Promise<InternalAxiosRequestConfig> {
  // Its answer and a refresh would each void the tokens of the other.
  if (asksForSession(config) && !config.isOutsideSession) {
    await refreshInFlight?.catch(() => null);
    if (config.epoch !== sessionEpoch()) throw SESSION_ENDED;
  }
  const auth = store?.getState().auth;
  if (auth?.supportView?.readOnly && !READING_METHODS.includes((config.method ?? 'GET').toUpperCase())) {
    throw new AxiosError('This is a read-only support view. Nothing can be changed from here.', READ_ONLY_CODE);
  }
  config.startedAt = performance.now();
  config.sequence = nextSequence();
  onTheirWay.add(config);

  const { headers } = config;
  const own = {
    device_id: getDeviceId(),
    device_key: getDeviceKey(),
    device_platform: 'android',
    [APP_CHANNEL_HEADER]: APP_CHANNEL,
  };
  for (const [name, value] of Object.entries(own)) {
    if (value && !headers.get(name)) headers.set(name, value);
  }

  if (config.isRefresh || config.isOutsideSession) return config;
  // A screen may pass an outdated token, so the store's current one always replaces it.
  if (auth?.token) headers.set('Authorization', `Bearer ${auth.token}`);
  else if (/^\s*bearer\s*$/i.test(String(headers.get('Authorization')))) headers.delete('Authorization');
  return config;
}

function acceptAnswer(answer: AxiosResponse): AxiosResponse {
  const { config, headers } = answer;
  onTheirWay.delete(config);
  noteTimes(config, answer);
  const given = { token: headerText(headers, 'access_token'), refreshToken: headerText(headers, 'refresh_token') };
  if (given.refreshToken) mayBeReplaced = true;
  // While the player's own record is missing, this device's session is theirs.
  const isOwn = !config.ownerOf || [config.ownerOf(answer), ''].includes(sessionUserId());
  // A refresh voids all earlier refresh tokens, also those that requests sent after it may still bring.
  const sequence = config.isRefresh ? nextSequence() : (config.sequence ?? 0);
  if (config.epoch === sessionEpoch() && isOwn) storeTokens(sequence, given);
  return answer;
}

async function acceptFailure(error: unknown): Promise<AxiosResponse> {
  if (!(error instanceof AxiosError) || !error.config) throw error;
  const { config, response } = error;
  onTheirWay.delete(config);
  noteTimes(config, response);
  if (!response || headerText(response.headers, 'refresh_token')) mayBeReplaced = true;
  if (response?.status === 429) noteLimit(response);
  if (response?.status !== 401 || config.isRefresh) throw error;

  const wasRepeat = config.isRepeat;
  const token = await renewToken(config);
  if (!token) {
    // After a refresh that failed the session stands, and "Please sign in again" would be untrue. Without one the message
    // is about something else, such as a wrong password.
    const hasTriedRefresh = config.isRepeat === true && !wasRepeat;
    if (hasTriedRefresh && config.epoch === sessionEpoch()) response.data = { success: false };
    throw error;
  }
  config.headers.set('Authorization', `Bearer ${token}`);
  return httpClient.request(config);
}

/** A new token for a request that got a 401, or null when the request should fail. */
async function renewToken(config: InternalAxiosRequestConfig): Promise<string | null> {
  // A late 401 from an earlier session must not refresh or end the current one.
  if (!store || config.epoch !== sessionEpoch()) return null;
  const { auth } = store.getState();
  // The token that was refused has been replaced since the request was sent.
  if (auth.token && config.headers.get('Authorization') !== `Bearer ${auth.token}`) return auth.token;
  if (config.isRepeat) return null;
  if (!auth.refreshToken) {
    if (auth.isLoggedIn || auth.token) store.dispatch(setLogout());
    return null;
  }
  if (isBreakerTripped) return null;
  config.isRepeat = true;
  const token = await refreshOnce(store, config.startedAt);
  return config.epoch === sessionEpoch() ? token : null;
}

/**
 * Refreshes the token, sharing a refresh that is already in flight. Gives the new token or null. `refusedAt` is the
 * `performance.now()` of the request that was sent with the expired one.
 */
async function refreshOnce(appStore: SessionStore, refusedAt = performance.now()): Promise<string | null> {
  const refresh = refreshInFlight ?? startRefresh(appStore, refusedAt);
  return (await refresh?.catch(() => null)) ?? null;
}

function startRefresh(appStore: SessionStore, refusedAt: number): Promise<string | null> | null {
  if (now() < refreshBlockedUntil) return null;
  renewals = renewals.filter((at) => performance.now() - at < BREAKER_WINDOW_MS);
  if (renewals.length >= BREAKER_LIMIT) {
    isBreakerTripped = true;
    console.error(
      `[auth-interceptor] silent-refresh loop detected (${renewals.length} attempts in ${BREAKER_WINDOW_MS}ms) — forcing logout`,
    );
    appStore.dispatch(setLogout());
    return null;
  }
  const refresh = performRefresh(appStore, refusedAt)
    .then((token) => {
      if (token) {
        renewals = [...renewals, performance.now()];
        refreshBlockedUntil = 0;
      }
      return token;
    })
    .finally(() => {
      if (refreshInFlight === refresh) refreshInFlight = null;
    });
  refreshInFlight = refresh;
  return refresh;
}

/**
 * Any response may rotate a session's tokens, but none opens a session: a sign-in stores its own tokens. Answers may
 * arrive in another order than their requests were sent in, so a token only replaces one of an earlier request.
 */
function storeTokens(sequence: number, given: Tokens): void {
  const auth = store?.getState().auth;
  if (!store || !auth?.isLoggedIn || !given.token) return;
  const tokens = { token: auth.token, refreshToken: auth.refreshToken };
  for (const kind of ['token', 'refreshToken'] as const) {
    if (given[kind] === '' || sequence <= broughtBy[kind]) continue;
    broughtBy[kind] = sequence;
    tokens[kind] = given[kind];
    if (kind === 'refreshToken') mayBeReplaced = false;
  }
  if (tokens.token === auth.token && tokens.refreshToken === auth.refreshToken) return;
  store.dispatch(setRefreshedTokens(tokens));
}

function nextSequence(): number {
  lastSequence += 1;
  return lastSequence;
}

function noteTimes({ isRefresh, method, startedAt }: InternalAxiosRequestConfig, answer?: AxiosResponse): void {
  if (startedAt === undefined) return;
  if (answer) noteServiceTime(answer.headers.date, startedAt, method === 'get');
  if (!isRefresh) noteSample(performance.now() - startedAt);
}

function noteLimit(response: AxiosResponse): void {
  const body = isObject(response.data) ? response.data : {};
  const { until } = noteRateLimited(body, response.headers);
  if (response.config.isRefresh || response.config.isOutsideSession) refreshBlockedUntil = until;
  response.data = {
    ...body,
    rate_limited: true,
    retry_after_seconds: Math.max(1, Math.ceil((until - now()) / 1000)),
    message: (isString(body.message) && body.message) || TOO_MANY_REQUESTS,
  };
}

function headerText(headers: AxiosResponse['headers'], name: string): string {
  const value: unknown = headers[name];
  return isString(value) ? value : '';
}
