/*
 * Shows the player's joined groups as a list that can be narrowed by a tab and a search. The hook
 * owns the load and both choices; this screen passes the setters to the search field and the
 * chips, and gets back rows that are already filtered. The load state and the filtered rows go to
 * the list separately, so an empty result can be told from a load that hasn't finished.
 */
import { router } from 'expo-router';

import { ChipRow } from '@/kit/controls/ChipRow';
import { Screen } from '@/kit/controls/Screen';
import { SearchField } from '@/kit/controls/SearchField';
import { DataList } from '@/kit/data/DataList';
import { EmptyState } from '@/kit/data/EmptyState';
import { Skeleton } from '@/kit/data/Skeleton';
import { TOURNAMENTS_ROUTE } from '@/tournaments/tournamentRoutes';

import { HistoryRow } from './HistoryRow';
import { useGameHistory } from './useGameHistory';

/**
 * The keys are the hook's filter values, so a chip's key goes to `setFilter` as it is.
 */
const TABS = [
  { key: 'ALL', label: 'All' },
  { key: 'ACTIVE', label: 'Active' },
  { key: 'PAST', label: 'Past' },
] as const;

/**
 * Needs an entry for each key in `TABS`, because it is indexed with the current filter.
 */
const EMPTY_TITLES = { ALL: 'No games yet', ACTIVE: 'No active games', PAST: 'No past games yet' } as const;

/** Every group that the player has joined, live and finished. */
export function GameHistoryScreen() {
  const { groups, rows, filter, setFilter, search, setSearch } = useGameHistory();

  // A search of spaces filters nothing, so it gets the tab's own message. "Clear search" resets
  // the text alone and leaves the player on the same tab.
  const empty = search.trim() ? (
    <EmptyState
      icon="search"
      title="No matches"
      text={`Nothing matches “${search.trim()}”. Try a different search or clear it.`}
      actions={[{ label: 'Clear search', onPress: () => setSearch('') }]}
    />
  ) : (
    <EmptyState
      icon="time-outline"
      title={EMPTY_TITLES[filter]}
      text="Join a tournament and your groups — active and past — show up here."
      actions={[{ label: 'Browse tournaments', onPress: () => router.push(TOURNAMENTS_ROUTE) }]}
    />
  );

  return (
    <Screen
      title="Game history"
      fallbackHref={TOURNAMENTS_ROUTE}
      toolbar={
        <>
          <SearchField placeholder="Search by tournament, game or tier" value={search} onChangeText={setSearch} />
          <ChipRow tabs options={TABS} value={filter} onChange={setFilter} />
        </>
      }
    >
      <DataList
        state={groups}
        rows={rows}
        keyOf={(row) => row.group_id}
        renderRow={(row) => <HistoryRow row={row} />}
        skeleton={<Skeleton count={4} height={124} />}
        empty={empty}
      />
    </Screen>
  );
}
