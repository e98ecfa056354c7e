import { type AxiosAdapter, AxiosError, type AxiosResponse, type InternalAxiosRequestConfig } from 'axios';

import type { Process } from './phone';
import type { Order } from './simulate';

export type Call = {
  readonly method: string;
  readonly path: string;
  /** With its question mark. */
  readonly search: string;
  readonly headers: Readonly<Record<string, string>>;
  readonly body: unknown;
  /** The app that has sent it, which may be gone when the service gets it. */
  readonly sender: Process;
};

export type Reply = {
  readonly status: number;
  readonly headers?: Readonly<Record<string, string>>;
  /** A text, or what is sent as JSON. */
  readonly body: unknown;
  /** What it means, for the reader of a failure. */
  readonly gist?: string;
};

/** What the service makes of a request. */
export type Answer = (call: Call) => Promise<Reply>;

export type Weather = {
  /** The share of requests that meet a fault. */
  readonly faults: number;
  /** The share of requests that take long to the service, and of answers that take long back. */
  readonly slow: number;
  readonly slowestMs: number;
};

/** Loses nothing, and keeps the order of the requests. */
export const GOOD: Weather = { faults: 0, slow: 0, slowestMs: 0 };

const FAULTS = [
  ...(['request lost', 'answer lost', 'request lost', 'answer lost', 'request lost', 'answer lost'] as const),
  ...(['turned away', 'gateway timeout', 'cut short'] as const),
] as const;

/** What the network's edge, or a service that is too busy to do anything, answers. */
const TURNED_AWAY: readonly [Reply, ...Reply[]] = [
  { status: 503, body: { success: false, message: 'Please try again later.' } },
  { status: 429, headers: { 'retry-after': '20' }, body: '' },
  { status: 403, body: '<html>Are you human?</html>' },
];

const QUICKEST_MS = 20;
const QUICK_MS = 300;
/** How long a phone waits for an answer. */
const TIMEOUT_MS = 30_000;
/** An answer that comes later than this is told apart from its request. */
const LATE_MS = 1000;

/** A phone's way to the service. It is up, or an outage, and has good or bad weather. */
export function createLine({ dice, time, note }: Order, phone: string, answer: Answer) {
  const line: { weather: Weather; isUp: boolean } = { weather: GOOD, isUp: true };
  /** Methods and paths, also of what got lost. */
  const sent = new Set<string>();

  /** How long something takes one way. */
  const wayMs = (subject: string) =>
    dice.chance(`${subject} is slow`, line.weather.slow)
      ? dice.between(`${subject} takes long`, QUICK_MS, line.weather.slowestMs)
      : dice.between(`${subject} takes`, QUICKEST_MS, QUICK_MS);

  const request: AxiosAdapter = (config) =>
    new Promise((resolve, reject) => {
      const call = callOf(config, time.running() as Process);
      const title = `${call.method} ${call.path}`;
      // Ids are random, and the dice must not follow them.
      const subject = title.replace(/\b[0-9a-f]{24}\b/g, 'id');
      const fault = dice.chance(subject, line.weather.faults) ? dice.pick(`fault of ${subject}`, FAULTS) : '';
      const sentAt = time.now();
      sent.add(title);

      function hearNothing(ms = dice.pick(`silence for ${subject}`, [10, 2000, TIMEOUT_MS])): void {
        call.sender.arrive(ms, () => {
          note(phone, `gets no answer to ${title}`);
          reject(new AxiosError('Network Error', AxiosError.ERR_NETWORK, config));
        });
      }

      function hear(reply: Reply): void {
        const headers = { date: new Date(time.now()).toUTCString(), ...reply.headers };
        const text = typeof reply.body === 'string' ? reply.body : JSON.stringify(reply.body);
        const data = fault === 'cut short' ? text.slice(0, 9) : text;
        call.sender.arrive(wayMs(`answer to ${subject}`), () => {
          if (!line.isUp) return hearNothing();
          const tookMs = time.now() - sentAt;
          if (tookMs > LATE_MS) note(phone, `gets the answer to ${title} after ${(tookMs / 1000).toFixed(1)} s`);
          const response: AxiosResponse = { config, status: reply.status, statusText: '', headers, data };
          if (reply.status < 300) return resolve(response);
          return reject(new AxiosError(`Status ${reply.status}`, AxiosError.ERR_BAD_RESPONSE, config, null, response));
        });
      }

      async function arrive(): Promise<void> {
        if (!line.isUp || fault === 'request lost') {
          note('line', `${title} is lost`);
          return hearNothing();
        }
        if (fault === 'turned away') {
          const reply = dice.pick(`edge for ${subject}`, TURNED_AWAY);
          note('line', `${title}: ${reply.status}, and the service hears nothing of it`);
          return hear(reply);
        }
        const reply = await answer(call);
        const outcome = [reply.status, reply.gist].filter(Boolean).join(' ');
        note('service', `${title}: ${outcome}${fault && `, but ${fault}`}`);
        if (fault === 'answer lost') return hearNothing();
        return hear(fault === 'gateway timeout' ? { status: 504, body: '<html>' } : reply);
      }

      // A phone that knows that it is offline says so at once.
      if (!line.isUp && !call.sender.phone.isOnline) return hearNothing(QUICKEST_MS);
      time.after(line.weather.slow > 0 ? wayMs(subject) : QUICKEST_MS, null, arrive);
    });

  return Object.assign(line, { request, sent, wayMs });
}

function callOf(
  { method = 'get', url = '', baseURL, headers, data }: InternalAxiosRequestConfig,
  sender: Process,
): Call {
  const { pathname, search } = new URL(url, baseURL);
  return {
    method: method.toUpperCase(),
    path: pathname,
    search,
    headers: Object.fromEntries(Object.entries(headers.toJSON()).map(([name, value]) => [name, String(value)])),
    body: typeof data === 'string' && data ? JSON.parse(data) : data,
    sender,
  };
}
