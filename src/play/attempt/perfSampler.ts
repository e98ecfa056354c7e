import type { Cancel, Timing } from './timing';

/** Frame-time statistics of a run; they are submitted with the score. */
export type ClientPerf = {
  readonly moves: number;
  /** 95th percentile of the delay from a move to the next frame. */
  readonly p95_move_ms: number;
  readonly long_frames: number;
  readonly platform: 'android';
};

const LONG_FRAME_MS = 50;
const MAX_SAMPLES = 600;

/** Collects the `ClientPerf` of one attempt while it is played. */
export function createPerfSampler({ now, frame }: Timing) {
  let moves = 0;
  let longFrames = 0;
  let samples: number[] = [];
  let movedAt: number | null = null;
  let stop: Cancel | null = null;

  function watch(previous: number): void {
    stop = frame(() => {
      const at = now();
      if (at - previous > LONG_FRAME_MS) longFrames += 1;
      if (movedAt !== null && samples.length < MAX_SAMPLES) samples.push(at - movedAt);
      movedAt = null;
      watch(at);
    });
  }

  return {
    run(running: boolean): void {
      if (running === (stop !== null)) return;
      if (running) return watch(now());
      stop?.();
      stop = null;
    },
    moved(): void {
      moves += 1;
      movedAt = now();
    },
    reset(): void {
      moves = 0;
      longFrames = 0;
      samples = [];
      movedAt = null;
    },
    /** The statistics so far; undefined when no move was saved and no frame was late. */
    summary(): ClientPerf | undefined {
      if (!moves && !longFrames) return undefined;
      const sorted = [...samples].sort((a, b) => a - b);
      const p95 = sorted[Math.min(sorted.length - 1, Math.floor(sorted.length * 0.95))] ?? 0;
      return { moves, p95_move_ms: Math.round(p95), long_frames: longFrames, platform: 'android' };
    },
  };
}
