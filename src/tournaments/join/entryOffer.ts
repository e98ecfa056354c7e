import type { GameNightWarmup } from '@/account/accountExtrasTypes';
import type { DetailRoute } from '@/tournaments/detail/detailRoute';
import {
  ANY_TODAY_GAME,
  type GameAvailability,
  gameAvailability,
  isLeaderboard,
  todayGameNames,
} from '@/tournaments/gameAvailability';
import type { Tournament, TournamentGameNight } from '@/tournaments/tournamentTypes';

export type NamedGame = { readonly name: string; readonly icon_url?: string | null };

/** How the player can enter a tournament with the game that is chosen. */
export type EntryOffer = {
  readonly availability: GameAvailability;
  readonly inviteCode: string;
  /** The game that the join request names; null with an invite code and for any of today's games. */
  readonly gameId: string | null;
  /** The slugs of the games that the player may be dealt, as far as they are known. */
  readonly slugs: readonly string[];
  readonly isAnyToday: boolean;
  /** The game as the sheet names it. */
  readonly game: NamedGame | null;
  /** The night's terms, when they apply to this entry. */
  readonly gameNight: TournamentGameNight | null;
  /** Whether the player may choose between quick join and hosting. Without that choice nothing is ever hosted. */
  readonly hasModeChoice: boolean;
  readonly hostOnlyNote: string | null;
  readonly proNotice: string | null;
};

export type EntryContext = {
  readonly route: Pick<DetailRoute, 'inviteCode' | 'isHostMode'>;
  readonly chosenGameId: string | null;
  readonly inviteGame?: NamedGame | null;
  readonly inviteGameId?: string | null;
  readonly warmup?: GameNightWarmup | null;
};

export const HOST_ONLY_NOTE = 'This price is for hosted games: create one and invite friends.';

const PRO_NOTICE =
  'This warm-up is house-funded, and its prize is shared between Rookies and Regulars to encourage newer players, so you would not take a share even in the top 3. You can still play for fun, and we plan something special for Pro players in the future.';

/** A schedule's note that names a time tells of an opening later today. */
const OPENS_LATER = /\d{1,2}:\d{2}|evening/;

export function entryOffer(tournament: Tournament, context: EntryContext): EntryOffer {
  const { route, chosenGameId, inviteGame = null, inviteGameId = null, warmup } = context;
  const { inviteCode } = route;
  const proNotice = warmup?.live && warmup.me_level === 'PRO' ? PRO_NOTICE : null;
  const plain = { inviteCode, gameId: null, gameNight: null, hasModeChoice: false, hostOnlyNote: null, proNotice };
  const slugsOf = (ids: readonly (string | null)[] = []) =>
    tournament.available_games.flatMap(({ id, slug }) => (slug && ids.includes(id) ? slug : []));
  if (inviteCode) {
    return { ...plain, availability: 'quick', isAnyToday: false, game: inviteGame, slugs: slugsOf([inviteGameId]) };
  }

  const isPaidHosting = route.isHostMode && !isLeaderboard(tournament) && tournament.entry_price > 0;
  const availability = isPaidHosting ? 'host' : gameAvailability(tournament, chosenGameId);
  if (chosenGameId === ANY_TODAY_GAME) {
    const slugs = slugsOf(tournament.schedule?.today_game_ids ?? []);
    return { ...plain, availability, isAnyToday: true, game: { name: "Any of today's games" }, slugs };
  }

  const game = tournament.available_games.find(({ id }) => id === chosenGameId) ?? null;
  const { game_night } = tournament;
  return {
    ...plain,
    availability,
    isAnyToday: false,
    game,
    gameId: chosenGameId,
    slugs: slugsOf([chosenGameId]),
    gameNight: chosenGameId && game_night?.featured_game_id === chosenGameId ? game_night : null,
    hasModeChoice: !isLeaderboard(tournament),
    hostOnlyNote: availability === 'host' ? hostOnlyNote(tournament, game?.name ?? 'This game', isPaidHosting) : null,
  };
}

/** The label of the button at the foot of the tournament's screen. */
export function callToAction({ schedule }: Tournament, offer: EntryOffer, price: string): string {
  if (offer.availability === 'closed') {
    return schedule?.role === 'off' && OPENS_LATER.test(schedule.note ?? '') ? 'Not open yet' : 'Not open today';
  }
  if (offer.isAnyToday) return `Play now — ${price}`;
  return `${offer.availability === 'host' ? 'Host a game' : 'Join now'} — ${price}`;
}

/** " (usually 15%)", to follow a Game Night's own fee. */
export function usualFeeNote({ usual_fee_percent }: TournamentGameNight): string {
  return usual_fee_percent ? ` (usually ${usual_fee_percent}%)` : '';
}

function hostOnlyNote(tournament: Tournament, game: string, isPaidHosting: boolean): string {
  if (isPaidHosting) {
    return `You're hosting ${game}. Choose public or private and how many seats; your invite code comes next.`;
  }
  if (tournament.schedule?.role === 'host_only') return tournament.schedule.note || HOST_ONLY_NOTE;
  const names = todayGameNames(tournament);
  return `${game} isn't one of today's quick games${names && ` (${names})`}. Host one and invite friends — you can start it when 2 of you are in.`;
}
