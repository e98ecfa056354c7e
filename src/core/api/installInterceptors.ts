/*
 * Prepares requests of the shared HTTP client with the current token and device headers, and tries
 * to rescue those that are answered with 401. `prepare` waits for a running token exchange before
 * it stamps and fills in a request. Answers and failures both report their times and tokens first;
 * a failure may then be noted as a rate limit or, within the same session, lead to a renewal and a
 * repeat. The request's config carries the state between these steps, so the repeat reuses it.
 */
import { AxiosError, type AxiosResponse, type InternalAxiosRequestConfig } from 'axios';

import { APP_CHANNEL, APP_CHANNEL_HEADER } from '@/core/analytics/buildInfo';
import { setLogout } from '@/core/auth/authSlice';
import { getDeviceId } from '@/core/auth/deviceIdentity';
import { sessionEpoch } from '@/core/auth/sessionEpoch';
import { now } from '@/core/device/now';
import { isObject, isString } from '@/core/text/textUtils';
import { phoneId } from '@/platform/appInfo';

import { httpClient, READ_ONLY_CODE } from './httpClient';
import { noteSample } from './latency';
import { noteAnswer, noteRequest, type SessionStore } from './newestTokens';
import { noteRateLimited, SIGNED_OUT_LIMIT } from './rateLimits';
import { followServiceTime, noteServiceTime } from './serviceTime';
import { followSessionTokens, noteSuccess, renewToken, waitForExchange } from './sessionTokens';

const TIMEOUT_MS = 30_000;
const READING_METHODS = ['GET', 'HEAD', 'OPTIONS'];
const TOO_MANY_REQUESTS = 'Too many requests. Please try again shortly.';

let store: SessionStore;
let isInstalled = false;
let deviceKey = '';

/** Installs the request and response interceptors. Call it once, right after the store is created. */
export function installAuthInterceptor(appStore: SessionStore): void {
  // Without this guard a second call would register the handlers again, and each answer would be
  // counted twice.
  if (isInstalled) return;
  isInstalled = true;
  // The handlers read `store`, so it is assigned before they are registered.
  store = appStore;
  httpClient.defaults.timeout = TIMEOUT_MS;
  void followServiceTime();
  followSessionTokens(appStore);
  httpClient.interceptors.request.use(prepare);
  httpClient.interceptors.response.use(acceptAnswer, (error: unknown) => acceptFailure(error));
}

/** The `device_key` header: the id that Android gives this app, or empty when there is none. */
function getDeviceKey(): string {
  // Asks for the id again on each call until there is one, then keeps it: `x1` becomes `a:x1`.
  const id = deviceKey ? '' : phoneId();
  if (id) deviceKey = `a:${id}`;
  return deviceKey;
}

async function prepare(config: InternalAxiosRequestConfig): Promise<InternalAxiosRequestConfig> {
  const isReading = READING_METHODS.includes((config.method ?? 'GET').toUpperCase());
  if (store.getState().auth.supportView?.readOnly && !isReading) {
    throw new AxiosError('This is a read-only support view. Nothing can be changed from here.', READ_ONLY_CODE);
  }
  const { headers } = config;
  // `??=` keeps a value that is already set, also on a repeat. A request with its own
  // `refresh_token` header gets no bearer token, and its 401 starts no renewal.
  config.isOutsideSession ??= headers.has('refresh_token');
  // This wait comes before the token is read, so a request that was held back leaves with the new
  // one. It also comes before the clock starts, so waiting does not count as network time.
  await waitForExchange(config);
  config.startedAt = performance.now();
  noteRequest(config);

  const own = {
    device_id: getDeviceId(),
    device_key: getDeviceKey(),
    device_platform: 'android',
    [APP_CHANNEL_HEADER]: APP_CHANNEL,
  };
  for (const [name, value] of Object.entries(own)) {
    // A value set by the caller wins, and an empty one, such as a missing device key, is not sent.
    if (value && !headers.get(name)) headers.set(name, value);
  }

  if (config.isOutsideSession) return config;
  // A screen may pass an outdated token, so the store's current one always replaces it.
  const token = store.getState().auth.token;
  if (token) headers.set('Authorization', `Bearer ${token}`);
  else if (/^\s*bearer\s*$/i.test(String(headers.get('Authorization')))) headers.delete('Authorization');
  return config;
}

function acceptAnswer(answer: AxiosResponse): AxiosResponse {
  noteTimes(answer.config, answer);
  noteAnswer(answer.config, answer);
  if (!answer.config.isOutsideSession) noteSuccess();
  return answer;
}

async function acceptFailure(error: unknown): Promise<AxiosResponse> {
  // The error of the read-only view is created without a config, so it leaves here unchanged.
  if (!(error instanceof AxiosError) || !error.config) throw error;
  const { config, response } = error;
  noteTimes(config, response);
  noteAnswer(config, response);
  if (response?.status === 429) noteLimit(response);
  // A late 401 from an earlier session must not refresh or end the current one.
  const isOurs = !config.isOutsideSession && config.epoch === sessionEpoch();
  // The repeat passes through `prepare` again, which gives it the current token and a new start
  // time.
  if (response?.status === 401 && isOurs && (await hasNewToken(response))) return httpClient.request(config);
  throw error;
}

/** Whether there is a new token to repeat a request with, after a 401. */
async function hasNewToken(refusal: AxiosResponse): Promise<boolean> {
  const { config } = refusal;
  const { isLoggedIn, token, refreshToken } = store.getState().auth;
  // The token that was refused has been replaced since the request was sent.
  if (token && config.headers.get('Authorization') !== `Bearer ${token}`) return true;
  // Comes after the comparison above, so a request that has had its renewal may still be repeated
  // if the token has changed since.
  if (config.hasRenewed) return false;
  if (!refreshToken) {
    if (isLoggedIn || token) store.dispatch(setLogout());
    return false;
  }
  config.hasRenewed = true;
  const isRenewed = await renewToken(token);
  // While the session stands, "Please sign in again" would be untrue.
  if (!isRenewed && config.epoch === sessionEpoch()) refusal.data = { success: false, token_expired: true };
  return isRenewed;
}

function noteTimes(config: InternalAxiosRequestConfig, answer?: AxiosResponse): void {
  const { startedAt, isOutsideSession } = config;
  if (startedAt === undefined) return;
  if (answer) noteServiceTime(answer.headers, startedAt);
  // A failure without an answer, such as a timeout, counts as a duration too.
  if (!isOutsideSession) noteSample(performance.now() - startedAt);
}

function noteLimit(response: AxiosResponse): void {
  const body = isObject(response.data) ? response.data : {};
  const limit = response.config.isOutsideSession ? SIGNED_OUT_LIMIT : body.limit;
  const { until } = noteRateLimited({ ...body, limit }, response.headers);
  // Callers read this body from the error. The wait is rounded up and is at least 1: 11.2 seconds
  // left gives 12, and a wait that is already over gives 1.
  response.data = {
    ...body,
    rate_limited: true,
    retry_after_seconds: Math.max(1, Math.ceil((until - now()) / 1000)),
    message: (isString(body.message) && body.message) || TOO_MANY_REQUESTS,
  };
}
