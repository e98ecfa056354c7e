/*
 * Draws the settled blocks as rows that keep an identity while they move down. A picker compares
 * each new grid with the stack it made before, and yields the rows that stay and those that are
 * gone. React keys rows by id, so a surviving row keeps its view and slides, while a cleared one
 * is replaced by a short flash.
 */
import { memo, useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { useBoard } from '@/play/attempt/useGameRoom';
import { useProgress } from '@/play/kit/useProgress';

import { Block } from './Block';
import type { BlockDriftState } from './engine';
import { followRows, NO_STACK } from './followRows';
import type { WellRoom } from './wellMoves';

const SLIDE = { duration: 160, easing: Easing.in(Easing.quad) };
const FLASH_MS = 260;

/** The settled blocks. A row that is cleared flashes, and those above it slide into its place. */
export function StackRows({ room, cell }: { readonly room: WellRoom; readonly cell: number }) {
  // The initialiser runs once per mounted well, so the picker and the stack it remembers last
  // across renders. A new picker in each render would start from `NO_STACK` and lose the rows'
  // history.
  const [pickStack] = useState(createStackPicker);
  const { rows, gone } = useBoard(room, pickStack);
  return (
    <>
      {rows.map(({ id, row, cells }) => (
        <Row cell={cell} cells={cells} key={id} row={row} />
      ))}
      {gone.map(({ id, row }) => (
        <Flash cell={cell} key={id} row={row} />
      ))}
    </>
  );
}

function createStackPicker() {
  let stack = NO_STACK;
  // Stores the result as well as returning it: the next grid is matched against this stack.
  return ({ grid }: BlockDriftState) => (stack = followRows(stack, grid));
}

type RowProps = { readonly row: number; readonly cell: number };

/** Memoised because a settling piece changes at most four rows. */
const Row = memo(function Row({ row, cell, cells }: RowProps & { readonly cells: string }) {
  // Starts at the row's own place, so a row that has just mounted appears there without sliding.
  const shownRow = useSharedValue(row);
  useEffect(() => {
    if (shownRow.get() !== row) shownRow.set(withTiming(row, SLIDE));
  }, [shownRow, row]);
  const place = useAnimatedStyle(() => ({ transform: [{ translateY: shownRow.get() * cell }] }));
  return (
    <Animated.View style={[styles.row, { height: cell }, place]}>
      {cells
        .split('')
        .map((colour, col) =>
          colour === '0' ? null : <Block col={col} colour={Number(colour)} key={col} row={0} size={cell} />,
        )}
    </Animated.View>
  );
});

function Flash({ row, cell }: RowProps) {
  const progress = useProgress(FLASH_MS);
  // Fades and flattens together: at progress 0.5 the opacity is 0.45 and the height 0.6 of a cell.
  const fade = useAnimatedStyle(() => ({
    opacity: 0.9 * (1 - progress.get()),
    transform: [{ scaleY: 1 - 0.8 * progress.get() }],
  }));
  return <Animated.View style={[styles.row, styles.flash, { top: row * cell, height: cell }, fade]} />;
}

const styles = StyleSheet.create({
  row: { position: 'absolute', top: 0, left: 0, right: 0 },
  flash: { backgroundColor: '#FFFFFF' },
});
