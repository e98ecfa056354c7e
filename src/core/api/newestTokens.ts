import type { AxiosResponse, InternalAxiosRequestConfig } from 'axios';

import { type AuthState, setLogout, setRefreshedTokens } from '@/core/auth/authSlice';
import { sessionEpoch, sessionUserId } from '@/core/auth/sessionEpoch';
import { isString } from '@/core/text/textUtils';
import { sleep } from '@/core/time/sleep';

export type SessionStore = {
  getState(): { readonly auth: AuthState };
  dispatch(action: ReturnType<typeof setLogout> | ReturnType<typeof setRefreshedTokens>): unknown;
};

/** How long the refresh token is kept back for answers on their way, which may bring a newer one. */
const ANSWER_WAIT_MS = 2000;

let store: SessionStore;
/** The requests whose answers are not here yet, each with the number of `changes` when it left. */
const onTheirWay = new Map<InternalAxiosRequestConfig, number>();
/** Called when there is none left. Only one exchange at a time waits for that. */
let tellAllAnswered = () => {};
/** Grows when a new refresh token has come, or may have been lost. */
let changes = 0;
/** At the start, the stored refresh token may be an old one: the app may have been killed before it had stored the next. */
let isNewest = false;

/**
 * Keeps the session's newest tokens. A service may void the earlier ones whenever it gives new ones, and take a refresh
 * token that it has replaced for stolen. So this also tells whether the refresh token may have been replaced.
 */
export function followNewestTokens(appStore: SessionStore): void {
  store = appStore;
}

/** Call it when a request leaves. */
export function noteRequest(config: InternalAxiosRequestConfig): void {
  onTheirWay.set(config, changes);
}

/** Takes the new tokens of an answer. Call it without one when it was lost, as it is when a gateway answers instead. */
export function noteAnswer(config: InternalAxiosRequestConfig, answer?: AxiosResponse): void {
  // Answers may arrive in another order than the service gave them in. Only one that overlaps with no other is sure.
  const cameAlone = onTheirWay.get(config) === changes;
  onTheirWay.delete(config);
  if (onTheirWay.size === 0) tellAllAnswered();
  const { epoch, playerOf } = config;
  const isLost = !answer || answer.status >= 500;
  const isOwn = !isLost && answer.status < 300 && epoch === sessionEpoch() && (!playerOf || isPlayer(playerOf(answer)));
  const refreshToken = headerText(answer, 'refresh_token');
  if (refreshToken || isLost) {
    changes += 1;
    isNewest = isOwn && cameAlone;
  }
  if (isOwn) storeTokens(headerText(answer, 'access_token'), refreshToken);
}

/** Waits for answers on their way, and then tells whether the refresh token is sure to be the newest. */
export async function isRefreshTokenSure(): Promise<boolean> {
  if (onTheirWay.size > 0) {
    const answered = new Promise<void>((resolve) => (tellAllAnswered = resolve));
    await Promise.race([answered, sleep(ANSWER_WAIT_MS)]);
  }
  return onTheirWay.size === 0 && isNewest;
}

/** While the player's own record is missing, this device's session is theirs. */
export function isPlayer(userId: string | undefined): boolean {
  return ['', userId].includes(sessionUserId());
}

/** Any response may rotate a session's tokens, but none opens a session: a sign-in stores its own tokens. */
function storeTokens(token: string, newRefreshToken: string): void {
  const { auth } = store.getState();
  const refreshToken = newRefreshToken || auth.refreshToken;
  const isNew = token !== auth.token || refreshToken !== auth.refreshToken;
  if (auth.isLoggedIn && token && isNew) store.dispatch(setRefreshedTokens({ token, refreshToken }));
}

function headerText(answer: AxiosResponse | undefined, name: string): string {
  const value: unknown = answer?.headers[name];
  return isString(value) ? value : '';
}
