import type { AxiosAdapter } from 'axios';

import { MINUTE_MS, SECOND_MS } from '@/core/time/durations';

import { type Answer, createLine } from './line';
import type { Order } from './simulate';
import type { Job, Runner } from './time';

type Listener = (isOn: boolean) => void;

/** One run of the app, from its start to its end. */
export type Process = Runner & {
  readonly isAlive: boolean;
  /** Something reaches the app from outside of it: unlike a timer, it doesn't wait for as long as the phone has slept. */
  arrive(ms: number, run: () => unknown): void;
  /** Reads or changes what the phone has stored, which takes a while and happens no more once the app is killed. */
  store<T>(access: (storage: Storage) => T, isWrite?: boolean): Promise<T>;
  readonly phone: { readonly isForeground: boolean; readonly isOnline: boolean };
  readonly onForeground: Set<Listener>;
  readonly onNetwork: Set<Listener>;
};

type Row = { readonly entityId: string; readonly value: unknown };
type Storage = {
  readonly texts: Map<string, string>;
  readonly rows: Map<string, Row>;
  /** How long a write can take, and how long the last one could. */
  writeMs: number;
  lastWriteMs: number;
};

export type Phone = ReturnType<typeof createPhone>;

/** Storage takes no longer, unless a simulation makes its writes slow. */
const QUICK_MS = 20;

/** An app loads these once, however often it starts: they keep nothing of the player, and take longest to load. */
const LIBRARIES = [
  'axios',
  'valibot',
  '@reduxjs/toolkit',
  'react',
  'react-redux',
  'react-test-renderer',
  'socket.io-client',
];
for (const name of LIBRARIES) {
  const library: unknown = require(name);
  jest.doMock(name, () => library);
}

/** The app whose code runs, for the modules through which it reaches its phone. */
let here: () => Process;

const subscribe = (listeners: Set<Listener>, listener: Listener) => {
  listeners.add(listener);
  return () => void listeners.delete(listener);
};

const stored: Process['store'] = (access, isWrite) => here().store(access, isWrite);

jest.doMock('@/platform/secureStore', () => ({
  getItem: (key: string) => stored(({ texts }) => texts.get(key) ?? null),
  setItem: (key: string, text: string) => stored(({ texts }) => void texts.set(key, text), true),
  deleteItem: (key: string) => stored(({ texts }) => void texts.delete(key), true),
}));
jest.doMock('@/core/device/backEnd', () => {
  const isPart = (id: string, kind: string) => id === kind || id.startsWith(`${kind}:`);
  const table = {
    connect: async () => table,
    getAppStoreEntity: (id: string) => stored(({ rows }) => rows.get(id) ?? null),
    getAppStoreParts: (kind: string) =>
      stored(({ rows }) => [...rows.values()].filter((row) => isPart(row.entityId, kind))),
    createUpdateAppStoreEntity(row: Row) {
      const text = JSON.stringify(row);
      return stored(({ rows }) => void rows.set(row.entityId, JSON.parse(text)), true);
    },
    deleteAppStoreEntity: (id: string) => stored(({ rows }) => void rows.delete(id), true),
    deleteAppStoreParts: (kind: string) =>
      stored(({ rows }) => [...rows.keys()].forEach((id) => isPart(id, kind) && rows.delete(id)), true),
  };
  return { createBackEnd: () => table };
});
jest.doMock('@/platform/appState', () => ({
  isForeground: () => here().phone.isForeground,
  subscribeForeground: (listener: Listener) => subscribe(here().onForeground, listener),
}));
jest.doMock('@/platform/network', () => ({
  isOnline: () => here().phone.isOnline,
  subscribeNetwork: (listener: Listener) => subscribe(here().onNetwork, listener),
}));

/** Loads the app's modules anew, so that it knows only what the phone has stored. */
export function loadAnew<T>(load: () => T): T {
  jest.resetModules();
  return load();
}

type Options = {
  readonly name?: string;
  /** React's `act`, for an app that draws. */
  readonly draw?: Runner['draw'];
};

