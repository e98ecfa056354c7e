import { expect, type Page } from '@playwright/test';
import { PerspectiveCamera, Vector3 } from 'three';

import {
  advance,
  createInitialState,
  eyePos,
  MAG_SIZE,
  type OutpostEnemy,
  type OutpostState,
  pickEnemyAt,
  verticalFov,
} from '../../src/games/zirazud-uzuder/engine';
import type { ScreenPlayer, Seat } from '../support/screenPlayer';
import { centreOf, type Point } from '../support/touch';
import { watchRun } from '../support/watchRun';

const SCREEN = { width: 844, height: 390 };
const LOOK_FROM = { x: 300, y: 200 };
const TURN_TICKS = 48;
/** Turns the view further than the aim assist can pull it back. */
const DRAG_PX = 112;

/** Lets the game run for so many ticks, and holds it there. */
export async function playFor(page: Page, ticks: number): Promise<OutpostState> {
  return watchRun<OutpostState>(page, (await watchRun<OutpostState>(page)).tick + ticks);
}

/** Where a soldier's chest is on the screen. */
function placeOf(state: OutpostState, { x, y, z }: OutpostEnemy, { width, height } = SCREEN): Point {
  const camera = new PerspectiveCamera((verticalFov(width / height) * 180) / Math.PI, width / height);
  camera.position.set(...eyePos(state));
  camera.rotation.set(state.pitch, -state.yaw, 0, 'YXZ');
  camera.updateMatrixWorld();
  const seen = new Vector3(x, y + 1.3, z).project(camera);
  return { x: ((seen.x + 1) * width) / 2, y: ((1 - seen.y) * height) / 2 };
}

/** After a drill it taps the first soldier in sight, and the rifle fires by itself; or it follows an edge arrow. */
export const zirazudUzuder: ScreenPlayer = {
  slug: 'zirazud-uzuder',
  viewport: SCREEN,
  /** The last regular wave in full swing, with the health to outlast the benchmark. */
  heavyBoard: () => advance({ ...createInitialState(0, 7), wave: 8, fromStation: 6, hp: 2000 }, 1200).state,
  async turn(seat) {
    const { page, finger, turns } = seat;
    if (turns === 0) return drill(seat);
    const now = await playFor(page, TURN_TICKS);
    const target = now.enemies.map((soldier) => placeOf(now, soldier)).find((at) => picksSoldier(now, at));
    if (target) return finger.tap(target);
    const arrow = page.getByRole('button', { name: /^Look at the soldier/ }).first();
    if (await arrow.isVisible()) await finger.tap(arrow);
  },
};

function picksSoldier(state: OutpostState, { x, y }: Point): boolean {
  const { width, height } = SCREEN;
  const isClearOfControls = x > 120 && x < width - 160 && y > 80 && y < height - 70;
  return isClearOfControls && pickEnemyAt(state, (2 * x) / width - 1, 1 - (2 * y) / height, width / height) !== null;
}

/** Every control once, so that each of them is in the log that the service replays. */
async function drill({ page, finger }: Seat): Promise<void> {
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  /** The count and the opening cards are over, a wave is on, and the rifle is ready. */
  async function isFighting(): Promise<boolean> {
    if (await button('Skip').isVisible()) await button('Skip').dispatchEvent('click');
    const { tick } = await watchRun<OutpostState>(page);
    const now = await playFor(page, TURN_TICKS);
    return now.tick >= tick + TURN_TICKS && now.intermission <= 0 && now.reloadT === 0 && now.ammo > 4;
  }
  await expect.poll(isFighting, { timeout: 30_000, intervals: [0] }).toBe(true);

  const start = await watchRun<OutpostState>(page);
  await finger.drag(LOOK_FROM, { x: LOOK_FROM.x + DRAG_PX, y: LOOK_FROM.y });
  expect((await playFor(page, 2)).aimYaw, 'a drag turns the view').toBeGreaterThan(start.aimYaw);
  await finger.drag(LOOK_FROM, { x: LOOK_FROM.x - DRAG_PX, y: LOOK_FROM.y });

  await finger.press(await centreOf(button('Hold to fire')));
  const fired = await playFor(page, 30);
  await finger.lift();
  expect(fired.ammo, 'FIRE spends rounds').toBeLessThan(MAG_SIZE);
  await finger.tap(button('Duck into cover'));
  await finger.tap(button('Reload'));
  const covered = await playFor(page, 24);
  expect(covered).toMatchObject({ duck: true, trigger: false, exposed: 0 });
  expect(covered.reloadT, 'the rifle reloads').toBeGreaterThan(0);
  await finger.tap(button('Stand up'));
  await playFor(page, 24);
  await finger.tap(button('Throw grenade'));
  expect((await playFor(page, 2)).grenadeT, 'a grenade is thrown').toBeGreaterThan(0);

  await finger.tap(button('How to play this level'));
  await button('Skip').dispatchEvent('click');
}
