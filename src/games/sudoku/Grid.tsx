import { StyleSheet, View } from 'react-native';

import { useAppTheme } from '@/kit/theme/useAppTheme';
import { type Room, useBoard } from '@/play/attempt/useGameRoom';

import { Cell } from './Cell';
import { BOX, GRID, type SudokuState } from './engine';
import { BOARD_INSET } from './gridLayout';
import { Tiles } from './Tiles';

type Props = {
  readonly room: Room<SudokuState>;
  readonly cell: number;
  readonly selected: number | null;
  readonly onSelect: (cell: number) => void;
};

const BORDER = 2;

export function Grid({ room, cell, selected, onSelect }: Props) {
  const { colors } = useAppTheme();
  const board = useBoard(room, (state) => state.board);
  const given = useBoard(room, (state) => state.given);
  return (
    <View style={[styles.board, { backgroundColor: colors.cardSurfaceStrong, borderColor: colors.mutedText }]}>
      <View style={{ width: GRID * cell, height: GRID * cell }}>
        <Tiles board={board} selected={selected} size={cell} />
        {board.map((digit, index) => (
          <Cell
            digit={digit}
            index={index}
            isGiven={given[index] ?? false}
            isSelected={index === selected}
            key={index}
            onPress={onSelect}
            size={cell}
          />
        ))}
        <Lines cell={cell} />
      </View>
    </View>
  );
}

/** Hairlines between cells and strong lines between boxes, drawn once over all of them. */
function Lines({ cell }: { readonly cell: number }) {
  const { colors } = useAppTheme();
  return (
    <View pointerEvents="none" style={StyleSheet.absoluteFill}>
      {[1, 2, 4, 5, 7, 8, 3, 6].flatMap((line) => {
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
