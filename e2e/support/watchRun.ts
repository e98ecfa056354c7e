import type { Page } from '@playwright/test';

type Run = { readonly isOver: boolean } & ({ readonly tickCount: number } | { readonly tick: number });
type Fiber = { memoizedProps?: { room?: { live?: () => Run } }; child: Fiber | null; sibling: Fiber | null };
type Watcher = { until(tick: number): Promise<Run> };

/**
 * Lets a ticking game run until it has reached `tick` or has stopped, and returns its live state. The page's
 * animation frames then wait for the next call, so a touch that follows arrives within a frame of that tick however slow
 * the machine is. Without a next call they go on by themselves.
 */
export async function watchRun<State extends Run = Extract<Run, { tickCount: number }>>(
  page: Page,
  tick = 0,
): Promise<State> {
  // The benchmark's compiler wraps named functions in a helper, `__name`, which the page does not have.
  return page.evaluate<State>(`((__name) => (${watchInPage.toString()})(${tick}))((named) => named)`);
}

function watchInPage(wantedTick: number): Promise<Run> {
  const host = window as Window & { runWatcher?: Watcher };
  host.runWatcher ??= createWatcher();
  return host.runWatcher.until(wantedTick);

  function createWatcher(): Watcher {
    const patienceMs = 4000;
    // A run also stands still for a moment after each interruption.
    const stoppedAfterFrames = 50;
    const nativeRequest = window.requestAnimationFrame.bind(window);
    const nativeCancel = window.cancelAnimationFrame.bind(window);
    const live = findLive();
    const tickOf = (run: Run) => ('tick' in run ? run.tick : run.tickCount);
    /** Frames that were asked for during a hold, by ids of our own, and the browser's ids that they got afterwards. */
    const waiting = new Map<number, FrameRequestCallback>();
    const handedOn = new Map<number, number>();
    let lastId = 0;
    let isHeld = false;
    let patience: number | undefined;

    // The app's callbacks are not wrapped: the benchmark knows them by their script.
    window.requestAnimationFrame = (run) => {
      if (!isHeld) return nativeRequest(run);
      lastId -= 1;
      waiting.set(lastId, run);
      return lastId;
    };
    window.cancelAnimationFrame = (id) => {
      if (id && !waiting.delete(id)) nativeCancel(handedOn.get(id) ?? id);
    };

    function goOn(): void {
      isHeld = false;
      for (const [id, run] of waiting) handedOn.set(id, nativeRequest(run));
      waiting.clear();
    }

    const nextFrame = () => new Promise(nativeRequest);

    async function until(tick: number): Promise<Run> {
      window.clearTimeout(patience);
      if (tickOf(live()) < tick) goOn();
      for (let idleFrames = 0; tickOf(live()) < tick;) {
        const before = tickOf(live());
        await nextFrame();
        idleFrames = tickOf(live()) === before ? idleFrames + 1 : 0;
        if (live().isOver || idleFrames > stoppedAfterFrames) return live();
      }
      isHeld = true;
      patience = window.setTimeout(goOn, patienceMs);
      // Frames that were asked for before the hold still come.
      await nextFrame();
      if (live().isOver) goOn();
      return live();
    }
    return { until };
  }

  /** What a player sees on the canvas is read from the room, which the screen hands to its components. */
  function findLive(): () => Run {
    const root = Object.entries(document.getElementById('root') ?? {}).find(([key]) =>
      key.startsWith('__reactContainer'),
    );
    const open: (Fiber | null)[] = [root?.[1].stateNode.current];
    while (open.length > 0) {
      const fiber = open.pop();
      if (fiber?.memoizedProps?.room?.live) return fiber.memoizedProps.room.live;
      if (fiber) open.push(fiber.sibling, fiber.child);
    }
    throw new Error('No game is on screen.');
  }
}
