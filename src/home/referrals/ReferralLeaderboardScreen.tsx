/*
 * Shows the player's daily streak above a ranking of referrers, both filled from one combined
 * load. Either half can be missing, and the page is still drawn with the other. A closed referral
 * programme is treated as a normal state: the title and the fallback route change, and no error
 * comes from it.
 */
import { StyleSheet } from 'react-native';

import type { DailyStreak, ReferralLeaderboard } from '@/account/accountExtrasTypes';
import { counted } from '@/core/text/counted';
import { AppText } from '@/kit/controls/AppText';
import { Card } from '@/kit/controls/Card';
import { IconBadge } from '@/kit/controls/IconBadge';
import { Row } from '@/kit/controls/Row';
import { Screen } from '@/kit/controls/Screen';
import { SectionHeader } from '@/kit/controls/SectionHeader';
import { Skeleton } from '@/kit/data/Skeleton';
import { useLoad } from '@/kit/data/useLoad';
import { space } from '@/kit/theme/tokens';
import { PlayerName } from '@/messaging/PlayerName';

import { loadReferralStanding } from './loadReferralStanding';

/** The daily streak and, while the referral programme is open, the top referrers. */
export function ReferralLeaderboardScreen() {
  // loadReferralStanding also calls touchStreak, so a reload on focus or by refresh sends a streak
  // visit as well as reading the board.
  const standing = useLoad(loadReferralStanding, [], { onFocus: true });
  const { data, refreshing } = standing;
  // The status is failed only when both halves are missing and there is an error. If the board
  // fails on the network but the streak arrives, the status is ready and the error is passed along
  // with it. During a refresh the error is held back as null, so an old message does not stand
  // beside a new attempt.
  return (
    <Screen
      scroll
      title={data?.isOff ? 'Your daily streak' : 'Referral leaderboard'}
      fallbackHref={data?.isOff ? '/user/account' : '/user/refer'}
      refresh={standing}
      load={{
        status: data && (data.streak || data.board || !data.error) ? 'ready' : data ? 'failed' : 'loading',
        error: refreshing ? null : (data?.error ?? null),
        retry: standing.refresh,
      }}
    >
      {data ? null : <Skeleton />}
      {data?.streak ? <StreakCard {...data.streak} /> : null}
      {/* After a failed load, "nobody has referred anyone" would be a false claim. */}
      {data?.board ? <TopReferrers {...data.board} /> : null}
    </Screen>
  );
}

/**
 * A granted token replaces the line about the best run with the news of a free entry. The balance
 * below is printed in both cases, zero included.
 */
function StreakCard({ current, longest, tokens, token_granted }: DailyStreak) {
  return (
    <Card tint="cta">
      <Row gap={space.md}>
        <IconBadge icon="flame" color="cta" size={44} round />
        <AppText variant="title" size={20} header>{`${counted(current, 'day')} in a row`}</AppText>
      </Row>
      <AppText>
        {token_granted
          ? 'Nice run — you have earned a free tournament entry.'
          : `Your best is ${counted(longest, 'day')}. Keep opening the app daily to earn a free entry.`}
      </AppText>
      <AppText variant="caption">
        {`Free entries: ${tokens}. They pay for a tournament entry — they are not cash and cannot be withdrawn.`}
      </AppText>
    </Card>
  );
}

/**
 * The closing line is dropped only when there are rows and the player has a rank. Without rows it
 * invites the player to be first; with one row and no rank it reads "You are not in the top 1
 * yet".
 */
function TopReferrers({ rows, your_rank }: ReferralLeaderboard) {
  return (
    <>
      <SectionHeader title="Top referrers" />
      {rows.map(({ rank, name, referrals, is_you }, index) => (
        <Card key={index} tint={is_you ? 'primary' : undefined} gap={space.md} style={styles.row}>
          <AppText weight="bold" color="accent" tabular style={styles.rank}>
            {rank}
          </AppText>
          <PlayerName variant="strong" numberOfLines={1} style={styles.name}>
            {is_you ? `${name} · you` : name}
          </PlayerName>
          <AppText variant="strong" tabular>
            {referrals}
          </AppText>
        </Card>
      ))}
      {rows.length > 0 && your_rank ? null : (
        <AppText size={13} muted>
          {rows.length === 0
            ? 'Nobody has referred anyone yet. Share your link and you will be first.'
            : `You are not in the top ${rows.length} yet. Every friend who joins and plays moves you up.`}
        </AppText>
      )}
    </>
  );
}

/**
 * The minimum width gives narrow ranks a common column, and the name takes the remaining space,
 * which pushes the referral counts to the right edge.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  rank: { minWidth: 20 },
  name: { flex: 1 },
});
