import { isGlobalPot } from '@/tournaments/entryRules';
import { isLeaderboard } from '@/tournaments/gameAvailability';
import type { Tournament } from '@/tournaments/tournamentTypes';

export type Format = 'GROUP' | 'LEADERBOARD';

/** "GLOBAL" or a currency code; null shows every currency. */
export type CurrencyFilter = string | null;

const CARD_ORDER = ['NGN', 'GHS', 'ZAR', 'USD'];
const CHIP_ORDER = ['NGN', 'GHS', 'ZAR', 'GLOBAL'];

/** A code's place in a fixed order; codes outside it come last. */
export function rankIn(order: readonly string[], code: string): number {
  return order.includes(code) ? order.indexOf(code) : order.length;
}

/** The currency chips. They show only when there is something to choose; a hidden choice has no effect. */
export function currencyChips(tournaments: readonly Tournament[], held: readonly string[], chosen: CurrencyFilter) {
  const currencies = [...new Set(held)].filter((code) => code !== 'USD');
  const hasGlobal = tournaments.some(isGlobalPot);
  const chips = [...currencies, ...(hasGlobal ? ['GLOBAL'] : [])].sort(
    (a, b) => rankIn(CHIP_ORDER, a) - rankIn(CHIP_ORDER, b),
  );
  const isShown = currencies.length >= 2 || hasGlobal;
  const applies = isShown && chosen !== null && (chosen === 'GLOBAL' || currencies.includes(chosen));
  return { chips, isShown, filter: applies ? chosen : null };
}

/** The cards of a tab: what the player's wallets can pay, within the filter. Group play is sorted by currency and price. */
export function listedTournaments(
  tournaments: readonly Tournament[],
  format: Format,
  held: readonly string[],
  filter: CurrencyFilter,
): Tournament[] {
  const listed = tournaments.filter(
    (tournament) =>
      isLeaderboard(tournament) === (format === 'LEADERBOARD') &&
      tournament.schedule?.role !== 'host_only' &&
      (held.length === 0 || payingCurrencies(tournament).some((code) => held.includes(code))) &&
      (filter === null || filterKeyOf(tournament) === filter),
  );
  if (format === 'LEADERBOARD') return listed;
  return listed.sort(
    (a, b) => rankIn(CARD_ORDER, a.currency) - rankIn(CARD_ORDER, b.currency) || a.entry_price - b.entry_price,
  );
}

/** The chip or tab that a tournament belongs under. */
export function filterKeyOf(tournament: Tournament): string {
  return isGlobalPot(tournament) ? 'GLOBAL' : tournament.currency;
}

function payingCurrencies(tournament: Tournament): string[] {
  return isGlobalPot(tournament) ? Object.keys(tournament.global_prices ?? {}) : [tournament.currency];
}
