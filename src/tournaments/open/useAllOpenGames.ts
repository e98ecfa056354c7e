import { useEffect, useState } from 'react';

import { getPreference, setPreference } from '@/core/device/preferences';
import { selectWallets } from '@/core/money/walletSlice';
import { useLoad } from '@/kit/data/useLoad';
import { useAppSelector } from '@/store/hooks';
import { heldWallets, kindOf, visibleToWallets } from '@/tournaments/rowRules';
import type { GameKind, OpenBoardRow, OpenGroupRow } from '@/tournaments/rowTypes';
import { fetchAllOpenGroups } from '@/tournaments/tournamentsApi';

export type OpenGamesTab = 'groups' | 'boards';
export type KindFilter = (typeof KIND_FILTERS)[number]['key'];

const ALL_OPEN_GAMES_POLL_MS = 12_000;
const FILTER_PREFERENCE = 'all_open_games_kind_filter';

export const KIND_FILTERS = [
  { key: 'all', label: 'All' },
  { key: 'daily_pot', label: 'Daily pot' },
  { key: 'game_night', label: 'Game Night' },
  { key: 'lunch_pot', label: 'Lunch' },
  { key: 'free', label: 'Free' },
  { key: 'quick', label: 'Quick' },
  { key: 'hosted', label: 'Hosted' },
] as const;

const KINDS: Readonly<Record<Exclude<KindFilter, 'all'>, readonly (GameKind | null)[]>> = {
  daily_pot: ['daily_pot'],
  game_night: ['game_night', 'warmup'],
  lunch_pot: ['lunch_pot'],
  free: ['free_daily', 'warmup'],
  quick: ['quick'],
  hosted: ['hosted', 'private'],
};

export function useAllOpenGames() {
  const open = useLoad(fetchAllOpenGroups, [], {
    pollMs: ALL_OPEN_GAMES_POLL_MS,
    fallback: "Couldn't load open games.",
  });
  const held = new Set(heldWallets(useAppSelector(selectWallets)).map(({ currency }) => currency));
  const [kindFilter, chooseKind] = useKindFilter();
  const [chosenTab, chooseTab] = useState<OpenGamesTab | null>(null);

  const groups = visibleRows(open.data?.groups ?? [], held, kindFilter);
  const boards = visibleRows(open.data?.leaderboards ?? [], held, kindFilter);
  // Until the player picks a tab, the screen shows one that has rows.
  const tab = chosenTab ?? (groups.length === 0 && boards.length > 0 ? 'boards' : 'groups');
  return { open, groups, boards, tab, chooseTab, kindFilter, chooseKind };
}

function visibleRows<Row extends OpenGroupRow | OpenBoardRow>(
  rows: readonly Row[],
  held: ReadonlySet<string>,
  filter: KindFilter,
): Row[] {
  return visibleToWallets(rows, held).filter((row) => filter === 'all' || KINDS[filter].includes(kindOf(row)));
}

/** The filter is remembered on the device. A stored one that arrives late never undoes a press. */
function useKindFilter(): [KindFilter, (filter: KindFilter) => void] {
  const [stored, setStored] = useState<string | null>(null);
  const [pressed, setPressed] = useState<KindFilter | null>(null);
  useEffect(() => void getPreference(FILTER_PREFERENCE).then(setStored), []);

  function choose(filter: KindFilter) {
    setPressed(filter);
    void setPreference(FILTER_PREFERENCE, filter);
  }

  return [pressed ?? KIND_FILTERS.find(({ key }) => key === stored)?.key ?? 'all', choose];
}
