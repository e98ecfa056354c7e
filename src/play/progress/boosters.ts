/*
 * Holds the fixed catalogue of boosters: how each one is named, drawn and described, and whether
 * it needs a target. The set of valid kinds is derived from its keys, so the bag and the hooks
 * that use `BoosterKind` follow the catalogue. There is no game logic here; counts live in the
 * bag.
 */
import type MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { ComponentProps } from 'react';

type Booster = {
  /**
   * Must repeat the entry's own key. The compiler checks only that it is a string, so a mismatch
   * would go unnoticed.
   */
  readonly kind: string;
  readonly label: string;
  /**
   * Limited to the glyph names of the icon set, so a misspelt icon fails type checking.
   */
  readonly icon: ComponentProps<typeof MaterialCommunityIcons>['name'];
  readonly tint: string;
  /** True when the player first arms the booster and then picks its target on the board. */
  readonly targeted: boolean;
  readonly blurb: string;
};

/** One-use power-ups that a player earns by reaching levels. Each game defines their effect. */
export const BOOSTERS = {
  hammer: {
    kind: 'hammer',
    label: 'Hammer',
    icon: 'hammer',
    tint: '#F5B324',
    targeted: true,
    blurb: 'Tap one tile to smash it (chips a single lock).',
  },
  lineClear: {
    kind: 'lineClear',
    label: 'Line Clear',
    icon: 'arrow-collapse-horizontal',
    tint: '#5BD0F5',
    targeted: true,
    blurb: 'Tap a row or column to clear it (frees one lock on it).',
  },
  shuffle: {
    kind: 'shuffle',
    label: 'Shuffle',
    icon: 'shuffle-variant',
    tint: '#A78BFA',
    targeted: false,
    blurb: 'Re-roll the loose tiles — no move spent.',
  },
  blast: {
    kind: 'blast',
    label: 'Blast',
    icon: 'circle-multiple-outline',
    tint: '#FF7AB0',
    targeted: true,
    blurb: 'Clear a small area around the tile you tap.',
  },
  shield: {
    kind: 'shield',
    label: 'Shield',
    icon: 'shield-half-full',
    tint: '#57E0A8',
    targeted: false,
    blurb: 'Survive the next hit or crash.',
  },
  magnet: {
    kind: 'magnet',
    label: 'Magnet',
    icon: 'magnet',
    tint: '#FFB454',
    targeted: false,
    blurb: 'Auto-collect nearby pickups for a few seconds.',
  },
  slowTime: {
    kind: 'slowTime',
    label: 'Slow-Mo',
    icon: 'timer-sand',
    tint: '#8AD0FF',
    targeted: false,
    blurb: 'Slow things down briefly to think.',
  },
  colorSwap: {
    kind: 'colorSwap',
    label: 'Swap',
    icon: 'palette-swatch',
    tint: '#F58AE0',
    targeted: false,
    blurb: 'Change the loaded colour.',
  },
} as const satisfies Record<string, Booster>;

/**
 * `satisfies` checks the entries yet keeps their literal keys; annotating the constant as a
 * `Record<string, Booster>` would turn this union into plain `string`.
 */
export type BoosterKind = keyof typeof BOOSTERS;
