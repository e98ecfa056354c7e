/*
 * Shows the level's title with the king under it, or beside it in a low window. His pose comes
 * from the mood passed in and, while that is idle, from the number of moves left.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { type Room, useBoard } from '@/play/attempt/useGameRoom';
import { GameMascot } from '@/play/kit/GameMascot';
import { MasteryTitle } from '@/play/progress/MasteryTitle';

import { DoruZez } from './DoruZez';
import type { GemTumbleState } from './engine';
import { LOW_MOVES } from './tokens';
import type { KingMood } from './useKingMood';

type Props = { readonly room: Room<GemTumbleState>; readonly mood: KingMood };

/** Below this height the king is smaller and stands beside the title, which leaves the board its full width. */
const SHORT_WINDOW = 740;

export function KingHeader({ room, mood }: Props) {
  const { width, height } = useWindowDimensions();
  const level = useBoard(room, (state) => state.level + 1);
  // A finished run doesn't count as worrying; without `isOver` he would stay worried after the
  // last move.
  const isWorried = useBoard(room, (state) => !state.isOver && state.movesLeft <= LOW_MOVES);
  // A mood other than idle wins, so it is seen even with few moves left.
  const pose = mood === 'idle' && isWorried ? 'worried' : mood;
  const isShort = height < SHORT_WINDOW;
  // In a tall window the king takes 22 percent of the width, from 70.4 up to 88 points: a width of
  // 390 gives 85.8, and from 400 on the limit holds.
  const size = isShort ? 56 : Math.min(88, 0.22 * Math.max(320, width));
  return (
    <View pointerEvents="none" style={[styles.header, isShort && styles.row]}>
      <MasteryTitle level={level} style={styles.title} />
      <GameMascot fallback={<DoruZez pose={pose} size={size} />} pose={`doruzez-${pose}`} size={size} />
    </View>
  );
}

const styles = StyleSheet.create({
  header: { alignItems: 'center', justifyContent: 'center', gap: 10, paddingTop: 10 },
  row: { flexDirection: 'row', paddingTop: 4 },
  title: { alignSelf: 'center' },
});
