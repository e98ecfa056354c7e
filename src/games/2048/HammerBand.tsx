/*
 * Draws a bar over one line of the board, placed by the aim and the grid alone, so it follows a
 * change of either. It takes no touches, which pass through to the layers below.
 */
import { StyleSheet, View } from 'react-native';

import { useAppTheme } from '@/kit/theme/useAppTheme';

import { BOARD_INSET, type BoardGrid } from './boardGrid';
import type { HammerAim } from './hammerDrag';

/** Marks the row or column that the hammer points at: faintly under the finger, strongly once it is picked. */
export function HammerBand({ grid, aim }: { readonly grid: BoardGrid; readonly aim: HammerAim }) {
  const { tilePowerupBadge, tileComboGlow } = useAppTheme().colors;
  // Tested against null, because index 0 is the first line.
  if (aim.index === null) return null;
  // Row 2 starts two steps below the inset; a column is measured from the left in the same way.
  const at = BOARD_INSET + aim.index * grid.step;
  const long = grid.side - 2 * BOARD_INSET;
  const place =
    aim.orient === 'row'
      ? { left: BOARD_INSET, top: at, width: long, height: grid.cell }
      : { left: at, top: BOARD_INSET, width: grid.cell, height: long };
  const look = aim.isPicked ? { opacity: 0.6, borderWidth: 3 } : { opacity: 0.42, borderWidth: 2 };
  return (
    <View
      pointerEvents="none"
      style={[styles.band, place, look, { backgroundColor: tilePowerupBadge, borderColor: tileComboGlow }]}
    />
  );
}

const styles = StyleSheet.create({ band: { position: 'absolute', borderRadius: 10 } });
