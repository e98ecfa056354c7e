/*
 * Turns a touch on the board into a selected row or column. The parent owns the orientation and
 * the selection and must pass back what `onChange` reports; the layer itself keeps just the drag
 * in progress. Touching and moving report no selection, and the release reports the final one. A
 * faint band follows the finger, and a strong one marks the selection.
 */
import { useState } from 'react';
import { type GestureResponderEvent, StyleSheet, View } from 'react-native';

import { useAppTheme } from '@/kit/theme/useAppTheme';
import { haptic } from '@/platform/haptics';
import { SoundService } from '@/play/sound/SoundService';

import { BOARD_INSET, type BoardGrid } from './boardGrid';

/**
 * `orient` uses the same words as the keys of a drag's `target`, which lets the faint band look up
 * its index by orientation.
 */
export type Line = { readonly orient: 'row' | 'col'; readonly index: number };

type Props = {
  readonly grid: BoardGrid;
  /** The last selection's orientation, which a tap without a drag uses again. */
  readonly orient: Line['orient'];
  readonly selected: Line | null;
  readonly onChange: (orient: Line['orient'], selected: Line | null) => void;
};

/**
 * `x` and `y` stay where the finger came down, and `target` is the cell now under it.
 */
type Drag = { readonly x: number; readonly y: number; readonly target: { readonly row: number; readonly col: number } };

/** How far a drag must go, in cell steps, to choose between row and column: while moving, and at release. */
const TURN = { moving: 0.4, ended: 0.35 };

/** Covers the board while the hammer is armed. A drag along a row or a column selects it. */
export function HammerLayer({ grid, orient, selected, onChange }: Props) {
  const [drag, setDrag] = useState<Drag | null>(null);

  const pointOf = ({ nativeEvent }: GestureResponderEvent) => ({ x: nativeEvent.locationX, y: nativeEvent.locationY });
  // With a step of 80, a moving finger must go more than 32 points: 40 across and 10 down gives a
  // row, while 20 across keeps the current orientation. A tie gives a row.
  const orientAt = (x: number, y: number, share: number) => {
    // Without a drag the distance is 0, which also keeps the orientation.
    const across = Math.abs(x - (drag?.x ?? x));
    const along = Math.abs(y - (drag?.y ?? y));
    if (Math.max(across, along) <= share * grid.step) return orient;
    return across >= along ? 'row' : 'col';
  };

  const start = (event: GestureResponderEvent) => {
    const { x, y } = pointOf(event);
    setDrag({ x, y, target: grid.cellAt(x, y) });
    onChange(orient, null);
    haptic('light');
  };
  const move = (event: GestureResponderEvent) => {
    const { x, y } = pointOf(event);
    if (drag) setDrag({ ...drag, target: grid.cellAt(x, y) });
    // The reported orientation comes back as a prop, so a finger that returns close to its start
    // keeps the last choice.
    onChange(orientAt(x, y, TURN.moving), null);
  };
  const release = (event: GestureResponderEvent) => {
    const { x, y } = pointOf(event);
    // Read from the release itself, as the finger may have left the cell of the last move.
    const { row, col } = grid.cellAt(x, y);
    const final = orientAt(x, y, TURN.ended);
    // Removes the faint band as the strong one appears.
    setDrag(null);
    onChange(final, { orient: final, index: final === 'row' ? row : col });
    haptic('medium');
    SoundService.play('button');
  };

  return (
    <View
      onMoveShouldSetResponder={claim}
      onResponderGrant={start}
      onResponderMove={move}
      onResponderRelease={release}
      onResponderTerminate={() => setDrag(null)}
      onStartShouldSetResponder={claim}
      style={styles.layer}
      testID="hammer-layer"
    >
      {selected ? <Band border={3} grid={grid} line={selected} opacity={0.6} /> : null}
      {drag ? <Band border={2} grid={grid} line={{ orient, index: drag.target[orient] }} opacity={0.42} /> : null}
    </View>
  );
}

type BandProps = { readonly grid: BoardGrid; readonly line: Line; readonly opacity: number; readonly border: number };

function Band({ grid, line, opacity, border }: BandProps) {
  const { tilePowerupBadge, tileComboGlow } = useAppTheme().colors;
  // Index 0 lies at the inset, and each further line one step on.
  const at = BOARD_INSET + line.index * grid.step;
  const long = grid.side - 2 * BOARD_INSET;
  const place =
    line.orient === 'row'
      ? { left: BOARD_INSET, top: at, width: long, height: grid.cell }
      : { left: at, top: BOARD_INSET, width: grid.cell, height: long };
  return (
    <View
      pointerEvents="none"
      style={[
        styles.band,
        place,
        { opacity, backgroundColor: tilePowerupBadge, borderColor: tileComboGlow, borderWidth: border },
      ]}
    />
  );
}

/**
 * Answers yes both when a touch starts and when it moves, so the layer asks for the touch at
 * either point.
 */
function claim(): boolean {
  return true;
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, zIndex: 2 },
  band: { position: 'absolute', borderRadius: 10 },
});
