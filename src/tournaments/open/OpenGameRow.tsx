import { formatCloseIn, groupTimeText } from '@/home/countdownTexts';
import { selectFreeGameUsedToday } from '@/home/homeSlice';
import { PrizeGuideLink } from '@/home/prizes/PrizeGuideLink';
import { AppText } from '@/kit/controls/AppText';
import { IconLine } from '@/kit/controls/IconLine';
import { PlayerName } from '@/messaging/PlayerName';
import { useAppSelector } from '@/store/hooks';
import { GameIcon } from '@/tournaments/GameIcon';
import { boardSplitLine } from '@/tournaments/prizeTexts';
import type { FeeTier } from '@/tournaments/prizeTypes';
import type { OpenBoardRow, OpenGroupRow } from '@/tournaments/rowTypes';
import { TaggedTitle } from '@/tournaments/tags/TaggedTitle';

import { OpenRow, TimeLine } from './OpenRow';
import { enterBoard, enterGroup } from './openRowActions';
import { boardButton, boardPlayersLine, groupButton, playersLine, tournamentLine } from './openRowTexts';

type Props = { readonly row: OpenGroupRow | OpenBoardRow; readonly tiers: readonly FeeTier[] | undefined };

/** A group or a live leaderboard, under its game's name. */
export function OpenGameRow({ row, tiers }: Props) {
  const isFreeGameUsed = useAppSelector(selectFreeGameUsedToday);
  const isGroup = 'group_id' in row;
  return (
    <OpenRow
      picture={<GameIcon uri={row.game_icon_url} />}
      title={<TaggedTitle row={row}>{row.game_name || 'Game'}</TaggedTitle>}
      button={isGroup ? groupButton(row, isFreeGameUsed) : boardButton(row, isFreeGameUsed)}
      onPress={() => (isGroup ? enterGroup(row) : enterBoard(row))}
    >
      <AppText variant="label" tabular>
        {tournamentLine(row, tiers)}
      </AppText>
      {isGroup ? <GroupLines row={row} /> : <BoardLines row={row} />}
    </OpenRow>
  );
}

function GroupLines({ row }: { readonly row: OpenGroupRow }) {
  const host = row.kind === 'quick' ? null : row.host_username;
  return (
    <>
      <IconLine icon="people-outline">
        {playersLine(row)}
        {host ? '  ·  by ' : null}
        {host ? <PlayerName variant="caption">{host}</PlayerName> : null}
      </IconLine>
      <TimeLine textAt={(nowMs) => groupTimeText(row, nowMs)} />
    </>
  );
}

function BoardLines({ row }: { readonly row: OpenBoardRow }) {
  const isRunning = Boolean(row.window_group_id);
  const split = boardSplitLine(row.split, isRunning ? (row.member_count ?? 0) : 0);
  return (
    <>
      <IconLine icon="podium-outline">{boardPlayersLine(row)}</IconLine>
      {split ? (
        <>
          <IconLine icon="pie-chart-outline">{split}</IconLine>
          <PrizeGuideLink compact />
        </>
      ) : null}
      {isRunning ? <TimeLine textAt={(nowMs) => formatCloseIn(row.ends_at, nowMs)} /> : null}
    </>
  );
}
