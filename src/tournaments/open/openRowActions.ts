import { explainPrizeDeviceBlock } from '@/tournaments/launch/explainPrizeDeviceBlock';
import type { OpenBoardRow, OpenGroupRow } from '@/tournaments/rowTypes';
import { openLobby, openTournament } from '@/tournaments/tournamentRoutes';

/** Opens the lobby of a group that the player is in, and otherwise the join sheet for that very group. */
export function enterGroup(row: OpenGroupRow, tournamentId: string = row.tournament_id): void {
  if (row.joined) openLobby(row.group_id);
  else if (!explainPrizeDeviceBlock(tournamentId)) {
    openTournament(tournamentId, { invite_code: row.invite_code ?? undefined, autojoin: '1' });
  }
}

export function enterBoard(row: OpenBoardRow): void {
  if (row.joined && row.window_group_id) openLobby(row.window_group_id);
  else openTournament(row.tournament_id, { game_id: row.game_id, autojoin: '1' });
}
