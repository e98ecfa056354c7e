import { useEffect, useState } from 'react';

import { getPracticeNudge, type PracticeNudgeInfo } from '@/account/accountExtras';
import { selectAuthToken } from '@/core/auth/authSlice';
import { useAppSelector } from '@/store/hooks';

/** How this practice run compares with a real group; null while that is unknown. */
export function usePracticeNudge(gameSlug: string, score: number): PracticeNudgeInfo | null {
  const token = useAppSelector(selectAuthToken);
  const [nudge, setNudge] = useState<PracticeNudgeInfo | null>(null);
  useEffect(() => {
    if (!token || !gameSlug || !(score > 0)) return undefined;
    let isWanted = true;
    const keep = (answer: PracticeNudgeInfo | null) => isWanted && setNudge(answer);
    getPracticeNudge(token, gameSlug, score).then(
      ({ data }) => keep(data.nudge ?? null),
      () => keep(null),
    );
    return () => {
      isWanted = false;
      setNudge(null);
    };
  }, [token, gameSlug, score]);
  return nudge;
}
