import { AxiosError, type AxiosResponse, type InternalAxiosRequestConfig } from 'axios';

import type { Order } from '../simulate';
import type { App } from './app';
import type { createSessionService, Reply } from './service';

type Service = Awaited<ReturnType<typeof createSessionService>>;

/** What a process of the app finds and leaves on the phone. A killed one changes nothing any more. */
type Process = { isAlive: boolean; readonly foreground: Set<(isForeground: boolean) => void> };

/** A good network loses nothing and keeps the order of the requests. */
type Weather = 'good' | 'rough';

/** What a rough network does to a request; mostly nothing. */
const FAULTS = [
  ...(['request lost', 'answer lost', 'request lost', 'answer lost', 'request lost', 'answer lost'] as const),
  ...(['turned away', 'gateway timeout', 'cut short'] as const),
  ...Array.from({ length: 12 }, () => '' as const),
] as const;

/** What the network's edge, or a service that is too busy to do anything, answers. */
const TURNED_AWAY: readonly [Reply, ...Reply[]] = [
  { status: 503, headers: {}, body: JSON.stringify({ success: false, message: 'Please try again later.' }) },
  { status: 429, headers: { 'retry-after': '20' }, body: '' },
  { status: 403, headers: {}, body: '<html>Are you human?</html>' },
];

/** Their answers bring new tokens, which the app knows before it sends them. */
const FORESEEN = ['/v1/app/init-auth-data', '/v1/auth/refresh_token'];

/** What the phone's HTTP client takes from its cache for an hour, unless the request forbids it. Gateways may do so too. */
const CACHED = '/v1/feature-flags';
const CACHE_MS = 3_600_000;

type Row = {
  readonly entityId: string;
  readonly value: { readonly [field: string]: unknown; readonly user?: { id?: string } };
};

/** Every process loads the app's own modules anew, and shares these. */
const LIBRARIES = ['axios', 'valibot', '@reduxjs/toolkit', 'react', 'react-redux', 'socket.io-client'].map(
  (name): [string, unknown] => [name, require(name)],
);

