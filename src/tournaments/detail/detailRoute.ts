import { paramText } from '@/core/links/paramText';

/** What the link to a tournament's screen asks for. */
export type DetailRoute = {
  readonly id: string;
  readonly requestedGameId: string;
  /** Enters this very group, whose game is settled already. */
  readonly inviteCode: string;
  /** Opens the join sheet without a tap. */
  readonly autojoin: boolean;
  readonly playNow: boolean;
  readonly isHostMode: boolean;
};

export function readDetailRoute(params: Readonly<Record<string, string | string[] | undefined>>): DetailRoute {
  const inviteCode = paramText(params.invite_code).toUpperCase();
  return {
    id: paramText(params.id),
    requestedGameId: paramText(params.game_id),
    inviteCode,
    autojoin: params.autojoin === '1',
    playNow: !inviteCode && params.play_now === '1',
    isHostMode: !inviteCode && params.host === '1',
  };
}

/** The way back to the same entry from another screen. It doesn't open the sheet again by itself. */
export function detailPath({ id, inviteCode, requestedGameId, playNow, isHostMode }: DetailRoute): string {
  const params = {
    id,
    invite_code: inviteCode,
    game_id: requestedGameId,
    play_now: playNow && '1',
    host: isHostMode && '1',
  };
  const pairs = Object.entries(params).flatMap(([name, value]) =>
    value ? `${name}=${encodeURIComponent(value)}` : [],
  );
  return `/user/tournaments/detail?${pairs.join('&')}`;
}
