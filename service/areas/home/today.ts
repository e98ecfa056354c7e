/*
 * Puts together the home screen's answer for one viewer and one corridor. Each daily board goes
 * through boardOf, and homeToday then divides the results by isOpen: open boards are sent whole,
 * while the others are cut down to closed and ended records. Price tiles are filled by looking for
 * a quick group for each offer and game, and the global part repeats that search with the USD
 * offers and converts the amounts to the corridor's currency. The groups are read from the
 * service's shared records, so counts and pools follow what has been entered so far.
 */
import { DAY_MS } from '../../../src/core/time/durations';
import { lagosMidnight } from '../../../src/core/time/lagosTime';
import type {
  ClosedBoard,
  DailyBoard,
  EndedBoard,
  HomeGlobal,
  HomeToday,
  NextDayPreview,
  TilePrice,
} from '../../../src/home/homeTypes';
import { convertByRate } from '../../../src/tournaments/entryRules';
import { isoTime } from '../../core/clock';
import { playerById } from '../../core/players';
import type { Service } from '../../service';
import { iconUrl, type Game } from '../tournaments/games';
import { allGroups, bestScore, dailyGroup, isLive, memberOf, standings, takesPlayers } from '../tournaments/groups';
import { scheduleDay } from '../tournaments/guides';
import { boardOffer, quickOffers, ratePpm, TERMS, type Corridor, type Offer } from '../tournaments/offers';
import { netPool, prizeRules } from '../tournaments/prizes';
import { dailyWindow, feeAt, gamesOn, isOpen } from '../tournaments/programme';
import type { Group } from '../tournaments/records';
import { offeredGames, priceFields } from '../tournaments/tournamentView';
import type { Viewer } from '../tournaments/viewer';

/** One of today's boards, open or not. It has a group once somebody has entered. */
type Board = { readonly view: DailyBoard; readonly isOpen: boolean; readonly group: Group | undefined };

/**
 * The short kind is what the client's board carries; the long one is what offers and windows are
 * looked up by, and it also goes out as game_kind.
 */
const FORMATS = { pot: 'daily_pot', free: 'free_daily' } as const;
const PODIUM_PLACES = 3;

/** The programme of the service's Lagos day, from the same offers and groups that a join uses. */
export function homeToday(service: Service, viewer: Viewer, corridor: Corridor): HomeToday {
  const now = service.clock.now();
  const { date, weekday_name } = scheduleDay(corridor, lagosMidnight(now), now);
  // A board whose game is off comes back as null and then shows up nowhere: not as open, closed or
  // ended.
  const [pot, free] = [boardOf(service, viewer, 'pot', corridor), boardOf(service, viewer, 'free', corridor)];
  // The flatMap drops the nulls as well as the open boards, so the lists below need no null
  // checks. A closed board that nobody entered has no group, so it is listed under closed but not
  // under ended.
  const over = [pot, free].flatMap((board) => (board && !board.isOpen ? [board] : []));
  const games = offeredGames(service, gamesOn(now));
  const offers = quickOffers(corridor);
  return {
    date,
    weekday_name,
    corridor,
    lane_view: playerById(service, viewer.playerId).isElite ? 'ELITE' : 'REGULAR',
    pot: pot?.isOpen ? pot.view : null,
    free: free?.isOpen ? free.view : null,
    games: games.map((game) => ({
      game_id: game.id,
      name: game.name,
      slug: game.slug,
      icon_url: iconUrl(viewer.origin, game),
      prices: offers.map((offer) => tilePrice(offer, quickGroup(service, viewer, offer, [game]))),
    })),
    play_now: offers.map((offer) => ({ price: offer.entry, tournament_id: offer.id })),
    closed: over.map(({ view }): ClosedBoard => closedBoard(view)),
    ended: over.flatMap(({ view, group }) => (group ? [endedBoard(service, view, group)] : [])),
    tomorrow: tomorrowOf(corridor, now),
    global: globalGames(service, viewer, corridor, games),
  };
}

/** Null while the board's game is switched off. */
function boardOf(
  service: Service,
  viewer: Viewer,
  kind: DailyBoard['kind'],
  currency: Offer['currency'],
): Board | null {
  const now = service.clock.now();
  const offer = boardOffer(FORMATS[kind], currency);
  const window = dailyWindow(FORMATS[kind], currency, now);
  // The list handed over holds one game, so game is undefined when offeredGames leaves it out.
  const [game] = offeredGames(service, [window.game]);
  if (!game) return null;
  const group = dailyGroup(service, offer, now);
  // An existing group brings its own offer and fee, and these win over the fee that feeAt gives
  // now. The pool and the split below are both worked out from the same terms, so they agree with
  // each other.
  const terms = group ?? { offer, feePercent: feeAt(offer, game, now) };
  const players = group?.members.length ?? 0;
  // Takes global_prices out of the price fields, so that the spread below doesn't carry it into
  // the view.
  const { global_prices: _, ...price } = priceFields(offer);
  const view: DailyBoard = {
    ...price,
    kind,
    game_kind: FORMATS[kind],
    label: offer.name,
    tournament_id: offer.id,
    game_id: game.id,
    game_slug: game.slug,
    game_name: game.name,
    game_icon_url: iconUrl(viewer.origin, game),
    window_group_id: group?.id,
    fee_percent: terms.feePercent,
    players,
    pool_so_far: netPool(terms, players),
    prize: offer.housePrize,
    closes_at: isoTime(window.closesAt),
    continuing: false,
    split: prizeRules(terms),
  };
  return { view, group, isOpen: isOpen(window, now) };
}

