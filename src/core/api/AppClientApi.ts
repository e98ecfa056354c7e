import type { AxiosRequestConfig } from 'axios';

import { sessionEpoch, watchSession } from '@/core/auth/sessionEpoch';
import { empty, isObject, isString } from '@/core/text/textUtils';

import type { ApiEnvelope, ApiFailure, ApiResponse } from './apiTypes';
import { outcomeOf, SESSION_ENDED } from './failures';
import { DEFAULT_HEADERS, httpClient, READ_ONLY_CODE } from './httpClient';
import { followChange, newestNews } from './news';
import { parseApiError } from './parseApiError';
import { emptyDynamicObjectType, recursivelySanitize, sanitizeRequestData } from './requestData';

type Headers = Readonly<Record<string, string>>;
type Answer<T> = Promise<ApiResponse<ApiEnvelope<T>>>;

const CLIENT_ERROR_TEXT = 'An error occurred processing your request';

/** The GETs on their way. Whoever asks for the same meanwhile shares the answer. */
const sharedGets = new Map<string, Promise<ApiResponse>>();

/** Builds one request: the URL, headers and body are set in a chain that ends with the HTTP verb. */
class RequestBuilder {
  readonly sanitizeRequestData = sanitizeRequestData;
  readonly recursivelySanitize = recursivelySanitize;
  readonly emptyDynamicObjectType = emptyDynamicObjectType;

  private url = '';
  private headers: Headers = DEFAULT_HEADERS;
  private body: unknown = {};

  setUrl(path: string): this {
    const text = isString(path) ? path : '';
    this.url = httpClient.defaults.baseURL + (text.startsWith('/') ? text : `/${text}`);
    return this;
  }

  /** Changes the API origin for all later requests. */
  setBaseUrl(origin: string): this {
    if (isString(origin) && origin) httpClient.defaults.baseURL = origin;
    return this;
  }

  setHeader(headers: Headers): this {
    this.headers = { ...this.headers, ...headers };
    return this;
  }

  setPostData(body: unknown): this {
    this.body = body;
    return this;
  }

  get<T = unknown>(): Answer<T> {
    const { url, headers } = this;
    // A reload because of news must not share a request from before. The headers are the same throughout a session.
    const key = `${sessionEpoch()} ${newestNews()} ${url}`;
    const shared = sharedGets.get(key);
    if (shared) return shared.then(copyOf) as Answer<T>;
    const answer = send({ method: 'GET', url, headers });
    const forget = () => void sharedGets.delete(key);
    answer.then(forget, forget);
    sharedGets.set(key, answer);
    return answer as Answer<T>;
  }

  post<T = unknown>(): Answer<T> {
    return this.sendBody('POST');
  }

  patch<T = unknown>(): Answer<T> {
    return this.sendBody('PATCH');
  }

  put<T = unknown>(): Answer<T> {
    return this.sendBody('PUT');
  }

  delete<T = unknown>(): Answer<T> {
    return this.sendBody('DELETE');
  }

  /** A POST that, on a 401, calls `onExpired` with the result of `read` before it rejects. */
  async protectedPost<T, R>(onExpired: (value: R) => unknown, read: () => R): Answer<T> {
    try {
      return await this.post<T>();
    } catch (failure) {
      if (isObject(failure) && (failure.http_status ?? failure.status) === 401) onExpired(read());
      throw failure;
    }
  }

  private sendBody<T>(method: string): Answer<T> {
    return followChange(send({ method, url: this.url, headers: this.headers, data: this.body })) as Answer<T>;
  }
}

/** The entry point to the service's API. Every call chain on it starts a new request. */
export const AppClientApi: RequestBuilder = new Proxy(new RequestBuilder(), {
  get(_, name) {
    const builder = new RequestBuilder();
    const member: unknown = Reflect.get(builder, name);
    return typeof member === 'function' ? member.bind(builder) : member;
  },
});

async function send(request: AxiosRequestConfig): Promise<ApiResponse> {
  const hasSessionEnded = watchSession();
  const answer = await httpClient
    .request<ApiEnvelope>({ ...request, epoch: sessionEpoch() })
    .catch((error: unknown) => {
      const failure = toFailure(error);
      // A 401 is passed on: it may be what ended the session, and it holds no player data.
      throw hasSessionEnded() && failure.http_status !== 401 ? SESSION_ENDED : failure;
    });
  if (hasSessionEnded()) throw SESSION_ENDED;
  const { data, status, statusText, headers, config } = answer;
  // An empty or cut-off answer, or the log-in page of a public Wi-Fi, is as good as none.
  if (!isObject(data) || empty(data)) throw { err: CLIENT_ERROR_TEXT, outcome: 'unknown' } satisfies ApiFailure;
  return { data, status, statusText, headers, config };
}

/** Each caller may change the data that it gets. */
function copyOf(answer: ApiResponse): ApiResponse {
  return { ...answer, data: JSON.parse(JSON.stringify(answer.data)) };
}

function toFailure(error: unknown): ApiFailure {
  const { response, code } = isObject(error) ? error : {};
  const { data, headers, ...answer } = isObject(response) ? response : {};
  const status = Number(answer.status) || 0;
  const mitigation = (isObject(headers) && isString(headers['cf-mitigated']) && headers['cf-mitigated']) || '';
  // Without these fields the edge network's bare 403 would read as the service refusing the account.
  const edge = { edge_block: true, edge_mitigation: mitigation } as const;
  const noMessage = { err: CLIENT_ERROR_TEXT, status, code: '' };
  if (empty(data)) {
    const reason = status === 0 ? 'offline' : [403, 429, 503].includes(status) ? 'blocked' : 'server';
    // A write in the read-only support view is blocked before it is sent, so it certainly did not happen.
    const outcome = code === READ_ONLY_CODE ? 'refused' : 'unknown';
    return { ...noMessage, ...(isString(code) && { code }), reason, ...(mitigation && edge), outcome };
  }
  if (!isObject(data)) {
    return { ...noMessage, http_status: status, reason: status ? 'blocked' : 'offline', ...edge, outcome: 'unknown' };
  }
  const message = (isString(data.message) && data.message) || parseApiError(data, '').message;
  const own = { http_status: status, ...(mitigation && edge), ...(message && { message }) };
  return { ...data, ...own, outcome: outcomeOf(status, data) };
}
