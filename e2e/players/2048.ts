/*
 * Swipes in a fixed cycle of five drags from one point, chosen by turn number, whatever the tiles
 * show.
 */
import type { ScreenPlayer } from '../support/screenPlayer';

const SWIPES = [
  [-90, 0],
  [0, 90],
  [90, 0],
  [0, 90],
  [0, -90],
] as const;

export const player2048: ScreenPlayer = {
  slug: '2048',
  async turn({ finger, turns }) {
    const [dx, dy] = SWIPES[turns % SWIPES.length] ?? SWIPES[0];
    await finger.drag({ x: 195, y: 440 }, { x: 195 + dx, y: 440 + dy });
  },
};
