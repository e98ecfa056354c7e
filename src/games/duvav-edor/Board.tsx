/*
 * Draws the candies and moves them without rendering them again. A new `tiles` array is matched
 * with the seats of the last one, so a candy keeps its key and motion values while its tile
 * changes place. After the render, `useCandyMotion` compares the old seats with the new ones,
 * starts the animations and later settles them. The whole board is one image to a screen reader,
 * described in words row by row.
 */
import { memo, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';

import type { CellGrid } from '@/games/cellGrid';
import { cancelAll } from '@/kit/controls/cancelAll';
import { Picture } from '@/kit/controls/Picture';
import { SHIPPED_CANDY_ART } from '@/play/art/shippedCandyArt';
import { seatPieces } from '@/play/kit/seatPieces';

import { candyArtName, candyOf } from './candies';
import {
  type CandyMotion,
  type CandySeat,
  makeCandyMotion,
  moveCandies,
  type SeatedCandies,
  settleCandies,
} from './candyMotion';
import type { CandyTile } from './engine';
import { BOARD } from './rules/board';

type Props = { readonly tiles: readonly CandyTile[]; readonly grid: CellGrid };

/** How long after the last change all candies are snapped into their cells. */
const SETTLE_MS = 420;

const haveOneColor = (a: CandyTile, b: CandyTile) => a.color === b.color;

/** The candies. A candy renders only when its colour changes; dropping, sliding and popping are animations. */
export function Board({ tiles, grid }: Props) {
  const [drawn, setDrawn] = useState(() => ({ tiles, seats: seatPieces([], tiles, makeCandyMotion) }));
  // Setting state during the render makes React start over with the new seats before it draws the
  // children, so old seats never appear with new tiles. The arrays are compared by identity: a
  // change made inside the same array would go unnoticed.
  if (drawn.tiles !== tiles) setDrawn({ tiles, seats: seatPieces(drawn.seats, tiles, makeCandyMotion, haveOneColor) });
  useCandyMotion(drawn.seats, grid);

  return (
    <View accessible aria-label={describe(tiles)} role="img" style={{ width: grid.width, height: grid.height }}>
      {drawn.seats.map(({ key, piece, motion }) => (
        <Candy color={piece.color} key={key} motion={motion} size={grid.cellSize} />
      ))}
    </View>
  );
}

type CandyProps = { readonly color: number; readonly size: number; readonly motion: CandyMotion };

/** Memoised: a link only moves the views, and only a shuffle changes their colours. */
const Candy = memo(function Candy({ color, size, motion: { x, y, scale, opacity } }: CandyProps) {
  // Each candy is pinned to the board's upper left corner, and the transform alone puts it in its
  // cell.
  const place = useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [{ translateX: x.get() }, { translateY: y.get() }, { scale: scale.get() }],
  }));
  return (
    <Animated.View style={[styles.candy, { width: size, height: size }, place]}>
      <Picture contentFit="contain" source={SHIPPED_CANDY_ART[`pieces/${candyArtName(color)}`]} style={styles.art} />
    </Animated.View>
  );
});

function useCandyMotion(seats: readonly CandySeat[], grid: CellGrid): void {
  // What the last run of the effect showed. It starts without seats, so at first every candy
  // counts as new.
  const shown = useRef<SeatedCandies>({ seats: [], grid });
  // A layout effect runs before the screen is painted; a plain effect could show new candies for a
  // frame before they are placed.
  useLayoutEffect(() => {
    const now = { seats, grid };
    moveCandies(shown.current, now);
    shown.current = now;
    const timer = setTimeout(() => settleCandies(now), SETTLE_MS);
    // A further change within the 420 ms cancels the pending settle. Changes at 0 and 300 ms
    // settle once, at 720 ms, so no animation is cut short by an older timer.
    return () => clearTimeout(timer);
  }, [seats, grid]);

  useEffect(
    () => () => {
      // Read through the ref at unmount, because this effect runs once and would otherwise hold
      // the seats of the first render.
      for (const { motion } of shown.current.seats) cancelAll(...Object.values(motion));
    },
    [],
  );
}

/**
 * The words are looked up by cell number, so the order of `tiles` doesn't matter. A cell without a
 * tile leaves an empty place between its commas.
 */
function describe(tiles: readonly CandyTile[]): string {
  const words = new Map(tiles.map((tile) => [BOARD.numberOf(tile), candyOf(tile.color).spoken]));
  const rows = BOARD.rows.map((cells, row) => `Row ${row + 1}: ${cells.map((cell) => words.get(cell)).join(', ')}`);
  return `Candy board. ${rows.join('. ')}`;
}

/**
 * The picture is 4% larger than its cell and shifted by half of that: in a cell of 50 points it
 * measures 52 and starts at -1.
 */
const styles = StyleSheet.create({
  candy: { position: 'absolute', left: 0, top: 0, pointerEvents: 'none' },
  art: { position: 'absolute', left: '-2%', top: '-2%', width: '104%', height: '104%' },
});
