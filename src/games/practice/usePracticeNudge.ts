import { getPracticeNudge } from '@/account/accountExtras';
import type { PracticeNudgeInfo } from '@/account/accountExtrasTypes';
import { useLoad } from '@/kit/data/useLoad';

/** How this practice run compares with a real group; null while that is unknown. */
export function usePracticeNudge(gameSlug: string, score: number): PracticeNudgeInfo | null {
  const { data } = useLoad((token) => getPracticeNudge(token, gameSlug, score), [gameSlug, score], {
    enabled: gameSlug !== '' && score > 0,
  });
  return data?.nudge ?? null;
}
