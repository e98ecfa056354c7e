/*
 * Draws the board and moves its tiles without rendering them on each frame. A new `tiles` array is
 * noticed during render and compared with the last one to find ghosts, and then ghosts and tiles
 * are given seats. A seat carries a tile's motion values, which a layout effect drives from the
 * last shown seats to the new ones. A timer settles them afterwards, and unmounting cancels what
 * still runs.
 */
import { memo, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { cancelAll } from '@/kit/controls/cancelAll';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { ArtImage } from '@/play/art/ArtImage';
import { pieceArt } from '@/play/art/gameArt';
import { seatPieces } from '@/play/kit/seatPieces';

import { BOARD_GAP, BOARD_INSET, cellSide } from './boardGrid';
import type { Game2048Tile } from './engine';
import { ghostsFor, NO_GHOSTS } from './ghosts';
import { CELLS } from './rules/tileGrid';
import { Tile } from './Tile';
import { makeTileMotion, moveTiles, settleTiles, type TileSeat } from './tileMotion';

type Props = {
  readonly tiles: readonly Game2048Tile[];
  /** The board's side, in points. */
  readonly size: number;
  readonly gap?: number;
};

/**
 * One board as rendered. `tiles` is kept so that the next render can tell whether the prop has
 * changed.
 */
type Drawn = {
  readonly tiles: readonly Game2048Tile[];
  readonly ghosts: readonly Game2048Tile[];
  readonly seats: readonly TileSeat[];
};

/** This long after the last change, every tile is snapped to its cell. */
const SETTLE_MS = 800;
const NO_SEATS: readonly TileSeat[] = [];

/** The board's cells and tiles. A tile renders only when its value or kind changes; it moves through shared values. */
export function Board({ tiles, size, gap = BOARD_GAP }: Props) {
  const { colors } = useAppTheme();
  const cell = cellSide(size, gap);
  const step = cell + gap;
  const [drawn, setDrawn] = useState<Drawn>(() => ({ tiles, ghosts: NO_GHOSTS, seats: seatTiles([], tiles, step) }));
  // Compared by reference, so a changed board must come as a new array. Setting state here makes
  // React render again before the children, and that pass finds the arrays equal, which ends the
  // loop.
  if (drawn.tiles !== tiles) {
    const ghosts = ghostsFor(drawn.tiles, tiles);
    setDrawn({ tiles, ghosts, seats: seatTiles(drawn.seats, [...ghosts, ...tiles], step) });
  }
  useTileMotion(drawn, step);

  return (
    <View
      style={[
        styles.board,
        { width: size, height: size, backgroundColor: colors.gameBoardSurface, borderColor: colors.gameBoardBorder },
      ]}
    >
      <Cells gap={gap} size={cell} />
      <View style={styles.tiles}>
        {drawn.seats.map(({ key, piece: { value, kind }, motion }) => (
          <Tile cellSize={cell} key={key} kind={kind} motion={motion} uid={`g2048-${key}`} value={value} />
        ))}
      </View>
    </View>
  );
}

function seatTiles(seats: readonly TileSeat[], tiles: readonly Game2048Tile[], step: number): readonly TileSeat[] {
  return seatPieces(seats, tiles, (tile) => makeTileMotion(tile, step));
}

function useTileMotion({ seats, ghosts }: Drawn, step: number): void {
  // What the last effect run showed, from which the next move starts; no seats before the first
  // run.
  const shown = useRef({ seats: NO_SEATS, ghosts, step });
  useLayoutEffect(() => {
    const now = { seats, ghosts, step };
    moveTiles(shown.current, now);
    shown.current = now;
    // A change within the 800 ms clears this timer, so a quick run of moves settles once, after
    // the last.
    const timer = setTimeout(() => settleTiles(now), SETTLE_MS);
    return () => clearTimeout(timer);
  }, [seats, ghosts, step]);

  // With no dependencies the cleanup waits for the unmount. It reads the ref then, so it cancels
  // the latest seats, not the first ones.
  useEffect(
    () => () => {
      for (const { motion } of shown.current.seats) cancelAll(motion.x, motion.y, motion.scale);
    },
    [],
  );
}

/** The 25 empty cells. Memoised so that a move doesn't render them. */
const Cells = memo(function Cells({ size, gap }: { readonly size: number; readonly gap: number }) {
  // Both props are numbers, so the memo holds until the size or gap changes; a new theme still
  // gets through this hook.
  const { gameCellSurface } = useAppTheme().colors;
  return (
    <View style={[styles.cells, { gap }]}>
      {CELLS.map((index) => (
        <View key={index} style={[styles.cell, { width: size, height: size, backgroundColor: gameCellSurface }]}>
          <ArtImage
            contentFit="cover"
            height={size}
            recyclingKey="g2048-empty"
            uri={pieceArt('2048-tile-empty')}
            width={size}
          />
        </View>
      ))}
    </View>
  );
});

const styles = StyleSheet.create({
  board: { alignSelf: 'center', borderRadius: 18, borderWidth: 1 },
  cells: { position: 'absolute', inset: BOARD_INSET - 1, flexDirection: 'row', flexWrap: 'wrap' },
  cell: { borderRadius: 12, overflow: 'hidden' },
  // Its own stacking context, so that no tile's zIndex covers the layers above the board.
  tiles: { position: 'absolute', inset: BOARD_INSET - 1, zIndex: 0 },
});
