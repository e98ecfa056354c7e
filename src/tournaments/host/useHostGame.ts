import { router } from 'expo-router';
import { useEffect, useState } from 'react';

import { messageOr } from '@/core/api/messageOf';
import { ProcessStatusEnum } from '@/core/enums';
import { selectActiveWalletCurrency, selectWallets } from '@/core/money/walletSlice';
import { fetchHome, selectHomeError, selectHomeGames, selectHomeStatus } from '@/home/homeSlice';
import { useLoad } from '@/kit/data/useLoad';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { filterKeyOf } from '@/tournaments/list/listRules';
import { fetchTournaments } from '@/tournaments/tournamentsApi';
import type { Tournament } from '@/tournaments/tournamentTypes';

import { entryOptions, gameTiles, hostableFor, hostPriceText, hostTabs } from './hostRules';

export type HostGame = ReturnType<typeof useHostGame>;

export function useHostGame() {
  const list = useLoad(fetchTournaments, [], {
    fallback: messageOr("Couldn't load the games you can host."),
  });
  const catalogue = useCatalogue();
  const currencies = usePriceCurrencies();
  const [chosenTab, setTab] = useState<string | null>(null);
  const [gameId, setGameId] = useState<string | null>(null);
  const [entryId, setEntryId] = useState<string | null>(null);

  // A choice that the current list or tab doesn't offer is kept, and only stops showing.
  const hostable = hostableFor(list.data ?? [], currencies);
  const tabs = hostTabs(hostable);
  const tab = tabs.find((key) => key === chosenTab) ?? tabs[0];
  const offers = hostable.filter((tournament) => filterKeyOf(tournament) === tab);
  const tiles = gameTiles(catalogue.games, offers);
  const game = tiles.find(({ _id }) => _id === gameId);
  const options = game ? entryOptions(offers, game._id) : [];
  const entry = options.find(({ _id }) => _id === entryId);

  return {
    status: list.status === 'ready' && offers.length > 0 ? catalogue.status : list.status,
    error: list.error ?? catalogue.error,
    refreshing: list.refreshing,
    refresh: () => Promise.all([list.refresh(), catalogue.loadIfEmpty()]),
    retry: () => Promise.all([list.retry(), catalogue.loadIfEmpty()]),
    hasWallet: currencies.length > 0,
    tabs,
    tab,
    tiles,
    game,
    options,
    entry,
    priceOf: (tournament: Tournament) => hostPriceText(tournament, currencies),
    chooseTab(key: string) {
      setTab(key);
      setEntryId(null);
    },
    toggleGame: (id: string) => setGameId(id === gameId ? null : id),
    toggleEntry: (id: string) => setEntryId(id === entryId ? null : id),
    host() {
      if (!game || !entry) return;
      const params = { id: entry._id, game_id: game._id, host: '1', autojoin: '1' };
      router.push({ pathname: '/user/tournaments/detail', params });
    },
  };
}

/** The games come with the home feed, which a link to this screen may not have loaded yet. */
function useCatalogue() {
  const dispatch = useAppDispatch();
  const games = useAppSelector(selectHomeGames);
  const homeStatus = useAppSelector(selectHomeStatus);
  const homeError = useAppSelector(selectHomeError);
  const isEmpty = games.length === 0;

  useEffect(() => {
    if (isEmpty) void dispatch(fetchHome());
  }, [isEmpty, dispatch]);

  const isLoading = isEmpty && (homeStatus === ProcessStatusEnum.IDLE || homeStatus === ProcessStatusEnum.PROCESSING);
  const error = isEmpty && !isLoading ? homeError : null;
  return {
    games,
    error,
    status: isLoading ? ('loading' as const) : error ? ('failed' as const) : ('ready' as const),
    loadIfEmpty: () => (isEmpty ? dispatch(fetchHome()) : undefined),
  };
}

/** The currencies of the player's wallets, the active one first. */
function usePriceCurrencies(): string[] {
  const wallets = useAppSelector(selectWallets);
  const active = useAppSelector(selectActiveWalletCurrency)?.toUpperCase();
  const currencies = [...new Set(wallets.map(({ currency }) => currency))].filter((code) => code !== 'USD');
  return currencies.sort((a, b) => Number(b === active) - Number(a === active));
}
