import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';

import { useAppTheme } from '@/kit/theme/useAppTheme';
import { ArtImage } from '@/play/art/ArtImage';
import { pieceArt } from '@/play/art/gameArt';

import { cellTints, type Tint } from './cellTints';
import { CELLS, colOf, GRID, rowOf } from './engine';
import { cellFrame } from './gridLayout';

type Props = { readonly size: number; readonly board: readonly number[]; readonly selected: number | null };

/**
 * The three layers under the digits: the tiles, which never change; their tints; and the lit tile of the selection,
 * which only moves. A tap therefore loads no picture.
 */
export function Tiles({ size, board, selected }: Props) {
  const { colors } = useAppTheme();
  return (
    <View pointerEvents="none" style={StyleSheet.absoluteFill}>
      <PlainTiles fill={colors.cardSurfaceStrong} size={size} />
      <Tints board={board} selected={selected} size={size} />
      <View style={[cellFrame(selected ?? 0, size), selected === null && styles.unseen]}>
        <Tile fill={colors.primary} picture="sudoku-cell-selected" size={size} />
      </View>
    </View>
  );
}

/** One path for each tint: with a view for each cell, every tap would mount or change some thirty of them. */
function Tints({ size, board, selected }: Props) {
  const { colors } = useAppTheme();
  const tints = cellTints(board, selected);
  const squares = (tint: Tint) =>
    tints.map((other, cell) => (other === tint ? `M${colOf(cell)} ${rowOf(cell)}h1v1h-1z` : '')).join('');
  return (
    <Svg height={GRID * size} style={StyleSheet.absoluteFill} viewBox={`0 0 ${GRID} ${GRID}`} width={GRID * size}>
      <Path d={squares('box')} fill={colors.accentBlue} fillOpacity={0.1} />
      <Path d={squares('peer')} fill={colors.primary} fillOpacity={0.16} />
      <Path d={squares('twin')} fill={colors.cta} fillOpacity={0.3} />
    </Svg>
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

const styles = StyleSheet.create({ unseen: { opacity: 0 } });
