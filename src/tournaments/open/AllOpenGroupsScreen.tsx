import { router } from 'expo-router';

import { usePrizeGuide } from '@/home/prizes/usePrizeGuide';
import { AppText } from '@/kit/controls/AppText';
import { BackHeader } from '@/kit/controls/BackHeader';
import { ChipRow } from '@/kit/controls/ChipRow';
import { Screen } from '@/kit/controls/Screen';
import { DataList } from '@/kit/data/DataList';
import { EmptyState } from '@/kit/data/EmptyState';
import type { OpenBoardRow, OpenGroupRow } from '@/tournaments/rowTypes';
import { TOURNAMENTS_ROUTE } from '@/tournaments/tournamentRoutes';

import { OpenGameRow } from './OpenGameRow';
import { OpenRowsSkeleton } from './OpenRow';
import { KIND_FILTERS, useAllOpenGames, type KindFilter, type OpenGamesTab } from './useAllOpenGames';

const SECTIONS = {
  groups: {
    heading: 'Groups open to join',
    intro:
      "Today's quick games and groups hosted by players. A game starts at 2 players and keeps taking players until joining closes.",
    none: 'No groups open right now',
  },
  boards: {
    heading: 'Live leaderboards',
    intro: 'Leaderboards running now. Your best score counts, and the top places share the pot.',
    none: 'No leaderboards running right now',
  },
} as const;

/** Every game that a player can walk into right now, across all tournaments. */
export function AllOpenGroupsScreen() {
  const { open, groups, boards, tab, chooseTab, kindFilter, chooseKind } = useAllOpenGames();
  const tiers = usePrizeGuide().guide?.tiers;
  const rows: readonly (OpenGroupRow | OpenBoardRow)[] = tab === 'groups' ? groups : boards;
  const counted = (label: string, count: number) => (open.status === 'ready' ? `${label} · ${count}` : label);
  const tabs = [
    { key: 'groups', label: counted('Groups', groups.length) },
    { key: 'boards', label: counted('Leaderboards', boards.length) },
  ] as const;

  return (
    <Screen
      header={<BackHeader title="All open games" fallbackHref={TOURNAMENTS_ROUTE} />}
      toolbar={
        <>
          <ChipRow tabs options={tabs} value={tab} onChange={chooseTab} />
          <ChipRow label="Kind of game" options={KIND_FILTERS} value={kindFilter} onChange={chooseKind} />
        </>
      }
    >
      <DataList
        state={open}
        rows={rows}
        keyOf={(row, index) =>
          'group_id' in row ? `g:${row.group_id}` : `b:${row.tournament_id}:${row.game_id}:${index}`
        }
        renderRow={(row) => <OpenGameRow row={row} tiers={tiers} />}
        header={
          rows.length > 0 ? (
            <>
              <AppText size={13} muted>
                {SECTIONS[tab].intro}
              </AppText>
              <AppText variant="heading" header>
                {SECTIONS[tab].heading}
              </AppText>
            </>
          ) : null
        }
        skeleton={<OpenRowsSkeleton />}
        empty={<NoOpenGames tab={tab} kindFilter={kindFilter} />}
      />
    </Screen>
  );
}

function NoOpenGames({ tab, kindFilter }: { readonly tab: OpenGamesTab; readonly kindFilter: KindFilter }) {
  const kind = KIND_FILTERS.find(({ key }) => key === kindFilter && key !== 'all');
  return (
    <EmptyState
      icon="people-outline"
      title={kind ? `No ${kind.label} games here right now` : SECTIONS[tab].none}
      text={tab === 'boards' ? "Today's daily pot opens on the Tournaments tab. Join it to start the board." : null}
      actions={[{ label: 'Browse tournaments', onPress: () => router.dismissTo(TOURNAMENTS_ROUTE) }]}
    >
      {tab === 'groups' ? (
        <AppText muted center>
          Join one of today's games on the Tournaments tab, or open a tournament and pick{' '}
          <AppText weight="semiBold">Host a group</AppText> to invite friends.
        </AppText>
      ) : null}
    </EmptyState>
  );
}
