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
  expect(heard).toEqual([11_000, 12_000, 60_000, 12_000]);
  expect(jest.getTimerCount()).toBe(0);
  expect(lastTick()).toBe(17_000);
  jest.useRealTimers();
});