/** A phone with its clocks, its storage and its line to the service, on which the app is started and killed. */
export function createPhone(order: Order, answer: Answer, { name = 'phone', draw }: Options = {}) {
  const { dice, time, note } = order;
  here = () => time.running() as Process;
  const line = createLine(order, name, answer);
  const storage: Storage = { texts: new Map(), rows: new Map(), writeMs: QUICK_MS, lastWriteMs: QUICK_MS };
  const phone = { isForeground: false, isOnline: true };
  /** The phone's clock minus the true time, and the sleep that the monotonic clock has missed. */
  let ahead = 0;
  let missed = 0;
  let sleptMs = 0;
  let wokeAt = 0;
  let asleep: { readonly since: number; readonly isDeep: boolean } | null = null;
  let app: Process | null = null;
  /** What the app waits for. */
  let jobs = new Map<Job, { readonly isTimer: boolean }>();

  function newProcess(): Process {
    const own = new Map<Job, { readonly isTimer: boolean }>();
    const plan = (ms: number, isTimer: boolean, run: () => unknown) => {
      if (jobs !== own) return () => undefined;
      const job = time.after(ms, process, () => {
        own.delete(job);
        run();
      });
      own.set(job, { isTimer });
      if (asleep) time.remove(job);
      return () => {
        time.remove(job);
        own.delete(job);
      };
    };
    const process: Process = {
      get isAlive() {
        return jobs === own;
      },
      wall: () => time.now() + ahead,
      steady: () => time.now() - missed,
      after: (ms, run) => plan(ms, true, run),
      arrive: (ms, run) => void plan(ms, false, run),
      store(access, isWrite = false) {
        if (isWrite) storage.lastWriteMs = storage.writeMs;
        const ms = dice.between(`storage of ${name}`, 1, isWrite ? storage.writeMs : QUICK_MS);
        return new Promise((resolve) => process.arrive(ms, () => resolve(access(storage))));
      },
      draw,
      phone,
      onForeground: new Set(),
      onNetwork: new Set(),
    };
    jobs = own;
    return process;
  }

  /** Something that the player does on this phone. */
  const touch = (run: () => unknown) => time.as(app, run);

  return {
    name,
    line,
    touch,
    storage,
    isForeground: () => phone.isForeground,
    wokeAt: () => wokeAt,
    /** How long the phone has been awake, in which alone it can play and store. */
    awakeMs: () => (asleep?.since ?? time.now()) - sleptMs,

    /** Starts the app in the player's hand. */
    start<App>(load: (network: AxiosAdapter) => App): App {
      note(name, 'the app starts');
      app = newProcess();
      phone.isForeground = true;
      time.hold(app);
      return load(line.request);
    },
    kill(): void {
      note(name, 'the app is killed');
      for (const job of jobs.keys()) time.remove(job);
      jobs = new Map();
      phone.isForeground = false;
      app = null;
    },
    /** The app leaves the foreground, or returns. */
    async setForeground(isForeground: boolean): Promise<void> {
      if (phone.isForeground === isForeground || !app) return;
      note(name, isForeground ? 'the app is back in front' : 'the app leaves the foreground');
      phone.isForeground = isForeground;
      const { onForeground } = app;
      // A listener may subscribe anew while it is told. Each takes a moment, so what it sends comes after the return.
      const tell = (listener: Listener) => {
        listener(isForeground);
        missed -= 0.001;
      };
      await touch(() => [...onForeground].forEach(tell));
    },
    /** An outage begins or ends. Only some are the phone's own, and it knows of those alone. */
    async setOnline(isOnline: boolean, isKnown = true): Promise<void> {
      if (line.isUp === isOnline) return;
      note(name, isOnline ? 'is online' : isKnown ? 'is offline' : 'has no connection, and does not know it');
      line.isUp = isOnline;
      if (!isKnown && !isOnline) return;
      phone.isOnline = isOnline;
      const listeners = [...(app?.onNetwork ?? [])];
      await touch(() => listeners.forEach((listener) => listener(isOnline)));
    },
    /** Nothing runs on a phone that sleeps. In a deep sleep its monotonic clock stands still, and with it the timers. */
    sleep(isDeep = true): void {
      asleep ??= { since: time.now(), isDeep };
      for (const job of jobs.keys()) time.remove(job);
    },
    wake(): void {
      if (!asleep) return;
      const lasted = time.now() - asleep.since;
      note(name, `wakes after ${spanOf(lasted)}${asleep.isDeep ? ' of deep sleep' : ''}`);
      const stood = asleep.isDeep ? lasted : 0;
      asleep = null;
      sleptMs += lasted;
      wokeAt = time.now();
      missed += stood;
      for (const [job, { isTimer }] of jobs) time.move(job, job.at + (isTimer ? stood : 0));
    },
    /** The player, or the network, puts the phone's clock forward, or back with a negative number. */
    putForward(ms: number): void {
      ahead += ms;
      note(name, `its clock is put ${ms < 0 ? 'back' : 'forward'} by ${spanOf(Math.abs(ms))}`);
    },
  };
}

export const spanOf = (ms: number) =>
  ms < MINUTE_MS ? `${Math.round(ms / SECOND_MS)} s` : `${Math.round(ms / MINUTE_MS)} minutes`;
