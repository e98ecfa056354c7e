import { setImmediate as afterPromises } from 'node:timers';

/** Code that has clocks and timers of its own: the app on a phone. */
export type Runner = {
  /** What `Date.now()` says while it runs. */
  wall(): number;
  /** What `performance.now()` says while it runs. */
  steady(): number;
  /** Plans a timer, and returns the function that cancels it. */
  after(ms: number, run: () => unknown): () => void;
  /** React's `act`, around each piece of its work, if it draws. */
  readonly draw?: ((work: () => Promise<void>) => Promise<unknown>) | undefined;
};

export type Job = { at: number; readonly run: () => unknown; readonly runner: Runner | null };

export type Time = ReturnType<typeof createTime>;

/** How long a slow phone takes for a frame. */
const FRAME_MS = 66;

const promisesSettled = () => new Promise<void>((resolve) => afterPromises(resolve));

/**
 * The true time, which the service has, in place of the real one. Phones have their own idea of it, so the global clocks
 * and timers are those of the phone whose code runs. Each job is done together with all promises that it settles, before
 * the next one begins.
 */
export function createTime(start: number) {
  const jobs: Job[] = [];
  let trueNow = start;
  let running: Runner | null = null;
  /** The simulation's own code stands for the player's hand, and runs on the phone that it holds. */
  let held: Runner | null = null;

  function add(job: Job): void {
    let place = jobs.length;
    while (place > 0 && (jobs[place - 1]?.at ?? 0) > job.at) place -= 1;
    jobs.splice(place, 0, job);
  }

  function remove(job: Job): void {
    const place = jobs.indexOf(job);
    if (place >= 0) jobs.splice(place, 1);
  }

  /** Plans work of a phone, or of the world outside, which may take its time. */
  function after(ms: number, runner: Runner | null, run: () => unknown): Job {
    const job = { at: trueNow + ms, runner, run };
    add(job);
    return job;
  }

  async function as(runner: Runner | null, run: () => unknown): Promise<void> {
    running = runner;
    if (runner?.draw) {
      await runner.draw(async () => {
        run();
        await promisesSettled();
      });
    } else {
      const work = run();
      if (!runner) await work;
    }
    await promisesSettled();
    running = held;
  }

  const setTimer = (run: (...args: unknown[]) => unknown, ms = 0, ...args: unknown[]) => {
    const work = () => run(...args);
    if (running) return running.after(ms, work);
    const job = after(ms, null, work);
    return () => remove(job);
  };
  const cancel = (timer?: () => void) => timer?.();
  const ofPhone = {
    setTimeout: setTimer,
    clearTimeout: cancel,
    setInterval(run: () => unknown, ms: number) {
      const repeat = () => {
        stop = setTimer(repeat, ms);
        run();
      };
      let stop = setTimer(repeat, ms);
      return () => stop();
    },
    clearInterval: cancel,
    requestAnimationFrame: (run: (at: number) => void) => setTimer(() => run(performance.now()), FRAME_MS),
    cancelAnimationFrame: cancel,
  };

  return {
    now: () => trueNow,
    running: () => running,
    after,
    remove,
    /** Takes up a job that was removed, at another time. */
    move(job: Job, at: number): void {
      remove(job);
      job.at = Math.max(at, trueNow);
      add(job);
    },
    hold(runner: Runner): void {
      held = runner;
      running = runner;
    },
    /** Does something on a phone, with all that comes of it at once. */
    as,
    async pass(ms: number): Promise<void> {
      await as(held, () => undefined);
      const until = trueNow + ms;
      for (let job = jobs[0]; job && job.at <= until; job = jobs[0]) {
        jobs.shift();
        trueNow = job.at;
        await as(job.runner, job.run);
      }
      trueNow = until;
    },
    /** Takes the place of the real clocks and timers, and returns the function that gives them back. */
    begin(): () => void {
      const real = Object.keys(ofPhone).map((name) => [name, Reflect.get(globalThis, name)]);
      const { now } = Date;
      const steadyNow = performance.now;
      Object.assign(globalThis, ofPhone);
      Date.now = () => running?.wall() ?? trueNow;
      performance.now = () => running?.steady() ?? trueNow;
      return () => {
        Object.assign(globalThis, Object.fromEntries(real));
        Date.now = now;
        performance.now = steadyNow;
      };
    },
  };
}
