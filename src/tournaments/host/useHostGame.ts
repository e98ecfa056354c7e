/*
 * Loads the tournaments and the game catalogue, keeps the player's three choices, and works out on
 * each render what can be shown and hosted. The choices are stored as a tab key and two ids, and
 * are looked up again in the current data, so a refresh can't leave an outdated object selected.
 * The lookups run in a fixed order, because the tab limits the offers, the offers limit the games,
 * and the game limits the entries. Hosting opens the detail route once both a game and an entry
 * are found.
 */
import { router } from 'expo-router';
import { useState } from 'react';

import { messageOr } from '@/core/api/messageOf';
import { selectActiveWalletCurrency, selectWallets } from '@/core/money/walletSlice';
import { selectHomeGames } from '@/home/homeSlice';
import { useCatalogueLoad } from '@/home/useCatalogueLoad';
import { useAction } from '@/kit/data/useAction';
import { useLoad } from '@/kit/data/useLoad';
import { useAppSelector } from '@/store/hooks';
import { filterKeyOf } from '@/tournaments/list/listRules';
import { fetchTournaments } from '@/tournaments/tournamentsApi';
import type { Tournament } from '@/tournaments/tournamentTypes';

import { entryOptions, gameTiles, hostableFor, hostPriceText, hostTabs } from './hostRules';

export type HostGame = ReturnType<typeof useHostGame>;

export function useHostGame() {
  const list = useLoad(fetchTournaments, [], {
    fallback: messageOr("Couldn't load the games you can host."),
  });
  const games = useAppSelector(selectHomeGames);
  const catalogue = useCatalogueLoad();
  const hasNoGames = catalogue.status === 'failed';
  const currencies = usePriceCurrencies();
  const [chosenTab, setTab] = useState<string | null>(null);
  const [gameId, setGameId] = useState<string | null>(null);
  const [entryId, setEntryId] = useState<string | null>(null);

  // A choice that the current list or tab doesn't offer is kept, and only stops showing.
  const hostable = hostableFor(list.data ?? [], currencies);
  const tabs = hostTabs(hostable);
  // Until a tab is chosen, or when the chosen one is gone, the first tab counts. Without tabs this
  // is undefined, and the offers are then empty too.
  const tab = tabs.find((key) => key === chosenTab) ?? tabs[0];
  const offers = hostable.filter((tournament) => filterKeyOf(tournament) === tab);
  const tiles = gameTiles(games, offers);
  const game = tiles.find(({ _id }) => _id === gameId);
  // Without a game there are no options, so an entry can't be found without its game.
  const options = game ? entryOptions(offers, game._id) : [];
  const entry = options.find(({ _id }) => _id === entryId);

  const { run: host } = useAction(() => {
    // Either choice may have stopped showing since it was made, so both must be found in the
    // current offers before the player is moved.
    if (!game || !entry) return;
    const params = { id: entry._id, game_id: game._id, host: '1', autojoin: '1' };
    router.push({ pathname: '/user/tournaments/detail', params });
  });

  // The catalogue's status matters only once the list is ready and has offers. A ready list with
  // no offers reports 'ready' even while the catalogue is still loading.
  return {
    status: list.status === 'ready' && offers.length > 0 ? catalogue.status : list.status,
    error: list.error ?? (hasNoGames ? catalogue.error : null),
    refreshing: list.refreshing,
    // The catalogue is asked again only after it failed. Otherwise the false in the array resolves
    // at once, and only the list is fetched.
    refresh: () => Promise.all([list.refresh(), hasNoGames && catalogue.retry()]),
    retry: () => Promise.all([list.retry(), hasNoGames && catalogue.retry()]),
    hasWallet: currencies.length > 0,
    tabs,
    tab,
    tiles,
    game,
    options,
    entry,
    priceOf: (tournament: Tournament) => hostPriceText(tournament, currencies),
    // The entry is cleared because it belongs to the old tab's offers. The game id stays, so the
    // same game is still selected if the new tab offers it.
    chooseTab(key: string) {
      setTab(key);
      setEntryId(null);
    },
    // A second press on the same game clears it. The entry id is left as it is, and still counts
    // if that tournament also includes the newly chosen game.
    toggleGame: (id: string) => setGameId(id === gameId ? null : id),
    toggleEntry: (id: string) => setEntryId(id === entryId ? null : id),
    host,
  };
}

/** The currencies of the player's wallets, the active one first. */
function usePriceCurrencies(): string[] {
  const wallets = useAppSelector(selectWallets);
  const active = useAppSelector(selectActiveWalletCurrency)?.toUpperCase();
  // USD is left out, so a player whose only wallet is in USD gets an empty list and hasWallet is
  // false.
  const currencies = [...new Set(wallets.map(({ currency }) => currency))].filter((code) => code !== 'USD');
  // With GHS active, ['NGN', 'GHS'] becomes ['GHS', 'NGN']; the rest keep their order. Global pot
  // prices list their local amounts in this order.
  return currencies.sort((a, b) => Number(b === active) - Number(a === active));
}
