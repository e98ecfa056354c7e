import type { useAppTheme } from '@/kit/theme/useAppTheme';

export type Colors = ReturnType<typeof useAppTheme>['colors'];

const GEMS = ['gem1', 'gem2', 'gem3', 'gem4', 'gem5', 'gem6'] as const;

/** The theme's six gem colours by an index from 0; any other index gives the first. */
export function gemColor(index: number, colors: Colors): string {
  return colors[GEMS[index] ?? 'gem1'];
}
