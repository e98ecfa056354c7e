/** A frame longer than this is a hitch: the app was in the background, or the phone stalled. */
const HITCH_MS = 64;
const NOMINAL_FRAME_MS = 1000 / 60;
/** What a hitch counts as once they persist: the game then runs slower than real time. */
const SUSTAINED_CAP_MS = 33;
const ISOLATED_HITCHES = 4;

let hitches = 0;

/** Limits the game time that one frame adds, so that a stall doesn't fast-forward the game. */
export function clampFrameDelta(frameMs: number): number {
  if (frameMs <= HITCH_MS) {
    hitches = 0;
    return frameMs;
  }
  hitches += 1;
  return hitches > ISOLATED_HITCHES ? SUSTAINED_CAP_MS : NOMINAL_FRAME_MS;
}

export function __resetFrameClock(): void {
  hitches = 0;
}
