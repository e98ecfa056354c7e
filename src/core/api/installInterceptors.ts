import { AxiosError, type AxiosResponse, type InternalAxiosRequestConfig } from 'axios';

import { APP_CHANNEL, APP_CHANNEL_HEADER } from '@/core/analytics/buildInfo';
import { type AuthState, setLogout, setRefreshedTokens } from '@/core/auth/authSlice';
import { getDeviceId } from '@/core/auth/deviceIdentity';
import { sessionEpoch } from '@/core/auth/sessionEpoch';
import { isObject, isString } from '@/core/text/textUtils';
import { phoneId } from '@/platform/appInfo';

import { DEFAULT_HEADERS, httpClient, READ_ONLY_CODE } from './httpClient';
import { noteSample } from './latency';
import { noteRateLimited, retryAfterSecondsOf } from './rateLimits';
import { noteServiceTime } from './serviceTime';

type SessionStore = {
  getState(): { readonly auth: AuthState };
  dispatch(action: ReturnType<typeof setLogout> | ReturnType<typeof setRefreshedTokens>): unknown;
  subscribe(listener: () => void): unknown;
};

const TIMEOUT_MS = 30_000;
const BREAKER_WINDOW_MS = 8000;
const BREAKER_LIMIT = 4;
const READING_METHODS = ['GET', 'HEAD', 'OPTIONS'];
const TOO_MANY_REQUESTS = 'Too many requests. Please try again shortly.';

let store: SessionStore | null = null;
/** Set when token refreshes loop: if the service keeps refusing fresh tokens, the session ends instead of retrying. */
let isBreakerTripped = false;
/** The times (ms) of recent successful refreshes. Failed ones don't count, so an outage never trips the breaker. */
let renewals: readonly number[] = [];
/** No refresh is sent before this time (ms), which comes from a 429. */
let refreshBlockedUntil = 0;
let refreshInFlight: Promise<string | null> | null = null;
let deviceKey = '';

