import { expect, test } from './support/journey';
import { startSignedIn } from './support/startSignedIn';

/**
 * Notes each control that is somewhere else than a frame ago. What a skeleton covers doesn't count, nor what the line for a
 * slow connection pushes down: no press counts while it does.
 */
const WATCH = `{
  const places = new WeakMap();
  window.moved = new Set();
  const look = () => {
    for (const control of document.querySelectorAll('[role=button], [role=link], [role=tab], button, a')) {
      if (control.closest('[aria-hidden=true]')) continue;
      const { top, right, bottom, height } = control.getBoundingClientRect();
      // The closed drawer lies to the left of the window.
      if (height === 0 || right <= 0) continue;
      const pushed = document.querySelector('[role=status]')?.getBoundingClientRect().bottom ?? 0;
      const before = places.get(control);
      const hasMoved = before && [before.top - top, before.top - before.pushed - top + pushed].every((by) => Math.abs(by) > 2);
      if (hasMoved && before.top < innerHeight) moved.add(control.ariaLabel || control.innerText);
      if (bottom > 0) places.set(control, { top, pushed });
    }
    requestAnimationFrame(look);
  };
  look();
}`;

for (const { answers, fault, waitMs } of [
  { answers: 'come late', fault: {}, waitMs: 6000 },
  // Long enough for the retries of a failed load.
  { answers: 'fail', fault: { status: 500, body: { success: false, message: 'Down' } }, waitMs: 14_000 },
]) {
  test(`nothing that can be pressed moves while the answers ${answers}`, async ({ context, service }) => {
    const { id } = await service.startedGroup({ slug: '2048' });
    await service.next({ path: '/v1*', delay_ms: 2000, times: 9999, ...fault });
    const moved = ['home', 'tournaments', 'wallet', 'account', `tournaments/group/${id}`].map(async (route) => {
      const page = await context.newPage();
      await startSignedIn(page, service);
      await page.goto(`/user/${route}`);
      await page.evaluate(WATCH);
      await page.waitForTimeout(waitMs);
      return page.evaluate('[...moved]');
    });
    expect(await Promise.all(moved)).toEqual(moved.map(() => []));
  });
}
