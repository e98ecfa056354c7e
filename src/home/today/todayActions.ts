import { router } from 'expo-router';

import { selectHomeMyGroups } from '@/home/homeSlice';
import type { DailyBoard } from '@/home/homeTypes';
import { useAppSelector } from '@/store/hooks';
import { openLobby, openTournament } from '@/tournaments/tournamentRoutes';

export const openWallet = () => router.push('/user/wallet');

/** Tells whether the player is in a group. A board names its group to everybody, so only their own list can say. */
export function useIsJoined(): (groupId: string | null | undefined) => boolean {
  const groups = useAppSelector(selectHomeMyGroups);
  return (groupId) => groups.some((group) => group.is_active && group.group_id === groupId);
}

/** The lobby for a player who is in the board, and for anybody else its join sheet. */
export function enterDailyBoard(board: DailyBoard, isJoined: boolean): void {
  if (isJoined) openLobby(board.window_group_id);
  else openTournament(board.tournament_id, { game_id: board.game_id, autojoin: '1' });
}
