/*
 * Carries the app's three kinds of traffic to `host.network`. `XMLHttpRequest` and web sockets are
 * known by an id and hear back through events sent with `emit`, while Expo's `fetch` gets its
 * answer from a promise.
 */
import { emit } from './app';
import { host } from './host';
import { SharedObject } from './lenient';
import { later } from './time';

/**
 * Ids of the requests that haven't ended. `end` takes an id out, so whichever comes first, answer,
 * failure or timeout, is the only one to be reported.
 */
const open = new Set<number>();

/** Sends the requests of `XMLHttpRequest`. */
export const networkingModule = {
  sendRequest(
    method: string,
    url: string,
    id: number,
    headers: [string, string][],
    data: { readonly string?: string },
    _type: string,
    _isIncremental: boolean,
    timeout: number,
  ) {
    open.add(id);
    const end = (error: string | null, isLate: boolean) => {
      if (open.delete(id)) emit('didCompleteNetworkResponse', [id, error, isLate]);
    };
    // A timeout of 0 means none. The timer isn't cancelled when an answer comes first: it then
    // finds the id gone and does nothing.
    if (timeout > 0) later(() => end('timeout', true), timeout);
    host.network.request(url, { method, headers, body: data.string }).then(
      (answer) => {
        // The request has timed out already, so its late answer is dropped before any event.
        if (!open.has(id)) return;
        emit('didReceiveNetworkResponse', [id, answer.status, Object.fromEntries(answer.headers), url]);
        if (answer.text) emit('didReceiveNetworkData', [id, answer.text]);
        end(null, false);
      },
      () => end('Unable to resolve host', false),
    );
  },
};

export const webSocketModule = {
  // `emit` goes along so that the network can send the socket's events to the app itself.
  connect: (url: string, _protocols: unknown, { headers }: { headers: Record<string, string> }, id: number) =>
    host.network.connect(id, url, { ...headers }, emit),
  send: (text: string, id: number) => host.network.send(id, text),
  close: (_code: number, _reason: string, id: number) => host.network.disconnect(id),
};

class NativeResponse extends SharedObject {
  readonly statusText = '';
  readonly url = '';
  readonly redirected = false;
  readonly status = 0;
  readonly _rawHeaders: [string, string][] = [];
  readonly answer = '';

  async text() {
    return this.answer;
  }
}

/**
 * `start` fills the very response that the constructor was given and resolves with it, once the
 * whole answer is there.
 */
class NativeRequest extends SharedObject {
  readonly #response: NativeResponse;

  constructor(response: NativeResponse) {
    super();
    this.#response = response;
  }

  async start(url: string, call: { method: string; headers: [string, string][] }, body: Uint8Array | null) {
    const { method, headers } = call;
    // The body's text is kept as `answer`, since a property called `text` would hide the
    // response's method of that name.
    const { text, ...answer } = await host.network.request(url, { method, headers, body: body ?? undefined });
    return Object.assign(this.#response, { status: answer.status, _rawHeaders: answer.headers, answer: text });
  }

  cancel(): void {}
}

/** Expo's own `fetch`. */
export const fetchModule = { NativeRequest, NativeResponse };
