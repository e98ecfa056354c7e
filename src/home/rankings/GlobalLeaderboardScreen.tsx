/*
 * Ranks players by best score or by tournament winnings, for a week, a month or all time.
 * useGlobalLeaderboard owns the request, the filters and the rows, while this screen turns them
 * into controls and a list. The active ranking selects one RANKINGS record, and that record
 * supplies the hint, the metric of each row, the user for the profile sheet and the empty text, so
 * the layout itself has no branches by ranking. Pressing a row converts its entry into a sheet
 * user and hands it to the single sheet below the list.
 */
import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { ELITE_GOLD } from '@/account/EliteBadge';
import { selectUserId } from '@/core/auth/userId';
import type { LeaderboardEntry } from '@/home/homeTypes';
import { SkeletonRows } from '@/home/sections/HomeSkeleton';
import { usePlayerSheet } from '@/home/usePlayerSheet';
import { AppText } from '@/kit/controls/AppText';
import { BackHeader } from '@/kit/controls/BackHeader';
import { Divider } from '@/kit/controls/Card';
import { ChipRow } from '@/kit/controls/ChipRow';
import { Row } from '@/kit/controls/Row';
import { Screen } from '@/kit/controls/Screen';
import { Touchable } from '@/kit/controls/Touchable';
import { DataList } from '@/kit/data/DataList';
import { EmptyState } from '@/kit/data/EmptyState';
import { radius, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { UserProfileSheet } from '@/messaging/profile/UserProfileSheet';
import { useAppSelector } from '@/store/hooks';
import { GAMES_ROUTE } from '@/tournaments/catalogue/gameRoutes';

import { formatWinnings, NO_WINNINGS, scorerToSheetUser, scoreText, topWinnerToSheetUser } from './rankingTexts';
import { RankRow } from './RankRow';
import { useGlobalLeaderboard } from './useGlobalLeaderboard';

/**
 * The keys are the two values of Ranking: they select the RANKINGS record and are written to the
 * route as `tab`.
 */
const TABS = [
  { key: 'scorers', label: 'Top Scorers', icon: 'flame' },
  { key: 'winners', label: 'Top Winners', icon: 'trophy' },
] as const;

const WINDOWS = [
  { key: 'week', label: 'This Week' },
  { key: 'month', label: 'This Month' },
  { key: 'all', label: 'All-time' },
] as const;

/**
 * Needs a word for each key in WINDOWS, because both the hint and the empty title look one up: "No
 * winners yet" with `week` becomes "No winners yet this week".
 */
const WINDOW_WORDS = { week: 'this week', month: 'this month', all: 'all-time' } as const;

/**
 * Shared by the row metric and the sheet line, so both show the same amount for a player.
 */
const winningsOf = (entry: LeaderboardEntry) => formatWinnings(entry.total_winnings_by_currency);

/**
 * What differs between the rankings. Each record must have the same fields, since the screen
 * destructures them without asking which ranking is active.
 */
const RANKINGS = {
  scorers: {
    hint: 'Your single best game score',
    metricOf: scoreText,
    sheetUserOf: scorerToSheetUser,
    empty: { icon: 'flame-outline', title: 'No scores yet', text: 'Play any game to land on the board.' },
  },
  winners: {
    hint: 'Most tournament winnings',
    metricOf: winningsOf,
    // The dash for no winnings is turned into null, which leaves the money line out of the sheet
    // instead of showing "— won". Totals of 1,250,000 in NGN and 5,000 in GHS, both in minor
    // units, give "₦12,500 +1 won".
    sheetUserOf: (entry: LeaderboardEntry) =>
      topWinnerToSheetUser(entry, winningsOf(entry) === NO_WINNINGS ? null : `${winningsOf(entry)} won`),
    empty: { icon: 'trophy-outline', title: 'No winners yet', text: 'Win a tournament to claim a spot here.' },
  },
} as const;

export function GlobalLeaderboardScreen() {
  // `rows` is the list after the Elite filter, while `board` carries the loading state of the
  // whole request, so the list can be empty although the board has loaded.
  const { board, rows, ranking, setRanking, window, setWindow, isEliteOnly, toggleEliteOnly } = useGlobalLeaderboard();
  const ownId = useAppSelector(selectUserId);
  const { showPlayer, sheet } = usePlayerSheet();
  const { hint, metricOf, sheetUserOf, empty } = RANKINGS[ranking];
  // A position is the index in the filtered rows plus one, so with the Elite filter on, the first
  // elite player gets place 1 whatever the place in the full ranking. The index also serves as key
  // when an entry has no user id. The own id must be non-empty before it is compared, or an entry
  // with an empty id would be marked as the player's own while no id is known.
  return (
    <Screen
      header={<BackHeader title="Leaderboard" fallbackHref="/user/home" />}
      toolbar={
        <>
          <Row wrap>
            <ChipRow tabs label="Ranking" options={TABS} value={ranking} onChange={setRanking} style={styles.tabs} />
            <EliteFilter isOn={isEliteOnly} onToggle={toggleEliteOnly} />
          </Row>
          <ChipRow label="Period" layout="wrap" options={WINDOWS} value={window} onChange={setWindow} />
          <AppText variant="caption" muted>{`${hint} ${WINDOW_WORDS[window]}.`}</AppText>
        </>
      }
    >
      <DataList
        state={board}
        rows={rows}
        keyOf={(entry, index) => entry.user_id || String(index)}
        renderRow={(entry, index) => (
          <>
            {index > 0 ? <Divider style={styles.divider} /> : null}
            <RankRow
              entry={entry}
              ranking={ranking}
              position={index + 1}
              metric={metricOf(entry)}
              isOwn={ownId !== '' && entry.user_id === ownId}
              onPress={() => showPlayer(sheetUserOf(entry))}
            />
          </>
        )}
        gap={0}
        skeleton={
          <View accessible role="progressbar" aria-label="Loading">
            <SkeletonRows count={8} />
          </View>
        }
        empty={
          <EmptyState
            {...empty}
            title={`${empty.title} ${WINDOW_WORDS[window]}`}
            actions={[{ label: 'Play now', onPress: () => router.push(GAMES_ROUTE) }]}
          />
        }
      />
      <UserProfileSheet {...sheet} />
    </Screen>
  );
}

function EliteFilter({ isOn, onToggle }: { readonly isOn: boolean; readonly onToggle: () => void }) {
  const { dark } = useAppTheme();
  // Gold serves as resting ink in the dark theme only. Once the filter is on, the chip itself is
  // filled with gold, so the label switches to a near-black ink in both themes.
  const restingInk = dark ? ELITE_GOLD : 'ctaText';
  return (
    <Touchable label="Elite players only" selected={isOn} onPress={onToggle} style={[styles.elite, isOn && styles.on]}>
      <AppText variant="label" weight="semiBold" color={isOn ? '#121010' : restingInk}>
        🏆 Elite
      </AppText>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  tabs: { flexGrow: 1 },
  divider: { marginHorizontal: space.md },
  elite: {
    justifyContent: 'center',
    minHeight: 40,
    paddingHorizontal: space.sm,
    borderRadius: radius.round,
    borderWidth: 1,
    borderColor: ELITE_GOLD,
  },
  on: { backgroundColor: ELITE_GOLD },
});
