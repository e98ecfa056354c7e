import { formatMoneyMinor } from '@/core/money/formatMoney';
import { counted } from '@/core/text/counted';
import { dotted } from '@/core/text/dotted';
import { longMinutesText } from '@/core/time/spanTexts';
import { money } from '@/home/boardTexts';
import { feeForRow, formatPercent } from '@/tournaments/feeTexts';
import type { FeeTier } from '@/tournaments/prizeTypes';
import { membersText } from '@/tournaments/rowRules';
import type { OpenBoardRow, OpenGroupRow } from '@/tournaments/rowTypes';

/** "off" looks switched off; only `disabled` stops a press. */
export type RowButton = { readonly label: string; readonly tone: 'join' | 'joined' | 'off'; readonly disabled?: true };

const WIDE_DOT = '  ·  ';
const JOIN: RowButton = { label: 'Join', tone: 'join' };
const USED_TODAY: RowButton = { label: 'Used today', tone: 'off' };

export function groupButton(row: OpenGroupRow, isFreeGameUsed = false): RowButton {
  if (row.joined) return { label: 'Joined', tone: 'joined' };
  if (seatsLeft(row) === 0) return { label: 'Full', tone: 'off', disabled: true };
  return isFreeGameUsed && row.tier === 'FREE' ? USED_TODAY : JOIN;
}

export function boardButton(row: OpenBoardRow, isFreeGameUsed: boolean): RowButton {
  if (row.joined && row.window_group_id) return { label: 'Play', tone: 'joined' };
  return isFreeGameUsed && row.tier === 'FREE' ? USED_TODAY : JOIN;
}

/** "₦500 · 15% fee · BRONZE · Friday pot". A quick game's tournament has no name worth showing. */
export function tournamentLine(row: OpenGroupRow | OpenBoardRow, tiers: readonly FeeTier[] | undefined): string {
  const fee = feeForRow(tiers, row);
  const isQuickGroup = 'group_id' in row && row.kind === 'quick';
  return dotted(
    money(row.entry_price, row.currency),
    fee && `${formatPercent(fee)} fee`,
    row.tier,
    !isQuickGroup && row.tournament_name,
  );
}

/** "2/5  ·  3 seats left". */
export function seatsLine(row: OpenGroupRow): string {
  return membersText(row) + seatsPart(row);
}

/** The seats line, with what the group is waiting for or that it is playing. */
export function playersLine(row: OpenGroupRow): string {
  const { status, member_count, players_needed } = row;
  if (status === 'STARTED') return `Playing · ${member_count} in${seatsPart(row)}`;
  if (!players_needed || players_needed < 0) return seatsLine(row);
  return `${membersText(row)} · needs ${players_needed} more to start${seatsPart(row)}`;
}

export function boardPlayersLine(row: OpenBoardRow): string {
  if (!row.window_group_id) return `Starts when the first player joins${WIDE_DOT}${windowText(row.window_seconds)}`;
  const players = row.member_count ?? 0;
  return `${counted(players, 'player')}${WIDE_DOT}pool ${formatMoneyMinor(row.prize_pool, row.currency)}`;
}

function windowText(seconds: number | null | undefined): string {
  const minutes = Math.max(1, Math.round((seconds ?? 0) / 60));
  return `${longMinutesText(minutes)} window`;
}

/** Null for a group whose limit is not known. */
export function seatsLeft({ group_users_limit, member_count }: OpenGroupRow): number | null {
  return group_users_limit > 0 ? Math.max(0, group_users_limit - member_count) : null;
}

function seatsPart(row: OpenGroupRow): string {
  const seats = seatsLeft(row);
  return seats ? `${WIDE_DOT}${counted(seats, 'seat')} left` : '';
}
