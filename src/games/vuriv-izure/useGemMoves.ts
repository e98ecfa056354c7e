/*
 * Turns touches on the board into engine moves. A touch that `useBoardGesture` reports reaches
 * `onTouch`, which selects a cell, swaps or strikes with the hammer; swaps and strikes both end in
 * `commit`. The handlers read `live()` and the `latest` getters when they run, so they don't rely
 * on values captured by a render.
 */
import type { LoggedAction } from '@/games/seeded/gameRules';
import type { Room } from '@/play/attempt/useGameRoom';
import { useRoundState } from '@/play/attempt/useRoundState';
import { SoundService } from '@/play/sound/SoundService';

import type { BoardTouch } from './boardTouch';
import { celebrateMove, type Stage } from './celebrateMove';
import { type Cell, type GemTumbleState, type MoveOutcome, smashCell, trySwap } from './engine';
import { useBoardGesture } from './useBoardGesture';

/** Selecting, swapping and the Golden Hammer. */
export function useGemMoves({ round, canPlay, live, play }: Room<GemTumbleState>, stage: Stage, onCrowned: () => void) {
  const [selected, select, latestSelected] = useRoundState<Cell | null>(round, null);
  const [isArmed, setArmed, latestArmed] = useRoundState(round, false);

  // A refused move never reaches `play`, so it leaves the game's state as it was.
  const commit = (outcome: MoveOutcome, action: LoggedAction) => {
    if (!outcome.accepted) {
      SoundService.play('tileTap');
      return stage.shake('light');
    }
    play(outcome.state, ...action);
    celebrateMove(outcome, stage);
    // A new level has the king wave instead.
    if (outcome.crownsCollected > 0 && !outcome.levelCleared) onCrowned();
  };

  // Disarms before the outcome is known: a refused strike costs no hammer, but the player must arm
  // it again.
  const strike = (cell: Cell) => {
    setArmed(false);
    commit(smashCell(live(), cell), ['hammer', cell.row, cell.col]);
  };

  const onTouch = (touch: BoardTouch) => {
    if (touch.kind === 'select') return latestArmed() && touch.cell ? strike(touch.cell) : select(touch.cell);
    select(null);
    if (touch.kind === 'miss') return stage.shake('light');
    const { from, to } = touch;
    // An armed hammer strikes the cell where the swap began and ignores `to`.
    if (latestArmed()) return strike(from);
    commit(trySwap(live(), from, to), ['swap', from.row, from.col, to.row, to.col]);
  };

  const toggleHammer = () => {
    if (!canPlay() || live().hammers < 1) return;
    SoundService.play('tileTap');
    select(null);
    setArmed(!latestArmed());
  };

  const gesture = useBoardGesture({ grid: stage.grid, selected: latestSelected, isEnabled: canPlay, onTouch });
  return { selected, isArmed, toggleHammer, gesture };
}
