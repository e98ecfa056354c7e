import { formatMoneyMinor } from '@/core/money/formatMoney';
import { convertByRate, type EntryPayment, formatUsdCents, isGlobalPot, payableEntry } from '@/tournaments/entryRules';
import type { ConvertedPrice, Tournament, TournamentGameNight } from '@/tournaments/tournamentTypes';
import type { UsableGift } from '@/wallet/giftTypes';

/** Who pays: the currencies of the wallets in use, the active one, and the one picked in the sheet. */
export type Payer = {
  readonly held: readonly string[];
  readonly active: string | null;
  readonly picked: string | null;
};

type PayFromOption = { readonly currency: string; readonly label: string };

export type EntryPricing = {
  /** The tournament with its currency, entry and prize in the paying currency. */
  readonly priced: Tournament;
  /** When it is `unavailable`, `priced` is the tournament itself and nobody can pay it. */
  readonly payable: EntryPayment;
  /** The join request's `pay_currency`; null when a local tournament is paid in its own. */
  readonly payCurrency: string | null;
  /** The wallets to choose from; empty when there is no choice. */
  readonly options: readonly PayFromOption[];
};

type Price = { readonly currency: string; readonly entry_minor: number; readonly rate_ppm?: number | null };

/** In which currency, and for how much, this player enters the tournament. */
export function priceEntry(tournament: Tournament, payer: Payer): EntryPricing {
  return isGlobalPot(tournament) ? priceGlobalPot(tournament, payer) : priceLocal(tournament, payer);
}

/** "$1.00 · paused": a global pot that none of the player's wallets can pay. */
export function pausedPrice({ usdCents }: EntryPayment): string {
  return `${formatUsdCents(usdCents)} · paused`;
}

export function canPayWithGift({ entry_price, scope }: Tournament): boolean {
  return entry_price > 0 && scope?.toUpperCase() !== 'GLOBAL';
}

/** The gifts in the order in which they are offered: the first to expire, and of those the smallest. */
export function pickUsableGift(gifts: readonly UsableGift[]): UsableGift[] {
  const expiry = ({ expires_at }: UsableGift) => Date.parse(expires_at ?? '') || Number.MAX_SAFE_INTEGER;
  return [...gifts].sort((a, b) => expiry(a) - expiry(b) || a.value - b.value);
}

export function hostedFeePercent(tournament: Tournament, gameNight: TournamentGameNight | null): number {
  return gameNight?.fee_percent ?? Math.max(0, tournament.prize_rules?.fee_percent ?? tournament.rake_percentage ?? 0);
}

/** The fee and the pool of a hosted group if every seat is taken. */
export function hostedPoolPreview(entry: number, seats: number, feePercent: number) {
  const gross = entry * seats;
  const fee = Math.floor((gross * feePercent) / 100);
  return { fee, pool: Math.max(0, gross - fee) };
}

function priceGlobalPot(tournament: Tournament, { held, active, picked }: Payer): EntryPricing {
  const activeFirst = [...held.filter((code) => code === active), ...held.filter((code) => code !== active)];
  const prices = activeFirst.flatMap((currency) => priceIn(currency, tournament.global_prices?.[currency]));
  const payable = payableEntry(tournament, [held.find((code) => code === picked), ...activeFirst]);
  const paying = prices.find(({ currency }) => currency === payable.currency);
  if (!paying) return { priced: tournament, payable, payCurrency: null, options: [] };
  return {
    priced: pricedAt(tournament, paying),
    payable,
    payCurrency: paying.currency,
    options: prices.length > 1 ? prices.map((price) => optionOf(price, 'fixed when you join')) : [],
  };
}

function priceLocal(tournament: Tournament, { held, picked }: Payer): EntryPricing {
  const own = tournament.currency.toUpperCase();
  const prices = Object.entries(tournament.cross_wallet_prices ?? {})
    .flatMap(([code, price]) => priceIn(code.toUpperCase(), price))
    .filter(({ currency }) => currency !== own && held.includes(currency));
  const paying = prices.find(({ currency }) => currency === picked);
  const others = prices.map((price) => optionOf(price, 'fixed for this game'));
  return {
    priced: paying ? pricedAt(tournament, paying) : tournament,
    payable: payableEntry(tournament, []),
    payCurrency: paying?.currency ?? null,
    options: others.length > 0 ? [{ currency: own, label: `My ${own} wallet` }, ...others] : [],
  };
}

/** The price as a list of one, or no price when the currency can't pay. */
function priceIn(currency: string, price: ConvertedPrice | null | undefined): Price[] {
  const entry_minor = price?.entry_minor ?? 0;
  return entry_minor > 0 ? [{ currency, entry_minor, rate_ppm: price?.rate_ppm }] : [];
}

function pricedAt(tournament: Tournament, { currency, entry_minor, rate_ppm }: Price): Tournament {
  return {
    ...tournament,
    currency,
    entry_price: entry_minor,
    win_price: convertByRate(tournament.win_price, rate_ppm),
  };
}

function optionOf({ currency, entry_minor }: Price, promise: string): PayFromOption {
  const price = formatMoneyMinor(entry_minor, currency);
  return { currency, label: `My ${currency} wallet · ${price} at today's rate, ${promise}` };
}
