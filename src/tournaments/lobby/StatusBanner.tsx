import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Gradient } from '@/kit/controls/Gradient';
import { Icon } from '@/kit/controls/Icon';
import { Row } from '@/kit/controls/Row';
import { radius, space } from '@/kit/theme/tokens';
import { Countdown } from '@/play/kit/Countdown';
import { byStatus, type GroupSnapshot } from '@/tournaments/groupTypes';

import { lacksPlayers, seatLimit } from './lobbyRules';

type Props = {
  readonly snapshot: GroupSnapshot;
  readonly onElapsed: () => void;
};

type Badge = (typeof BADGES)[keyof typeof BADGES];

const BADGES = {
  FILLING: { label: 'Filling', gradient: 'lobbyFilling', icon: 'people-outline' },
  STARTED: { label: 'Live', gradient: 'lobbyStarted', icon: 'flash' },
  ENDED: { label: 'Awaiting results', gradient: 'lobbyEnded', icon: 'hourglass-outline' },
  SETTLED: { label: 'Settled', gradient: 'lobbySettled', icon: 'trophy-outline' },
  CANCELLED: { label: 'Cancelled — refunded', gradient: 'lobbyCancelled', icon: 'close-circle-outline' },
} as const;

/** The shade keeps white text, and the countdown's amber and red, readable on the amber of a live group. */
const COLORS = { shade: 'rgba(10, 6, 30, 0.62)', track: 'rgba(255, 255, 255, 0.22)', bar: '#FFFFFF' } as const;

export function StatusBanner({ snapshot, onElapsed }: Props) {
  const { status, member_count, fill_deadline_at, competition_ends_at } = snapshot.group;
  const badge = lacksPlayers(snapshot)
    ? { ...BADGES.CANCELLED, label: 'Not enough players' }
    : byStatus<Badge>(BADGES, status, BADGES.FILLING);
  const deadline = status === 'FILLING' ? fill_deadline_at : status === 'STARTED' ? competition_ends_at : null;
  const seats = seatLimit(snapshot);
  const filled = seats > 0 ? Math.min(1, member_count / seats) : 0;
  return (
    <Gradient colors={badge.gradient} style={styles.banner}>
      <Row justify="space-between">
        <Row aria-live="polite" style={styles.badge}>
          <Icon name={badge.icon} size={16} color="onPrimary" />
          <AppText variant="overline" size={13} weight="bold" color="onPrimary" style={styles.label}>
            {badge.label}
          </AppText>
        </Row>
        {deadline ? (
          <View style={styles.timer}>
            <AppText variant="overline" size={10} color="onPrimary">
              {status === 'FILLING' ? 'Fills in' : 'Time left'}
            </AppText>
            {/* A countdown reports its end only once, so the end of play needs another than the end of filling. */}
            <Countdown key={status} deadline={deadline} variant="lobby" onElapsed={onElapsed} />
          </View>
        ) : null}
      </Row>
      {status === 'FILLING' ? (
        <View aria-hidden style={styles.track}>
          <View style={[styles.bar, { width: `${filled * 100}%` }]} />
        </View>
      ) : null}
      {status === 'ENDED' ? (
        <AppText variant="label" weight="regular" color="onPrimary">
          Final standings are locked. We're checking the results and will pay prizes shortly — you don't need to do
          anything, and we'll notify you.
        </AppText>
      ) : null}
    </Gradient>
  );
}

const styles = StyleSheet.create({
  banner: { padding: space.lg, gap: space.md, borderRadius: radius.card },
  badge: {
    flexShrink: 1,
    paddingHorizontal: space.md,
    paddingVertical: space.sm,
    borderRadius: radius.round,
    backgroundColor: COLORS.shade,
  },
  label: { flexShrink: 1 },
  timer: {
    alignItems: 'flex-end',
    paddingHorizontal: space.md,
    paddingVertical: space.xs,
    borderRadius: radius.control,
    backgroundColor: COLORS.shade,
  },
  track: { height: 4, borderRadius: radius.round, overflow: 'hidden', backgroundColor: COLORS.track },
  bar: { height: '100%', backgroundColor: COLORS.bar },
});
