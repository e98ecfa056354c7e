/** The runners draw their heroes from pictures, frame by frame. */
export const RUNNER_ART_READY = true;
/** Frame count of a run animation that is not listed in `RUN_FRAMES`. */
export const RUNNER_RUN_FRAMES = 30;
/** Frames of each jump, slide, stumble and fall. */
export const RUNNER_ACTION_FRAMES = 6;
export const CHASER_FRAMES = 6;

/** Frame numbers of the run animations that use only some of their frames. */
const RUN_FRAMES: Readonly<Record<string, readonly number[]>> = {
  'nova-run': countTo(16).slice(1),
  'explorer-run': countTo(28).slice(18),
  'juni-run': [17, 18, 19, 20, 22, 23, 24, 25],
};

/** The frame numbers of an animation: its list in `RUN_FRAMES`, else 1 to `count`. */
export function runnerFrameIds(family: string, count: number): readonly number[] {
  return RUN_FRAMES[family] ?? countTo(Math.max(1, count));
}

function countTo(last: number): number[] {
  return Array.from({ length: last }, (_, index) => index + 1);
}
