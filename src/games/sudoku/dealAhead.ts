import { type Deal, type DealPoint, nextDealSteps } from './engine';

/** Of each frame the deal takes a slice, and rests for the remainder. */
const SLICE_MS = 4;
const REST_MS = 12;

/** Deals the next grid while the player works on this one: a late grid takes a slow phone seconds. */
export function createDealAhead() {
  let work: { readonly key: string; readonly steps: ReturnType<typeof nextDealSteps>; deal?: Deal } | null = null;

  /** One step of the deal that follows `point`; the deal once it is whole. */
  function step(point: DealPoint): Deal | undefined {
    const key = `${point.puzzleIndex} ${point.rngState}`;
    if (work?.key !== key) work = { key, steps: nextDealSteps(point) };
    work.deal ??= work.steps.next().value ?? undefined;
    return work.deal;
  }

  return {
    /** Works in slices between frames; answers how to stop. */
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
    /** For the engine: what is still missing of the deal is done now. */
    take(point: DealPoint): Deal {
      for (;;) {
        const deal = step(point);
        if (deal) return deal;
      }
    },
  };
}
