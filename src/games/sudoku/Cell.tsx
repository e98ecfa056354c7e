/*
 * Draws one cell as a pressable area placed by its index, and reports presses with that same
 * index. A filled cell shows its digit, an empty one shows a faint slot, and an empty selected one
 * shows neither.
 */
import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { appFonts } from '@/kit/theme/appFonts';
import { withAlpha } from '@/kit/theme/lighten';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { GameText } from '@/play/kit/GameText';

import { colOf, rowOf } from './engine';
import { cellFrame } from './gridLayout';

type Props = {
  /**
   * Counted row by row from 0. It gives the position, the spoken row and column, and the argument
   * of `onPress`.
   */
  readonly index: number;
  /**
   * Side length of the cell. Digit and slot scale with it: 40 gives a font size of 22, a margin of
   * 5 and a corner radius of 6.
   */
  readonly size: number;
  /** 0 is an empty cell. */
  readonly digit: number;
  readonly isGiven: boolean;
  readonly isSelected: boolean;
  /**
   * Takes the index so that all cells can share one function. A new function on each render would
   * defeat the memo.
   */
  readonly onPress: (index: number) => void;
};

/** One touchable cell with its digit. Memoised because a move changes only one or two of the 81. */
export const Cell = memo(function Cell({ index, size, digit, isGiven, isSelected, onPress }: Props) {
  const { colors } = useAppTheme();
  // Selection wins over the given colour, so a selected starting digit differs from a selected
  // entered one only by its font weight.
  const ink = isSelected ? colors.onPrimary : isGiven ? colors.onBackground : colors.cta;
  return (
    <Pressable
      aria-label={`Row ${rowOf(index) + 1}, column ${colOf(index) + 1}: ${digit || 'empty'}${isSelected ? ', selected' : ''}`}
      onPress={() => onPress(index)}
      role="button"
      style={[styles.cell, cellFrame(index, size)]}
    >
      {digit > 0 ? (
        <GameText style={[isGiven ? styles.given : styles.entered, { color: ink, fontSize: Math.round(size * 0.54) }]}>
          {digit}
        </GameText>
      ) : isSelected ? null : (
        <View
          style={[
            styles.slot,
            {
              margin: Math.round(size * 0.13),
              borderRadius: Math.max(3, Math.round(size * 0.16)),
              backgroundColor: withAlpha(colors.cta, 0.1),
              borderColor: withAlpha(colors.cta, 0.38),
            },
          ]}
        />
      )}
    </Pressable>
  );
});

const styles = StyleSheet.create({
  cell: { alignItems: 'center', justifyContent: 'center' },
  slot: { ...StyleSheet.absoluteFill, borderWidth: 1 },
  given: { fontFamily: appFonts.inter.bold },
  entered: { fontFamily: appFonts.inter.semiBold },
});
