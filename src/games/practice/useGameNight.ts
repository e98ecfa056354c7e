import { useEffect, useState } from 'react';

import { type GameNightInfo, getGameNight } from '@/account/accountExtras';
import { selectAuthToken } from '@/core/auth/authSlice';
import { selectHomeToday } from '@/home/homeSlice';
import { useAppSelector } from '@/store/hooks';

/** Tonight's Game Night; null while it is unknown. */
export function useGameNight(): GameNightInfo | null {
  const token = useAppSelector(selectAuthToken);
  const corridor = useAppSelector(selectHomeToday)?.corridor ?? null;
  const [info, setInfo] = useState<GameNightInfo | null>(null);
  useEffect(() => {
    if (!token) return undefined;
    let isWanted = true;
    const keep = (answer: GameNightInfo | null) => isWanted && setInfo(answer);
    getGameNight(token, corridor).then(
      ({ data }) => keep(data),
      () => keep(null),
    );
    return () => {
      isWanted = false;
      setInfo(null);
    };
  }, [token, corridor]);
  return info;
}
