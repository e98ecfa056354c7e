import type { ScreenPlayer } from '../support/screenPlayer';
import { centreOf } from '../support/touch';

/** Columns from where a piece appears: spread over the well, the stack grows slowly. */
const SLIDES = [-5, 5, -2, 2, -4, 6, 0];

export const vidurUzazo: ScreenPlayer = {
  slug: 'vidur-uzazo',
  async turn({ page, finger, turns }) {
    const well = page.getByLabel('The well');
    const centre = await centreOf(well);
    const cell = ((await well.boundingBox())?.width ?? 0) / 14;
    if (turns % 4 === 3) await finger.tap(centre);
    await finger.drag(centre, { x: centre.x + (SLIDES[turns % SLIDES.length] ?? 0) * cell + 8, y: centre.y });
    // A player's pace: without a pause the well would be full in seconds.
    await page.waitForTimeout(600);
    await finger.flick(centre, 0, 130);
  },
};
