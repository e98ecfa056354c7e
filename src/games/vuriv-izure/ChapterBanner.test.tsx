/*
 * Checks with fake timers that the chapter banner's time runs only once it is in sight.
 */
import { act, renderHook } from '@testing-library/react-native';

import { useChapterBanner } from './ChapterBanner';

test("the first chapter's card has its full time after the countdown", () => {
  jest.useFakeTimers();
  const { result, rerender } = renderHook(({ inSight }: { inSight: boolean }) => useChapterBanner(0, inSight).isShown, {
    initialProps: { inSight: false },
  });
  const after = (ms: number) => {
    act(() => jest.advanceTimersByTime(ms));
    return result.current;
  };
  // These 4000 ms exceed the banner's whole time, so a clock started at mount would have run out.
  expect(after(4000)).toBe(false);
  rerender({ inSight: true });
  expect([after(2500), after(200)]).toEqual([true, false]);
  jest.useRealTimers();
});
