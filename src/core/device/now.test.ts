/*
 * Simulates a service and a phone whose two clocks can drift apart, and checks how well now()
 * follows the service. Answers go through ask, clock changes through turnClock, and sleep through
 * noteForeground. The time under test is module state, so it is reset after each test.
 */
import { DAY_MS, HOUR_MS, MINUTE_MS } from '@/core/time/durations';

import {
  earliestNow,
  elapsedSince,
  freezeNow,
  isTimeSettling,
  isTimeSure,
  noteForeground,
  now,
  rememberPhoneLag,
  setTimeByAnswer,
} from './now';

const NOON = Date.parse('2027-03-01T12:00:00Z');
/** How long the monotonic clock has stood still. */
let asleepMs = 0;
/**
 * The true time that the tests measure against. It counts sleep, which performance.now() misses,
 * and turnClock doesn't touch it.
 */
const serviceTime = () => NOON + performance.now() + asleepMs;
const error = () => Math.abs(now() - serviceTime());

/** A request that reaches the service after `thereMs` and comes back `backMs` later. */
function ask(thereMs = 100, backMs = 100, onTheWay = () => {}) {
  // The monotonic clock that stands still in a phone's sleep would show the same instant before and after it.
  jest.advanceTimersByTime(1);
  const askedAt = performance.now();
  jest.advanceTimersByTime(thereMs);
  // toUTCString drops the milliseconds, so an answer only names the second in which it was
  // written, as setTimeByAnswer expects.
  const date = new Date(serviceTime()).toUTCString();
  onTheWay();
  jest.advanceTimersByTime(backMs);
  setTimeByAnswer(Date.parse(date), askedAt);
}

function turnClock(byMs: number) {
  // Moves Date.now() alone; performance.now() stays where it is, and that difference is what
  // noteForeground measures.
  jest.setSystemTime(Date.now() + byMs);
}

/** The phone sleeps: its own clock goes on, the monotonic one doesn't. */
function sleep(ms: number) {
  // The departure must be noted before the clock turns, or noteForeground would find nothing
  // missed.
  noteForeground(false);
  turnClock(ms);
  asleepMs += ms;
  noteForeground(true);
}

beforeEach(() => {
  jest.useFakeTimers({ now: NOON });
  asleepMs = 0;
});
afterEach(() => {
  // Clears the offset and wokeAt; a wokeAt left from an earlier test could make setTimeByAnswer
  // ignore new answers.
  freezeNow(null);
  jest.useRealTimers();
});

test('a short pause is over when an answer puts the time back by a day', () => {
  turnClock(DAY_MS);
  const began = now();
  jest.advanceTimersByTime(MINUTE_MS);
  expect(elapsedSince(began)).toBe(MINUTE_MS);
  ask();
  // The answer puts now() almost a day before `began`, and the absolute distance still ends the
  // pause.
  expect(elapsedSince(began)).toBeGreaterThan(HOUR_MS);
});

test.each([
  ['right', 0],
  ['6 minutes slow', -6 * MINUTE_MS],
  ['an hour fast', HOUR_MS],
  ['a day fast', DAY_MS],
])(
  "on a phone that is %s it is the service's time from the first answer on, also when the phone is set",
  (_, ahead) => {
    turnClock(ahead);
    expect([now(), isTimeSure()]).toEqual([Date.now(), false]);
    ask();
    // A round trip of 200 ms leaves a range of 1200 ms for the offset, so its midpoint is at most
    // 600 ms off.
    expect(error()).toBeLessThan(700);
    expect(isTimeSure()).toBe(true);
    // For the phone that is right, -ahead is zero and thus falsy, so its clock is moved by an hour
    // instead.
    turnClock(-ahead || HOUR_MS);
    expect(error()).toBeLessThan(700);
  },
);

test('slow answers never make it worse, and quick ones make it exact', () => {
  turnClock(-HOUR_MS);
  ask(9000, 100);
  let last = error();
  // The answer allows offsets from 101 ms below the true one to 9999 above it. The held time is an
  // hour off, so the midpoint is taken, 4949 ms too high.
  expect(last).toBeLessThan(5100);
  for (const [there, back] of [
    [100, 8000],
    [6000, 6000],
    [130, 120],
    [7000, 0],
    [380, 20],
    [210, 40],
    [0, 9000],
  ]) {
    ask(there, back);
    expect(error()).toBeLessThanOrEqual(last);
    last = error();
  }
  expect(last).toBeLessThan(700);
});

test("after sleep the phone's clock tells what has passed, until an answer does", () => {
  ask();
  sleep(HOUR_MS);
  expect([error() < 700, isTimeSure(), isTimeSettling()]).toEqual([true, false, true]);
  for (const sentBefore of [100, 0]) {
    // The date was written before the sleep, so using it would put the time back an hour. With 0
    // the request starts at the very instant of wokeAt, which is why that comparison includes
    // equality.
    ask(sentBefore, 100, () => sleep(HOUR_MS));
    expect([error() < 700, isTimeSure(), isTimeSettling()]).toEqual([true, false, true]);
  }
  ask();
  expect([error() < 700, isTimeSure(), isTimeSettling()]).toEqual([true, true, false]);
});

test('while the app is away the phone may also be set right, so its word is in doubt for five seconds', () => {
  turnClock(-6 * MINUTE_MS);
  ask();
  noteForeground(false);
  turnClock(6 * MINUTE_MS);
  noteForeground(true);
  // now() has wrongly gained the 6 minutes, but they count as unproven, so earliestNow() takes
  // them off again.
  expect([isTimeSettling(), Math.abs(earliestNow() - serviceTime()) < 700]).toEqual([true, true]);
  ask();
  expect([error() < 700, isTimeSettling(), earliestNow() === now()]).toEqual([true, false, true]);
  sleep(HOUR_MS);
  jest.advanceTimersByTime(5000);
  expect(isTimeSettling()).toBe(false);
});

test('a start without the network counts on the phone being as wrong as before', () => {
  turnClock(HOUR_MS);
  rememberPhoneLag(-HOUR_MS);
  // The phone is an hour ahead and the remembered lag takes that hour off, but only an answer
  // makes the time sure.
  expect([error(), isTimeSure()]).toEqual([0, false]);
});
