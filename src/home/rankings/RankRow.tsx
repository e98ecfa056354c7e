/*
 * Draws one leaderboard row: place and avatar, name with badges, the metric, and a second line
 * that depends on the ranking. The caller passes the metric as finished text and the position as a
 * number, so the row neither sorts nor formats amounts. The first three positions pick a PODIUM
 * record, which changes the medal, the avatar ring and the ink of the metric together. For scorers
 * the second line names the game and a mastery title may follow the metric; for winners it counts
 * the wins.
 */
import { StyleSheet, View } from 'react-native';

import { EliteBadge } from '@/account/EliteBadge';
import type { LeaderboardEntry } from '@/home/homeTypes';
import { AppText } from '@/kit/controls/AppText';
import { IconLine } from '@/kit/controls/IconLine';
import { ListRow } from '@/kit/controls/ListRow';
import { Pill } from '@/kit/controls/Pill';
import { Row } from '@/kit/controls/Row';
import { radius, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { PlayerAvatar } from '@/messaging/PlayerAvatar';
import { PlayerName } from '@/messaging/PlayerName';
import { MasteryTitle } from '@/play/progress/MasteryTitle';
import { GameIcon } from '@/tournaments/GameIcon';
import { playerLabel } from '@/tournaments/playerLabel';

import { initialsOf, type Ranking, winsText } from './rankingTexts';

/**
 * The row trusts `position` and `metric` as given, so the caller must pass entries in ranked
 * order.
 */
type Props = {
  readonly entry: LeaderboardEntry;
  readonly ranking: Ranking;
  /** From 1. */
  readonly position: number;
  /** The score or the winnings. */
  readonly metric: string;
  /**
   * Left out by the home previews, where the player's own row is then not marked.
   */
  readonly isOwn?: boolean;
  readonly onPress: () => void;
};

/** `lightInk` stands in for the metal as text, where gold and silver can't be read on white. */
const PODIUM = [
  { medal: '🥇', color: 'rankGold', lightInk: '#8A6500' },
  { medal: '🥈', color: 'rankSilver', lightInk: '#565E6C' },
  { medal: '🥉', color: 'rankBronze', lightInk: '#94511A' },
] as const;

/** One player of a leaderboard. */
export function RankRow({ entry, ranking, position, metric, isOwn, onPress }: Props) {
  const { dark, colors } = useAppTheme();
  // Position 1 reads index 0, the gold record, and position 4 reads index 3, which is undefined
  // and leaves a plain number. Positions must start at 1, because `at` counts negative indexes
  // from the end and 0 would give bronze.
  const place = PODIUM.at(position - 1);
  const isScorer = ranking === 'scorers';
  // Zero stands for no title. It covers the winners ranking as well as a scorer whose level is
  // null, and the check for `level > 0` below then renders nothing.
  const level = isScorer ? (entry.max_level ?? 0) : 0;
  // Outside the podium both inks are undefined, so the metric gets no colour of its own and the
  // avatar ring falls back to the input border colour.
  return (
    <ListRow
      onPress={onPress}
      style={
        isOwn && [styles.own, { backgroundColor: colors.primarySurface, borderColor: colors.primarySurfaceBorder }]
      }
      leading={
        <Row>
          <AppText weight="semiBold" size={place ? 18 : 14} center tabular style={styles.position}>
            {place?.medal ?? position}
          </AppText>
          <PlayerAvatar
            uri={entry.avatar_url}
            initials={initialsOf(entry)}
            size={40}
            ring={place?.color ?? 'formInputBorder'}
          />
        </Row>
      }
      title={
        <Row gap={6}>
          <PlayerName variant="strong" size={14} numberOfLines={1}>
            {playerLabel(entry)}
            {isScorer && entry.staff ? (
              <AppText size={11} muted>
                {' · Staff'}
              </AppText>
            ) : null}
            <EliteBadge on={entry.elite} />
          </PlayerName>
          {isOwn ? <Pill label="YOU" variant="solid" size={9} /> : null}
        </Row>
      }
      trailing={
        <View style={styles.end}>
          <AppText variant="strong" weight="bold" color={dark ? place?.color : place?.lightInk} tabular>
            {metric}
          </AppText>
          {level > 0 ? <MasteryTitle level={level} size="xs" showLevel /> : null}
        </View>
      }
    >
      {isScorer ? (
        <Row gap={6}>
          <GameIcon uri={entry.game_icon_url} size={16} />
          <AppText variant="caption" muted numberOfLines={1} style={styles.game}>
            {entry.game_name || '—'}
          </AppText>
        </Row>
      ) : (
        <IconLine icon="trophy-outline">{winsText(entry)}</IconLine>
      )}
    </ListRow>
  );
}

/**
 * The minimum width gives one-digit and two-digit places the same column, so avatars line up. The
 * shrinking game name lets a long one be cut to its single line beside the icon.
 */
const styles = StyleSheet.create({
  own: { borderRadius: radius.control, borderWidth: 1 },
  position: { minWidth: 24 },
  game: { flexShrink: 1 },
  end: { alignItems: 'flex-end', gap: space.xs },
});