function closedBoard({ kind, label, game_name, closes_at }: DailyBoard): ClosedBoard {
  return { kind, label, game_name, closed_at: closes_at };
}

/**
 * Tells how a board's group came out. A group that is not live and has no failure is SETTLED and
 * gets a podium. One that failed as 'underfilled' is CANCELLED, with the reason not_enough_players
 * and an empty podium. Any other failure gives that reason only if the group's status is SETTLED;
 * otherwise the reason is null.
 */
function endedBoard(service: Service, view: DailyBoard, group: Group): EndedBoard {
  const { tournament_id, game_id, game_slug, game_icon_url, currency, players } = view;
  const isShort = group.failure === 'underfilled' || (group.status === 'SETTLED' && group.failure !== null);
  const finished = group.failure ? 'CANCELLED' : 'SETTLED';
  // Being live outranks a failure here: until the group stops being live the state is CLOSED, and
  // no standings are shown.
  const state = isLive(group) ? 'CLOSED' : finished;
  // Slicing copes with short standings: two ranked players give two places, not three.
  const podium = state === 'SETTLED' ? standings(group).slice(0, PODIUM_PLACES) : [];
  return {
    ...closedBoard(view),
    tournament_id,
    game_id,
    game_slug,
    game_icon_url,
    currency,
    players,
    state,
    reason: isShort ? 'not_enough_players' : null,
    group_id: group.id,
    pool: view.kind === 'pot' ? view.pool_so_far : 0,
    top: podium.map(({ member, rank, amount }) => ({
      rank,
      username: playerById(service, member.playerId).user.username,
      score: bestScore(member),
      prize: amount,
      currency,
    })),
  };
}

/** The quick group that the viewer is in at this price, or else the one that a join would find. */
function quickGroup(service: Service, viewer: Viewer, offer: Offer, games: readonly Game[]): Group | undefined {
  // Offers and games are compared by identity, so callers must pass the same objects that the
  // groups hold. A copy with equal fields would match no group.
  const groups = allGroups(service).filter(
    (group) => group.offer === offer && group.kind === 'quick' && isLive(group) && games.includes(group.game),
  );
  // The viewer's own group comes first, even if it takes no more players. Once it has ENDED it is
  // passed over, and the viewer sees a group that still takes players, or none.
  return (
    groups.find((group) => group.status !== 'ENDED' && memberOf(group, viewer.playerId)) ??
    groups.find((group) => takesPlayers(group, service.clock.now()))
  );
}

/**
 * Without a group the tile has only its price and tournament. With a minimum of, say, 5 players, 3
 * members give needs 2, while 7 members give 0 because the difference of -2 is cut off.
 */
function tilePrice(offer: Offer, group: Group | undefined): TilePrice {
  return {
    price: offer.entry,
    tournament_id: offer.id,
    group: group && {
      group_id: group.id,
      status: group.status,
      members: group.members.length,
      needs: Math.max(0, TERMS.minimumPlayers - group.members.length),
    },
  };
}

function tomorrowOf(corridor: Corridor, now: number): NextDayPreview {
  // Adding a fixed day is enough because Lagos has no daylight saving time, so its midnights are
  // exactly 24 hours apart.
  const midnight = lagosMidnight(now) + DAY_MS;
  // The day asked for is tomorrow, but the last argument stays the present moment.
  const { date, weekday_name, games, pot, free_game } = scheduleDay(corridor, midnight, now);
  return {
    date,
    weekday_name,
    opens_at: isoTime(midnight),
    game_names: games.map(({ name }) => name),
    pot: pot && { label: pot.label, game_name: pot.game?.name ?? '', price: pot.price, closes_at: pot.closes_at },
    free_game_name: free_game?.name,
  };
}

/**
 * Shows the USD offers to a player of another corridor. Prices are converted for display, while
 * the pot keeps its pool in its own currency as well, next to the local amount.
 */
function globalGames(service: Service, viewer: Viewer, corridor: Corridor, games: readonly Game[]): HomeGlobal {
  const local = (cents: number) => convertByRate(cents, ratePpm('USD', corridor));
  const quick = quickOffers('USD').map((offer) => {
    // All the games are searched at once here, unlike the tiles above, which ask for one game
    // each. The game therefore comes from the group that was found, or else is the first on offer,
    // and it is undefined when no game is offered.
    const group = quickGroup(service, viewer, offer, games);
    // The converted price must come after the spread, or the tile's USD amount would replace it.
    return { ...tilePrice(offer, group), price: local(offer.entry), game_id: (group?.game ?? games[0])?.id };
  });
  const pot = boardOf(service, viewer, 'pot', 'USD')?.view;
  return {
    quick_prices: quick.map(({ price }) => price),
    quick,
    pot: pot && {
      tournament_id: pot.tournament_id,
      game_id: pot.game_id,
      label: pot.label,
      game_name: pot.game_name,
      game_icon_url: pot.game_icon_url,
      players: pot.players,
      pool_so_far: pot.pool_so_far,
      pool_currency: pot.currency,
      pool_so_far_local: local(pot.pool_so_far),
      entry_minor: local(pot.entry_price),
      closes_at: pot.closes_at,
    },
  };
}
