import { setImmediate as afterPromises } from 'node:timers';

import type { PhoneClock } from '../phoneClock';

/** What a device's own clocks say: `Date.now()` and `performance.now()` while its code runs. */
export type DeviceClocks = { wall(): number; steady(): number };

type Job = { at: number; readonly run: () => unknown; readonly owner: DeviceClocks | null };

export type TrueTime = ReturnType<typeof createTrueTime>;

/**
 * One true time for several devices. Each piece of work is done together with all promises that it settles, before the
 * next begins, and by the clocks of the device that it belongs to. It has its own queue because Jest's timers know one
 * clock only, and take a millisecond for each of a run's thousands of frames.
 */
export function createTrueTime(clock: PhoneClock) {
  const jobs: Job[] = [];
  let reading: DeviceClocks | null = null;
  const trueNow = Date.now;
  const trueSteady = performance.now;
  Date.now = () => reading?.wall() ?? trueNow();
  performance.now = () => reading?.steady() ?? trueNow();

  function add(job: Job): void {
    let place = jobs.length;
    while (place > 0 && (jobs[place - 1]?.at ?? 0) > job.at) place -= 1;
    jobs.splice(place, 0, job);
  }

  function remove(job: Job): void {
    const place = jobs.indexOf(job);
    if (place >= 0) jobs.splice(place, 1);
  }

  /** Does something on a device, or with null outside of all, and waits until nothing more comes of it. */
  async function as(owner: DeviceClocks | null, run: () => unknown): Promise<void> {
    reading = owner;
    try {
      run();
      await new Promise((resolve) => afterPromises(resolve));
    } finally {
      reading = null;
    }
  }

  return {
    now: trueNow,
    as,
    /** Looks at the true time in the midst of a device's work. */
    outside(run: () => void): void {
      const owner = reading;
      reading = null;
      run();
      reading = owner;
    },
    /** Plans work, and gives a function that takes it out of the plan. */
    after(ms: number, owner: DeviceClocks | null, run: () => unknown): Job {
      const job = { at: trueNow() + ms, owner, run };
      add(job);
      return job;
    },
    remove,
    /** Takes up a job that was removed, at another time. */
    move(job: Job, at: number): void {
      remove(job);
      job.at = Math.max(at, trueNow());
      add(job);
    },
    /** Gives the clocks back. */
    end(): void {
      Date.now = trueNow;
      performance.now = trueSteady;
    },
    async pass(ms: number): Promise<void> {
      const until = trueNow() + ms;
      for (let job = jobs[0]; job && job.at <= until; job = jobs[0]) {
        jobs.shift();
        clock.sleep(job.at - trueNow());
        await as(job.owner, job.run);
      }
      clock.sleep(until - trueNow());
    },
  };
}
