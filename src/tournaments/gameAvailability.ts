import type { Tournament } from './tournamentTypes';

/** How a game can be played today: by matchmaking, in a pot's or board's window, only by hosting, or not at all. */
export type GameAvailability = 'quick' | 'window' | 'host' | 'closed';

type Scheduled = Pick<Tournament, 'mode' | 'schedule'>;
type WithGames = Scheduled & Pick<Tournament, 'available_games'>;
type PickWish = { readonly requestedGameId?: string | null; readonly playNow?: boolean };

/** The choice "any of today's quick games". It is a picker value and never travels to the service. */
export const ANY_TODAY_GAME = '__any_today__';

export function isLeaderboard(tournament: Pick<Tournament, 'mode'> | null | undefined): boolean {
  return tournament?.mode?.toUpperCase() === 'LEADERBOARD';
}

export function gameAvailability(tournament: Scheduled, gameId: string | null | undefined): GameAvailability {
  const { schedule } = tournament;
  if (!schedule) return isLeaderboard(tournament) ? 'window' : 'quick';
  if (schedule.role === 'off') return 'closed';
  if (isLeaderboard(tournament) || schedule.role === 'pot' || schedule.role === 'free') {
    return gameId && schedule.window?.game_id === gameId ? 'window' : 'closed';
  }
  if (gameId === ANY_TODAY_GAME) return offersPlayNow(tournament) ? 'quick' : 'closed';
  if (schedule.role === 'host_only') return 'host';
  return gameId && schedule.today_game_ids?.includes(gameId) ? 'quick' : 'host';
}

export function offersPlayNow(tournament: Scheduled): boolean {
  const { schedule } = tournament;
  return !isLeaderboard(tournament) && schedule?.role === 'quick' && Boolean(schedule.today_game_ids?.length);
}

/** The game that is chosen before the player picks one: a game's id, `ANY_TODAY_GAME`, or null without games. */
export function defaultGamePick(tournament: WithGames, { requestedGameId, playNow }: PickWish = {}): string | null {
  const games = tournament.available_games;
  const offered = (id: string | null | undefined) => games.find((game) => game.id === id);
  if (requestedGameId && offered(requestedGameId)) return requestedGameId;
  if (playNow && offersPlayNow(tournament)) return ANY_TODAY_GAME;
  return (offered(tournament.schedule?.window?.game_id) ?? todayGames(tournament)[0] ?? games[0])?.id ?? null;
}

/** "2048, Sudoku and Water Sort". */
export function todayGameNames(tournament: WithGames): string {
  const names = todayGames(tournament).map(({ name }) => name);
  return names.length > 1 ? `${names.slice(0, -1).join(', ')} and ${names.at(-1)}` : names.join('');
}

function todayGames({ available_games, schedule }: WithGames) {
  return available_games.filter(({ id }) => schedule?.today_game_ids?.includes(id));
}
