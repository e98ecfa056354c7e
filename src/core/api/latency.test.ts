/*
 * Feeds in durations and checks that listeners hear of changes in the judgement only.
 */
import { noteSample, resetSamples, subscribe } from './latency';

test('the network counts as slow from a median of 3 s, and as normal again below 1.5 s', () => {
  jest.useFakeTimers();
  const judgements: boolean[] = [];
  subscribe((isDegraded) => judgements.push(isDegraded));
  for (const ms of [4000, 4000]) noteSample(ms);
  expect(judgements).toEqual([]);
  noteSample(4000);
  expect(judgements).toEqual([true]);
  // `NaN` and -1 are ignored, so the window holds three times 4000 and twice 1000, with a median
  // of 4000.
  for (const ms of [1000, 1000, NaN, -1]) noteSample(ms);
  expect(judgements).toEqual([true]);
  noteSample(1000);
  expect(judgements).toEqual([true, false]);

  resetSamples();
  for (const ms of [4000, 4000, 2500, 2500]) noteSample(ms);
  expect(judgements).toEqual([true, false, true]);
  jest.advanceTimersByTime(60_001);
  // The older samples have expired, and one alone is too few.
  noteSample(4000);
  expect(judgements).toEqual([true, false, true, false]);
  jest.useRealTimers();
});
