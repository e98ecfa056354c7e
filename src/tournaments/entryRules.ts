import type { Tournament } from './tournamentTypes';

/** What an entry costs this player. */
export type EntryPayment = {
  readonly amount: number;
  readonly currency: string;
  /** The price of a global pot in US cents. */
  readonly usdCents?: number;
  /** None of the player's currencies can pay this global pot. `amount` is then no price at all. */
  readonly unavailable?: true;
};

export type BonusBadge = { readonly text: string; readonly accepts: boolean };

/** How an entry divides over a wallet, in minor units. */
export type EntryPaymentSplit = {
  readonly bonusUsed: number;
  readonly balanceUsed: number;
  readonly shortfall: number;
  /** The most that bonus money may pay of this entry. */
  readonly bonusCap: number;
};

type Priced = Pick<Tournament, 'scope' | 'currency' | 'entry_price' | 'global_prices'>;
type BonusTerms = Pick<Tournament, 'allow_bonus_entry' | 'max_bonus_entry_pct'>;
type BonusEntry = BonusTerms & Pick<Tournament, 'entry_price'>;
type Funds = { readonly balance: number; readonly bonus_balance?: number | null };

const MAX_BONUS_ENTRY_PCT = 50;

export const BONUS_NOT_ACCEPTED_NOTE =
  'This game is cash only. Bonus money works on games marked “Bonus up to 50%”, and pays at most half of an entry.';

/** A global pot is priced in US cents and paid from a local wallet. */
export function isGlobalPot(tournament: Pick<Priced, 'scope' | 'currency'> | null | undefined): boolean {
  return tournament?.scope?.toUpperCase() === 'GLOBAL' && tournament.currency.toUpperCase() === 'USD';
}

/** A global pot is priced in the first of the `preferred` currencies that has a price above 0. */
export function payableEntry(tournament: Priced, preferred: readonly (string | null | undefined)[]): EntryPayment {
  if (!isGlobalPot(tournament)) return { amount: tournament.entry_price, currency: tournament.currency };
  const prices = tournament.global_prices ?? {};
  const usdCents = tournament.entry_price;
  const listed = preferred.map((code) => code?.toUpperCase() ?? '').filter((code) => code in prices);
  for (const currency of listed) {
    const amount = prices[currency]?.entry_minor ?? 0;
    if (amount > 0) return { amount, currency, usdCents };
  }
  return { amount: 0, currency: listed[0] ?? 'NGN', usdCents, unavailable: true };
}

export function formatUsdCents(cents: number | null | undefined): string {
  return `$${((cents ?? 0) / 100).toFixed(2)}`;
}

/** Converts by a rate in parts per million, halves upward. Without a rate there is no amount. */
export function convertByRate(amount: number, ratePpm: number | null | undefined): number {
  // The product can pass 2^53, where a number no longer holds every integer.
  return Number((BigInt(amount) * BigInt(Math.round(ratePpm ?? 0)) + 500_000n) / 1_000_000n);
}

export function acceptsBonus({ allow_bonus_entry }: BonusTerms): boolean {
  return allow_bonus_entry?.toLowerCase() === 'yes';
}

/** The whole percent of an entry that bonus money may pay. */
export function bonusEntryPct(tournament: BonusTerms): number {
  if (!acceptsBonus(tournament)) return 0;
  const cap = tournament.max_bonus_entry_pct;
  if (typeof cap !== 'number' || !Number.isFinite(cap)) return MAX_BONUS_ENTRY_PCT;
  return Math.min(MAX_BONUS_ENTRY_PCT, Math.max(0, Math.floor(cap)));
}

export function bonusBadge(tournament: BonusEntry): BonusBadge | null {
  if (tournament.entry_price <= 0 || typeof tournament.allow_bonus_entry !== 'string') return null;
  const percent = bonusEntryPct(tournament);
  return percent > 0 ? { text: `Bonus up to ${percent}%`, accepts: true } : { text: 'Cash only', accepts: false };
}

/** Bonus pays first, up to its cap, and cash second. Without a wallet the whole entry is short. */
export function entryPaymentSplit(priced: BonusEntry, wallet: Funds | null | undefined): EntryPaymentSplit {
  const entry = Math.max(0, priced.entry_price);
  if (!wallet) return { bonusUsed: 0, balanceUsed: 0, shortfall: entry, bonusCap: 0 };
  const bonusCap = Math.floor((entry * bonusEntryPct(priced)) / 100);
  const bonusUsed = Math.min(bonusCap, Math.max(0, wallet.bonus_balance ?? 0));
  const balanceUsed = Math.min(entry - bonusUsed, Math.max(0, wallet.balance));
  return { bonusUsed, balanceUsed, shortfall: entry - bonusUsed - balanceUsed, bonusCap };
}
