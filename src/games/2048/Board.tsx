import { memo, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { ArtImage } from '@/play/art/ArtImage';
import { pieceArt } from '@/play/art/gameArt';
import { useAppTheme } from '@/shell/kit/useAppTheme';

import { CELLS } from './tileGrid';
import { BOARD_GAP, BOARD_INSET, cellSide } from './boardGrid';
import type { Game2048Tile } from './engine';
import { ghostsFor, NO_GHOSTS } from './ghosts';
import { SLIDE_MS, Tile } from './Tile';

type Props = {
  readonly tiles: readonly Game2048Tile[];
  /** Its side. */
  readonly size: number;
  readonly gap?: number;
};

/** The tray with its cells, and the tiles on it. */
export function Board({ tiles, size, gap = BOARD_GAP }: Props) {
  const { colors } = useAppTheme();
  const cell = cellSide(size, gap);
  const [drawn, setDrawn] = useState({ tiles, ghosts: NO_GHOSTS });
  if (drawn.tiles !== tiles) setDrawn({ tiles, ghosts: ghostsFor(drawn.tiles, tiles) });

  const { ghosts } = drawn;
  useEffect(() => {
    if (ghosts === NO_GHOSTS) return undefined;
    const timer = setTimeout(
      () => setDrawn((now) => (now.ghosts === ghosts ? { ...now, ghosts: NO_GHOSTS } : now)),
      SLIDE_MS + 40,
    );
    return () => clearTimeout(timer);
  }, [ghosts]);

  return (
    <View
      style={[styles.board, { width: size, height: size, backgroundColor: colors.gameBoardSurface, borderColor: colors.gameBoardBorder }]}
    >
      <Cells gap={gap} size={cell} />
      <View style={styles.tiles}>
        {inBirthOrder([...ghosts, ...tiles]).map((tile) => (
          <Tile cellSize={cell} gap={gap} isGhost={ghosts.includes(tile)} key={tile.id} tile={tile} />
        ))}
      </View>
    </View>
  );
}

/** Memo: they stay while the tiles move. */
const Cells = memo(function Cells({ size, gap }: { readonly size: number; readonly gap: number }) {
  const { gameCellSurface } = useAppTheme().colors;
  return (
    <View style={[styles.cells, { gap }]}>
      {CELLS.map((index) => (
        <View key={index} style={[styles.cell, { width: size, height: size, backgroundColor: gameCellSurface }]}>
          <ArtImage contentFit="cover" height={size} recyclingKey="g2048-empty" uri={pieceArt('2048-tile-empty')} width={size} />
        </View>
      ))}
    </View>
  );
});

/** The same order after every move: no view has to change its place among the others. */
function inBirthOrder(tiles: readonly Game2048Tile[]): Game2048Tile[] {
  return [...tiles].sort((a, b) => a.id.length - b.id.length || (a.id < b.id ? -1 : 1));
}

const styles = StyleSheet.create({
  board: { alignSelf: 'center', borderRadius: 18, borderWidth: 1 },
  cells: { position: 'absolute', inset: BOARD_INSET - 1, flexDirection: 'row', flexWrap: 'wrap' },
  cell: { borderRadius: 12, overflow: 'hidden' },
  tiles: { position: 'absolute', inset: BOARD_INSET - 1 },
});
