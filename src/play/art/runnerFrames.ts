/** The runners draw their heroes from pictures, frame by frame. */
export const RUNNER_ART_READY = true;
/** Frames of a run strip that has no list of its own. */
export const RUNNER_RUN_FRAMES = 30;
/** Frames of each jump, slide, stumble and fall. */
export const RUNNER_ACTION_FRAMES = 6;
export const CHASER_FRAMES = 6;

/** These runs keep only the frames that differ. */
const RUN_FRAMES: Readonly<Record<string, readonly number[]>> = {
  'nova-run': countTo(16).slice(1),
  'explorer-run': countTo(28).slice(18),
  'juni-run': [17, 18, 19, 20, 22, 23, 24, 25],
};

/** The frame numbers of a strip; `count` matters to those without a list of their own. */
export function runnerFrameIds(family: string, count: number): readonly number[] {
  return RUN_FRAMES[family] ?? countTo(Math.max(1, count));
}

function countTo(last: number): number[] {
  return Array.from({ length: last }, (_, index) => index + 1);
}
