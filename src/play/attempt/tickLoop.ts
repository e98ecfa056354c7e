import { clampFrameDelta } from '@/play/loop/clampFrameDelta';
import { FIXED_DT } from '@/play/loop/fixedDt';

import type { Cancel, Timing } from './timing';

type Ports = Pick<Timing, 'frame'> & {
  /** The smallest batch. When fewer ticks are due, they wait for the next frame. */
  readonly minTicks: number;
  /** Milliseconds of one tick, where that is not the usual 1/120 s. */
  tickMs(): number | undefined;
  /** Called on every frame with the time since the previous one, which is 0 for the first. */
  onFrame(frameMs: number): void;
  onTicks(ticks: number, at: number): void;
  onFault(thrown: unknown): void;
};

const MAX_TICKS_A_FRAME = 8;

/** Turns animation frames into whole ticks while it runs. The remainder of a tick is kept across pauses. */
export function createTickLoop(ports: Ports) {
  let request: Cancel | null = null;
  let previous: number | null = null;
  let backlogMs = 0;

  function frame(at: number): void {
    const frameMs = at - (previous ?? at);
    previous = at;
    // Request the next frame first, so that stopping the loop during this frame cancels it.
    request = ports.frame(frame);
    try {
      ports.onFrame(frameMs);
      const due = ticksDue(frameMs);
      if (due > 0) ports.onTicks(due, at);
    } catch (thrown) {
      ports.onFault(thrown);
    }
  }

  function ticksDue(frameMs: number): number {
    backlogMs += clampFrameDelta(frameMs);
    const tickMs = ports.tickMs() ?? FIXED_DT * 1000;
    const owed = Math.floor(backlogMs / tickMs);
    if (owed < ports.minTicks) return 0;
    // Ticks beyond the limit are dropped, so a stall slows the game down and doesn't fast-forward it.
    backlogMs = owed > MAX_TICKS_A_FRAME ? 0 : backlogMs - owed * tickMs;
    return Math.min(owed, MAX_TICKS_A_FRAME);
  }

  return {
    run(isRunning: boolean): void {
      if (isRunning === (request !== null)) return;
      request?.();
      request = isRunning ? ports.frame(frame) : null;
      previous = null;
    },
    dropBacklog(): void {
      backlogMs = 0;
    },
  };
}
