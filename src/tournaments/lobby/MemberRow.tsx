import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { formatMoneyMinor } from '@/core/money/formatMoney';
import { counted } from '@/core/text/counted';
import { AppText } from '@/kit/controls/AppText';
import { cardLook } from '@/kit/controls/Card';
import { Touchable } from '@/kit/controls/Touchable';
import { radius, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { PlayerAvatar } from '@/messaging/PlayerAvatar';
import { MasteryTitle } from '@/play/progress/MasteryTitle';
import type { GroupMember } from '@/tournaments/groupTypes';
import { MemberName } from '@/tournaments/MemberName';

type Props = {
  readonly member: GroupMember;
  /** Null for a member who is out of the ranking. */
  readonly rank: number | null;
  readonly showScore: boolean;
  /** What the member would be paid if play ended now, in minor units. */
  readonly projectedAmount?: number;
  readonly projectedCurrency: string;
  readonly isYou: boolean;
  readonly onPress?: (member: GroupMember) => void;
};

const MEDALS = ['rankGold', 'rankSilver', 'rankBronze'] as const;

/** The standings are one card, of which each row is a slice. */
export const cardSides = { paddingHorizontal: space.sm, paddingBottom: 2, borderLeftWidth: 1, borderRightWidth: 1 };

// The compiler doesn't memoise the items of a list, and one live score must not redraw fifty rows.
export const MemberRow = memo(function MemberRow(props: Props) {
  const { member, rank, showScore, isYou, onPress } = props;
  const theme = useAppTheme();
  const { colors, dark } = theme;
  const medal = rank === null ? undefined : MEDALS[rank - 1];
  // Gold and silver digits can't be read on a white card; the ring still shows the medal there.
  const medalInk = dark ? medal : 'onBackground';
  const content = (
    <>
      <AppText variant="strong" weight="bold" color={medal ? medalInk : 'mutedText'} center tabular style={styles.rank}>
        {rank ?? '–'}
      </AppText>
      <PlayerAvatar
        uri={member.avatar_url}
        initials={(member.username || member.user_id).slice(0, 2).toUpperCase()}
        size={40}
        ring={medal ?? 'formInputBorder'}
      />
      <View style={styles.texts}>
        <MemberName member={member} isYou={isYou} weight="semiBold" />
        {member.fair_play_label || member.staff ? (
          <AppText variant="caption" color={member.fair_play_label ? 'errorText' : 'accent'}>
            {member.fair_play_label || 'Staff · plays for fun, never paid'}
          </AppText>
        ) : null}
        <AppText variant="caption" muted>
          {showScore ? counted(member.attempts_used, 'attempt') : 'Joined'}
        </AppText>
      </View>
      {showScore ? <Score {...props} /> : null}
    </>
  );
  const style = [styles.row, isYou && { backgroundColor: colors.primarySurface }];
  return (
    <View style={[cardSides, cardLook(theme)]}>
      {onPress ? (
        <Touchable onPress={() => onPress(member)} style={style}>
          {content}
        </Touchable>
      ) : (
        <View accessible style={style}>
          {content}
        </View>
      )}
    </View>
  );
});

function Score({ member, projectedAmount = 0, projectedCurrency }: Props) {
  const level = member.max_level ?? 0;
  return (
    <View style={styles.score}>
      <AppText variant="strong" weight="bold" tabular>
        {(member.best_score ?? 0).toLocaleString()}
      </AppText>
      {level > 0 ? <MasteryTitle level={level} size="xs" showLevel /> : null}
      {projectedAmount > 0 ? (
        // In Lexend a small tilde looks like a minus sign.
        <AppText variant="caption" family="inter" weight="semiBold" color="ctaText" tabular>
          {`~${formatMoneyMinor(projectedAmount, projectedCurrency)}`}
        </AppText>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: space.sm, padding: space.sm, borderRadius: radius.control },
  rank: { minWidth: 24 },
  texts: { flex: 1, marginLeft: space.xs },
  score: { alignItems: 'flex-end', gap: 2 },
});
