/*
 * Draws the board in three layers: tiles at the bottom, then the rows of touchable cells, then the
 * lines. Board and starting digits come from the room, the selected cell from a separate store.
 * Grid cuts both into small values per row, so that a change redraws only the rows it touches.
 */
import { memo, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';

import { useAppTheme } from '@/kit/theme/useAppTheme';
import { type Room, useBoard } from '@/play/attempt/useGameRoom';

import { Cell } from './Cell';
import { BOX, GRID, rowOf, type SudokuState } from './engine';
import { BOARD_INSET } from './gridLayout';
import type { Selection } from './selection';
import { Tiles } from './Tiles';

type Props = {
  readonly room: Room<SudokuState>;
  /**
   * Side length of one cell, not a cell number as in `onSelect`.
   */
  readonly cell: number;
  readonly selection: Selection;
  readonly onSelect: (cell: number) => void;
};

/**
 * The board's padding is reduced by this width, so border and padding together always take up
 * BOARD_INSET.
 */
const BORDER = 2;

export function Grid({ room, cell, selection, onSelect }: Props) {
  // The selection lives outside React state, so this subscription is what redraws the grid when
  // another cell is selected.
  const selected = useSyncExternalStore(selection.subscribe, selection.get);
  const { colors } = useAppTheme();
  const board = useBoard(room, (state) => state.board);
  const given = useBoard(room, (state) => state.given);
  return (
    <View style={[styles.board, { backgroundColor: colors.cardSurfaceStrong, borderColor: colors.mutedText }]}>
      <View style={{ width: GRID * cell, height: GRID * cell }}>
        <Tiles board={board} selected={selected} size={cell} />
        {Array.from({ length: GRID }, (_, row) => (
          <Row
            digits={board.slice(row * GRID, (row + 1) * GRID).join('')}
            given={given
              .slice(row * GRID, (row + 1) * GRID)
              .map(Number)
              .join('')}
            key={row}
            onSelect={onSelect}
            row={row}
            selected={selected !== null && rowOf(selected) === row ? selected : null}
            size={cell}
          />
        ))}
        <Lines cell={cell} />
      </View>
    </View>
  );
}

type RowProps = Pick<Props, 'onSelect'> & {
  /**
   * Null unless the selected cell is in this row. Moving the selection from row 2 to row 5
   * therefore changes this prop for those two rows only.
   */
  readonly selected: number | null;
  readonly row: number;
  readonly size: number;
  /** One character per cell: `digits` holds its digit, and `given` holds 1 for a starting digit. */
  readonly digits: string;
  /**
   * Strings compare by value in the memo check, whereas a freshly sliced array would differ on
   * each render and redraw the row every time.
   */
  readonly given: string;
};

/** Memoised so that a tap skips the rows that it doesn't change. */
const Row = memo(function Row({ row, size, digits, given, selected, onSelect }: RowProps) {
  return digits
    .split('')
    .map((digit, col) => (
      <Cell
        digit={Number(digit)}
        index={row * GRID + col}
        isGiven={given[col] === '1'}
        isSelected={row * GRID + col === selected}
        key={col}
        onPress={onSelect}
        size={size}
      />
    ));
});

/** Hairlines between cells and strong lines between boxes, drawn once over all of them. */
function Lines({ cell }: { readonly cell: number }) {
  const { colors } = useAppTheme();
  return (
    <View pointerEvents="none" style={StyleSheet.absoluteFill}>
      {[1, 2, 4, 5, 7, 8, 3, 6].flatMap((line) => {
        // The list of lines ends with 3 and 6, so the strong lines are painted over the hairlines
        // where they cross.
        const isEdge = line % BOX === 0;
        const thickness = isEdge ? BORDER : StyleSheet.hairlineWidth;
        const at = line * cell - thickness / 2;
        const ink = { position: 'absolute', backgroundColor: isEdge ? colors.mutedText : colors.cardBorder } as const;
        return [
          <View key={`across ${line}`} style={[ink, { top: at, left: 0, right: 0, height: thickness }]} />,
          <View key={`down ${line}`} style={[ink, { left: at, top: 0, bottom: 0, width: thickness }]} />,
        ];
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  board: { padding: BOARD_INSET - BORDER, borderWidth: BORDER, borderRadius: 12, overflow: 'hidden' },
});
