/*
 * Loads the player's groups and derives the visible rows from them on each render, so rows can't
 * drift from the tab or search.
 */
import { useLocalSearchParams } from 'expo-router';
import { useState } from 'react';

import { useLoad } from '@/kit/data/useLoad';
import { fetchMyGroups } from '@/tournaments/tournamentsApi';

import { historyFilterOf, visibleHistory } from './historyRows';

export function useGameHistory() {
  const params = useLocalSearchParams();
  const groups = useLoad(fetchMyGroups, [], { onFocus: true, fallback: "Couldn't load your game history." });
  // The route's filter only sets the first tab; later choices live in this state.
  const [filter, setFilter] = useState(() => historyFilterOf(params.filter));
  const [search, setSearch] = useState('');
  return { groups, rows: visibleHistory(groups.data ?? [], filter, search), filter, setFilter, search, setSearch };
}
