/** The detector trips when the 95th percentile of the frame times in one window exceeds `STEP_DOWN_P95_MS`. */
const STEP_DOWN_WINDOW_MS = 2000;
const STEP_DOWN_P95_MS = 22;
/** A frame as long as this is an interruption, not slow drawing. */
const IGNORE_FRAME_MS = 250;
const MIN_FRAMES = 30;

/** Watches frame times and trips once, when the phone can't keep up. */
export function createStepDown(capacity = 600) {
  const frames = new Float64Array(capacity);
  let count = 0;
  let windowMs = 0;
  let tripped = false;

  return {
    get tripped() {
      return tripped;
    },
    /** Records one frame time. Returns true only for the frame that trips the detector. */
    frame(ms: number): boolean {
      if (tripped || !(ms > 0) || ms >= IGNORE_FRAME_MS) return false;
      if (count < capacity) {
        frames[count] = ms;
        count += 1;
      }
      windowMs += ms;
      if (windowMs < STEP_DOWN_WINDOW_MS) return false;
      const seen = frames.slice(0, count).sort();
      count = 0;
      windowMs = 0;
      if (seen.length < MIN_FRAMES) return false;
      tripped = (seen[Math.min(seen.length - 1, Math.floor(0.95 * seen.length))] ?? 0) > STEP_DOWN_P95_MS;
      return tripped;
    },
  };
}
