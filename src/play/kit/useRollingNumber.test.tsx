/*
 * Drives the hook with a live target and fake timers, to check both its accuracy and its number of
 * renders. Each simulated frame changes the score, tells the listeners and then lets 16 ms pass,
 * so that the hook aims before its frame callback runs.
 */
import { act, renderHook } from '@testing-library/react-native';

import { createListeners } from '@/core/listeners';

import { useRollingNumber } from './useRollingNumber';

jest.mock('react-native-reanimated', () => ({ useReducedMotion: () => false }));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a score that rises in every frame is followed closely with few renders, and falls at once', () => {
  const listeners = createListeners();
  let score = 0;
  const live = { subscribe: listeners.add, read: () => score };
  let renders = 0;
  const { result } = renderHook(() => {
    renders += 1;
    return useRollingNumber(live);
  });
  const frame = (next: number) =>
    act(() => {
      score = next;
      listeners.tell();
      jest.advanceTimersByTime(16);
    });

  // 125 frames of 16 ms last 2000 ms. Beats are at least 95 ms apart, which leaves room for about
  // 21 changes of the shown number.
  for (let count = 0; count < 125; count += 1) frame(score + 2);
  expect(result.current).toBeGreaterThan(200);
  expect(result.current).toBeLessThan(250);
  expect(renders).toBeLessThan(25);
  act(() => jest.advanceTimersByTime(700));
  expect(result.current).toBe(250);
  frame(0);
  expect(result.current).toBe(0);
});
