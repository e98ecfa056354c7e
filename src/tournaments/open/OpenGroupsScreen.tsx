import { useLocalSearchParams } from 'expo-router';

import { AvatarImage } from '@/account/AvatarImage';
import { paramText } from '@/core/links/paramText';
import { formatFillIn } from '@/home/countdownTexts';
import { AppText } from '@/kit/controls/AppText';
import { BackHeader } from '@/kit/controls/BackHeader';
import { IconBadge } from '@/kit/controls/IconBadge';
import { IconLine } from '@/kit/controls/IconLine';
import { Screen } from '@/kit/controls/Screen';
import { useHierarchicalBack } from '@/kit/controls/useHierarchicalBack';
import { DataList } from '@/kit/data/DataList';
import { EmptyState } from '@/kit/data/EmptyState';
import { useLoad } from '@/kit/data/useLoad';
import { radius } from '@/kit/theme/tokens';
import { PlayerName } from '@/messaging/PlayerName';
import type { OpenGroupRow } from '@/tournaments/rowTypes';
import { TOURNAMENTS_ROUTE } from '@/tournaments/tournamentRoutes';
import { fetchOpenGroups } from '@/tournaments/tournamentsApi';

import { OpenRow, OpenRowsSkeleton, TimeLine } from './OpenRow';
import { enterGroup } from './openRowActions';
import { groupButton, seatsLine } from './openRowTexts';

export const OPEN_GROUPS_POLL_MS = 10_000;
const AVATAR = 48;

/** The public groups of one tournament that players host and that are still filling. */
export function OpenGroupsScreen() {
  const params = useLocalSearchParams();
  const tournamentId = paramText(params.tournamentId ?? params.id);
  const back = useHierarchicalBack(TOURNAMENTS_ROUTE);
  const groups = useLoad((token) => fetchOpenGroups(tournamentId, token), [tournamentId], {
    enabled: tournamentId !== '',
    pollMs: OPEN_GROUPS_POLL_MS,
    fallback: "Couldn't load open groups.",
  });

  return (
    <Screen header={<BackHeader title="Open groups" fallbackHref={TOURNAMENTS_ROUTE} />}>
      <DataList
        state={groups}
        rows={groups.data}
        keyOf={(row) => row.group_id}
        renderRow={(row) => <HostedGroup row={row} tournamentId={tournamentId} />}
        skeleton={<OpenRowsSkeleton round />}
        empty={
          <EmptyState
            icon="people-outline"
            title="No open public groups yet"
            actions={[{ label: 'Back to tournament', onPress: back }]}
          >
            <AppText muted center>
              Be the first to host one — go back and pick <AppText weight="semiBold">Host a group</AppText> when you
              join.
            </AppText>
          </EmptyState>
        }
      />
    </Screen>
  );
}

function HostedGroup({ row, tournamentId }: { readonly row: OpenGroupRow; readonly tournamentId: string }) {
  return (
    <OpenRow
      picture={
        <AvatarImage
          uri={row.host_avatar_url}
          size={AVATAR}
          style={{ borderRadius: radius.round }}
          fallback={<IconBadge icon="person" size={AVATAR} round />}
        />
      }
      title={
        <>
          <PlayerName variant="strong" numberOfLines={1}>
            {row.host_username || 'Anonymous host'}
          </PlayerName>
          {row.game_name ? <IconLine icon="game-controller-outline">{row.game_name}</IconLine> : null}
        </>
      }
      button={groupButton(row)}
      onPress={() => enterGroup(row, tournamentId)}
    >
      {row.game_night ? <IconLine icon="moon-outline">Game Night</IconLine> : null}
      <IconLine icon="people-outline">{seatsLine(row)}</IconLine>
      <TimeLine textAt={(nowMs) => formatFillIn(row.fill_deadline_at, nowMs)} />
    </OpenRow>
  );
}
