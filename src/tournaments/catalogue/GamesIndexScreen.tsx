/*
 * Lists the catalogue in two tabs, one for tournament games and one for lab games. The games and
 * the refreshing flag come from the store, while useCatalogueLoad gives the state of the load and
 * the retry that a refresh calls. The tabs are chosen whenever the store has games; the load state
 * only picks what stands in for an empty list.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { isFeaturedGame, isLabGame } from '@/games/isFeaturedGame';
import { selectHomeGames, selectHomeLoading } from '@/home/homeSlice';
import type { CatalogGame } from '@/home/homeTypes';
import { useCatalogueLoad } from '@/home/useCatalogueLoad';
import { AppText } from '@/kit/controls/AppText';
import { AppTitleHeader } from '@/kit/controls/AppTitleHeader';
import { CardGrid } from '@/kit/controls/CardGrid';
import { ChipRow } from '@/kit/controls/ChipRow';
import { Screen } from '@/kit/controls/Screen';
import { EmptyState } from '@/kit/data/EmptyState';
import { Skeleton } from '@/kit/data/Skeleton';
import { space } from '@/kit/theme/tokens';
import { TopHeaderBar } from '@/shell/frame/TopHeaderBar';
import { useAppSelector } from '@/store/hooks';
import { useLaunchGame } from '@/tournaments/launch/useLaunchGame';

import { GameCard } from './GameCard';

/** Every game on offer. The list belongs to the home feed, which this screen asks for when nobody has yet. */
export function GamesIndexScreen() {
  const games = useAppSelector(selectHomeGames);
  const isLoading = useAppSelector(selectHomeLoading);
  const load = useCatalogueLoad();
  // What takes the place of an empty list, by load status. A failure puts nothing here, as Screen
  // is handed `load` itself.
  const nothing = {
    ready: <EmptyState icon="game-controller-outline" title="No games available right now." />,
    failed: null,
    loading: <Skeleton count={2} height={220} gap={space.lg} />,
  }[load.status];

  return (
    <Screen
      header={
        <>
          <TopHeaderBar />
          <AppTitleHeader title="Games" useBackButton fallbackHref="/user/home" headerStyle={styles.header} />
        </>
      }
      scroll
      refresh={{ refreshing: isLoading, refresh: load.retry }}
      load={load}
      contentStyle={styles.content}
    >
      <AppText muted>Pick a game. Practise on your own or jump into a live tournament.</AppText>
      {games.length > 0 ? <GameTabs games={games} /> : nothing}
    </Screen>
  );
}

/**
 * This is mounted only while there are games, so the chosen tab is forgotten if the list empties,
 * and 'tournament' is selected again afterwards.
 */
function GameTabs({ games }: { readonly games: readonly CatalogGame[] }) {
  const launch = useLaunchGame();
  const [tab, setTab] = useState<'tournament' | 'lab'>('tournament');
  // The two filters are independent of each other: a game that passed neither would show in no
  // tab, and one that passed both would show in two.
  const byTab = { tournament: games.filter(isFeaturedGame), lab: games.filter(isLabGame) };
  // Three games give 'Tournament (3)'; none gives plain 'Tournament' and not a zero in brackets.
  const counted = (label: string, count: number) => (count > 0 ? `${label} (${count})` : label);
  // `as const` keeps the keys as the literals 'tournament' and 'lab', which the type of the tab
  // state asks for.
  const tabs = [
    { key: 'tournament', label: counted('Tournament', byTab.tournament.length), icon: 'trophy' },
    { key: 'lab', label: counted('Game Lab', byTab.lab.length), icon: 'flask' },
  ] as const;

  // A tab without games can still be chosen and then shows a message of its own. Cards are keyed
  // by `_id`, or by the slug when that is empty.
  return (
    <>
      <ChipRow tabs options={tabs} value={tab} onChange={setTab} />
      {tab === 'lab' ? (
        <AppText size={13} muted>
          New and experimental games. Play them, tell us what you think — the best ones get promoted to tournaments.
        </AppText>
      ) : null}
      {byTab[tab].length > 0 ? (
        <CardGrid>
          {byTab[tab].map((game) => (
            <GameCard key={game._id || game.slug} game={game} onPractise={launch} />
          ))}
        </CardGrid>
      ) : tab === 'lab' ? (
        <EmptyState icon="flask-outline" title="No lab games right now." />
      ) : (
        <EmptyState icon="trophy-outline" title="No tournament games yet." />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  header: { marginTop: 0, paddingHorizontal: space.gutter },
  content: { gap: space.lg },
});
