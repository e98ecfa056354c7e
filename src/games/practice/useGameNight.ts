/*
 * Loads Game Night for the corridor found in the store's home data, with that corridor as the
 * load's dependency; it may be undefined at first.
 */
import { getGameNight } from '@/account/accountExtras';
import type { GameNightInfo } from '@/account/accountExtrasTypes';
import { selectHomeToday } from '@/home/homeSlice';
import { useLoad } from '@/kit/data/useLoad';
import { useAppSelector } from '@/store/hooks';

/** Tonight's Game Night; null while it is unknown. */
export function useGameNight(): GameNightInfo | null {
  const corridor = useAppSelector(selectHomeToday)?.corridor;
  return useLoad((token) => getGameNight(token, corridor), [corridor]).data ?? null;
}
