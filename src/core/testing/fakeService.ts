import { AxiosError, type InternalAxiosRequestConfig } from 'axios';

import { httpClient } from '@/core/api/httpClient';
import { noteNews } from '@/core/api/news';

export type FakeRequest = {
  /** As in "GET /v1/gifts". */
  readonly route: string;
  readonly query: Readonly<Record<string, string>>;
  readonly body: unknown;
};

/** By "METHOD /path": the envelope's `data`, or a function (async if it likes) that returns it or throws a reply. */
export type FakeRoutes = Record<string, ((request: FakeRequest) => unknown) | object | null>;

class Reply {
  constructor(
    readonly status: number,
    readonly body: unknown,
    readonly headers: Readonly<Record<string, string>> = {},
  ) {}
}

/** Throw it from a route: the service says no. */
export const refusal = (message: string, fields: object = {}, status = 400) =>
  new Reply(status, { success: false, message, ...fields });

/** Throw it from a route: any status with any body. */
export const rawReply = (status: number, body: unknown) => new Reply(status, body);

/** Throw it from a route: a success with response headers, which is how session tokens arrive. */
export const withHeaders = (data: object, headers: Readonly<Record<string, string>>) =>
  new Reply(200, { success: true, data }, headers);

/** Throw it from a route: no answer arrives. */
export const noAnswer = () => new Reply(0, null);

/** The service does what is asked, and only its answer is lost. From then on, `holds` is what it answers. */
export function loseAnswer(routes: FakeRoutes, change: string, holds: FakeRoutes): void {
  routes[change] = () => {
    Object.assign(routes, holds);
    return Promise.reject(noAnswer());
  };
}

/**
 * For tests: answers the app's requests in place of the network, below `callApi`, so that wrappers and schemas run for
 * real. `routes` may be changed at any time; an unknown route answers 404.
 */
export function fakeService(routes: FakeRoutes = {}) {
  const requests: FakeRequest[] = [];
  noteNews();
  httpClient.defaults.adapter = async (config) => {
    const request = toRequest(config);
    requests.push(request);
    const { status, body, headers } = await reply(routes[request.route], request);
    if (status === 0) throw new AxiosError('Network Error', 'ERR_NETWORK', config);
    const response = { status, statusText: '', headers, config, data: JSON.stringify(body) };
    if (status >= 400) throw new AxiosError('Request failed', 'ERR_BAD_REQUEST', config, null, response);
    return response;
  };
  return { routes, requests, sent: (route: string) => requests.filter((request) => request.route === route) };
}

function toRequest({ method = 'GET', url = '', baseURL, data }: InternalAxiosRequestConfig): FakeRequest {
  const { pathname, searchParams } = new URL(url, baseURL);
  const body: unknown = typeof data === 'string' ? JSON.parse(data) : data;
  return { route: `${method.toUpperCase()} ${pathname}`, query: Object.fromEntries(searchParams), body };
}

async function reply(route: FakeRoutes[string] | undefined, request: FakeRequest): Promise<Reply> {
  if (route === undefined) return refusal('Not found.', {}, 404);
  try {
    return new Reply(200, { success: true, data: typeof route === 'function' ? await route(request) : route });
  } catch (thrown) {
    if (thrown instanceof Reply) return thrown;
    throw thrown;
  }
}
