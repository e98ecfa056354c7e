/*
 * Covers the timer that `whenIdle` falls back to.
 */
import { whenIdle } from './whenIdle';

afterEach(() => jest.useRealTimers());

test('in a browser without an idle callback the work runs later, unless it is cancelled', () => {
  // The two idle functions stay unfaked, so that `whenIdle` finds none and uses its timer.
  jest.useFakeTimers({ doNotFake: ['requestIdleCallback', 'cancelIdleCallback'] });
  const [kept, cancelled] = [jest.fn(), jest.fn()];
  whenIdle(kept);
  whenIdle(cancelled)();
  expect(kept).not.toHaveBeenCalled();
  jest.runAllTimers();
  expect([kept.mock.calls.length, cancelled.mock.calls.length]).toEqual([1, 0]);
});
