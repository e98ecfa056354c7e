/*
 * Builds the record that the app reads for a tournament, from an offer, the clock and, for an
 * invitation, one group. The offer's window decides the main cases: with one, game, fee and
 * duration come from the window, and without one the offer counts as a quick or hosted game.
 * Everything is derived on each call and nothing is stored, so the same offer can read differently
 * a minute later. The price, mode, duration and warm-up helpers are exported, so that other
 * records can state the same facts in the same way.
 */
import { SECOND_MS } from '../../../src/core/time/durations';
import { lagosClockTime } from '../../../src/core/time/lagosTime';
import { convertByRate } from '../../../src/tournaments/entryRules';
import type { PrizeExample, WarmupPrize } from '../../../src/tournaments/prizeTypes';
import type { Tournament, TournamentPriceMap, TournamentSchedule } from '../../../src/tournaments/tournamentTypes';
import { isoTime } from '../../core/clock';
import type { Service } from '../../service';
import { coverUrl, GAMES, iconUrl, type Game } from './games';
import {
  attemptsOf,
  bonusTerms,
  CORRIDORS,
  feePercentOf,
  isBoard,
  playMsOf,
  ratePpm,
  TERMS,
  type Offer,
} from './offers';
import { paidPlaces, prizeExample, prizeRules, type PoolTerms } from './prizes';
import { feeAt, gamesOn, isOpen, nightTerms, windowOf } from './programme';
import type { Group } from './records';

/**
 * A null country goes with the USD offers, whose scope is GLOBAL.
 */
const COUNTRIES = { NGN: 'NG', GHS: 'GH', USD: null } as const;
const EXAMPLE_PLAYERS = { group: [2, 3, 5], board: [2, 3, 5, 10] } as const;

/** With `invited`, the tournament as it is for that group: its game, its fee, its seats. */
export function tournamentView(service: Service, origin: string, offer: Offer, invited?: Group): Tournament {
  const now = service.clock.now();
  const window = windowOf(offer, now);
  const today = window ? [window.game] : gamesOn(now);
  // An invited group keeps its game even while the platform has paused it, because only the games
  // on offer pass through the filter.
  const games = invited ? [invited.game] : offeredGames(service, isBoard(offer) ? today : GAMES);
  // The group itself serves as the prize terms, so an invitation shows the fee of that group.
  // Otherwise a window's fee is taken for its opening time, not for now, and so stays the same
  // while the window is open.
  const terms = invited ?? {
    offer,
    feePercent: window ? feeAt(offer, window.game, window.opensAt) : feePercentOf(offer.tier),
  };
  // Zero seats mark a board, and `examples` relies on that to tell boards from groups.
  const seats = isBoard(offer) ? 0 : (invited?.seats ?? TERMS.seats);
  const night = invited ? null : nightTerms(offer, now);
  // A game's cover carries its name, so it suits only a tournament that plays no other game.
  const onlyGame = invited?.game ?? window?.game;
  // Filtering drops a missing cover number along with its dash: BRONZE gives `tier-bronze`, and
  // BRONZE with number 2 gives `tier-bronze-2`.
  const tierCover = ['tier', offer.tier.toLowerCase(), offer.coverNumber].filter(Boolean).join('-');
  return {
    ...priceFields(offer),
    ...bonusTerms(offer.tier),
    _id: offer.id,
    name: offer.name,
    description: offer.description,
    cover_image_url: coverUrl(origin, onlyGame ?? { slug: tierCover }),
    win_price: offer.housePrize,
    mode: modeOf(offer),
    group_users_limit: seats,
    host_max_group_size: TERMS.maxHostedSeats,
    attempts_per_user: invited?.attemptsEach ?? attemptsOf(offer),
    competition_duration_seconds: windowSeconds(offer, now),
    fill_timeout_seconds: isBoard(offer) ? null : TERMS.fillMs / SECOND_MS,
    minimum_floor_to_start: TERMS.minimumPlayers,
    payout_curve: offer.entry === 0 && offer.format !== 'warmup' ? 'WINNER_TAKES_ALL' : 'TOP_PLACES',
    rake_percentage: terms.feePercent,
    prize_rules: prizeRules(terms),
    prize_examples: examples(terms, seats),
    warmup_prize: offer.format === 'warmup' ? warmupPrize(offer) : null,
    games: games.map((game) => game.id),
    available_games: games.map((game) => ({
      id: game.id,
      name: game.name,
      slug: game.slug,
      icon_url: iconUrl(origin, game),
    })),
    schedule: invited ? null : scheduleOf(service, offer),
    game_night: night && {
      featured_game_id: night.game.id,
      fee_percent: night.feePercent,
      usual_fee_percent: feePercentOf(offer.tier),
    },
    cross_wallet_prices: offer.currency !== 'USD' && offer.entry > 0 ? convertedPrices(offer) : null,
  };
}

