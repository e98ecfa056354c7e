/*
 * Narrows a list of tournaments down to one hosting offer through pure functions that share no
 * state. The offers a player can host come first, then the tabs they fall under, the game tiles
 * within a tab, and the entry prices for one game. Each step expects the result of the one before,
 * so the later functions don't check again whether an offer can be hosted. The price text takes
 * the same wallet currencies as the first filter.
 */
import { isFeaturedGame } from '@/games/isFeaturedGame';
import { money } from '@/home/boardTexts';
import type { CatalogGame } from '@/home/homeTypes';
import { formatUsdCents, isGlobalPot, payableEntry } from '@/tournaments/entryRules';
import { isLeaderboard } from '@/tournaments/gameAvailability';
import { filterKeyOf, rankIn } from '@/tournaments/list/listRules';
import type { Tournament } from '@/tournaments/tournamentTypes';

export type GameTile = CatalogGame & { readonly isToday: boolean };

const CURRENCY_ORDER = ['NGN', 'GHS', 'ZAR'];
/**
 * Stands in for a missing sort_order as well as ranking the "GLOBAL" tab, so a game with a
 * sort_order above 99 would come after the games that have none.
 */
const UNSORTED = 99;

function isHostable(tournament: Tournament): boolean {
  // A tournament without a schedule or a role counts as 'quick' and stays hostable.
  const role = tournament.schedule?.role ?? 'quick';
  return !isLeaderboard(tournament) && tournament.entry_price > 0 && (role === 'quick' || role === 'host_only');
}

/** What a player with wallets in these currencies can host. A player without a wallet sees every local offer. */
export function hostableFor(tournaments: readonly Tournament[], currencies: readonly string[]): Tournament[] {
  // With ['NGN'], NGN offers and global pots stay and a GHS offer goes. With no currencies, both
  // local offers stay and the global pots go.
  const hasWallet = currencies.length > 0;
  return tournaments
    .filter(isHostable)
    .filter((tournament) =>
      isGlobalPot(tournament) ? hasWallet : !hasWallet || currencies.includes(tournament.currency),
    );
}

/** Currency codes, and "GLOBAL" last. */
export function hostTabs(hostable: readonly Tournament[]): string[] {
  const rank = (key: string) => (key === 'GLOBAL' ? UNSORTED : rankIn(CURRENCY_ORDER, key));
  return [...new Set(hostable.map(filterKeyOf))].sort((a, b) => rank(a) - rank(b));
}

/** The featured games that the offers include, today's first. */
export function gameTiles(catalogue: readonly CatalogGame[], offers: readonly Tournament[]): GameTile[] {
  const offered = new Set(offers.flatMap(({ games }) => games));
  // Only 'quick' schedules name today's games. The `|| []` keeps false or undefined out of the set
  // when the role differs or the ids are missing.
  const today = new Set(
    offers.flatMap(({ schedule }) => (schedule?.role === 'quick' && schedule.today_game_ids) || []),
  );
  // The filter makes a new array, so sorting leaves the caller's catalogue alone. Being today's
  // game outweighs sort_order: a game of today with 7 comes before another with 1.
  return catalogue
    .filter((game) => isFeaturedGame(game) && offered.has(game._id))
    .map((game) => ({ ...game, isToday: today.has(game._id) }))
    .sort((a, b) => Number(b.isToday) - Number(a.isToday) || (a.sort_order ?? UNSORTED) - (b.sort_order ?? UNSORTED));
}

/** The offers of one tab share a currency, so the price alone orders them. */
export function entryOptions(offers: readonly Tournament[], gameId: string): Tournament[] {
  return offers.filter(({ games }) => games.includes(gameId)).sort((a, b) => a.entry_price - b.entry_price);
}

/** "₦500", or for a global pot "$5 · ≈ ₦7,500 · GH₵60". */
export function hostPriceText(tournament: Tournament, currencies: readonly string[]): string {
  if (!isGlobalPot(tournament)) return money(tournament.entry_price, tournament.currency);
  // Only a trailing ".00" goes: "$5.00" becomes "$5", while "$2.50" keeps its cents.
  const dollars = formatUsdCents(tournament.entry_price).replace(/\.00$/, '');
  // Each currency is priced by itself, and those in which the pot can't be paid drop out. If none
  // is left, the dollar price stands alone.
  const local = currencies
    .map((currency) => payableEntry(tournament, [currency]))
    .filter(({ unavailable }) => !unavailable)
    .map(({ amount, currency }) => money(amount, currency));
  return local.length > 0 ? `${dollars} · ≈ ${local.join(' · ')}` : dollars;
}
