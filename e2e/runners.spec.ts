/*
 * Plays the runner games in a browser page and checks, from the state of the run and from the
 * picture, that they draw, react to touch and hand in their result. Most of the path is shared: a
 * signed-in page, a started group, a seat taken through `sitDown`, then `turn` before touches are
 * sent or the run is watched. Where `getContext` has to be replaced, an init script does it,
 * registered before the page loads the app.
 */
import type { Page } from '@playwright/test';
import sharp from 'sharp';

import type { TempleDashState } from '../src/games/zevova-duvi/engine';
import { playerRivuZizi, playerVavadiRozi, playerZevovaDuvi } from './players/runners';
import { expect, test } from './support/journey';
import { sitDown } from './support/screenPlayer';
import { startSignedIn } from './support/startSignedIn';
import { watchRun } from './support/watchRun';

// The GL test alone may wait up to 50 seconds for each of three games, which is 150 seconds.
test.describe.configure({ timeout: 180_000 });

/** The share of the lower half of the screen that the canvas alone has painted, with everything else hidden. */
async function paintedShare(page: Page): Promise<number> {
  // The page background has to go too, or it would fill the picture and count as painted.
  const style =
    '* { visibility: hidden !important } html, body { background: none !important } canvas { visibility: visible !important }';
  // `omitBackground` drops the browser's white sheet, so a pixel that the canvas left alone stays
  // transparent.
  const picture = await page.screenshot({
    style,
    omitBackground: true,
    clip: { x: 0, y: 422, width: 390, height: 422 },
  });
  const { channels } = await sharp(picture).ensureAlpha().stats();
  // A canvas filled with one flat colour would also count as painted, so at least one of the three
  // colour channels has to vary. Alpha is left out.
  expect(Math.max(...channels.slice(0, 3).map(({ stdev }) => stdev)), 'the picture is of one colour').toBeGreaterThan(
    8,
  );
  // The mean alpha runs from 0 to 255: 127.5 gives a share of 0.5.
  return (channels[3]?.mean ?? 0) / 255;
}

for (const player of [playerRivuZizi, playerZevovaDuvi]) {
  test(`${player.slug}: the track is drawn by WebGL, and swipes and taps act at once`, async ({ page, service }) => {
    const group = await service.startedGroup({ slug: player.slug });
    await startSignedIn(page, service);
    const game = await sitDown(page, player, group.id);
    await game.closeHelp();
    await game.turn();
    const { finger } = game.seat;
    // The swipe goes 40 pixels to the left and the tap follows without a wait. The state must then
    // show both, lane 0 and the jump.
    await finger.drag({ x: 195, y: 500 }, { x: 155, y: 500 });
    await finger.tap({ x: 195, y: 500 });
    expect(await watchRun(page)).toMatchObject({ lane: 0, onGround: false });
    expect(await paintedShare(page)).toBeGreaterThan(0.5);
  });
}

/** Hides the canvas from its GL context, as on a phone, and notes which GL switches are on at each draw call. */
function drawAsOnPhone(): void {
  // The array hangs on `window` because this function runs inside the page and the test reads it
  // from there by name.
  const draws: string[] = [];
  Object.assign(window, { draws });
  const { getContext } = HTMLCanvasElement.prototype;
  HTMLCanvasElement.prototype.getContext = function (
    this: HTMLCanvasElement,
    ...request: Parameters<typeof getContext>
  ) {
    const context = getContext.apply(this, request);
    // A repeated `getContext` returns the same object, so what was written to `canvas` since the
    // first call is kept.
    if (context && !Object.hasOwn(context, 'canvas')) {
      Object.defineProperty(context, 'canvas', { value: undefined, writable: true });
    }
    return context;
  } as typeof getContext;
  const gl = WebGL2RenderingContext.prototype;
  for (const name of ['drawArrays', 'drawElements', 'drawElementsInstanced'] as const) {
    const draw = gl[name] as (...request: unknown[]) => void;
    gl[name] = function (this: typeof gl, ...request: unknown[]) {
      // The entry is taken before the draw, depth test first: "on,off" means depth test without
      // culling.
      draws.push([this.DEPTH_TEST, this.CULL_FACE].map((name) => (this.isEnabled(name) ? 'on' : 'off')).join());
      draw.apply(this, request);
    };
  }
}

test('3D games keep the depth test and culling on a GL context that has no canvas', async ({ page, service }) => {
  await page.addInitScript(drawAsOnPhone);
  await startSignedIn(page, service);
  for (const slug of ['rivu-zizi', 'zevova-duvi', 'zirazud-uzuder']) {
    await page.goto(`/play?slug=${slug}`);
    // Each `goto` brings a new document, and with it an empty `draws`.
    await expect.poll(() => page.evaluate('draws.length'), { timeout: 50_000 }).toBeGreaterThan(60);
    const share = await page.evaluate('draws.filter((draw) => draw === "on,on").length / draws.length');
    expect(share, slug).toBeGreaterThan(0.8);
  }
});

test('zevova-duvi: a fall that is followed at once by Back is submitted, not resumed', async ({ page, service }) => {
  const group = await service.startedGroup({ slug: 'zevova-duvi' });
  await startSignedIn(page, service);
  const game = await sitDown(page, playerZevovaDuvi, group.id);
  await game.turn();
  const fallen = await watchRun<TempleDashState>(page, Infinity);
  expect(fallen.endReason).toBe('fell');
  await page.getByRole('button', { name: 'Exit game' }).dispatchEvent('click');
  await expect.poll(() => service.attempts(group.id)).toMatchObject([{ score: fallen.score, checked: true }]);

  await sitDown(page, playerZevovaDuvi, group.id);
  await expect(page.getByText('try 2/3')).toBeAttached();
  // A resumed run would carry on from the old count. After a fall at tick 600, the new run must
  // end its watch below 300.
  expect((await watchRun(page)).tickCount).toBeLessThan(fallen.tickCount / 2);
});

test('a device without GL still plays the 2D runner', async ({ page, service }) => {
  // This refuses each kind of context, "2d" as well as WebGL.
  await page.addInitScript(() => {
    HTMLCanvasElement.prototype.getContext = () => null;
  });
  await startSignedIn(page, service);
  const group = await service.startedGroup({ slug: 'vavadi-rozi' });
  const game = await sitDown(page, playerVavadiRozi, group.id);
  await game.turn();
  await game.seat.finger.tap({ x: 420, y: 200 });
  expect(await watchRun(page)).toMatchObject({ onGround: false });
});
