import { createListeners } from '@/core/listeners';

import type { Dice } from '../../support/dice';
import type { App } from './app';
import { type Host, simulatePhone } from './phoneModules';
import type { Reply, RunService } from './service';
import type { TrueTime } from './trueTime';

type Job = ReturnType<TrueTime['after']>;

export type Device = ReturnType<typeof createDevice>;

/** A phone: its clocks, its disk, its connection, and the app that runs on it. */
export function createDevice(name: string, time: TrueTime, service: RunService, dice: Dice) {
  /** The phone's clock minus the true time, and the sleep that the monotonic clock has missed. */
  let ahead = 0;
  let missed = 0;
  let sleptMs = 0;
  let untoldMs = 0;
  let wokeAt = 0;
  const clocks = { wall: () => time.now() + ahead, steady: () => time.now() - missed };
  const state = {
    isOnline: true,
    latencyMs: 150,
    writeMs: 5,
    losesAnswers: 0,
    /** The last start that was answered: when the phone asked for it, and when the service answered. */
    start: { askedAt: -Infinity, answeredAt: -Infinity },
    /** Since the last save that is known to be taken, another one was sent. */
    isSaveInDoubt: false,
  };
  /** The rows of the local table and the texts in secure storage. */
  const disk = new Map<string, string>();
  let lastWriteMs = 0;

  let app: App | null = null;
  let isForeground = false;
  let onNetwork = createListeners();
  let onForeground = createListeners<[isForeground: boolean]>();
  /** The app's timers and the answers that it waits for. */
  let jobs = new Map<Job, { readonly isTimer: boolean }>();
  let asleep: { readonly since: number; readonly isDeep: boolean; isPutBack: boolean } | null = null;

  function newHost(): Host {
    const mine = jobs;
    const plan = (ms: number, isTimer: boolean, run: () => void) => {
      if (mine !== jobs) return () => undefined;
      const job = time.after(ms, clocks, () => {
        mine.delete(job);
        run();
      });
      mine.set(job, { isTimer });
      if (asleep) time.remove(job);
      return () => {
        time.remove(job);
        mine.delete(job);
      };
    };
    const later = <T>(ms: number, value: T) => new Promise<T>((resolve) => void plan(ms, false, () => resolve(value)));
    const isLost = (subject: string) => dice.chance(`${name} ${subject}`, state.losesAnswers);
    const oneWay = () => dice.between(`${name} latency`, state.latencyMs / 5, state.latencyMs);
    const silence = () => later(dice.between(`${name} silence`, 1000, 30_000), null);

    return {
      after: (ms, run) => plan(ms, true, run),
      isOnline: () => state.isOnline,
      isForeground: () => isForeground,
      subscribeNetwork: onNetwork.add,
      subscribeForeground: onForeground.add,
      async request(method, path, body) {
        const isSave = path.endsWith('/state');
        if (!state.isOnline) {
          state.isSaveInDoubt ||= isSave;
          return later(20, null);
        }
        const askedAt = time.now();
        // Ids are random, and the dice must not follow them.
        const subject = `${method} ${path.replace(/[0-9a-f]{24}/g, 'id')}`;
        const answer = await new Promise<Reply | null>((resolve) => {
          time.after(oneWay(), null, () => {
            if (!state.isOnline || isLost(subject)) return resolve(null);
            return service.answer(method, path, body).then(resolve);
          });
        });
        state.isSaveInDoubt ||= isSave;
        if (!answer || !state.isOnline || isLost(`answer to ${subject}`)) return silence();
        const answeredAt = time.now();
        const told = await later(oneWay(), { ...answer, date: new Date(answeredAt).toUTCString() });
        if (askedAt > wokeAt) untoldMs = 0;
        if (path.endsWith('/start')) state.start = { askedAt, answeredAt };
        if (isSave && told.status === 200) state.isSaveInDoubt = false;
        return told;
      },
      read: (key) => later(5, disk.get(key) ?? null),
      async write(key, text) {
        lastWriteMs = state.writeMs;
        await later(lastWriteMs, null);
        if (mine === jobs) disk.set(key, text);
      },
    };
  }

  return {
    name,
    state,
    app: () => app,
    isForeground: () => isForeground,
    isAwake: () => asleep === null,
    /** How long the phone has been awake, in which alone it can play and store. */
    awakeMs: () => (asleep?.since ?? time.now()) - sleptMs,
    /**
     * Deep sleep that nothing on the phone tells of: the clock that would was put back meanwhile, and no answer has come
     * since.
     */
    untoldMs: () => untoldMs,
    /** How long a change may take to be on the disk: another write may be under way. */
    diskMs: () => lastWriteMs + state.writeMs,
    /** Something that the player does on this phone. */
    touch: (run: () => unknown) => time.as(clocks, run),
    /** The same, a little later; the player's time doesn't stand still. */
    touchIn: (ms: number, run: () => unknown) => void time.after(ms, clocks, run),
    async launch(): Promise<App> {
      isForeground = true;
      await time.as(clocks, () => {
        jest.isolateModules(() => {
          const network = simulatePhone(newHost());
          const { startApp } = jest.requireActual<typeof import('./app')>('./app');
          app = startApp(network);
        });
      });
      if (!app) throw new Error('The app has not started');
      return app;
    },
    kill(): void {
      for (const job of jobs.keys()) time.remove(job);
      jobs = new Map();
      onNetwork = createListeners();
      onForeground = createListeners();
      app = null;
    },
    async setForeground(next: boolean): Promise<void> {
      if (next === isForeground) return;
      isForeground = next;
      await time.as(clocks, () => onForeground.tell(next));
      if (next) time.after(10, clocks, () => app?.loadNews());
    },
    /** Nothing runs on a phone that sleeps. In a deep sleep its monotonic clock stands still, and with it the timers. */
    sleep(isDeep: boolean): void {
      asleep ??= { since: time.now(), isDeep, isPutBack: false };
      for (const job of jobs.keys()) time.remove(job);
    },
    wake(): void {
      if (!asleep) return;
      const lasted = time.now() - asleep.since;
      const slept = asleep.isDeep ? lasted : 0;
      if (asleep.isPutBack) untoldMs += slept;
      asleep = null;
      wokeAt = time.now();
      sleptMs += lasted;
      missed += slept;
      for (const [job, { isTimer }] of jobs) time.move(job, job.at + (isTimer ? slept : 0));
    },
    setClock(ms: number): void {
      if (asleep && ms < ahead) asleep.isPutBack = true;
      ahead = ms;
    },
    async setOnline(next: boolean): Promise<void> {
      if (next === state.isOnline) return;
      state.isOnline = next;
      await time.as(clocks, onNetwork.tell);
    },
  };
}
