import { type Deal, type DealPoint, nextDealSteps } from './engine';

/** Generating a grid works for this long in each frame and leaves the rest of the frame free. */
const SLICE_MS = 4;
const REST_MS = 12;

/** Generates the next grid while the player solves this one. A hard grid takes seconds on a slow phone. */
export function createDealAhead() {
  let work: { readonly key: string; readonly steps: ReturnType<typeof nextDealSteps>; deal?: Deal } | null = null;

  /** Runs one step of generating the grid that follows `point`. Returns the grid once it is complete. */
  function step(point: DealPoint): Deal | undefined {
    const key = `${point.puzzleIndex} ${point.rngState}`;
    if (work?.key !== key) work = { key, steps: nextDealSteps(point) };
    work.deal ??= work.steps.next().value ?? undefined;
    return work.deal;
  }

  return {
    /** Generates the grid in slices between frames. Returns a function that stops the work. */
    prepare(point: DealPoint): () => void {
      const slice = () => {
        const until = performance.now() + SLICE_MS;
        while (!step(point)) {
          if (performance.now() < until) continue;
          timer = setTimeout(slice, REST_MS);
          return;
        }
      };
      let timer = setTimeout(slice, REST_MS);
      return () => clearTimeout(timer);
    },
    /** Called by the engine. Finishes any remaining work synchronously. */
    take(point: DealPoint): Deal {
      for (;;) {
        const deal = step(point);
        if (deal) return deal;
      }
    },
  };
}
