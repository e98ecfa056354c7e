import { useLocalSearchParams } from 'expo-router';
import { useState } from 'react';

import { rowsOf } from '@/core/api/schemas';
import { paramText } from '@/core/links/paramText';
import {
  selectActiveWalletCurrency,
  selectWallets,
  selectWalletsLoaded,
  selectWalletsSettled,
} from '@/core/money/walletSlice';
import { useScheduleWeek } from '@/home/schedule/useScheduleWeek';
import { useHold } from '@/kit/data/useHold';
import { useLoad } from '@/kit/data/useLoad';
import { useAppSelector } from '@/store/hooks';
import { heldWallets } from '@/tournaments/rowRules';
import { fetchTournaments } from '@/tournaments/tournamentsApi';
import { tournament } from '@/tournaments/tournamentTypes';

import { currencyChips, listedTournaments, type CurrencyFilter, type Format } from './listRules';

export type TournamentList = ReturnType<typeof useTournamentList>;
export type ListChoices = ReturnType<typeof useListChoices>;

const CACHE = { key: 'tournaments:list', schema: rowsOf(tournament) };

export function useTournamentList({ format, setFormat, chosenFilter, setFilter }: ListChoices) {
  const list = useLoad(fetchTournaments, [], {
    cache: CACHE,
    retry: true,
    onFocus: true,
    silentWithData: true,
    fallback: "Couldn't load tournaments.",
  });
  const schedule = useScheduleWeek();
  const held = heldWallets(useAppSelector(selectWallets)).map(({ currency }) => currency);
  const activeCurrency = useAppSelector(selectActiveWalletCurrency);
  const knowsWallets = useAppSelector(selectWalletsLoaded);
  // Until the wallets are known, the list holds games that they can't pay for. But the stored list shows because the line
  // is slow or dead, where they may take as long as the new one.
  useHold(!useAppSelector(selectWalletsSettled), list.isStored ? 'optional' : 'required');
  const [selectedDate, selectDate] = useState<string | null>(null);

  const tournaments = list.data ?? [];
  const { chips, isShown: showsChips, filter } = currencyChips(tournaments, held, chosenFilter);
  const { week } = schedule;
  const shownDay = week?.days.find(({ date }) => date === (selectedDate ?? week.today));
  const otherDay = shownDay && !shownDay.is_today ? shownDay : null;

  return {
    state: {
      ...list,
      // Another day's card takes the list's place, whatever became of the list's load.
      ...(otherDay && { status: 'ready' as const, error: null }),
      refreshing: list.refreshing || schedule.refreshing,
      refresh: () => Promise.all([list.refresh(), schedule.load()]),
    },
    cards: otherDay ? [] : listedTournaments(tournaments, format, held, filter),
    priceCurrencies: knowsWallets ? [activeCurrency, ...chips] : [],
    format,
    setFormat,
    chips: showsChips ? chips : [],
    filter,
    setFilter,
    schedule,
    shownDate: shownDay?.date ?? week?.today,
    otherDay,
    selectDate,
  };
}

/** The tab and the chip. A link presets them once for each new value of its `t` parameter. */
export function useListChoices() {
  const params = useLocalSearchParams<{ t?: string; filter?: string; format?: string }>();
  const [format, setFormat] = useState<Format>('GROUP');
  const [chosenFilter, setFilter] = useState<CurrencyFilter>(null);
  const [appliedNonce, setAppliedNonce] = useState<string>();
  const nonce = paramText(params.t);

  if (nonce && nonce !== appliedNonce) {
    setAppliedNonce(nonce);
    if (params.filter === 'GLOBAL') setFilter('GLOBAL');
    if (params.format === 'GROUP' || params.format === 'LEADERBOARD') setFormat(params.format);
  }
  return { format, setFormat, chosenFilter, setFilter };
}
