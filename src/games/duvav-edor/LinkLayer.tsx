import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';

import { cellCentre } from '@/games/cellGrid';
import { useAppTheme } from '@/kit/theme/useAppTheme';

import { dotColor } from './candies';
import { colorAt } from './engine';
import { type LinkInputOptions, useLinkInput } from './useLinkInput';

/** Takes the board's touches and draws the link. Only this layer renders while the finger moves. */
export function LinkLayer(options: LinkInputOptions) {
  const { colors } = useAppTheme();
  const { link, gesture } = useLinkInput(options);
  const { grid, room } = options;
  const [first] = link.path;
  const candy = first ? colorAt(room.live(), first) : null;
  const color = candy ? dotColor(candy, colors) : colors.candyLinkPath;
  const points = link.path.map((cell) => cellCentre(grid, cell));
  return (
    <>
      {points.slice(1).map(([x, y], index) => {
        const [fromX = x, fromY = y] = points[index] ?? [];
        return <PathBar cellSize={grid.cellSize} color={color} fromX={fromX} fromY={fromY} key={index} x={x} y={y} />;
      })}
      {points.map(([x, y], index) => (
        <PathRing cellSize={grid.cellSize} color={colors.candyLinkNode} key={index} x={x} y={y} />
      ))}
      {/* A sibling of the marks, not their parent: each render of a detector sends its settings to the platform again. */}
      <GestureDetector gesture={gesture}>
        <View collapsable={false} style={StyleSheet.absoluteFill} />
      </GestureDetector>
    </>
  );
}

/** A bar has the colour of the candies under it, so it needs an edge to be seen. Old phones draw no outer shadow. */
const BAR_EDGE = { borderWidth: 2, borderColor: 'rgba(255,255,255,0.9)' };

type Mark = { readonly x: number; readonly y: number; readonly cellSize: number; readonly color: string };

/** Memoised, like the ring, so that a growing link renders only its new end. */
const PathBar = memo(function PathBar({
  fromX,
  fromY,
  x,
  y,
  cellSize,
  color,
}: Mark & { readonly fromX: number; readonly fromY: number }) {
  const thickness = Math.max(4, 0.16 * cellSize) + 2 * BAR_EDGE.borderWidth;
  const box = {
    left: Math.min(x, fromX) - thickness / 2,
    top: Math.min(y, fromY) - thickness / 2,
    width: Math.abs(x - fromX) + thickness,
    height: Math.abs(y - fromY) + thickness,
  };
  return <View style={[styles.mark, box, BAR_EDGE, { backgroundColor: color }]} />;
});

const PathRing = memo(function PathRing({ x, y, cellSize, color }: Mark) {
  const side = 1.16 * cellSize;
  const box = { left: x - side / 2, top: y - side / 2, width: side, height: side };
  return (
    <View
      style={[styles.mark, styles.ring, box, { borderWidth: Math.max(2.5, 0.07 * cellSize), borderColor: color }]}
    />
  );
});

const styles = StyleSheet.create({
  mark: { position: 'absolute', borderRadius: 999, pointerEvents: 'none' },
  ring: { backgroundColor: 'rgba(255,255,255,0.10)' },
});
