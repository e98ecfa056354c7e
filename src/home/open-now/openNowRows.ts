/*
 * Builds the short list of games a player could enter now and the texts shown on its rows. Groups
 * and boards are filtered, wrapped in one tagged union and cut to a limit; the text functions then
 * take such a wrapped row and branch on its kind. Nothing here keeps state: the time and whether
 * the free game is used come from the caller.
 */
import { formatMoneyMinor } from '@/core/money/formatMoney';
import { counted } from '@/core/text/counted';
import { formatCloseIn, groupTimeText } from '@/home/countdownTexts';
import { seatsLeft } from '@/tournaments/open/openRowTexts';
import { membersText } from '@/tournaments/rowRules';
import type { OpenBoardRow, OpenGroupRow } from '@/tournaments/rowTypes';

/**
 * The tag ties each row to its type, so testing `kind` also narrows a `row` destructured beside
 * it.
 */
export type OpenNowRow =
  | { readonly kind: 'group'; readonly key: string; readonly row: OpenGroupRow }
  | { readonly kind: 'board'; readonly key: string; readonly row: OpenBoardRow };

/**
 * Groups and boards share this cap.
 */
export const OPEN_NOW_MAX = 6;

/** The games in which somebody is waiting: groups with a seat for the player, then boards that have players. */
export function openNowRows(
  groups: readonly OpenGroupRow[],
  boards: readonly OpenBoardRow[],
  limit = OPEN_NOW_MAX,
): OpenNowRow[] {
  // Exactly 0 seats drops a group the player has not joined; a joined group stays even when full.
  // The cut comes after joining the lists, so 5 groups and 3 boards leave room for one board. The
  // key prefixes keep a group and a board with equal ids apart.
  return [
    ...groups
      .filter((row) => row.joined || seatsLeft(row) !== 0)
      .map((row): OpenNowRow => ({ kind: 'group', key: `g:${row.group_id}`, row })),
    ...boards
      .filter((row) => row.window_group_id && row.member_count)
      .map((row): OpenNowRow => ({ kind: 'board', key: `b:${row.tournament_id}:${row.game_id}`, row })),
  ].slice(0, limit);
}

/**
 * The price is in minor units: 1000 in NGN reads "₦10 entry". Null, zero and negative prices read
 * "Free".
 */
export function entryText(entryPrice: number | null | undefined, currency: string): string {
  return entryPrice && entryPrice > 0 ? `${formatMoneyMinor(entryPrice, currency)} entry` : 'Free';
}

export function playersText({ kind, row }: OpenNowRow): string {
  if (kind === 'board') return counted(row.member_count ?? 0, 'player');
  const { status, member_count, players_needed } = row;
  // Tested before `players_needed`, so a started group does not ask for more players.
  if (status === 'STARTED') return `Playing · ${member_count} in`;
  return players_needed && players_needed > 0
    ? `${member_count}/${member_count + players_needed} joined · needs ${players_needed} more to start`
    : `${membersText(row)} joined`;
}

/**
 * A board counts down to its own end, while a group's text depends on the whole row.
 */
export function timeText({ kind, row }: OpenNowRow, nowMs: number): string {
  return kind === 'board' ? formatCloseIn(row.ends_at, nowMs) : groupTimeText(row, nowMs);
}

/**
 * The order matters: a joined game must stay reachable after the free game is used, and "Used
 * today" must win over "Join" and "Play".
 */
export function buttonText({ kind, row }: OpenNowRow, isFreeGameUsed: boolean) {
  if (row.joined) return 'Open';
  if (isFreeGameUsed && row.tier === 'FREE') return 'Used today';
  return kind === 'group' ? 'Join' : 'Play';
}
