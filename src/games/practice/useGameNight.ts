import { useState } from 'react';

import { getGameNight } from '@/account/accountExtras';
import type { GameNightInfo } from '@/account/accountExtrasTypes';
import { selectAuthToken } from '@/core/auth/authSlice';
import { selectHomeToday } from '@/home/homeSlice';
import { useFetchOnMount } from '@/kit/data/useFetchOnMount';
import { useAppSelector } from '@/store/hooks';

/** Tonight's Game Night; null while it is unknown. */
export function useGameNight(): GameNightInfo | null {
  const token = useAppSelector(selectAuthToken);
  const corridor = useAppSelector(selectHomeToday)?.corridor ?? null;
  const [info, setInfo] = useState<GameNightInfo | null>(null);
  useFetchOnMount(
    async (signal) => {
      const answer = token ? await getGameNight(token, corridor).catch(() => null) : null;
      if (!signal.aborted) setInfo(answer?.data ?? null);
    },
    [token, corridor],
  );
  return info;
}