/** Installs the request and response interceptors. Call it once, right after the store is created. */
export function installAuthInterceptor(appStore: SessionStore): void {
  if (store) return;
  store = appStore;
  httpClient.defaults.timeout = TIMEOUT_MS;

  let epoch = sessionEpoch();
  appStore.subscribe(() => {
    if (sessionEpoch() === epoch) return;
    epoch = sessionEpoch();
    refreshInFlight = null;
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

/** Refreshes a token that was refused outside HTTP, as in a socket handshake. True when there is a new token. */
export async function renewSession(): Promise<boolean> {
  if (!store?.getState().auth.refreshToken || isBreakerTripped) return false;
  return (await refreshOnce(store)) !== null;
}

/** The `device_key` header: the id that Android gives this app, or empty when there is none. */
function getDeviceKey(): string {
  const id = deviceKey ? '' : phoneId();
  if (id) deviceKey = `a:${id}`;
  return deviceKey;
}

/** Exchanges the refresh token; null when the service gave no new one or the session has changed meanwhile. */
async function performRefresh(): Promise<string | null> {
  if (!store) return null;
  const epoch = sessionEpoch();
  const { refreshToken } = store.getState().auth;
  const proof = refreshToken ? { refresh_token: refreshToken } : {};
  try {
    const { headers } = await httpClient.post('/v1/auth/refresh_token', proof, {
      headers: { ...DEFAULT_HEADERS, ...proof },
      isRefresh: true,
      epoch,
    });
    // The tokens themselves were stored when the answer passed the interceptor.
    const token = epoch === sessionEpoch() ? headerText(headers, 'access_token') : '';
    if (token) renewals = [...renewals, Date.now()];
    return token || null;
  } catch (error) {
    const answer = error instanceof AxiosError && epoch === sessionEpoch() ? error.response : undefined;
    if (answer?.status === 429) refreshBlockedUntil = Date.now() + retryAfterSecondsOf(answer.data) * 1000;
    if (answer?.status === 400 || answer?.status === 401) store.dispatch(setLogout());
    throw error;
  }
}

function prepare(config: InternalAxiosRequestConfig): InternalAxiosRequestConfig {
  const auth = store?.getState().auth;
  if (auth?.supportView?.readOnly && !READING_METHODS.includes((config.method ?? 'GET').toUpperCase())) {
    throw new AxiosError('This is a read-only support view. Nothing can be changed from here.', READ_ONLY_CODE);
  }
  config.startedAt = Date.now();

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
  noteLatency(answer.config);
  noteServiceTime(answer.headers.date, answer.config.startedAt ?? Date.now());
  if (answer.config.epoch === sessionEpoch()) storeTokens(answer.headers);
  return answer;
}

async function acceptFailure(error: unknown): Promise<AxiosResponse> {
  if (!(error instanceof AxiosError) || !error.config) throw error;
  const { config, response } = error;
  noteLatency(config);
  if (response?.status === 429) noteLimit(response);
  if (response?.status !== 401 || config.isRefresh || config.isRepeat) throw error;

  const token = await renewToken(config);
  if (!token) throw error;
  config.headers.set('Authorization', `Bearer ${token}`);
  return httpClient.request(config);
}

/** A new token for a request that got a 401, or null when the request should fail. */
async function renewToken(config: InternalAxiosRequestConfig): Promise<string | null> {
  // A late 401 from an earlier session must not refresh or end the current one.
  if (!store || config.epoch !== sessionEpoch()) return null;
  const { auth } = store.getState();
  if (!auth.refreshToken) {
    if (auth.isLoggedIn || auth.token) store.dispatch(setLogout());
    return null;
  }
  if (isBreakerTripped) return null;
  config.isRepeat = true;
  const token = await refreshOnce(store);
  return config.epoch === sessionEpoch() ? token : null;
}

/** Refreshes the token, sharing a refresh that is already in flight. Gives the new token or null. */
async function refreshOnce(appStore: SessionStore): Promise<string | null> {
  const refresh = refreshInFlight ?? startRefresh(appStore);
  return (await refresh?.catch(() => null)) ?? null;
}

function startRefresh(appStore: SessionStore): Promise<string | null> | null {
  const now = Date.now();
  if (now < refreshBlockedUntil) return null;
  renewals = renewals.filter((at) => now - at < BREAKER_WINDOW_MS);
  if (renewals.length >= BREAKER_LIMIT) {
    isBreakerTripped = true;
    console.error(
      `[auth-interceptor] silent-refresh loop detected (${renewals.length} attempts in ${BREAKER_WINDOW_MS}ms) — forcing logout`,
    );
    appStore.dispatch(setLogout());
    return null;
  }
  const refresh = performRefresh().finally(() => {
    if (refreshInFlight === refresh) refreshInFlight = null;
  });
  refreshInFlight = refresh;
  return refresh;
}

/** Any response may rotate a session's tokens, but none opens a session: a sign-in stores its own tokens. */
function storeTokens(headers: AxiosResponse['headers']): void {
  const auth = store?.getState().auth;
  const token = headerText(headers, 'access_token');
  if (!store || !auth?.isLoggedIn || !token) return;
  const refreshToken = headerText(headers, 'refresh_token') || auth.refreshToken;
  if (token === auth.token && refreshToken === auth.refreshToken) return;
  store.dispatch(setRefreshedTokens({ token, refreshToken }));
}

function noteLatency({ isRefresh, startedAt }: InternalAxiosRequestConfig): void {
  if (!isRefresh && startedAt !== undefined) noteSample(Date.now() - startedAt);
}

function noteLimit(response: AxiosResponse): void {
  const body = isObject(response.data) ? response.data : {};
  const { until } = noteRateLimited(body, response.headers);
  response.data = {
    ...body,
    rate_limited: true,
    retry_after_seconds: Math.max(1, Math.ceil((until - Date.now()) / 1000)),
    message: (isString(body.message) && body.message) || TOO_MANY_REQUESTS,
  };
}

function headerText(headers: AxiosResponse['headers'], name: string): string {
  const value: unknown = headers[name];
  return isString(value) ? value : '';
}
