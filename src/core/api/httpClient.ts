import axios, { type AxiosResponse } from 'axios';

import { API_ORIGIN, CLIENT_API_KEY } from '@/core/settings/settings';

declare module 'axios' {
  interface AxiosRequestConfig {
    /** The `performance.now()` at which the request was sent. */
    startedAt?: number;
    /** The session epoch in which the request began. In another one, its answer neither brings tokens nor ends the session. */
    epoch?: number;
    /** Whose tokens the answer brings, when they may be another player's than the signed-in one's. */
    playerOf?: (answer: AxiosResponse) => string | undefined;
    /**
     * Not sent with the signed-in player's access token, nor repeated with a new one. True by itself for a request with a
     * refresh token.
     */
    isOutsideSession?: boolean;
    /** A new access token has been asked for because of a 401 to this request, which happens only once. */
    hasRenewed?: boolean;
  }
}

/** The one HTTP client: the interceptors sit on it, so nothing that goes to a foreign host may use it. */
export const httpClient = axios.create({
  baseURL: API_ORIGIN,
  withCredentials: false,
  // The phone caches answers. From its cache, one would tell an old time and might bring old tokens.
  headers: { 'Cache-Control': 'no-cache' },
});

export const DEFAULT_HEADERS = {
  'Content-Type': 'application/json',
  Accept: 'application/json',
  'x-api-key': `Bearer ${CLIENT_API_KEY}`,
} as const;

/** The failure code of a request that a read-only support view may not send. */
export const READ_ONLY_CODE = 'READ_ONLY_SUPPORT_VIEW';
