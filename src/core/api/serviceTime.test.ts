import { freezeNow, isTimeSure, noteForeground, now } from '@/core/device/now';
import { setPreference } from '@/core/device/preferences';
import { DAY_MS, HOUR_MS } from '@/core/time/durations';

import { followServiceTime, noteServiceTime } from './serviceTime';

const NOON = Date.parse('2027-03-01T12:00:00Z');
const serviceTime = () => NOON + performance.now();
const knowsTime = () => isTimeSure() && Math.abs(now() - serviceTime()) < 1000;

/** An answer comes that was written `ageMs` ago. */
function hear(method: 'GET' | 'POST', ageMs = 0) {
  jest.advanceTimersByTime(1);
  noteServiceTime(new Date(serviceTime() - ageMs).toUTCString(), performance.now(), method === 'GET');
}

function turnClock(byMs: number) {
  jest.setSystemTime(Date.now() + byMs);
}

function restart() {
  freezeNow(null);
  return followServiceTime();
}

beforeEach(() => void jest.useFakeTimers({ now: NOON }));
afterEach(() => {
  freezeNow(null);
  jest.useRealTimers();
});

test('an hour by which the phone is wrong is remembered over a restart, and forgotten once its clock is right', async () => {
  for (const turnedBy of [HOUR_MS, -HOUR_MS]) {
    turnClock(turnedBy);
    hear('POST');
    await restart();
    expect(Math.abs(now() - serviceTime())).toBeLessThan(1000);
    expect(isTimeSure()).toBe(false);
  }
});

test.each([
  ['left alone', 0],
  ['put back', -DAY_MS],
  ['put forward', DAY_MS],
])('after a start, answers to GETs alone tell the time, but for cached ones; the clock was %s', async (_, turnedBy) => {
  hear('POST');
  await restart();
  // Soon after a start, so that the stored date is little older.
  jest.advanceTimersByTime(14_000);
  hear('GET');
  jest.advanceTimersByTime(HOUR_MS);
  turnClock(turnedBy);
  await restart();
  hear('GET', HOUR_MS);
  expect(isTimeSure()).toBe(false);
  hear('GET');
  expect(knowsTime()).toBe(true);
});

test('after a return to the app too, also when the cached one came in the background', () => {
  hear('POST');
  noteForeground(false);
  hear('GET');
  jest.advanceTimersByTime(HOUR_MS);
  turnClock(DAY_MS);
  noteForeground(true);
  hear('GET', HOUR_MS);
  expect(isTimeSure()).toBe(false);
  hear('GET');
  expect(knowsTime()).toBe(true);
});

test("answers to GETs count again once the service's own clock, a year ahead, was corrected", async () => {
  hear('POST');
  hear('GET', -365 * DAY_MS);
  hear('POST');
  jest.advanceTimersByTime(HOUR_MS);
  await restart();
  hear('GET');
  expect(knowsTime()).toBe(true);
});

test('a lag that an earlier version of the app has stored alone still counts', async () => {
  turnClock(HOUR_MS);
  await setPreference('phoneClockLag', String(-HOUR_MS));
  await restart();
  expect(now()).toBe(serviceTime());
  hear('GET');
  expect(knowsTime()).toBe(true);
});
