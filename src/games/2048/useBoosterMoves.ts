import { haptic } from '@/platform/haptics';
import type { Room } from '@/play/attempt/useGameRoom';
import { useRoundState } from '@/play/attempt/useRoundState';
import type { BoosterKind } from '@/play/progress/boosters';
import type { useBoosters } from '@/play/progress/useBoosters';
import { SoundService } from '@/play/sound/SoundService';

import { BOARD_SIZE, boosterLineClear, boosterShuffle, type Game2048State } from './engine';
import type { Line } from './HammerLayer';

type Effects = {
  /** Shows a particle burst at the middle cell of the line that the hammer cleared. */
  burstAt(row: number, col: number): void;
  shake(level: 'light' | 'medium'): void;
};

/** The two boosters: the shuffle acts at once; the hammer is armed, aimed at a line and confirmed. */
export function useBoosterMoves(
  { round, canPlay, live, play }: Room<Game2048State>,
  boosters: ReturnType<typeof useBoosters>,
  effects: Effects,
) {
  const [orient, setOrient] = useRoundState<Line['orient']>(round, 'row');
  const [picked, setPicked] = useRoundState<Line | null>(round, null);
  const isHammerArmed = boosters.armed === 'hammer';
  const line = isHammerArmed ? picked : null;

  return {
    isHammerArmed,
    orient,
    line,
    arm(kind: BoosterKind): void {
      if (!canPlay()) return;
      SoundService.play('button');
      boosters.arm(kind);
      setPicked(null);
    },
    aim(nextOrient: Line['orient'], next: Line | null): void {
      setOrient(nextOrient);
      setPicked(next);
    },
    clearLine(): void {
      if (!line || !canPlay()) return;
      boosters.disarm();
      if (!boosters.spend('hammer')) return;
      const middle = Math.floor(BOARD_SIZE / 2);
      const isRow = line.orient === 'row';
      effects.burstAt(isRow ? line.index : middle, isRow ? middle : line.index);
      SoundService.play('specialBlast');
      haptic('heavy');
      effects.shake('medium');
      play(boosterLineClear(live(), line.orient, line.index), 'line', isRow ? 0 : 1, line.index);
    },
    shuffle(): void {
      if (!canPlay() || !boosters.spend('shuffle')) return;
      SoundService.play('swap');
      haptic('medium');
      effects.shake('light');
      play(boosterShuffle(live()), 'shuffle');
    },
  };
}
