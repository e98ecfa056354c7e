import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { withAlpha } from '@/kit/theme/lighten';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { ArtImage } from '@/play/art/ArtImage';
import { pieceArt } from '@/play/art/gameArt';

import { cellTints, type Tint } from './cellTints';
import { CELLS } from './engine';
import { cellFrame } from './gridLayout';

type Props = { readonly size: number; readonly board: readonly number[]; readonly selected: number | null };

/**
 * What lies under the digits, in three layers: the tiles, which never change; their tints; and the lit tile of the
 * selection, which only moves. So a tap loads no picture.
 */
export function Tiles({ size, board, selected }: Props) {
  const { colors } = useAppTheme();
  const inks: Record<Tint, string> = {
    twin: withAlpha(colors.cta, 0.3),
    peer: withAlpha(colors.primary, 0.16),
    box: withAlpha(colors.accentBlue, 0.1),
  };
  return (
    <View pointerEvents="none" style={StyleSheet.absoluteFill}>
      <PlainTiles fill={colors.cardSurfaceStrong} size={size} />
      {cellTints(board, selected).map((tint, index) =>
        tint ? <Patch color={inks[tint]} index={index} key={index} size={size} /> : null,
      )}
      <View style={[cellFrame(selected ?? 0, size), selected === null && styles.unseen]}>
        <Tile fill={colors.primary} picture="sudoku-cell-selected" size={size} />
      </View>
    </View>
  );
}

function PlainTiles({ size, fill }: { readonly size: number; readonly fill: string }) {
  return Array.from({ length: CELLS }, (_, index) => (
    <View key={index} style={cellFrame(index, size)}>
      <Tile fill={fill} picture="sudoku-cell" size={size} />
    </View>
  ));
}

function Tile({ picture, fill, size }: { readonly picture: string; readonly fill: string; readonly size: number }) {
  return (
    <ArtImage
      contentFit="cover"
      fallback={<View style={[StyleSheet.absoluteFill, { backgroundColor: fill }]} />}
      height={size}
      transition={0}
      uri={pieceArt(picture)}
      width={size}
    />
  );
}

/** Memo: another selection changes a part of the tints. */
const Patch = memo(function Patch({
  index,
  size,
  color,
}: {
  readonly index: number;
  readonly size: number;
  readonly color: string;
}) {
  return <View style={[cellFrame(index, size), { backgroundColor: color }]} />;
});

const styles = StyleSheet.create({ unseen: { opacity: 0 } });
