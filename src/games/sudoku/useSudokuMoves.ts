/*
 * Turns taps, buttons and keys into Sudoku moves on the room's live state. A move reads the
 * selected cell and `live()` when it is pressed, lets the engine work out the result, and passes
 * an accepted state to `play` before celebrating it. Meanwhile an effect has the next grid dealt
 * in advance, and the moves hand `ahead.take` to the engine. The selection is a store created anew
 * for each round.
 */
import { useEffect, useState } from 'react';

import { clamp } from '@/games/seeded/clamp';
import { haptic } from '@/platform/haptics';
import { type Room, useBoard } from '@/play/attempt/useGameRoom';
import { isFirstPress } from '@/play/kit/isFirstPress';
import { useKeyboardControls } from '@/play/kit/useKeyboardControls';
import { SoundService } from '@/play/sound/SoundService';

import { celebrateDigit, celebrateHint, type Stage } from './celebrate';
import { createDealAhead } from './dealAhead';
import { colOf, GRID, placeNumber, rowOf, spendHint, type SudokuState } from './engine';
import { createSelection } from './selection';

export const DIGITS = [1, 2, 3, 4, 5, 6, 7, 8, 9] as const;

/** The selected cell, and what a player does with it by touch or by keyboard. */
export function useSudokuMoves(room: Room<SudokuState>, stage: Stage) {
  const { canPlay, live, play, round } = room;
  const [kept, setKept] = useState(() => ({ round, selection: createSelection() }));
  // Setting state while rendering makes React render again at once, so a new round never shows the
  // cell selected in the last one.
  if (kept.round !== round) setKept({ round, selection: createSelection() });
  const { selection } = kept;

  const [ahead] = useState(createDealAhead);
  const puzzleIndex = useBoard(room, (state) => state.puzzleIndex);
  const rngState = useBoard(room, (state) => state.rngState);
  // Runs again only when the puzzle index or the generator's state changes, so entering digits
  // doesn't restart the preparation.
  useEffect(() => ahead.prepare({ puzzleIndex, rngState }), [ahead, puzzleIndex, rngState]);

  const select = (cell: number) => {
    if (!canPlay()) return;
    SoundService.play('tileTap');
    selection.set(cell);
  };

  const place = (digit: number) => {
    const selected = selection.get();
    // Only an empty cell takes a digit: givens and digits already entered are both non-zero.
    if (!canPlay() || selected === null || live().board[selected] !== 0) return;
    const result = placeNumber(live(), selected, digit, ahead.take);
    if (!result.accepted) return haptic('light');
    play(result.state, 'place', selected, digit);
    celebrateDigit(result, selected, stage);
    // A wrong digit can be accepted too. The cell then stays selected, so another digit can be
    // tried at once.
    if (result.correct) selection.set(null);
  };

  const hint = () => {
    if (!canPlay() || !isFirstPress('hint')) return;
    const selected = selection.get();
    const result = spendHint(live(), selected, ahead.take);
    if (!result.applied) return;
    // Without a selection the move is passed on with no cell at all, rather than with null.
    play(result.state, 'hint', ...(selected === null ? [] : [selected]));
    celebrateHint(result, stage);
    selection.set(null);
  };

  const walk = (rows: number, cols: number) => () => {
    const selected = selection.get();
    // With nothing selected, the first arrow key selects cell 0, the top left one.
    const next = selected === null ? 0 : neighbour(selected, rows, cols);
    if (next === selected) return;
    SoundService.play('tileTap', { volume: 0.3 });
    selection.set(next);
  };
  useKeyboardControls({
    enabled: room.isPlaying,
    bindings: [
      { keys: ['ArrowUp', 'w'], action: walk(-1, 0), repeat: true },
      { keys: ['ArrowDown', 's'], action: walk(1, 0), repeat: true },
      { keys: ['ArrowLeft', 'a'], action: walk(0, -1), repeat: true },
      { keys: ['ArrowRight', 'd'], action: walk(0, 1), repeat: true },
      { keys: ['h'], action: hint, repeat: false },
      ...DIGITS.map((digit) => ({ keys: [String(digit)], action: () => place(digit), repeat: false })),
    ],
  });

  return { selection, select, place, hint };
}

function neighbour(cell: number, rows: number, cols: number): number {
  // Row and column are clamped separately, so a step never wraps: from cell 8, the end of the
  // first row, a step right gives column 9, clamped to 8, and so cell 8 again. `walk` then stays
  // silent.
  return clamp(rowOf(cell) + rows, 0, GRID - 1) * GRID + clamp(colOf(cell) + cols, 0, GRID - 1);
}
