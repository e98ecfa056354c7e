import type { Page } from '@playwright/test';

type Run = { readonly tickCount: number; readonly isOver: boolean };
type Fiber = { memoizedProps?: { room?: { live?: () => Run } }; child: Fiber | null; sibling: Fiber | null };
type Watcher = { until(tick: number): Promise<Run> };

/**
 * Lets a ticking game run until it has reached `tick` or has stopped, and returns its live state. The page's
 * animation frames then wait for the next call, so a touch that follows arrives at that very tick however slow
 * the machine is. Without a next call they go on by themselves.
 */
export async function watchRun<State extends Run>(page: Page, tick = 0): Promise<State> {
  return (await page.evaluate(watchInPage, tick)) as State;
}

function watchInPage(wantedTick: number): Promise<Run> {
  const host = window as Window & { runWatcher?: Watcher };
  host.runWatcher ??= createWatcher();
  return host.runWatcher.until(wantedTick);

  function createWatcher(): Watcher {
    const patienceMs = 4000;
    const stoppedAfterFrames = 20;
    const nativeRequest = window.requestAnimationFrame.bind(window);
    const nativeCancel = window.cancelAnimationFrame.bind(window);
    const waiting = new Map<number, FrameRequestCallback>();
    const live = findLive();
    let isHeld = false;
    let patience: number | undefined;

    window.requestAnimationFrame = (run) => {
      const id = nativeRequest((at) => (isHeld ? waiting.set(id, run) : run(at)));
      return id;
    };
    window.cancelAnimationFrame = (id) => {
      waiting.delete(id);
      nativeCancel(id);
    };

    function goOn(): void {
      window.clearTimeout(patience);
      nativeRequest((at) => {
        isHeld = false;
        for (const [id, run] of waiting) if (waiting.delete(id)) run(at);
      });
    }

    return {
      until: (tick) =>
        new Promise((resolve) => {
          let seenTick = -1;
          let idleFrames = 0;
          const look = () => {
            const run = live();
            idleFrames = run.tickCount === seenTick ? idleFrames + 1 : 0;
            seenTick = run.tickCount;
            if (run.isOver || idleFrames > stoppedAfterFrames) return resolve(run);
            if (run.tickCount < tick) return void nativeRequest(look);
            isHeld = true;
            window.clearTimeout(patience);
            patience = window.setTimeout(goOn, patienceMs);
            resolve(run);
          };
          if (live().tickCount < tick || live().isOver) goOn();
          look();
        }),
    };
  }

  /** What a player sees on the canvas is read from the room, which the screen hands to its components. */
  function findLive(): () => Run {
    const root = Object.entries(document.getElementById('root') ?? {}).find(([key]) => key.startsWith('__reactContainer'));
    const open: (Fiber | null)[] = [root?.[1].stateNode.current];
    while (open.length > 0) {
      const fiber = open.pop();
      if (fiber?.memoizedProps?.room?.live) return fiber.memoizedProps.room.live;
      if (fiber) open.push(fiber.sibling, fiber.child);
    }
    throw new Error('No game is on screen.');
  }
}
