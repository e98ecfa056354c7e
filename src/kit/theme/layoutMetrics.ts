import { APP_MAX_SCREEN_WIDTH } from '@/core/constants';

import type { AppTheme } from './themes';

const BREAKPOINT_TABLET = 768;
const BREAKPOINT_DESKTOP = 1280;
export const RAIL_WIDTH = 260;
export const SHELL_GAP = 24;
const SHELL_MAX_WIDTH = 1484;
const CONTENT_MAX_WIDTH = APP_MAX_SCREEN_WIDTH;
/** @public */
export const DESKTOP_CONTENT_MAX_WIDTH = SHELL_MAX_WIDTH - RAIL_WIDTH - SHELL_GAP;
const TWO_COLUMN_MIN_WIDTH = 900;
export const CARD_GRID_GAP = 16;
/** How much wider than the shell a window is before its sides count as gutters. */
export const GUTTER_THRESHOLD = 60;

export type Breakpoint = 'phone' | 'tablet' | 'desktop';

export type AppLayout = {
  readonly width: number;
  readonly isPhone: boolean;
  readonly isTablet: boolean;
  readonly isDesktop: boolean;
  /** Not a phone. */
  readonly isWide: boolean;
  readonly hasRail: boolean;
  readonly railWidth: number;
  readonly shellWidth: number;
  readonly contentMaxWidth: number;
  readonly availableWidth: number;
  readonly hasGutter: boolean;
  readonly canTwoColumn: boolean;
};

export function breakpointForWidth(width: number): Breakpoint {
  if (width >= BREAKPOINT_DESKTOP) return 'desktop';
  return width >= BREAKPOINT_TABLET ? 'tablet' : 'phone';
}

export function computeAppLayout(width: number): AppLayout {
  const breakpoint = breakpointForWidth(width);
  const isDesktop = breakpoint === 'desktop';
  const railWidth = isDesktop ? RAIL_WIDTH : 0;
  const shellWidth = Math.min(width, isDesktop ? SHELL_MAX_WIDTH : CONTENT_MAX_WIDTH);
  const contentMaxWidth = isDesktop ? Math.max(0, shellWidth - railWidth - SHELL_GAP) : shellWidth;
  return {
    width,
    isPhone: breakpoint === 'phone',
    isTablet: breakpoint === 'tablet',
    isDesktop,
    isWide: breakpoint !== 'phone',
    hasRail: isDesktop,
    railWidth,
    shellWidth,
    contentMaxWidth,
    availableWidth: contentMaxWidth,
    hasGutter: width > shellWidth + GUTTER_THRESHOLD,
    canTwoColumn: contentMaxWidth >= TWO_COLUMN_MIN_WIDTH,
  };
}

/**
 * A browser may scale the page here; a phone needs nothing.
 * @public
 */
export function installUiScale(): void {}

/**
 * A browser may colour its own form controls here; a phone has none.
 * @public
 */
export function syncWebFormColors(_theme: AppTheme, _backgroundColor: string): void {}
