import type { TournamentTier } from '@/core/enums';
import { formatMoneyMinor } from '@/core/money/formatMoney';

import type { FeeTier } from './prizeTypes';

/** Tiers come from the service, so any text may look one up. */
type TierTexts = Readonly<Record<TournamentTier, string>> & Readonly<Record<string, string | undefined>>;
type FeeTiers = readonly FeeTier[] | null | undefined;

export const TIER_LABEL: TierTexts = {
  FREE: 'Free',
  BRONZE: 'Bronze',
  SILVER: 'Silver',
  GOLD: 'Gold',
  PLATINUM: 'Platinum',
};

export const FEE_WHY: TierTexts = {
  BRONZE:
    'The smaller-entry level. It is the only paid level where your bonus can help pay for the entry (up to half), and it carries the most games and players to run.',
  SILVER: 'Mid-size entries, with a lower fee than Bronze.',
  GOLD: 'Bigger entries pay a lower fee.',
  PLATINUM: 'The lowest fee, for the biggest entries.',
  FREE: 'No fee. Brevanto pays the prize.',
};

/** A percent without its sign, to one decimal at most: 12.25 is "12.3". */
export function percentFigure(value: number | null | undefined): string {
  return String(Math.round((Number(value) || 0) * 10) / 10);
}

export function formatPercent(value: number | null | undefined): string {
  return `${percentFigure(value)}%`;
}

export function feeWhy(tier: string | null | undefined): string | null {
  return FEE_WHY[tier?.toUpperCase() ?? ''] ?? null;
}

/** The fee percent of the first tier that holds the entry. */
export function feeForEntry(tiers: FeeTiers, entry: number): number | null {
  return tierForEntry(tiers, entry)?.fee_percent ?? null;
}

export function tierForEntry(tiers: FeeTiers, entry: number): FeeTier | undefined {
  return tiers?.find((tier) => tier.entries?.includes(entry) || (entry >= tier.entry_from && entry <= tier.entry_to));
}

/** A row that names its tier is looked up by that name alone, never by its price. */
export function feeForRow(
  tiers: FeeTiers,
  row: { readonly tier?: string | null; readonly entry_price?: number | null },
): number | null {
  if (!row.tier) return feeForEntry(tiers, row.entry_price ?? 0);
  return tiers?.find(({ tier }) => tier === row.tier)?.fee_percent ?? null;
}

/** "₦100–₦500", or the one price of a tier that has no other. */
export function entryRange({ entry_from, entry_to }: FeeTier, currency: string): string {
  const ends = entry_from === entry_to ? [entry_from] : [entry_from, entry_to];
  return ends.map((end) => formatMoneyMinor(end, currency)).join('–');
}

/** "Fees: 15% on ₦100–₦500 · 12.5% on ₦800". */
export function feeLadderLine(tiers: FeeTiers, currency: string): string | null {
  if (!tiers?.length) return null;
  const items = tiers.map((tier) => `${formatPercent(tier.fee_percent)} on ${entryRange(tier, currency)}`);
  return `Fees: ${items.join(' · ')}`;
}

export function refundPromise(entry: { readonly isFree: boolean; readonly isLeaderboard: boolean }): string | null {
  if (entry.isFree) return null;
  return entry.isLeaderboard
    ? 'If fewer than 2 people join, or nobody scores, every entry comes back in full, automatically.'
    : 'If nobody else joins, your entry comes back in full, automatically.';
}
