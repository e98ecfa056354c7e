import { now } from '@/core/device/now';

export type Cancel = () => void;

/** The clock, timers and animation frames that the play framework uses. Tests pass their own. */
export type Timing = {
  now(): number;
  after(ms: number, run: () => void): Cancel;
  /** The next animation frame, with its time stamp in milliseconds. */
  frame(run: (at: number) => void): Cancel;
};

export const deviceTiming: Timing = {
  now,
  after(ms, run) {
    const timer = setTimeout(run, ms);
    return () => clearTimeout(timer);
  },
  frame(run) {
    const request = requestAnimationFrame(run);
    return () => cancelAnimationFrame(request);
  },
};
