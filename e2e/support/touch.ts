import type { Locator, Page } from '@playwright/test';

export type Point = { readonly x: number; readonly y: number };

export type Finger = Awaited<ReturnType<typeof fingerOn>>;

const FRAME_MS = 16;
/** A finger reports its place at least this often on its way. */
const STEP_PX = 14;

/** Real touches, as the browser gets them from a screen. Several fingers may be down at once, told apart by `id`. */
export async function fingerOn(page: Page) {
  const devTools = await page.context().newCDPSession(page);
  const down = new Map<number, Point>();
  /** Touches carry their own time: a flick keeps its speed and a tap stays short, however slow the machine is. */
  let atMs = 0;

  async function send(
    type: 'touchStart' | 'touchMove' | 'touchEnd' | 'touchCancel',
    ids: Iterable<number>,
    afterMs: number,
  ) {
    const touchPoints = [...ids].map((id) => ({ x: 0, y: 0, ...down.get(id), id }));
    atMs += afterMs;
    await devTools.send('Input.dispatchTouchEvent', { type, touchPoints, timestamp: atMs / 1000 });
  }

  async function press(at: Point, id = 0): Promise<void> {
    if (down.size === 0) atMs = Math.max(atMs, Date.now());
    down.set(id, at);
    await send('touchStart', down.keys(), 1);
  }

  async function moveTo(to: Point, id = 0, stepPx = STEP_PX): Promise<void> {
    const from = down.get(id) ?? to;
    const steps = Math.max(1, Math.ceil(Math.hypot(to.x - from.x, to.y - from.y) / stepPx));
    for (let step = 1; step <= steps; step += 1) {
      down.set(id, { x: from.x + ((to.x - from.x) * step) / steps, y: from.y + ((to.y - from.y) * step) / steps });
      await send('touchMove', down.keys(), FRAME_MS);
    }
  }

  async function lift(id = 0): Promise<void> {
    await send('touchEnd', [id], 1);
    down.delete(id);
  }

  async function along(from: Point, path: readonly Point[], stepPx: number): Promise<void> {
    await press(from);
    for (const point of path) await moveTo(point, 0, stepPx);
    await lift();
  }

  return {
    press,
    moveTo,
    lift,
    /** The system takes all touches away, as for an incoming call or its own edge gesture. */
    async cancel(): Promise<void> {
      down.clear();
      await send('touchCancel', [], 1);
    },
    /** Without waiting for anything to be stable or enabled, as a player taps. */
    async tap(target: Point | Locator, id = 0): Promise<void> {
      const at = 'boundingBox' in target ? await centreOf(target) : target;
      // Sent together: a busy machine must not turn the tap into a long press.
      await Promise.all([press(at, id), lift(id)]);
    },
    /** Down at the first point, through the others, up at the last. */
    drag: (from: Point, ...path: readonly Point[]) => along(from, path, STEP_PX),
    /** A quick swipe, at about 2000 pixels a second. */
    flick: (from: Point, dx: number, dy: number) => along(from, [{ x: from.x + dx, y: from.y + dy }], 32),
  };
}

export async function boxOf(target: Locator) {
  const box = await target.boundingBox();
  if (!box) throw new Error(`${String(target)} is not on screen.`);
  return box;
}

export async function centreOf(target: Locator): Promise<Point> {
  const box = await boxOf(target);
  return { x: box.x + box.width / 2, y: box.y + box.height / 2 };
}
