import { createInitialState } from '../src/games/zirazud-uzuder/engine';
import { playFor, zirazudUzuder } from './players/zirazudUzuder';
import { expect, test } from './support/journey';
import { resumeFrom, sitDown } from './support/screenPlayer';
import { startSignedIn } from './support/startSignedIn';
import { centreOf } from './support/touch';

const [LEFT, RIGHT] = [0, 1];

test('Zirazud Uzuder: one thumb looks as far while the other holds FIRE, and the other can duck', async ({
  page,
  service,
}) => {
  test.setTimeout(90_000);
  const { id } = await service.startedGroup({ slug: zirazudUzuder.slug });
  await startSignedIn(page, service);
  // No soldier comes, so the aim assist never turns the view.
  await resumeFrom(page, { ...createInitialState(0, 1), intermission: 600 });
  const { finger } = (await sitDown(page, zirazudUzuder, id)).seat;
  await page.getByRole('button', { name: 'Skip' }).tap();
  // With the time of day standing still every drag counts as slow, however busy the machine is.
  await page.evaluate('{ const now = Date.now(); Date.now = () => now; }');

  /** The left thumb stays down afterwards. */
  async function look(dx: number): Promise<number> {
    const before = await playFor(page, 2);
    await finger.press({ x: 300, y: 200 }, LEFT);
    await finger.moveTo({ x: 300 + dx, y: 200 }, LEFT);
    return (await playFor(page, 2)).aimYaw - before.aimYaw;
  }

  const alone = await look(84);
  expect(alone).toBeGreaterThan(0.1);
  await finger.lift(LEFT);
  await finger.press(await centreOf(page.getByRole('button', { name: 'Hold to fire' })), RIGHT);
  expect(await look(84)).toBeCloseTo(alone, 2);
  expect(await playFor(page, 2)).toMatchObject({ trigger: true });

  await finger.lift(RIGHT);
  expect(await playFor(page, 2)).toMatchObject({ trigger: false });
  await finger.press(await centreOf(page.getByRole('button', { name: 'Duck into cover' })), RIGHT);
  await finger.lift(RIGHT);
  const ducked = await playFor(page, 2);
  expect(ducked.duck).toBe(true);
  await finger.moveTo({ x: 300, y: 200 }, LEFT);
  expect((await playFor(page, 2)).aimYaw).toBeCloseTo(ducked.aimYaw - alone, 1);
});
