/*
 * Turns the phone's clock an hour ahead and then back, and checks after each turn that `now()`
 * follows the service's time.
 */
import { freezeNow, isTimeSure, now } from '@/core/device/now';
import { HOUR_MS } from '@/core/time/durations';

import { followServiceTime, noteServiceTime } from './serviceTime';

const NOON = Date.parse('2027-03-01T12:00:00Z');
const serviceTime = () => NOON + performance.now();

test('an hour by which the phone is wrong is remembered over a restart, and forgotten once its clock is right', async () => {
  jest.useFakeTimers({ now: NOON });
  for (const turnedBy of [HOUR_MS, -HOUR_MS]) {
    // The first turn gives a lag of about -3600000 ms, the second about 0, which replaces the
    // stored one.
    jest.setSystemTime(Date.now() + turnedBy);
    jest.advanceTimersByTime(1);
    noteServiceTime({ date: new Date(serviceTime()).toUTCString() }, performance.now());
    freezeNow(null);
    await followServiceTime();
    expect(Math.abs(now() - serviceTime())).toBeLessThan(1000);
    expect(isTimeSure()).toBe(false);
  }
  freezeNow(null);
  jest.useRealTimers();
});
