import { darken } from '@/kit/theme/lighten';
import type { AppThemeColors } from '@/kit/theme/themes';

import type { GemCell } from './engine';

/** By colour number, from 1. A picture has the theme's colour of its number, whatever stone it is named after. */
export const GEMS = [
  { art: 'sapphire', spoken: 'red' },
  { art: 'amethyst', spoken: 'yellow' },
  { art: 'tourmaline', spoken: 'green' },
  { art: 'aqua', spoken: 'blue' },
  { art: 'emerald', spoken: 'purple' },
  { art: 'topaz', spoken: 'pink' },
] as const;

export const SPECIALS = {
  none: { art: null, drawn: 'none', spoken: '' },
  'rocket-h': { art: 'line', drawn: 'stripe-h', spoken: 'row rocket' },
  'rocket-v': { art: 'line', drawn: 'stripe-v', spoken: 'column rocket' },
  bomb: { art: 'bomb', drawn: 'bomb', spoken: 'bomb' },
  orb: { art: 'rainbow', drawn: 'wrap', spoken: 'orb' },
} as const;

export function gemOf(colour: number) {
  return GEMS[(colour - 1) % GEMS.length] ?? GEMS[0];
}

export function crateColor(colors: AppThemeColors): string {
  return darken(colors.gem2, 0.5);
}

/** What a screen reader says of a cell. */
export function describeCell({ colour, special, blocker, gold }: GemCell): string {
  if (blocker !== 'none') return blocker;
  if (colour === 0) return 'empty';
  return [gold ? 'gold' : '', gemOf(colour).spoken, SPECIALS[special].spoken].filter(Boolean).join(' ');
}
