import type { AxiosResponse } from 'axios';

/** The JSON body with which every endpoint answers. */
export type ApiEnvelope<T = unknown> = {
  readonly success?: boolean;
  readonly data?: T;
  readonly message?: string;
  readonly error?: string;
  /** Either {message, field} or pairs of input field and failure text; endpoints add their own fields. */
  readonly errors?: Readonly<Record<string, unknown>>;
};

/** The result of a request. The REST wrappers resolve with the same record, with the envelope's `data` as `data`. */
export type ApiResponse<T = ApiEnvelope> = Pick<
  AxiosResponse<T>,
  'data' | 'status' | 'statusText' | 'headers' | 'config'
>;

/**
 * What a request fails with. A JSON answer gives its own fields and `http_status`; without one,
 * `err`, `status`, `code` and `reason` tell how far the request came.
 */
export type ApiFailure = {
  /**
   * 'refused': the service itself said no, and nothing happened. 'unknown': the request may have gone through (no
   * answer, 408, 5xx, a body that is not the service's envelope, a malformed success).
   */
  readonly outcome: 'refused' | 'unknown';
  readonly message?: string;
  /** The input field that the message is about. */
  readonly field?: string;
  readonly error?: unknown;
  readonly errors?: unknown;
  readonly http_status?: number;
  readonly err?: string;
  readonly status?: number;
  readonly code?: string;
  readonly reason?: 'offline' | 'blocked' | 'server';
  /** A proxy or CDN answered in place of the service. */
  readonly edge_block?: true;
  readonly edge_mitigation?: string;
  /** The session in which the request was made has ended. */
  readonly session_ended?: true;
  /** The access token had expired, and no new one could be had. */
  readonly token_expired?: true;
  readonly rate_limited?: true;
  readonly retry_after_seconds?: number;
  readonly [field: string]: unknown;
};
