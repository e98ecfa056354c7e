/*
 * Shows a short list of the player's live or past games, with one component for both. The variant
 * picks an entry of VARIANTS, which supplies the selector, the texts, the icon and the empty view.
 * Rows come from the store, with the game of the open run moved to the front, and each opens its
 * lobby. The badge compares the number of rows shown with the service's total, and an empty list
 * goes to NoGames.
 */
import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { selectHomeMyGroups, selectHomeMyPastGames, selectHomeMyTotals } from '@/home/homeSlice';
import { useOpenRun } from '@/home/useOpenRun';
import { AppText } from '@/kit/controls/AppText';
import { Card } from '@/kit/controls/Card';
import { ListRow } from '@/kit/controls/ListRow';
import { Pill } from '@/kit/controls/Pill';
import { space } from '@/kit/theme/tokens';
import { useAppSelector } from '@/store/hooks';
import { GameIcon } from '@/tournaments/GameIcon';
import type { MyGroupRow } from '@/tournaments/rowTypes';
import { TaggedTitle } from '@/tournaments/tags/TaggedTitle';
import { openLobby, TOURNAMENTS_ROUTE } from '@/tournaments/tournamentRoutes';

import { DividedRows } from './DividedRows';
import { HomeCountBadge } from './HomeCounts';
import { KnownSection } from './KnownSection';
import { liveGameTexts, pastGameTexts } from './myGameTexts';
import { SectionFrame } from './SectionFrame';

type Props = { readonly variant: keyof typeof VARIANTS };

const MAX_ROWS = 3;
/**
 * Declared before VARIANTS, which reads it while the module loads.
 */
const SEE_ALL = { label: 'See all', onPress: () => router.push('/user/games/history') };

/**
 * The keys also index the totals in the store, so they can't be renamed here alone. The section
 * names are those that KnownSection asks the store about.
 */
const VARIANTS = {
  live: {
    section: 'my_active_groups',
    title: 'My Live Games',
    select: selectHomeMyGroups,
    textsOf: liveGameTexts,
    icon: 'game-controller-outline',
    emptyTitle: 'No live games right now',
    emptyLine: 'Join a tournament and your in-progress games show up here.',
    emptyLink: { label: 'Browse', onPress: () => router.push(TOURNAMENTS_ROUTE) },
  },
  past: {
    section: 'my_past_games',
    title: 'My Past Games',
    select: selectHomeMyPastGames,
    textsOf: pastGameTexts,
    icon: 'time-outline',
    emptyTitle: 'No past games yet',
    emptyLine: "Games you've finished will show up here.",
    emptyLink: SEE_ALL,
  },
} as const;

export function MyGamesSection({ variant }: Props) {
  const { title, select } = VARIANTS[variant];
  const openRun = useOpenRun();
  const games = useAppSelector(select);
  // The split runs over all the games before the cut to three. With A, B, C, D and E, of which D
  // is open, the rows are D, A and B; cutting first would lose D. The others keep their order.
  const isOpen = ({ group_id }: MyGroupRow) => group_id === openRun;
  // The one whose clock goes on comes first.
  const rows = [...games.filter(isOpen), ...games.filter((game) => !isOpen(game))].slice(0, MAX_ROWS);
  // A total of 7 with three rows shown puts "7" beside the title, or "7+" when capped. A total of
  // 3 shows no badge.
  const total = useAppSelector((state) => selectHomeMyTotals(state)[variant]);
  const capped = useAppSelector((state) => selectHomeMyTotals(state).capped);
  // Leaves only after every hook has run, because React needs the same hooks in the same order on
  // each render.
  if (rows.length === 0) return <NoGames variant={variant} />;
  return (
    <SectionFrame
      title={title}
      badge={<HomeCountBadge total={total} shown={rows.length} capped={capped} />}
      link={SEE_ALL}
    >
      <Card padding={0} gap={0}>
        <DividedRows>
          {rows.map((row) => (
            <GameRow key={row.group_id} row={row} isOpen={isOpen(row)} variant={variant} />
          ))}
        </DividedRows>
      </Card>
    </SectionFrame>
  );
}

/**
 * The label stands after the spread badge, so "Resume" replaces the badge's text while its other
 * props stay. The title falls back with ||, so an empty tournament name gives way to the game's
 * name too. Without winnings, the pill stands alone.
 */
function GameRow({ row, isOpen, variant }: Props & { readonly row: MyGroupRow; readonly isOpen: boolean }) {
  const { textsOf, icon } = VARIANTS[variant];
  const { line, badge, winnings } = textsOf(row);
  return (
    <ListRow
      onPress={() => openLobby(row.group_id)}
      leading={<GameIcon uri={row.game_icon_url} size={40} round fallback={icon} />}
      title={
        <TaggedTitle row={row} entry>
          {row.tournament_name || row.game_name || 'Tournament'}
        </TaggedTitle>
      }
      subtitle={line}
      trailing={
        <View style={styles.end}>
          {winnings ? (
            <AppText variant="strong" color="successText" tabular>
              {winnings}
            </AppText>
          ) : null}
          <Pill {...badge} label={isOpen ? 'Resume' : badge.label} />
        </View>
      }
    />
  );
}

/**
 * One link serves both the heading and the row itself: the live variant leads to the tournaments,
 * the past one to the history.
 */
function NoGames({ variant }: Props) {
  const { section, title, icon, emptyTitle, emptyLine, emptyLink } = VARIANTS[variant];
  return (
    <KnownSection name={section}>
      <SectionFrame title={title} link={emptyLink}>
        <Card padding={0}>
          <ListRow icon={icon} title={emptyTitle} subtitle={emptyLine} subtitleLines={2} onPress={emptyLink.onPress} />
        </Card>
      </SectionFrame>
    </KnownSection>
  );
}

const styles = StyleSheet.create({ end: { alignItems: 'flex-end', gap: space.xs } });
