import { router } from 'expo-router';

export const TOURNAMENTS_ROUTE = '/user/tournaments';
export const HOST_ROUTE = '/user/tournaments/host';
export const SCHEDULE_ROUTE = '/user/schedule';

/** `autojoin` opens the join sheet by itself, `host` opens it for hosting, and `play_now` takes any of today's games. */
type DetailParams = {
  readonly game_id?: string;
  readonly invite_code?: string;
  readonly autojoin?: '1';
  readonly host?: '1';
  readonly play_now?: '1';
};

export function openTournament(id: string, params?: DetailParams): void {
  if (id) router.navigate({ pathname: '/user/tournaments/detail', params: { id, ...params } });
}

export function openLobby(groupId: string | null | undefined, how: 'push' | 'replace' = 'push'): void {
  if (groupId) router[how](`/user/tournaments/group/${encodeURIComponent(groupId)}`);
}
