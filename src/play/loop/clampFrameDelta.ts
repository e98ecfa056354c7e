/** A longer frame is a hitch: the app was away, or the phone stalled. */
const HITCH_MS = 64;
const NOMINAL_FRAME_MS = 1000 / 60;
/** What a hitch counts as once they persist: the game then runs slower than real time. */
const SUSTAINED_CAP_MS = 33;
const ISOLATED_HITCHES = 4;

let hitches = 0;

/** How much game time a frame may bring: a stall must not arrive as seconds of play in one frame. */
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
