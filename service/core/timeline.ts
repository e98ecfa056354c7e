import type { Service } from '../service';

type Job = { readonly at: number; readonly run: () => void };

/** The scheduled jobs, soonest first. */
export type Timeline = Job[];

/**
 * Schedules `run` for a time on the service's clock; jobs with the same time keep their order. A job can't be
 * cancelled: it checks whether it is still needed when it runs.
 */
export function schedule(service: Service, at: number, run: () => void): void {
  const { timeline } = service.world;
  timeline.splice(timeline.findLastIndex((job) => job.at <= at) + 1, 0, { at, run });
}

export function scheduleIn(service: Service, delayMs: number, run: () => void): void {
  schedule(service, service.clock.now() + delayMs, run);
}

/**
 * Runs every job that is due, including those that jobs add. Each sees the clock at its own time, so an hour
 * skipped leaves the same records as an hour waited.
 */
export function runDueJobs(service: Service): void {
  const { timeline } = service.world;
  const now = service.clock.now();
  for (let job = timeline[0]; job && job.at <= now; job = timeline[0]) {
    timeline.shift();
    service.clock.at(job.at, job.run);
  }
}
