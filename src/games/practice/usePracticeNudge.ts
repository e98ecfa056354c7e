import { useState } from 'react';

import { getPracticeNudge } from '@/account/accountExtras';
import type { PracticeNudgeInfo } from '@/account/accountExtrasTypes';
import { selectAuthToken } from '@/core/auth/authSlice';
import { useFetchOnMount } from '@/kit/data/useFetchOnMount';
import { useAppSelector } from '@/store/hooks';

/** How this practice run compares with a real group; null while that is unknown. */
export function usePracticeNudge(gameSlug: string, score: number): PracticeNudgeInfo | null {
  const token = useAppSelector(selectAuthToken);
  const [nudge, setNudge] = useState<PracticeNudgeInfo | null>(null);
  useFetchOnMount(
    async (signal) => {
      const isAsked = token && gameSlug && score > 0;
      const answer = isAsked ? await getPracticeNudge(token, gameSlug, score).catch(() => null) : null;
      if (!signal.aborted) setNudge(answer?.data.nudge ?? null);
    },
    [token, gameSlug, score],
  );
  return nudge;
}
