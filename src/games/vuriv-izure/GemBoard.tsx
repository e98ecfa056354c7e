/*
 * Draws the board in layers: the tray, a picture for each slot, a ring around the selected cell
 * and the gem faces on top. It takes no touches itself, and every position comes from the grid
 * passed in. The faces follow the room's board, and `seatFaces` matches each new board to the
 * previous seats, so its keys decide which face component carries over.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { type CellGrid, cellOrigin } from '@/games/cellGrid';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { ArtImage } from '@/play/art/ArtImage';
import { pieceArt } from '@/play/art/gameArt';
import { type Room, useBoard } from '@/play/attempt/useGameRoom';

import { CellFace } from './CellFace';
import { type Cell, COLS, type GemTumbleState } from './engine';
import { describeCell } from './gems';
import { BOARD } from './rules/cells';
import { seatFaces } from './seatFaces';
import { lift2, palette, radius } from './tokens';

type Props = { readonly room: Room<GemTumbleState>; readonly grid: CellGrid; readonly selected: Cell | null };

/** The tray with its cells. It shows each move's result at once: nothing slides or falls. */
export function GemBoard({ room, grid, selected }: Props) {
  const { cta } = useAppTheme().colors;
  const size = { width: grid.cellSize, height: grid.cellSize };
  return (
    <View pointerEvents="none" style={{ width: grid.width, height: grid.height }}>
      <View style={styles.tray} />
      <Slots grid={grid} />
      {selected ? (
        <View
          style={[styles.ring, size, cellOrigin(grid, selected), { borderColor: cta, boxShadow: `0 0 10px ${cta}` }]}
        />
      ) : null}
      <Faces grid={grid} room={room} />
    </View>
  );
}

/**
 * All slots show the same picture and share one recycling key. The index serves as key as long as
 * `BOARD.cells` keeps its order.
 */
function Slots({ grid }: Pick<Props, 'grid'>) {
  return BOARD.cells.map((cell, index) => (
    <ArtImage
      height={grid.cellSize}
      key={index}
      recyclingKey="rm-slot"
      showFallbackWhileLoading={false}
      style={[styles.slot, cellOrigin(grid, cell)]}
      transition={0}
      uri={pieceArt('vuriv-izure-tile-slot')}
      width={grid.cellSize}
    />
  ));
}

function Faces({ room, grid }: Pick<Props, 'room' | 'grid'>) {
  const rows = useBoard(room, (state) => state.grid);
  // The seats of a board are worked out from the seats before it, so they have to be kept between
  // renders; the first board starts from an empty list.
  const [drawn, setDrawn] = useState(() => ({ rows, seats: seatFaces([], rows.flat()) }));
  // This runs during render, so that seats and board change in the same paint. The check is by
  // reference: a move must hand over a new array, since a changed but identical array would keep
  // the old seats. Storing `rows` ends the loop.
  if (drawn.rows !== rows) setDrawn({ rows, seats: seatFaces(drawn.seats, rows.flat()) });
  // The label is built from `rows` and not from the seats, because a seat can be one that is no
  // longer taken. A screen reader hears the whole board as one picture, row by row.
  const spoken = rows.map((cells, row) => `Row ${row + 1}: ${cells.map(describeCell).join(', ')}`);
  // `at` counts cells row by row, in the order of `rows.flat()`: with 8 columns, 19 is row 2,
  // column 3.
  return (
    <View accessible aria-label={`Jewel board. ${spoken.join('. ')}`} role="img" style={StyleSheet.absoluteFill}>
      {drawn.seats.map(({ key, cell, at, isTaken }) => (
        <CellFace
          {...cell}
          {...cellOrigin(grid, { row: Math.floor(at / COLS), col: at % COLS })}
          isShown={isTaken}
          key={key}
          size={grid.cellSize}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  tray: {
    ...StyleSheet.absoluteFill,
    borderRadius: radius.tray,
    borderWidth: 1,
    borderColor: palette.trayStroke,
    backgroundColor: palette.trayFill,
    boxShadow: lift2,
  },
  slot: { position: 'absolute' },
  ring: { position: 'absolute', borderWidth: 2.5, borderRadius: 12, backgroundColor: 'rgba(255,244,204,0.4)' },
});
