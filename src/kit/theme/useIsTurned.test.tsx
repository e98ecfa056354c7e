/*
 * Checks `useIsTurned` with window sizes that meet both of its conditions, or fail at least one.
 */
import { renderHook } from '@testing-library/react-native';
import { Dimensions } from 'react-native';

import { useIsTurned } from './useIsTurned';

// At 400 × 360 the window is low enough, but the width would have to exceed 4/3 × 360 = 480.
test.each([
  ['a small phone in landscape', 568, 320, true],
  ['a large phone in landscape', 932, 430, true],
  ['a phone upright', 360, 640, false],
  ['half an upright phone', 360, 385, false],
  ['half a phone in landscape', 400, 360, false],
  ['a tablet', 1280, 800, false],
])('%s (%s × %s) has the controls beside the board: %s', (_, width, height, isTurned) => {
  const screen = { width, height, scale: 1, fontScale: 1 };
  Dimensions.set({ window: screen, screen });
  expect(renderHook(useIsTurned).result.current).toBe(isTurned);
});
