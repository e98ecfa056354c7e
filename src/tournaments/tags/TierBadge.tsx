/*
 * Draws a tier's name as a solid pill, coloured through a lookup by that name.
 */
import { Pill, type PillProps } from '@/kit/controls/Pill';

const TIER_BADGES: Readonly<Record<string, Pick<PillProps, 'color' | 'textColor'>>> = {
  FREE: { color: 'tierFree', textColor: 'onCta' },
  BRONZE: { color: 'tierBronze', textColor: 'onCta' },
  SILVER: { color: 'tierSilver', textColor: 'onWhite' },
  GOLD: { color: 'tierGold', textColor: 'onWhite' },
  PLATINUM: { color: 'tierPlatinum', textColor: 'onWhite' },
};

/** A tournament's tier in the tier's colour, on its cover. */
export function TierBadge({ tier }: { readonly tier: string }) {
  // The lookup is exact: "GOLD" finds its colours, while "Gold" or an unlisted tier spreads
  // undefined and leaves the colours to `Pill`.
  return <Pill label={tier} variant="solid" {...TIER_BADGES[tier]} />;
}
