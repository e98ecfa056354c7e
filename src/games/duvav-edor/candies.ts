import type { AppThemeColors } from '@/kit/theme/themes';

/** Indexed by colour number, from 1. A candy's picture, path, burst and order chip share one theme colour. */
const CANDIES = [
  { key: 'grape', fruit: 'fruitStrawberry', spoken: 'red' },
  { key: 'gumdrop', fruit: 'fruitOrange', spoken: 'orange' },
  { key: 'lemon', fruit: 'fruitBanana', spoken: 'yellow' },
  { key: 'mint', fruit: 'fruitApple', spoken: 'green' },
  { key: 'ring', fruit: 'fruitBlueberry', spoken: 'blue' },
  { key: 'swirl', fruit: 'fruitGrape', spoken: 'purple' },
] as const;

export function candyOf(color: number) {
  return CANDIES[(color - 1) % CANDIES.length] ?? CANDIES[0];
}

export function candyArtName(color: number) {
  return `candy-${candyOf(color).key}` as const;
}

export function dotColor(color: number, colors: AppThemeColors): string {
  return colors[candyOf(color).fruit];
}
