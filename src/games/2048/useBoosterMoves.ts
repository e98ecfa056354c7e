/*
 * Runs the boosters for the screen. The shuffle takes one call, while the hammer needs `arm`, then
 * a drag from `startAim` that sets the aim, then `clearLine`. Both spend the booster before they
 * pass `play` the new state, along with the action's name and arguments as the replay rules read
 * them.
 */
import { haptic } from '@/platform/haptics';
import type { Room } from '@/play/attempt/useGameRoom';
import { useRoundState } from '@/play/attempt/useRoundState';
import type { BoosterKind } from '@/play/progress/boosters';
import type { useBoosters } from '@/play/progress/useBoosters';
import { SoundService } from '@/play/sound/SoundService';

import type { BoardGrid } from './boardGrid';
import { BOARD_SIZE, boosterLineClear, boosterShuffle, type Game2048State } from './engine';
import { type HammerAim, hammerDrag, NO_AIM } from './hammerDrag';

type Stage = {
  readonly grid: BoardGrid;
  /** Shows a particle burst at the middle cell of the line that the hammer cleared. */
  burstAt(row: number, col: number): void;
  shake(level: 'light' | 'medium'): void;
};

/** The two boosters: the shuffle acts at once; the hammer is armed, aimed at a line and confirmed. */
export function useBoosterMoves(
  { round, canPlay, live, play }: Room<Game2048State>,
  boosters: ReturnType<typeof useBoosters>,
  { grid, burstAt, shake }: Stage,
) {
  const [aim, setAim, latestAim] = useRoundState<HammerAim>(round, NO_AIM);

  return {
    aim,
    // Null leaves the finger to the swipe gesture.
    startAim: (x: number, y: number) =>
      boosters.latestArmed() === 'hammer' ? hammerDrag(grid, latestAim(), setAim, x, y) : null,
    arm(kind: BoosterKind): void {
      if (!canPlay()) return;
      SoundService.play('button');
      boosters.arm(kind);
      // Everything in the aim except its orientation goes back to `NO_AIM`.
      setAim({ ...NO_AIM, orient: latestAim().orient });
    },
    clearLine(): void {
      const { orient, index, isPicked } = latestAim();
      // Index 0 is a real line, so the check compares with null.
      if (index === null || !isPicked || boosters.latestArmed() !== 'hammer' || !canPlay()) return;
      boosters.disarm();
      // If the spend fails, the board stays as it is, though the hammer is already disarmed.
      if (!boosters.spend('hammer')) return;
      const middle = Math.floor(BOARD_SIZE / 2);
      const isRow = orient === 'row';
      // On the 5-wide board the middle is 2, so row 3 bursts at (3, 2) and column 3 at (2, 3).
      burstAt(isRow ? index : middle, isRow ? middle : index);
      SoundService.play('specialBlast');
      haptic('heavy');
      shake('medium');
      play(boosterLineClear(live(), orient, index), 'line', isRow ? 0 : 1, index);
    },
    shuffle(): void {
      // `canPlay` is asked first, so no shuffle is spent while play is blocked.
      if (!canPlay() || !boosters.spend('shuffle')) return;
      SoundService.play('swap');
      haptic('medium');
      shake('light');
      play(boosterShuffle(live()), 'shuffle');
    },
  };
}