/** The price and the place, which tournaments and the rows of their groups share. */
export function priceFields(offer: Offer) {
  return {
    tier: offer.tier,
    scope: offer.currency === 'USD' ? 'GLOBAL' : 'LOCAL',
    country_code: COUNTRIES[offer.currency],
    currency: offer.currency,
    entry_price: offer.entry,
    global_prices: offer.currency === 'USD' ? convertedPrices(offer) : null,
  };
}

export function modeOf(offer: Offer): 'LEADERBOARD' | 'GROUP' {
  return isBoard(offer) ? 'LEADERBOARD' : 'GROUP';
}

export function windowSeconds(offer: Offer, now: number): number {
  // An offer without a window lasts for its own playing time, whatever the hour.
  const window = windowOf(offer, now);
  return (window ? window.closesAt - window.opensAt : playMsOf(offer)) / SECOND_MS;
}

export function warmupPrize(offer: Offer): WarmupPrize {
  // The prize is the house's, so no fee is taken from it.
  const places = paidPlaces({ offer, feePercent: 0 }, 0, Infinity);
  return {
    total_minor: offer.housePrize,
    currency: offer.currency,
    places_minor: places.map((place) => place.amount),
    split_percent: places.map((place) => place.percent),
  };
}

/** Leaves out the games that the platform has paused. */
export function offeredGames(service: Service, games: readonly Game[]): Game[] {
  return games.filter((game) => !service.world.platform.disabled_game_ids.includes(game.id));
}

function scheduleOf(service: Service, offer: Offer): TournamentSchedule | null {
  const now = service.clock.now();
  // The two formats without a daily programme must leave first, as a missing window is read as a
  // quick game below.
  if (offer.format === 'sprint') return null;
  if (offer.format === 'host_only') return { role: 'host_only' };
  const window = windowOf(offer, now);
  if (!window) return { role: 'quick', today_game_ids: offeredGames(service, gamesOn(now)).map((game) => game.id) };

  const is_pot = offer.format === 'daily_pot';
  if (!isOpen(window, now)) {
    // Only the time of day is printed, so the opening of a window that has already closed also
    // serves for tomorrow.
    const day = now < window.opensAt ? 'today' : 'again tomorrow';
    return { role: 'off', is_pot, note: `Opens ${day} at ${lagosClockTime(window.opensAt)} WAT.` };
  }
  return {
    role: offer.entry === 0 ? 'free' : 'pot',
    is_pot,
    window: { game_id: window.game.id, label: offer.name, closes_at: isoTime(window.closesAt) },
  };
}

function examples(terms: PoolTerms, seats: number): PrizeExample[] {
  // A free entry adds nothing to a pool, so a single example is enough.
  if (terms.offer.entry === 0) return [prizeExample(terms, 3)];
  if (seats === 0) return EXAMPLE_PLAYERS.board.map((players) => prizeExample(terms, players));
  // Sizes must stay below the seat count, as the full group is added separately: 4 seats give
  // examples for 2, 3 and 4 players, and 3 seats give 2 and 3, with no size shown twice.
  const partly = EXAMPLE_PLAYERS.group.filter((players) => players < seats);
  return [...partly.map((players) => prizeExample(terms, players)), { ...prizeExample(terms, seats), is_full: true }];
}

function convertedPrices(offer: Offer): TournamentPriceMap {
  // The offer's own currency is left out, since its price is already `entry_price`.
  const others = CORRIDORS.filter((currency) => currency !== offer.currency);
  return Object.fromEntries(
    others.map((currency) => {
      // The rate travels with the price worked out from it, so that the two can't disagree.
      const rate_ppm = ratePpm(offer.currency, currency);
      return [currency, { entry_minor: convertByRate(offer.entry, rate_ppm), rate_ppm }];
    }),
  );
}
