/*
 * Plays presses, drags and taps against the hammer's aiming code and checks the aim that results.
 */
import { boardGrid } from './boardGrid';
import { type HammerAim, hammerDrag, NO_AIM } from './hammerDrag';

jest.mock('@/platform/haptics', () => ({ haptic: () => undefined }));
jest.mock('@/play/sound/SoundService', () => ({ SoundService: { play: () => undefined } }));

const grid = boardGrid(390);

test('a drag selects the row or column under the finger; a tap selects a line of the last orientation', () => {
  // Stands in for a screen's state: each press starts from the aim that the last one left behind.
  let aim: HammerAim = NO_AIM;
  const press = (row: number, col: number) => {
    const { x, y } = grid.centreOf(row, col);
    return hammerDrag(grid, aim, (next) => (aim = next), x, y);
  };
  const drag = (from: [number, number], to: [number, number]) => {
    const finger = press(...from);
    expect(aim.isPicked).toBe(false);
    // Columns move the finger across and rows move it down, so the pairs swap places here.
    const [dx, dy] = [(to[1] - from[1]) * grid.step, (to[0] - from[0]) * grid.step];
    finger.move(dx, dy);
    finger.release?.(dx, dy, 0, 0);
    finger.end?.();
    return aim;
  };
  expect(drag([2, 0], [2, 3])).toEqual({ orient: 'row', index: 2, isPicked: true });
  // The finger moves 71 across and 284 down, so a column is chosen, and it is the one where the
  // drag ends.
  expect(drag([0, 1], [4, 2])).toEqual({ orient: 'col', index: 2, isPicked: true });

  const tap = press(3, 4);
  tap.tap?.(50);
  tap.end?.();
  expect(aim).toEqual({ orient: 'col', index: 4, isPicked: true });

  // The system takes the touch away.
  press(0, 0).end?.();
  // Without a tap or release the line is dropped, but the orientation is kept.
  expect(aim).toEqual({ orient: 'col', index: null, isPicked: false });
});
