/*
 * Turns a tournament into the short texts on its card. The functions do not call one another, and
 * the schedule tag and the rake line return null to tell the card to leave them out. Prices arrive
 * in minor units and are only converted when formatted, so an entry of 10,000 in naira reads ₦100.
 */
import { formatMoneyMinor } from '@/core/money/formatMoney';
import { getRakePctForTier, type MonetizationConfig } from '@/core/money/monetization';
import { money } from '@/home/boardTexts';
import { closesPart } from '@/home/schedule/dayTexts';
import { formatUsdCents, payableEntry } from '@/tournaments/entryRules';
import { warmupPrizeOf } from '@/tournaments/prizeTexts';
import type { Tournament } from '@/tournaments/tournamentTypes';

export function isDailyPot({ schedule }: Tournament): boolean {
  return schedule?.role === 'pot' || Boolean(schedule?.is_pot);
}

/**
 * The order of the tests matters: role "pot" is handled first, so the "not open today" text is
 * reached only by a pot with a different role. Unknown roles give null.
 */
export function scheduleTag({ schedule }: Tournament): string | null {
  if (!schedule) return null;
  if (schedule.role === 'pot')
    return `★ ${schedule.window?.label || 'Daily pot'}${closesPart(schedule.window?.closes_at)}`;
  if (schedule.is_pot) return '★ Daily pot · not open today';
  if (schedule.role === 'free') return 'Free game today';
  return schedule.role === 'quick' ? "Quick game · today's games" : null;
}

/**
 * A global pot shows its price in the first of the `preferred` currencies that can pay it, and in dollars. While the
 * wallets are unknown there are none, and the dollars stand alone.
 */
export function entryValue(tournament: Tournament, preferred: readonly (string | null | undefined)[]): string {
  // An undefined usdCents marks an ordinary price in a single currency, which needs neither
  // dollars nor a paused state.
  const { amount, currency, usdCents, unavailable } = payableEntry(tournament, preferred);
  if (usdCents === undefined) return money(amount, currency);
  if (preferred.length === 0) return formatUsdCents(usdCents);
  return unavailable
    ? `${formatUsdCents(usdCents)} · paused`
    : `${money(amount, currency)} · ${formatUsdCents(usdCents)}`;
}

/**
 * The first match wins: a warm-up prize, then a fixed win price, then "Live pool" for a paid
 * entry. "Free" is left for a tournament with neither prize nor entry price.
 */
export function prizePoolValue(tournament: Tournament): string {
  const warmup = warmupPrizeOf(tournament);
  if (warmup) return `${formatMoneyMinor(warmup.total_minor, warmup.currency)} · top 3`;
  if (tournament.win_price > 0) return formatMoneyMinor(tournament.win_price, tournament.currency);
  return tournament.entry_price > 0 ? 'Live pool' : 'Free';
}

export function rakeLine({ tier }: Tournament, config: MonetizationConfig | null | undefined): string | null {
  // Only an explicit false hides the line; a configuration without this setting still shows it.
  if (!config || config.show_rake_on_tournament === false) return null;
  const percent = getRakePctForTier(tier ?? '', config);
  return percent > 0 ? `− ${Math.round(percent)}% rake` : null;
}
