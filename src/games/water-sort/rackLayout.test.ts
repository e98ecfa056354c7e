/*
 * Checks the rack's size and the pour geometry for one and two rows, over each pair of different
 * tubes.
 */
import { LIFT, pourPath, rackLayout } from './rackLayout';

test.each([
  [5, 390, 560],
  [7, 360, 380],
  [8, 320, 300],
])('%i tubes fit %i × %i, and every pour brings its lip over the middle of its target', (count, width, height) => {
  const layout = rackLayout(count, width, { width, height });
  const { places, tubeWidth, tubeHeight } = layout;
  expect(layout.width).toBeLessThanOrEqual(width);
  // Rounding a layer's height can add half a point, so four layers in each of two rows can add 4.
  expect(layout.height + LIFT).toBeLessThanOrEqual(height + 4);
  for (const [from, source] of places.entries()) {
    for (const [to, target] of places.entries()) {
      if (from === to) continue;
      const { moveX, moveY, tilt, stream } = pourPath(layout, from, to);
      const turn = (tilt * Math.PI) / 180;
      // The lip is the upper corner on the side the tube leans to, measured from the centre it
      // turns about.
      const [x, y] = [(Math.sign(tilt) * tubeWidth) / 2, -tubeHeight / 2];
      const lipX = source.x + tubeWidth / 2 + moveX + x * Math.cos(turn) - y * Math.sin(turn);
      const lipY = source.y + tubeHeight / 2 + moveY + x * Math.sin(turn) + y * Math.cos(turn);
      expect([lipX, lipY]).toEqual([expect.closeTo(target.x + tubeWidth / 2), expect.closeTo(stream.top)]);
    }
  }
});