/** A phone on which the app is started and killed. Its storage takes a while, and its network may fail. */
export function createPhone({ dice, clock, note }: Order, service: Service) {
  const secure = new Map<string, string>([['qlr_device_id_v1', 'phone']]);
  const rows = new Map<string, Row>([
    ['app_loading', { entityId: 'app_loading', value: { completedOnboarding: true } }],
  ]);
  const cache = new Map<string, { readonly reply: Reply; readonly at: number }>();
  /** The paths that were asked for. */
  const sent = new Set<string>();
  let weather: Weather = 'good';
  let current: Process | null = null;
  /** Has got the newest tokens, or ended the session, by a request of which a later process can't know. */
  let loner: Process | null = null;

  const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

  /** Storage and network of one process. */
  function equip(process: Process): void {
    const disk = async <T>(work: () => T): Promise<T> => {
      await wait(dice.between('disk', 1, 20));
      return process.isAlive ? work() : new Promise<never>(() => {});
    };
    jest.doMock('@/platform/secureStore', () => ({
      getItem: (key: string) => disk(() => secure.get(key) ?? null),
      setItem: (key: string, text: string) => disk(() => void secure.set(key, text)),
      deleteItem: (key: string) => disk(() => void secure.delete(key)),
    }));
    const table = {
      connect: async () => table,
      getAppStoreEntity: (id: string) => disk(() => rows.get(id) ?? null),
      getAppStoreParts: () => disk(() => []),
      createUpdateAppStoreEntity: (row: Row) =>
        disk(() => void rows.set(row.entityId, JSON.parse(JSON.stringify(row)))),
      deleteAppStoreEntity: (id: string) => disk(() => void rows.delete(id)),
      deleteAppStoreParts: () => disk(() => {}),
    };
    jest.doMock('@/core/device/backEnd', () => ({ createBackEnd: () => table }));
    jest.doMock('@/platform/appState', () => ({
      isForeground: () => true,
      subscribeForeground: (listener: (isForeground: boolean) => void) => {
        process.foreground.add(listener);
        return () => process.foreground.delete(listener);
      },
    }));
    for (const [name, library] of LIBRARIES) jest.doMock(name, () => library);
  }

  async function send(process: Process, config: InternalAxiosRequestConfig): Promise<AxiosResponse> {
    // The timers of a killed process still run here.
    if (!process.isAlive) return new Promise<never>(() => {});
    const method = (config.method ?? 'get').toUpperCase();
    const path = new URL(config.url ?? '', config.baseURL).pathname;
    const kept = method === 'GET' ? cache.get(path) : undefined;
    const keptMs = kept ? clock.trueNow() - kept.at : Infinity;
    const isForbidden = config.headers.get('Cache-Control') === 'no-cache';
    if (kept && keptMs < CACHE_MS && (!isForbidden || dice.chance('gateway', 0.5))) {
      note(`${path} comes from the ${isForbidden ? "gateway's" : "phone's"} cache`);
      const age = isForbidden && { age: String(Math.floor(keptMs / 1000)) };
      return settle(process, config, { ...kept.reply, headers: { ...kept.reply.headers, ...age } });
    }
    const subject = `${method} ${path}`;
    sent.add(path);
    const isRough = weather === 'rough';
    const fault = isRough ? dice.pick(subject, FAULTS) : '';
    const isSlow = isRough && dice.chance(subject, 0.3);
    if (fault === 'turned away') {
      await wait(dice.between(subject, 10, 300));
      const reply = dice.pick(subject, TURNED_AWAY);
      note(`${subject}: ${reply.status}, and the service hears nothing of it`);
      const date = new Date(clock.trueNow()).toUTCString();
      return settle(process, config, { ...reply, headers: { ...reply.headers, date } });
    }
    if (fault !== 'request lost') {
      await wait(isSlow ? dice.between(subject, 10, 4000) : 40);
      const headers = Object.fromEntries(
        Object.entries(config.headers.toJSON()).map(([name, value]) => [name, String(value)]),
      );
      const before = service.playerOn('phone');
      const reply = await service.answer({ method, path, headers, body: String(config.data ?? '') });
      const tokens = reply.headers.access_token ? ' with new tokens' : '';
      const hasEnded = before !== '' && service.playerOn('phone') === '';
      const isForeseen = process.isAlive && FORESEEN.includes(path);
      if (tokens || (hasEnded && !process.isAlive)) loner = isForeseen ? null : process;
      note(`${subject}: ${reply.status}${tokens}${fault && `, but ${fault}`}`);
      await wait(dice.between(subject, 10, isSlow ? 4000 : 300));
      if (fault === 'gateway timeout') return settle(process, config, { status: 504, headers: {}, body: '<html>' });
      if (fault === 'cut short') return settle(process, config, { ...reply, body: reply.body.slice(0, 9) });
      if (fault === '') {
        // Answers with tokens may never be cached.
        const isKept = process.isAlive && path === CACHED && reply.status === 200 && tokens === '';
        if (isKept) cache.set(path, { reply, at: clock.trueNow() });
        return settle(process, config, reply);
      }
    }
    if (fault === 'request lost') note(`${subject} is lost`);
    await wait(dice.pick(subject, [10, 2000, 30_000]));
    if (!process.isAlive) return new Promise<never>(() => {});
    throw new AxiosError('Network Error', AxiosError.ERR_NETWORK, config);
  }

  return {
    secure,
    sent,
    /** What lies on the phone of the last session. */
    storedSession() {
      const { token = null, refreshToken = null } = JSON.parse(secure.get('qlr_auth_tokens_v1') ?? '{}');
      return { token, refreshToken, userId: rows.get('auth')?.value.user?.id };
    },
    /** A late request of a killed app has voided the tokens of the next one, which can't know. */
    isVoidedByKilled: () => loner?.isAlive === false,

    start(): App {
      const process: Process = { isAlive: true, foreground: new Set() };
      jest.resetModules();
      equip(process);
      const { createApp } = require('./app') as typeof import('./app');
      current = process;
      return createApp((config) => send(process, config));
    },
    kill(): void {
      if (current) current.isAlive = false;
      current = null;
    },
    /** The app leaves the foreground or returns to it. */
    show(isForeground: boolean): void {
      for (const listener of current?.foreground ?? []) listener(isForeground);
    },
    setWeather: (next: Weather) => void (weather = next),
  };
}

/** A killed process gets no answer. */
async function settle(process: Process, config: InternalAxiosRequestConfig, reply: Reply): Promise<AxiosResponse> {
  if (!process.isAlive) return new Promise<never>(() => {});
  const { status, headers, body } = reply;
  const response = { config, status, statusText: '', headers: { ...headers }, data: body };
  if (status >= 200 && status < 300) return response;
  // The client reads the body of a failure as it reads any other.
  throw new AxiosError(`Status ${status}`, AxiosError.ERR_BAD_RESPONSE, config, null, response);
}
