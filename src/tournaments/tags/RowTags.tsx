/*
 * Turns a tournament or group row into small chips for its kind, its entry price and its country.
 * The kind and country are decided in `rowRules`, while the entry price is worked out here. The
 * chips all end in `Tag`, which pairs the visible pill with a spoken label, and a fact that the
 * row lacks gives no chip.
 */
import { View } from 'react-native';

import { formatMoneyMinor } from '@/core/money/formatMoney';
import type { IconName } from '@/kit/controls/Icon';
import { Pill, type PillProps } from '@/kit/controls/Pill';
import type { Paint } from '@/kit/theme/paint';
import { countryTag, isEliteRow, kindOf, type PlaceFields } from '@/tournaments/rowRules';
import type { GameKind, KindFields } from '@/tournaments/rowTypes';

/**
 * Every field is optional so that rows of different shapes fit: an open row has no `entry_fee`,
 * while one of the player's own groups may carry either price.
 */
export type EntryFields = {
  readonly entry_price?: number | null;
  readonly entry_fee?: number | null;
  readonly is_free?: boolean | null;
  readonly currency?: string | null;
};

type KindChip = {
  readonly label: string;
  readonly icon: IconName;
  readonly spoken: string;
  readonly color: Paint;
  /**
   * The warm-up shares its colour with the game night, and the outline is what tells the two pills
   * apart.
   */
  readonly variant?: 'outline';
};

/**
 * Keyed by `GameKind`, so a kind added to `GAME_KINDS` doesn't compile until it has a chip here.
 */
const KIND_CHIPS: Readonly<Record<GameKind, KindChip>> = {
  game_night: { label: 'Game Night', icon: 'moon', spoken: 'Game Night game', color: 'cta' },
  warmup: {
    label: 'Free warm-up',
    icon: 'moon-outline',
    spoken: 'Game Night free warm-up',
    color: 'cta',
    variant: 'outline',
  },
  lunch_pot: { label: 'Lunch pot', icon: 'sunny', spoken: 'Lunch pot, 1 to 3 pm', color: 'orangeDark' },
  daily_pot: { label: 'Daily pot', icon: 'calendar', spoken: 'Daily pot', color: 'accentViolet' },
  free_daily: { label: 'Free daily', icon: 'gift', spoken: 'Free daily game', color: 'successBright' },
  quick: { label: 'Quick game', icon: 'flash', spoken: 'Quick game', color: 'accentBlue' },
  hosted: { label: 'Hosted', icon: 'person', spoken: 'Game hosted by a player', color: 'neutralGray' },
  private: { label: 'Private', icon: 'lock-closed', spoken: 'Private game', color: 'neutralGray' },
};

const ELITE_CHIP: KindChip = { label: 'Elite', icon: 'trophy', spoken: 'Elite game', color: 'tierGold' };

/** What kind of game a row is, and whether it is an Elite one. */
export function KindTag({ row }: { readonly row: KindFields }) {
  const kind = kindOf(row);
  return (
    <>
      {kind ? <Tag {...KIND_CHIPS[kind]} /> : null}
      {isEliteRow(row) ? <Tag {...ELITE_CHIP} /> : null}
    </>
  );
}

export function EntryTag({ row }: { readonly row: EntryFields }) {
  // `??` keeps a price of 0 instead of moving on to the fee. No price with a fee of 50000 gives
  // 50000, neither with `is_free` gives 0, and neither without it gives null: unknown is not shown
  // as free.
  const entry = row.entry_price ?? row.entry_fee ?? (row.is_free ? 0 : null);
  if (entry === null) return null;
  if (entry <= 0) return <PlainTag label="Free" spoken="Free to enter" />;
  const label = `Entry ${formatMoneyMinor(entry, row.currency || 'NGN')}`;
  return <PlainTag label={label} spoken={label} />;
}

export function CountryTag({ row }: { readonly row: PlaceFields }) {
  const country = countryTag(row);
  return country ? <PlainTag label={country} spoken={`${country} game`} /> : null;
}

function PlainTag(texts: { readonly label: string; readonly spoken: string }) {
  return <Tag {...texts} color="neutralGray" textColor="onBackground" />;
}

/**
 * The view is one accessible element with its own label, so a screen reader says `spoken` instead
 * of the shorter pill text. The size comes before the spread, so a caller's own size would win.
 */
function Tag({ spoken, ...pill }: PillProps & { readonly spoken: string }) {
  return (
    <View accessible role="img" aria-label={spoken}>
      <Pill size={10} {...pill} />
    </View>
  );
}
