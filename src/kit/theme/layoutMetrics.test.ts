/*
 * Checks the layout at chosen window widths, several of them right at the point where a value
 * changes.
 */
import { computeAppLayout } from './layoutMetrics';

// At 1280 the content gets 1280 - 260 - 24 = 996. Gutters need more than 60 beyond the shell, so
// 1484 + 60 = 1544 has none.
test.each([
  // width, breakpoint, shell, content, gutter, two columns
  [360, 'isPhone', 360, 360, false, false],
  [767, 'isPhone', 767, 767, false, false],
  [768, 'isTablet', 768, 768, false, false],
  [900, 'isTablet', 900, 900, false, true],
  [1140, 'isTablet', 1080, 1080, false, true],
  [1141, 'isTablet', 1080, 1080, true, true],
  [1280, 'isDesktop', 1280, 996, false, true],
  [1544, 'isDesktop', 1484, 1200, false, true],
  [1545, 'isDesktop', 1484, 1200, true, true],
] as const)('a window %i wide', (width, breakpoint, shellWidth, contentMaxWidth, hasGutter, canTwoColumn) => {
  const layout = computeAppLayout(width);
  expect(layout).toMatchObject({ [breakpoint]: true, shellWidth, contentMaxWidth, hasGutter, canTwoColumn });
  expect(layout.railWidth).toBe(layout.isDesktop ? 260 : 0);
});
