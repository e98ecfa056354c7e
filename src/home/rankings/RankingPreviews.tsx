/*
 * Puts short versions of the two leaderboards on the home page. Both exported components render
 * the same RankingPreview and differ only in the PREVIEWS record that their ranking selects, which
 * names the store selector, the texts and the link targets. The entries come from the home slice
 * and no request is made here. With entries, the section shows ranked rows and a profile sheet;
 * without, it shows an empty section with a suggested action.
 */
import { router } from 'expo-router';
import { StyleSheet } from 'react-native';

import { selectHomeLeaderboard, selectHomeTopScorers } from '@/home/homeSlice';
import type { LeaderboardEntry } from '@/home/homeTypes';
import { DarkCard } from '@/home/sections/DarkCard';
import { DividedRows } from '@/home/sections/DividedRows';
import { HomeSectionEmpty } from '@/home/sections/HomeSectionEmpty';
import { KnownSection } from '@/home/sections/KnownSection';
import { SectionFrame } from '@/home/sections/SectionFrame';
import { TextLink } from '@/home/sections/TextLink';
import { usePlayerSheet } from '@/home/usePlayerSheet';
import { Pill } from '@/kit/controls/Pill';
import { MIN_TOUCH } from '@/kit/theme/tokens';
import { UserProfileSheet } from '@/messaging/profile/UserProfileSheet';
import { useAppSelector } from '@/store/hooks';
import { GAMES_ROUTE } from '@/tournaments/catalogue/gameRoutes';

import { formatTopEarnings, type Ranking, scorerToSheetUser, scoreText, topWinnerToSheetUser } from './rankingTexts';
import { RankRow } from './RankRow';

/**
 * Equal to the number of medals in RankRow, so each previewed row gets one.
 */
const MAX_ROWS = 3;

/**
 * The leaderboard reads `tab` from the route and opens the winners only for this exact value.
 */
const openWinners = () => router.push('/user/leaderboard?tab=winners');
/**
 * Shows the largest currency total alone, without the "+1" for further currencies that the full
 * leaderboard adds.
 */
const earningsOf = (entry: LeaderboardEntry) => formatTopEarnings(entry.total_winnings_by_currency);

/**
 * Both records need the same fields apart from `empty`, which is spread into HomeSectionEmpty and
 * may carry its own link label.
 */
const PREVIEWS = {
  winners: {
    section: 'leaderboard',
    title: 'Top Winners',
    icon: 'trophy-outline',
    select: selectHomeLeaderboard,
    openAll: openWinners,
    metricOf: earningsOf,
    // Has no case for missing winnings, so a player without any reads "Top winnings —" in the
    // sheet.
    sheetUserOf: (entry: LeaderboardEntry) => topWinnerToSheetUser(entry, `Top winnings ${earningsOf(entry)}`),
    empty: { message: 'No winners yet this week. Win a tournament to claim a spot.', onSeeAllPress: openWinners },
  },
  scorers: {
    section: 'top_scorers',
    title: 'Top Scorers',
    icon: 'flame-outline',
    select: selectHomeTopScorers,
    // No `tab` is needed, since the leaderboard falls back to the scorers when the route names
    // none.
    openAll: () => router.push('/user/leaderboard'),
    metricOf: scoreText,
    sheetUserOf: scorerToSheetUser,
    empty: {
      message: 'No scores yet this week. Play any game to land on the board.',
      seeAllLabel: 'Play now',
      // The empty scorers section leads to the games rather than to the leaderboard, in line with
      // its "Play now" label.
      onSeeAllPress: () => router.push(GAMES_ROUTE),
    },
  },
} as const;

export function LeaderboardPreview() {
  return <RankingPreview ranking="winners" />;
}

export function TopScorersPreview() {
  return <RankingPreview ranking="scorers" />;
}

function RankingPreview({ ranking }: { readonly ranking: Ranking }) {
  const { section, title, icon, select, openAll, metricOf, sheetUserOf, empty } = PREVIEWS[ranking];
  // The cut keeps the order of the store, and the index below becomes the place, so the entries
  // must arrive already ranked.
  const entries = useAppSelector(select).slice(0, MAX_ROWS);
  const { showPlayer, sheet } = usePlayerSheet();
  // This return has to stay below the hooks: entries can arrive after the first render, and React
  // needs the same hooks in the same order each time.
  if (entries.length === 0) {
    return (
      <KnownSection name={section}>
        <HomeSectionEmpty title={title} iconName={icon} {...empty} />
      </KnownSection>
    );
  }
  // A missing user id makes the index the key. The sheet sits outside the frame as a sibling, so
  // one sheet serves all the rows.
  return (
    <>
      <SectionFrame title={title} badge={<Pill label="This Week" />} link={{ label: 'See all', onPress: openAll }}>
        <DarkCard colors="leaderboardCard" padding={0} gap={0}>
          <DividedRows>
            {entries.map((entry, index) => (
              <RankRow
                key={entry.user_id || index}
                entry={entry}
                ranking={ranking}
                position={index + 1}
                metric={metricOf(entry)}
                onPress={() => showPlayer(sheetUserOf(entry))}
              />
            ))}
            <TextLink text="View full leaderboard" icon={icon} chevron onPress={openAll} style={styles.footer} />
          </DividedRows>
        </DarkCard>
      </SectionFrame>
      <UserProfileSheet {...sheet} />
    </>
  );
}

const styles = StyleSheet.create({ footer: { alignSelf: 'stretch', justifyContent: 'center', minHeight: MIN_TOUCH } });
