import { host } from './host';

type Timer = { at: number; readonly run: () => void; readonly every?: number; readonly isOfApp: boolean };

/** Time passes only when a journey waits. Every timer then runs at its own moment, in order. */
const timers = new Map<number, Timer>();
let now = 0;
let lastId = 0;

/** Since the app was started. */
export const uptime = () => now;

export function newId(): number {
  lastId += 1;
  return lastId;
}

export function later(run: () => void, ms: number, { every, isOfApp = false }: Partial<Timer> = {}): number {
  const id = newId();
  timers.set(id, { at: now + Math.max(0, Number(ms) || 0), run, every, isOfApp });
  return id;
}

export const after = (ms: number) => new Promise<void>((resolve) => void later(resolve, ms));

/** Runs the next timer that is due by then. Without one the time passes, and the answer is false. */
export function runNext(until: number): boolean {
  // Android holds the app's own timers and frames back while the app is in the background.
  const isHeld = ({ isOfApp }: Timer) => isOfApp && host.device.state === 'background';
  let next: readonly [number, Timer] | undefined;
  for (const entry of timers) if (!isHeld(entry[1]) && (!next || entry[1].at < next[1].at)) next = entry;
  if (!next || next[1].at > until) {
    now = Math.max(now, until);
    return false;
  }
  const [id, timer] = next;
  now = Math.max(now, timer.at);
  if (timer.every) timer.at = now + timer.every;
  else timers.delete(id);
  guarded(timer.run);
  return true;
}

export function guarded(run: () => void): void {
  try {
    run();
  } catch (error) {
    host.failed(error as Error);
  }
}

const cancel = (id: number) => void timers.delete(id);
const date = () => host.startedAt + now;
Date.now = date;

type Run = (...given: unknown[]) => void;
type Work = (didTimeout: boolean) => Work | undefined;
const tasks = new Map<object, number>();
let priority = 3;

export const timeGlobals = {
  setTimeout: (run: Run, ms: number, ...given: unknown[]) => later(() => run(...given), ms, { isOfApp: true }),
  setInterval: (run: Run, ms: number, ...given: unknown[]) =>
    later(() => run(...given), ms, { every: Math.max(1, Number(ms) || 1), isOfApp: true }),
  requestAnimationFrame: (run: Run) => later(() => run(now), 16, { isOfApp: true }),
  clearTimeout: cancel,
  clearInterval: cancel,
  cancelAnimationFrame: cancel,
  Date: new Proxy(Date, {
    construct: (target, given, made) => Reflect.construct(target, given.length > 0 ? given : [date()], made) as Date,
  }),
  /**
   * The native queue of React's own work. A render that no press or key has asked for waits behind every event that is
   * queued already, as events expire at once and it only after five seconds.
   */
  nativeRuntimeScheduler: {
    unstable_ImmediatePriority: 1,
    unstable_UserBlockingPriority: 2,
    unstable_NormalPriority: 3,
    unstable_LowPriority: 4,
    unstable_IdlePriority: 5,
    unstable_scheduleCallback(wanted: number, first: Work) {
      const task = {};
      const queue = (work: Work) => {
        const run = () => {
          const before = priority;
          priority = wanted;
          const rest = work(false);
          priority = before;
          if (typeof rest === 'function') queue(rest);
        };
        tasks.set(task, later(run, 0));
      };
      queue(first);
      return task;
    },
    unstable_cancelCallback: (task: object) => cancel(tasks.get(task) ?? 0),
    unstable_getCurrentPriorityLevel: () => priority,
    unstable_shouldYield: () => false,
    unstable_requestPaint: () => undefined,
    unstable_now: uptime,
  },
};
