import { haptic } from '@/platform/haptics';
import type { Room } from '@/play/attempt/useGameRoom';
import { FIXED_DT } from '@/play/loop/fixedDt';
import type { BoosterKind } from '@/play/progress/boosters';
import { SoundService } from '@/play/sound/SoundService';

import { celebrateOutcome, type Stage } from './celebrate';
import {
  type BlockDriftOutcome,
  type BlockDriftState,
  boosterClearBottomRow,
  COLS,
  hardDrop,
  hold,
  move,
  rotate,
} from './engine';

export type WellRoom = Room<BlockDriftState, BlockDriftOutcome>;
export type WellMoves = ReturnType<typeof wellMoves>;

/** What the moves remember between two events; it outlives a change of the well's size. */
export type MoveMemory = {
  /** Columns that the drag in progress has moved the piece by. */
  draggedBy: number;
  slowUntil: number;
};

type Hands = Pick<WellRoom, 'canPlay' | 'live' | 'play'> & { spend(kind: BoosterKind): boolean };

const SLOW_MOTION_MS = 6000;
/** A drag that ends in a hard drop: straight, longer than a cell, and faster than so many pixels a second. */
const FLICK = { sidewaysCells: 0.4, speed: 600 };

/** What the player does to the falling piece. A move that the engine refuses plays and logs nothing. */
export function wellMoves({ canPlay, live, play, spend }: Hands, memory: MoveMemory, stage: Stage) {
  const { cell, colors } = stage;

  function attempt(change: (state: BlockDriftState) => BlockDriftState, op: string, ...args: number[]): boolean {
    const next = canPlay() ? change(live()) : live();
    if (next === live()) return false;
    play(next, op, ...args);
    return true;
  }

  const step = (direction: number) => attempt((state) => move(state, direction), 'move', direction);
  const announce = (text: string, color: string) =>
    stage.juice.current?.float((COLS * cell) / 2, 40, text, { color, fontSize: 18 });

  function drop(): void {
    const outcome = canPlay() ? hardDrop(live()) : null;
    if (!outcome?.locked) return;
    play(outcome.state, 'drop');
    // When no lines are cleared, `celebrateOutcome` plays this sound.
    if (outcome.clearedRows.length > 0) SoundService.play('blockPlace');
    haptic('medium');
    celebrateOutcome(outcome, stage);
  }

  function bombLine(): void {
    const next = boosterClearBottomRow(live());
    if (next === live() || !spend('lineClear')) return;
    play(next, 'clearrow');
    SoundService.play('lineClear');
    haptic('heavy');
    stage.shake('medium');
    announce('LINE BOMB', colors.tilePowerupBadge);
  }

  function slowDown(): void {
    if (!spend('slowTime')) return;
    memory.slowUntil = performance.now() + SLOW_MOTION_MS;
    SoundService.play('powerup');
    haptic('medium');
    announce('SLOW-MO', colors.accentBlue);
  }

  return {
    slide(direction: 1 | -1): void {
      if (step(direction)) SoundService.play('button', { volume: 0.4 });
    },
    rotate(): void {
      if (!attempt((state) => rotate(state, 1), 'rotate', 1)) return;
      SoundService.play('swap', { volume: 0.5 });
      haptic('light');
    },
    hold(): void {
      if (!attempt(hold, 'hold')) return;
      SoundService.play('button');
      haptic('light');
    },
    drop,
    boost: (kind: BoosterKind) => (kind === 'lineClear' ? bombLine() : slowDown()),
    tickMs: () => (performance.now() < memory.slowUntil ? 2 : 1) * FIXED_DT * 1000,

    beginDrag(): void {
      memory.draggedBy = 0;
    },
    /** A column that is refused is tried again at the next update: a piece that gets free catches up with the finger. */
    drag(x: number): void {
      const target = Math.round(x / cell);
      while (memory.draggedBy !== target) {
        const direction = Math.sign(target - memory.draggedBy);
        if (!step(direction)) return;
        memory.draggedBy += direction;
      }
    },
    endDrag(x: number, y: number, downwardSpeed: number): void {
      if (Math.abs(x) < FLICK.sidewaysCells * cell && y > cell && downwardSpeed > FLICK.speed) drop();
    },
  };
}
