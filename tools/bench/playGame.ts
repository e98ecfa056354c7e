import type { Browser } from '@playwright/test';

import { resumeFrom, type ScreenPlayer, sitDown } from '../../e2e/support/screenPlayer';
import type { ServiceControl } from '../../e2e/support/serviceControl';
import { startSignedIn } from '../../e2e/support/startSignedIn';
import { withAim } from './row';
import { FRAME_MARK, scriptMsByFrame, TRACE_CATEGORIES, type TraceEvent } from './scriptTime';

type Counts = { commits: number; drawCalls: number; triangles: number };

/** Script in a frame has 16 ms on a phone that is at least five times slower than a developer's machine. */
const AIMS_MS = { median: 2, most95: 4 } as const;
const PLAY_MS = 8000;
/** No player moves more often than this. */
const TURN_MS = 250;

/** Plays a group attempt for some seconds, or until the run ends, and says what a frame cost. */
export async function playGame(browser: Browser, app: string, service: ServiceControl, player: ScreenPlayer) {
  await service.reset();
  const viewport = { width: 390, height: 844 };
  const context = await browser.newContext({ baseURL: app, viewport, hasTouch: true, isMobile: true });
  const page = await context.newPage();
  await page.addInitScript(COUNTERS);
  await startSignedIn(page, service);
  const group = await service.startedGroup({ slug: player.slug });
  if (player.heavyBoard) await resumeFrom(page, player.heavyBoard());
  const game = await sitDown(page, player, group.id);
  // The first turn closes the tour and loads what the game loads late.
  await game.turn();

  await browser.startTracing(page, { categories: TRACE_CATEGORIES });
  const counts = () => page.evaluate<Counts>('({ ...benchCounts })');
  const [before, from] = [await counts(), performance.now()];
  while (performance.now() - from < PLAY_MS && !(await game.isOver())) {
    await Promise.all([game.turn(), new Promise((resolve) => setTimeout(resolve, TURN_MS))]);
  }
  const [after, seconds] = [await counts(), (performance.now() - from) / 1000];
  const { traceEvents } = JSON.parse((await browser.stopTracing()).toString()) as { traceEvents: TraceEvent[] };
  await context.close();

  const frames = scriptMsByFrame(traceEvents).sort((a, b) => a - b);
  const ms = (share: number) => frames[Math.floor(share * (frames.length - 1))] ?? 0;
  const under = (time: number, aim: number) => withAim(`${time.toFixed(2)} ms`, `under ${aim} ms`, time < aim);
  const each = (what: keyof Counts, by: number) => Math.round((after[what] - before[what]) / by).toLocaleString('en');
  return [
    `script a frame: median ${under(ms(0.5), AIMS_MS.median)}, 95 % ${under(ms(0.95), AIMS_MS.most95)}, most ${ms(1).toFixed(2)} ms`,
    `${each('commits', seconds)} React commits a second`,
    ...(after.drawCalls > 0
      ? [`${each('drawCalls', frames.length)} draw calls and ${each('triangles', frames.length)} triangles a frame`]
      : []),
    `${Math.round(frames.length / seconds)} frames a second for ${seconds.toFixed(0)} s`,
  ].join('; ');
}

/** Runs in the page before the app: marks each frame in the trace, counts React's commits and what GL draws. */
const COUNTERS = `
  const counts = (globalThis.benchCounts = { commits: 0, drawCalls: 0, triangles: 0 });
  globalThis.__REACT_DEVTOOLS_GLOBAL_HOOK__ = {
    supportsFiber: true,
    inject: () => 1,
    onCommitFiberRoot: () => void (counts.commits += 1),
  };
  const gl = WebGL2RenderingContext.prototype;
  const calls = { drawArrays: [2], drawElements: [1], drawArraysInstanced: [2, 3], drawElementsInstanced: [1, 4] };
  for (const [name, [vertices, instances]] of Object.entries(calls)) {
    const draw = gl[name];
    gl[name] = function (...args) {
      counts.drawCalls += 1;
      if (args[0] === gl.TRIANGLES) counts.triangles += (args[vertices] / 3) * (args[instances] ?? 1);
      return draw.apply(this, args);
    };
  }
  requestAnimationFrame(function mark() {
    console.timeStamp('${FRAME_MARK}');
    requestAnimationFrame(mark);
  });
`;
