/*
 * Draws the level's goal and the previews of the held and the next piece. `WellHeader` selects
 * four values from the room's state, turns the run's line total into progress within the level,
 * and places one goal element either over the previews or between them. `PiecePreview` draws a
 * frame that stays the same size with or without a piece, so the layout doesn't jump when a piece
 * is held.
 */
import { StyleSheet, View } from 'react-native';
import { shallowEqual } from 'react-redux';

import { AppText } from '@/kit/controls/AppText';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { useBoard } from '@/play/attempt/useGameRoom';
import { LevelObjective } from '@/play/progress/LevelObjective';
import { MasteryTitle } from '@/play/progress/MasteryTitle';

import { Piece } from './Block';
import { linesIntoLevel, pieceCells } from './engine';
import type { WellRoom } from './wellMoves';

type Props = {
  readonly room: WellRoom;
  /** The side of a block in the previews. */
  readonly cell: number;
  /** Beside the well: the previews stand under the level. */
  readonly isStacked: boolean;
};

/** The level and its goal, between the held piece and the next one. */
export function WellHeader({ room, cell, isStacked }: Props) {
  const { gem4 } = useAppTheme().colors;
  // The selector builds a new object each time, so `shallowEqual` compares its four fields.
  // Without it, a tick that only moves the piece would count as a change.
  const { level, lines, held, next } = useBoard(
    room,
    (state) => ({ level: state.level, lines: state.lines, held: state.hold, next: state.queue[0] ?? null }),
    shallowEqual,
  );
  // `lines` counts the whole run, while the bar needs the part within this level: 11 lines at
  // level 2 give 6 of 7.
  const { done, quota } = linesIntoLevel(lines, level);
  const goal = (
    <View style={styles.goal}>
      <LevelObjective accent={gem4} current={done} goalLabel="Clear lines" level={level} showBar target={quota} />
      <MasteryTitle level={level} style={styles.title} />
    </View>
  );
  return (
    <View style={styles.header}>
      {isStacked ? goal : null}
      <View style={[styles.previews, isStacked && styles.close]}>
        <PiecePreview cell={cell} label="Hold" type={held} />
        {isStacked ? null : goal}
        <PiecePreview cell={cell} label="Next" type={next} />
      </View>
    </View>
  );
}

function PiecePreview({
  label,
  type,
  cell,
}: {
  readonly label: string;
  readonly type: number | null;
  readonly cell: number;
}) {
  const { colors } = useAppTheme();
  // Pairs of row and column. `middle` gives NaN for an empty list, so it is called only when there
  // is a piece.
  const cells = type === null ? [] : pieceCells(type, 0, 0, 0);
  // The piece's own middle, not that of its box.
  const middle = (axis: 0 | 1) =>
    (Math.min(...cells.map((at) => at[axis])) + Math.max(...cells.map((at) => at[axis])) + 1) / 2;
  // The box is 4 by 2.2 cells, so its centre is at column 2, row 1.1. A piece in columns 0 to 3
  // has its middle at (0 + 3 + 1) / 2 = 2 and isn't moved sideways.
  return (
    <View style={[styles.preview, { backgroundColor: colors.gameWellSurface, borderColor: colors.gameWellBorder }]}>
      <AppText family="poppins" muted size={11} style={styles.label} weight="semiBold">
        {label}
      </AppText>
      <View style={{ width: 4 * cell, height: 2.2 * cell }}>
        {type === null ? null : (
          <View style={{ left: (2 - middle(1)) * cell, top: (1.1 - middle(0)) * cell }}>
            <Piece rot={0} size={cell} type={type} />
          </View>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  header: { gap: 12, paddingHorizontal: 6, paddingBottom: 4 },
  goal: { alignItems: 'center' },
  // Overlaps the card's lower edge to leave more height for the well.
  title: { alignSelf: 'center', marginTop: -12 },
  previews: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    justifyContent: 'space-between',
    alignSelf: 'center',
    width: '100%',
    maxWidth: 520,
  },
  close: { justifyContent: 'center', gap: 16 },
  preview: {
    alignItems: 'center',
    gap: 3,
    paddingHorizontal: 6,
    paddingTop: 4,
    paddingBottom: 7,
    borderWidth: 1,
    borderRadius: 14,
  },
  label: { letterSpacing: 1 },
});
