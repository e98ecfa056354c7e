import { memo } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { appFonts } from '@/kit/theme/appFonts';
import { withAlpha } from '@/kit/theme/lighten';
import type { AppThemeColors } from '@/kit/theme/themes';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { ArtImage } from '@/play/art/ArtImage';
import { pieceArt } from '@/play/art/gameArt';

import type { Tint } from './cellTints';
import { colOf, rowOf } from './engine';

type Props = {
  readonly index: number;
  readonly size: number;
  /** 0 is an empty cell. */
  readonly digit: number;
  readonly isGiven: boolean;
  readonly isSelected: boolean;
  readonly tint: Tint | null;
  readonly onPress: (index: number) => void;
};

/** One of the 81 cells. Memo: a move renders only those whose digit or tint changed. */
export const Cell = memo(function Cell({ index, size, digit, isGiven, isSelected, tint, onPress }: Props) {
  const { colors } = useAppTheme();
  const ink = isSelected ? colors.onPrimary : isGiven ? colors.onBackground : colors.cta;
  const fill = isSelected ? colors.primary : colors.cardSurfaceStrong;
  return (
    <Pressable
      aria-label={`Row ${rowOf(index) + 1}, column ${colOf(index) + 1}: ${digit || 'empty'}${isSelected ? ', selected' : ''}`}
      onPress={() => onPress(index)}
      role="button"
      style={[styles.cell, { left: colOf(index) * size, top: rowOf(index) * size, width: size, height: size }]}
    >
      <ArtImage
        contentFit="cover"
        fallback={<View style={[StyleSheet.absoluteFill, { backgroundColor: fill }]} />}
        height={size}
        pointerEvents="none"
        recyclingKey={`sdk-${index}`}
        showFallbackWhileLoading={false}
        style={[StyleSheet.absoluteFill, isSelected && { backgroundColor: fill }]}
        transition={0}
        uri={pieceArt(isSelected ? 'sudoku-cell-selected' : 'sudoku-cell')}
        width={size}
      />
      {tint ? <View style={[StyleSheet.absoluteFill, { backgroundColor: tintColor(tint, colors) }]} /> : null}
      {digit > 0 ? (
        <Text
          allowFontScaling={false}
          style={[isGiven ? styles.given : styles.entered, { color: ink, fontSize: Math.round(size * 0.54) }]}
        >
          {digit}
        </Text>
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

function tintColor(tint: Tint, colors: AppThemeColors): string {
  if (tint === 'twin') return withAlpha(colors.cta, 0.3);
  return tint === 'peer' ? withAlpha(colors.primary, 0.16) : withAlpha(colors.accentBlue, 0.1);
}

const styles = StyleSheet.create({
  cell: { position: 'absolute', alignItems: 'center', justifyContent: 'center' },
  slot: { ...StyleSheet.absoluteFill, borderWidth: 1 },
  given: { fontFamily: appFonts.inter.bold },
  entered: { fontFamily: appFonts.inter.semiBold },
});
