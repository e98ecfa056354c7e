/*
 * Shows the wins of all players as a paged list under period tabs. The chosen window is local
 * state and also the dependency of the paged list, so another tab starts again from page 0 and
 * drops what was still on its way for the old one. Each request runs through winsPage, which
 * reduces the answer to rows and the next page number. Pressing a row fills the one profile sheet
 * that is rendered beside the list.
 */
import { useState } from 'react';

import { homeApi } from '@/home/homeApi';
import type { LeaderboardWindow } from '@/home/homeTypes';
import { usePlayerSheet } from '@/home/usePlayerSheet';
import { Card } from '@/kit/controls/Card';
import { ChipRow } from '@/kit/controls/ChipRow';
import { Screen } from '@/kit/controls/Screen';
import { DataList } from '@/kit/data/DataList';
import { EmptyState } from '@/kit/data/EmptyState';
import { Skeleton } from '@/kit/data/Skeleton';
import { usePagedList } from '@/kit/data/usePagedList';
import { space } from '@/kit/theme/tokens';
import { UserProfileSheet } from '@/messaging/profile/UserProfileSheet';

import { winKey } from './rankingTexts';
import { WinRow } from './WinRow';

const WINDOWS = [
  { key: 'week', label: 'This week' },
  { key: 'month', label: 'This month' },
  { key: 'all', label: 'All-time' },
] as const;

export function AllWinsScreen() {
  const [window, setWindow] = useState<LeaderboardWindow>('week');
  const { showPlayer, sheet } = usePlayerSheet();
  const wins = usePagedList((page: number, token) => winsPage(token, window, page), [window], {
    first: 0,
    // Only `_id` identifies a win. A win without one gives undefined here, not a key built from
    // the player, because one player can have several wins.
    keyOf: (win) => win._id ?? undefined,
    fallback: "Couldn't load wins.",
  });
  return (
    <Screen
      title="Recent wins"
      fallbackHref="/user/home"
      toolbar={<ChipRow tabs label="Period" options={WINDOWS} value={window} onChange={setWindow} />}
    >
      <DataList
        state={wins}
        rows={wins.rows}
        keyOf={winKey}
        renderRow={(win) => (
          <Card padding={0}>
            <WinRow win={win} onOpen={showPlayer} />
          </Card>
        )}
        gap={space.sm}
        skeleton={<Skeleton count={5} height={66} gap={space.sm} />}
        empty={
          <EmptyState
            icon="trophy-outline"
            title="No wins yet"
            text="No wins in this window. Try a wider range or check back soon."
          />
        }
      />
      <UserProfileSheet {...sheet} />
    </Screen>
  );
}

async function winsPage(token: string, window: LeaderboardWindow, page: number) {
  // Counts on from the page in the answer, not from the argument: page 1 with `has_more` leads to
  // 2, and null marks the end.
  const { data } = await homeApi.fetchGlobalWins(token, window, page);
  return { rows: data.wins, next: data.has_more ? data.page + 1 : null };
}
