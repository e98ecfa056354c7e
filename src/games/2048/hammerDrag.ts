import { haptic } from '@/platform/haptics';
import type { Drag } from '@/play/kit/trackPan';
import { SoundService } from '@/play/sound/SoundService';

import type { BoardGrid } from './boardGrid';

export type Orient = 'row' | 'col';

/** Where the armed hammer points. Without a line, `orient` is that of the last one, which a bare tap uses again. */
export type HammerAim = {
  readonly orient: Orient;
  readonly index: number | null;
  /** The finger has lifted, and the line waits for its confirmation. */
  readonly isPicked: boolean;
};

export const NO_AIM: HammerAim = { orient: 'row', index: null, isPicked: false };

/** How far a drag must go, in cell steps, to choose between row and column: while moving, and at release. */
const TURN = { moving: 0.4, ended: 0.35 };

/** A finger on the board while the hammer is armed: along a row or down a column, it selects the line under it. */
export function hammerDrag(
  grid: BoardGrid,
  { orient }: HammerAim,
  setAim: (aim: HammerAim) => void,
  x: number,
  y: number,
): Drag {
  let aim: HammerAim = { ...NO_AIM, orient };

  function follow(dx: number, dy: number, share: number, isPicked: boolean): void {
    const [across, along] = [Math.abs(dx), Math.abs(dy)];
    const hasTurned = Math.max(across, along) > share * grid.step;
    const turned = hasTurned ? (across >= along ? 'row' : 'col') : aim.orient;
    aim = { orient: turned, index: grid.cellAt(x + dx, y + dy)[turned], isPicked };
    setAim(aim);
  }
  function pick(dx: number, dy: number): void {
    follow(dx, dy, TURN.ended, true);
    haptic('medium');
    SoundService.play('button');
  }

  follow(0, 0, TURN.moving, false);
  haptic('light');
  return {
    move: (dx, dy) => follow(dx, dy, TURN.moving, false),
    release: pick,
    tap: () => pick(0, 0),
    end() {
      if (!aim.isPicked) setAim({ ...aim, index: null });
    },
  };
}
