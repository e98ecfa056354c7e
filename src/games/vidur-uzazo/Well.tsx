/*
 * Draws the well in layers: frame, column and row lines, settled blocks, then the falling piece
 * with its landing outline. Its parts read the room's board through their own selectors, so a
 * falling step needn't render the whole well. It takes no touches itself; sizes come from the cell
 * size, in points.
 */
import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { shallowEqual } from 'react-redux';

import { useAppTheme } from '@/kit/theme/useAppTheme';
import { useBoard } from '@/play/attempt/useGameRoom';

import { Piece } from './Block';
import { blockOf } from './blocks';
import { COLS, ghostRow, pieceCells, pieceColor, ROWS } from './engine';
import { StackRows } from './StackRows';
import { WELL_FRAME } from './wellLayout';
import type { WellRoom } from './wellMoves';

type Props = { readonly room: WellRoom; readonly cell: number };

/** Faint lines that help the player count columns. */
const LINES = [
  ...Array.from({ length: COLS - 1 }, (_, col) => `M${col + 1} 0V${ROWS}`),
  ...Array.from({ length: ROWS - 1 }, (_, row) => `M0 ${row + 1}H${COLS}`),
].join('');

export function Well({ room, cell }: Props) {
  const { colors } = useAppTheme();
  // The lines are drawn in a view box counted in cells, so one unit is `cell` points wide. That is
  // why the stroke is `1 / cell`: with cells of 30 points, 1/30 of a unit is one point.
  const size = { width: COLS * cell, height: ROWS * cell };
  return (
    <View pointerEvents="none" style={size}>
      {/* Around the cells, so that its border and its corners cut no block. */}
      <View style={[styles.frame, { backgroundColor: colors.gameWellSurface, borderColor: colors.gameWellBorder }]} />
      <Svg {...size} style={StyleSheet.absoluteFill} viewBox={`0 0 ${COLS} ${ROWS}`}>
        <Path d={LINES} stroke="#FFFFFF" strokeOpacity={0.05} strokeWidth={1 / cell} />
      </Svg>
      <StackRows cell={cell} room={room} />
      <FallingPiece cell={cell} room={room} />
    </View>
  );
}

/** A step of the piece moves two views; their blocks render only when it turns. */
function FallingPiece({ room, cell }: Props) {
  // Compared by fields, so a new object with the same type, turn, row and column causes no render.
  const active = useBoard(room, (state) => state.active, shallowEqual);
  const landingRow = useBoard(room, ghostRow);
  // Between pieces there is nothing to draw, neither piece nor outline.
  if (!active || landingRow === null) return null;
  const { type, rot, row, col } = active;
  // Both views are the same box of 4 × 4 cells and differ only in their row. Blocks are placed
  // inside the box from 0, 0, and the transform carries it: column 3 with cells of 30 points moves
  // it 90 points right.
  const at = (boxRow: number) => [
    styles.box,
    { width: 4 * cell, height: 4 * cell, transform: [{ translateX: col * cell }, { translateY: boxRow * cell }] },
  ];
  // The outline comes first so that the piece covers it where the two overlap near the landing.
  return (
    <>
      <View style={[at(landingRow), styles.ghost]}>
        <Ghost rot={rot} size={cell} type={type} />
      </View>
      <View style={at(row)}>
        <Piece rot={rot} size={cell} type={type} />
      </View>
    </>
  );
}

function Ghost({ type, rot, size }: { readonly type: number; readonly rot: number; readonly size: number }) {
  // Takes the piece's own block colour, so the outline matches what will land there.
  const borderColor = blockOf(pieceColor(type)).color;
  return pieceCells(type, rot, 0, 0).map(([row, col], index) => (
    <View
      key={index}
      style={[styles.outline, { left: col * size, top: row * size, width: size, height: size, borderColor }]}
    />
  ));
}

const styles = StyleSheet.create({
  frame: { ...StyleSheet.absoluteFill, margin: -WELL_FRAME, borderWidth: 1.5, borderRadius: 12 },
  box: { position: 'absolute', left: 0, top: 0 },
  ghost: { opacity: 0.4 },
  outline: { position: 'absolute', borderWidth: 2, borderRadius: 4 },
});
