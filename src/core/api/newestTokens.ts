import type { AxiosResponse, InternalAxiosRequestConfig } from 'axios';

import { type AuthState, setLogout, setRefreshedTokens } from '@/core/auth/authSlice';
import { sessionEpoch, sessionUserId } from '@/core/auth/sessionEpoch';
import { getPreference, setPreference } from '@/core/device/preferences';
import { isString } from '@/core/text/textUtils';
import { sleep } from '@/core/time/sleep';

export type SessionStore = {
  getState(): { readonly auth: AuthState };
  dispatch(action: ReturnType<typeof setLogout> | ReturnType<typeof setRefreshedTokens>): unknown;
};

/** How long the refresh token is kept back for answers on their way, which may bring a newer one. */
const ANSWER_WAIT_MS = 2000;
const DOUBTED_KEY = 'doubtedRefreshTokens';

let store: SessionStore;
/** The requests whose answers are not here yet. */
const onTheirWay = new Set<InternalAxiosRequestConfig>();
/** Called when there is none left. Only one exchange at a time waits for that. */
let tellAllAnswered = () => {};
/** The `sequence` of the newest request. */
let lastSequence = 0;
/** The newest request at the time when new tokens last came, or may have been lost. */
let lastGiven = 0;
/** The `sequence` of the request whose answer brought each of the current tokens. */
const broughtBy = { token: 0, refreshToken: 0 };
/** The ends of refresh tokens that the service may have replaced: an answer was lost, or several brought one together. */
let doubted = '';
let restored: Promise<unknown> = Promise.resolve();

/**
 * Keeps the session's newest tokens. A service may void the earlier ones whenever it gives new ones, and take a refresh
 * token that it has replaced for stolen. So this also tells whether the refresh token may have been replaced.
 */
export function followNewestTokens(appStore: SessionStore): void {
  store = appStore;
  restored = getPreference(DOUBTED_KEY).then((ends) => (doubted ||= ends ?? ''));
}

/** Call it when a request leaves. */
export function noteRequest(config: InternalAxiosRequestConfig): void {
  // The app may be killed before it has stored the successor.
  if (asksForTokens(config)) void setPreference(DOUBTED_KEY, endOf(heldToken()));
  lastSequence += 1;
  Object.assign(config, { startedAt: performance.now(), sequence: lastSequence });
  onTheirWay.add(config);
}

/** Takes the new tokens of an answer. Call it without one when it was lost, as it is when a gateway answers instead. */
export function noteAnswer(config: InternalAxiosRequestConfig, answer?: AxiosResponse): void {
  onTheirWay.delete(config);
  if (onTheirWay.size === 0) tellAllAnswered();
  const { sequence = 0, epoch, ownerOf } = config;
  const given = { token: headerText(answer, 'access_token'), refreshToken: headerText(answer, 'refresh_token') };
  const isLost = !answer || answer.status >= 500;
  const isOwn = !isLost && answer.status < 300 && epoch === sessionEpoch() && (!ownerOf || isPlayer(ownerOf(answer)));
  const cameAlone = sequence > lastGiven;
  if (given.refreshToken || isLost) lastGiven = lastSequence;
  if (isOwn && cameAlone) {
    if (given.refreshToken || asksForTokens(config)) doubted = '';
  } else if (given.refreshToken || isLost) {
    doubted = `${endOf(heldToken())} ${endOf(given.refreshToken)}`;
    void setPreference(DOUBTED_KEY, doubted);
  }
  if (isOwn) storeTokens(sequence, given);
}

/** Waits for answers on their way, and then tells whether the refresh token is sure to be the newest. */
export async function isRefreshTokenSure(): Promise<boolean> {
  if (onTheirWay.size > 0) {
    const answered = new Promise<void>((resolve) => (tellAllAnswered = resolve));
    await Promise.race([answered, sleep(ANSWER_WAIT_MS)]);
  }
  await restored;
  return onTheirWay.size === 0 && !doubted.includes(endOf(heldToken()));
}

function heldToken(): string {
  return store.getState().auth.refreshToken ?? '';
}

function endOf(token: string): string {
  return token.slice(-8);
}

/** While the player's own record is missing, this device's session is theirs. */
export function isPlayer(userId: string | undefined): boolean {
  return ['', userId].includes(sessionUserId());
}

function asksForTokens({ headers, ownerOf }: InternalAxiosRequestConfig): boolean {
  return headers.has('refresh_token') || ownerOf !== undefined;
}

/**
 * Any response may rotate a session's tokens, but none opens a session: a sign-in stores its own tokens. Answers may
 * arrive in another order than their requests were sent in, so a token only replaces one of an earlier request.
 */
function storeTokens(sequence: number, given: Readonly<Record<'token' | 'refreshToken', string>>): void {
  const { auth } = store.getState();
  if (!auth.isLoggedIn || !given.token) return;
  const tokens = { token: auth.token, refreshToken: auth.refreshToken };
  for (const kind of ['token', 'refreshToken'] as const) {
    if (given[kind] === '' || sequence <= broughtBy[kind]) continue;
    broughtBy[kind] = sequence;
    tokens[kind] = given[kind];
  }
  if (tokens.token === auth.token && tokens.refreshToken === auth.refreshToken) return;
  store.dispatch(setRefreshedTokens(tokens));
}

function headerText(answer: AxiosResponse | undefined, name: string): string {
  const value: unknown = answer?.headers[name];
  return isString(value) ? value : '';
}
