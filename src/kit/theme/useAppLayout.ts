/*
 * Turns the window's width into layout decisions, with the thresholds and metrics left to
 * `layoutMetrics`. Both hooks read the live window size, so a component that uses them renders
 * again when the window changes.
 */
import { useWindowDimensions } from 'react-native';

import { breakpointForWidth, computeAppLayout, type AppLayout, type Breakpoint } from './layoutMetrics';

export type BreakpointInfo = {
  readonly width: number;
  readonly breakpoint: Breakpoint;
  readonly isPhone: boolean;
  readonly isTablet: boolean;
  readonly isDesktop: boolean;
  readonly isWide: boolean;
  readonly usesBottomNav: boolean;
};

/**
 * The flags overlap: a tablet is wide and still uses the bottom navigation, which only 'desktop'
 * drops.
 */
export function useBreakpoint(): BreakpointInfo {
  const { width } = useWindowDimensions();
  const breakpoint = breakpointForWidth(width);
  return {
    width,
    breakpoint,
    isPhone: breakpoint === 'phone',
    isTablet: breakpoint === 'tablet',
    isDesktop: breakpoint === 'desktop',
    isWide: breakpoint !== 'phone',
    usesBottomNav: breakpoint !== 'desktop',
  };
}

export function useAppLayout(): AppLayout {
  const { width } = useWindowDimensions();
  return computeAppLayout(width);
}
