/*
 * Renders a level tag and a goal, with optional progress worked out from `current` and `target`.
 * The same count element is placed either at the end of the heading or beside a bar, depending on
 * `showBar`, so it appears at most once.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { appFonts } from '@/kit/theme/appFonts';
import { GameText } from '@/play/kit/GameText';

type Props = {
  readonly level: number;
  readonly goalLabel: string;
  /**
   * Progress is shown only when both this and a `target` above zero are given.
   */
  readonly current?: number;
  readonly target?: number;
  readonly showBar?: boolean;
  readonly accent?: string;
  readonly style?: StyleProp<ViewStyle>;
};

/** The level card: the current level, its goal and the progress toward it. */
export function LevelObjective({ level, goalLabel, current, target, showBar, accent = '#A78BFA', style }: Props) {
  // Null means no measurable progress, which also avoids dividing by zero. Otherwise the share is
  // held between 0 and 1 so that the fill stays in its track: 30 of 40 gives 0.75 and a width of
  // 75%, and 50 of 40 gives 1.
  const share =
    current !== undefined && target !== undefined && target > 0 ? Math.min(1, Math.max(0, current / target)) : null;
  // Uses the raw numbers, so a passed goal still reads 50/40 beside a full bar.
  const count = share === null ? null : <GameText style={styles.count}>{`${current}/${target}`}</GameText>;
  return (
    <View style={[styles.card, style]}>
      <View style={[styles.row, styles.heading]}>
        <GameText style={[styles.tag, { borderColor: accent, color: accent }]}>{`LEVEL ${level}`}</GameText>
        <GameText numberOfLines={1} style={styles.goal}>
          {goalLabel}
        </GameText>
        {showBar ? null : count}
      </View>
      {showBar && share !== null ? (
        <View style={styles.row}>
          <View style={styles.track}>
            <View style={[styles.fill, { backgroundColor: accent, width: `${share * 100}%` }]} />
          </View>
          {count}
        </View>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    alignSelf: 'center',
    width: 220,
    // Beside the board of a turned phone there is less room.
    maxWidth: '100%',
    gap: 7,
    paddingVertical: 8,
    paddingHorizontal: 10,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.16)',
    backgroundColor: 'rgba(26,20,56,0.5)',
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  heading: { flexWrap: 'wrap', columnGap: 6, rowGap: 2 },
  tag: {
    fontFamily: appFonts.poppins.extraBold,
    fontSize: 10,
    letterSpacing: 0.8,
    paddingVertical: 2,
    paddingHorizontal: 6,
    borderRadius: 999,
    borderWidth: 1,
  },
  // On a line of its own where it doesn't fit beside the level.
  goal: { flexGrow: 1, flexShrink: 1, fontFamily: appFonts.poppins.semiBold, fontSize: 13, color: '#EFE9FF' },
  count: { fontFamily: appFonts.poppins.extraBold, fontSize: 13, color: '#FFFFFF', fontVariant: ['tabular-nums'] },
  track: { flex: 1, height: 6, borderRadius: 3, overflow: 'hidden', backgroundColor: 'rgba(255,255,255,0.12)' },
  fill: { height: 6, borderRadius: 3 },
});
