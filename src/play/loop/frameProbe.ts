/** Gathers how long frames and engine steps take, and logs one line every few seconds. */
export type FrameProbe = {
  /** Records the unclamped time since the previous frame. */
  frame(frameMs: number): void;
  now(): number;
  /** Records an engine step that began at `startedAt` and has just ended. */
  sim(startedAt: number): void;
  /** Records a value that should only grow during a run, such as the distance; a step back is counted as a rewind. */
  progress(value: number): void;
  /** Called on a frame with nothing to simulate; logs the current window. */
  idle(): void;
};

const MAX_SAMPLES = 1200;
const WINDOW_MS = 5000;

/** Frame diagnostics are switched off: loops skip their probe. */
export function useFrameProbe(_name: string): FrameProbe | null {
  return null;
}

export function createFrameProbe(name: string, log: (line: string) => void, now: () => number): FrameProbe {
  let frames: number[] = [];
  let steps: number[] = [];
  let slow = 0;
  let hitches = 0;
  let rewinds = 0;
  let reached = NaN;
  let began = now();

  function report(): void {
    if (frames.length === 0) return;
    const parts = [
      `${frames.length} frames`,
      spread(frames),
      `>32ms ${slow}`,
      `>64ms ${hitches}`,
      `advance() ${spread(steps)}`,
      `rewinds ${rewinds}`,
    ];
    log(`[frameProbe] ${name}: ${parts.join(' · ')}`);
    frames = [];
    steps = [];
    slow = 0;
    hitches = 0;
    rewinds = 0;
    began = now();
  }

  return {
    now,
    frame(frameMs) {
      if (!(frameMs > 0)) return;
      if (frames.length < MAX_SAMPLES) frames.push(frameMs);
      if (frameMs > 32) slow += 1;
      if (frameMs > 64) hitches += 1;
      if (now() - began >= WINDOW_MS) report();
    },
    sim(startedAt) {
      if (steps.length < MAX_SAMPLES) steps.push(now() - startedAt);
    },
    progress(value) {
      // A drop to nearly zero is a new run, not a rewind.
      if (value < reached && value > reached * 0.01) rewinds += 1;
      reached = value;
    },
    idle: report,
  };
}

function spread(samples: readonly number[]): string {
  const sorted = [...samples].sort((a, b) => a - b);
  const at = (q: number) => (sorted[Math.min(sorted.length - 1, Math.floor(q * sorted.length))] ?? 0).toFixed(1);
  return `p50 ${at(0.5)} p95 ${at(0.95)} max ${at(1)} ms`;
}
