import { router, useLocalSearchParams } from 'expo-router';
import { useState } from 'react';

import { messageOr } from '@/core/api/messageOf';
import { homeApi } from '@/home/homeApi';
import type { LeaderboardWindow } from '@/home/homeTypes';
import { useLoad } from '@/kit/data/useLoad';

import type { Ranking } from './rankingTexts';

/** One request for each window brings both rankings; the tab and the Elite filter only choose among its rows. */
export function useGlobalLeaderboard() {
  // The screen stays mounted between visits, so the route holds the tab: each link opens the one that it names.
  const ranking: Ranking = useLocalSearchParams().tab === 'winners' ? 'winners' : 'scorers';
  const [window, setWindow] = useState<LeaderboardWindow>('week');
  const [isEliteOnly, setEliteOnly] = useState(false);
  const board = useLoad((token) => homeApi.fetchGlobalLeaderboard(token, window), [window], {
    fallback: messageOr('Failed to load the leaderboard. Pull to retry.'),
  });
  const entries = (ranking === 'winners' ? board.data?.top_winners : board.data?.top_scorers) ?? [];
  return {
    board,
    rows: isEliteOnly ? entries.filter(({ elite }) => elite) : entries,
    ranking,
    setRanking: (tab: Ranking) => router.setParams({ tab }),
    window,
    setWindow,
    isEliteOnly,
    toggleEliteOnly: () => setEliteOnly(!isEliteOnly),
  };
}
