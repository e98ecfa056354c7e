/*
 * Runs real moves through the engine and records which effects, sounds and haptics they trigger.
 * The overlay and the shake write to one list, so their relative order is checked too.
 */
import { darkTheme } from '@/kit/theme/themes';
import { haptic } from '@/platform/haptics';
import type { JuiceOverlayHandle } from '@/play/kit/JuiceOverlay';
import { SoundService } from '@/play/sound/SoundService';

import { boardGrid } from './boardGrid';
import { celebrateMove } from './celebrateMove';
import { applyMove, createInitialState, type Game2048State } from './engine';

// These mocks record the calls instead of playing anything; each run clears them first.
jest.mock('@/platform/haptics', () => ({ haptic: jest.fn() }));
jest.mock('@/play/sound/SoundService', () => ({ SoundService: { play: jest.fn() } }));
jest.mock('react-native-paper', () => ({ MD3DarkTheme: {}, MD3LightTheme: {} }));

const { colors } = darkTheme;

/** Slides a row of these values to the left and returns the effects, sounds and haptics that it caused. */
function celebrate(values: readonly number[], changes: Partial<Game2048State>) {
  // Milestone effects wait on a timer, so the clock is faked here and run out before the results
  // are read.
  jest.useFakeTimers();
  jest.clearAllMocks();
  const tiles = values.map((value, col) => ({ id: `t${90 + col}`, value, row: 0, col }));
  const highestTile = Math.max(...values);
  const seen: string[] = [];
  const juice: JuiceOverlayHandle = {
    burst: (x, y) => seen.push(`burst ${x} ${y}`),
    float: (_x, _y, text, options) => seen.push(`${text} (${options?.fontSize})`),
    confetti: () => seen.push('confetti'),
    lottie: (id) => seen.push(id),
    ring: () => undefined,
  };
  // The changes are spread last, so they can replace even the tiles built from the values.
  const result = applyMove({ ...createInitialState(0, 1), tiles, highestTile, ...changes }, 'left');
  celebrateMove(result, { juice, grid: boardGrid(390), colors, shake: () => seen.push('shake') });
  jest.runAllTimers();
  return { seen, heard: jest.mocked(SoundService.play).mock.calls, felt: jest.mocked(haptic).mock.calls.flat() };
}

test("the cue's pitch, the points and the haptic grow with the merge streak", () => {
  // The pairs make 4 and 8, hence 12 points. On a 390-point window the first two cells are centred
  // at x 40 and 111.
  const first = celebrate([2, 2, 4, 4, 8], {});
  expect(first).toEqual({
    seen: ['burst 40 40', 'burst 111 40', '+12 (20)'],
    heard: [['merge', { rate: 1.06 }]],
    felt: ['medium'],
  });
  // The streak goes from 2 to 3: the 8 points count double, and the pitch is 1 + 3 × 0.06 = 1.18.
  const third = celebrate([4, 4], { mergeStreak: 2 });
  expect(third).toEqual({ seen: ['burst 40 40', '+16  ×2 (26)'], heard: [['merge', { rate: 1.18 }]], felt: ['heavy'] });
  expect(celebrate([2], { tiles: [{ id: 't9', value: 2, row: 0, col: 3 }] })).toEqual({
    seen: [],
    heard: [],
    felt: ['light'],
  });
});

test('a level-up is celebrated, and a float says how many locks it added', () => {
  // One confetti is for the win and one for the level-up. The level counts from 0, so 4 is shown
  // as 5.
  const { seen, heard } = celebrate([1024, 1024], { level: 3, maxLevel: 3 });
  expect(seen).toEqual([
    'shake',
    'burst 40 40',
    '+2048 (20)',
    'levelComplete',
    'confetti',
    'confetti',
    'LEVEL 5!  +800 (24)',
    '+5 locks (16)',
  ]);
  // The second win cue belongs to the level-up.
  expect(heard.map(([cue]) => cue)).toEqual(['merge', 'win', 'win']);
});
