import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { ArtImage } from '@/play/art/ArtImage';
import { pieceArt } from '@/play/art/gameArt';
import { GlossyTile } from '@/play/kit/GlossyTile';

import { blockOf } from './blocks';
import { pieceCells, pieceColor } from './engine';

type Props = {
  /** The engine's colour number, 1 to 6. */
  readonly colour: number;
  readonly row: number;
  readonly col: number;
  readonly size: number;
};

/** One block. Memoised so that adding a block to a row doesn't render the row's other blocks. */
export const Block = memo(function Block({ colour, row, col, size }: Props) {
  const { picture, color } = blockOf(colour);
  return (
    <View style={[styles.block, { left: col * size, top: row * size }]}>
      {/* A picture that was just mounted may come a frame late: the block must not blink when it settles. */}
      <View style={[styles.ground, { backgroundColor: color, borderRadius: size * 0.36 }]} />
      <ArtImage
        fallback={<GlossyTile color={color} radius={0.2} size={size} uid={picture} />}
        height={size}
        showFallbackWhileLoading={false}
        transition={0}
        uri={pieceArt(picture)}
        width={size}
      />
    </View>
  );
});

/** The four blocks of a piece, in its own box. */
export function Piece({ type, rot, size }: { readonly type: number; readonly rot: number; readonly size: number }) {
  return pieceCells(type, rot, 0, 0).map(([row, col], index) => (
    <Block col={col} colour={pieceColor(type)} key={index} row={row} size={size} />
  ));
}

const styles = StyleSheet.create({
  block: { position: 'absolute' },
  ground: { ...StyleSheet.absoluteFill, margin: 1 },
});
