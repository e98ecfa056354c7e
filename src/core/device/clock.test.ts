/*
 * Checks the shared clock on fake timers, with ticks on whole seconds and a pause while the page
 * is hidden.
 */
import { lastTick, setClock, subscribeClock } from './clock';

test('one clock ticks each second for all subscribers, and only while there are any', () => {
  jest.useFakeTimers({ now: 10_400 });
  const heard: number[] = [];
  const leave = subscribeClock(() => heard.push(lastTick()));
  jest.advanceTimersByTime(2000);
  setClock(60_500);
  setClock(null);
  leave();
  jest.advanceTimersByTime(5000);
  // From 10_400 the first tick comes after 600 ms. Two seconds on it is 12_400, so setClock(null)
  // tells 12_000 again after the frozen 60_000.
  expect(heard).toEqual([11_000, 12_000, 60_000, 12_000]);
  expect(jest.getTimerCount()).toBe(0);
  // With no listener left, lastTick reads the time itself: 17_400 rounds down to 17_000.
  expect(lastTick()).toBe(17_000);
  jest.useRealTimers();
});

test('it stands still in the background, and goes on from the return', () => {
  jest.useFakeTimers({ now: 10_000 });
  const page = Object.assign(new EventTarget(), { visibilityState: 'visible' });
  Object.assign(globalThis, { document: page });
  const turnTo = (visibilityState: string) => {
    page.visibilityState = visibilityState;
    page.dispatchEvent(new Event('visibilitychange'));
  };
  const heard: number[] = [];
  const leave = subscribeClock(() => heard.push(lastTick()));
  turnTo('hidden');
  jest.advanceTimersByTime(5500);
  turnTo('visible');
  jest.advanceTimersByTime(1000);
  // The return at 15_500 ticks at once with 15_000, and the next tick follows 500 ms later.
  expect(heard).toEqual([15_000, 16_000]);
  leave();
  Reflect.deleteProperty(globalThis, 'document');
  jest.useRealTimers();
});
