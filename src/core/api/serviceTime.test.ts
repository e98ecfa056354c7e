import { freezeNow, isTimeSure, now } from '@/core/device/now';
import { HOUR_MS } from '@/core/time/durations';

import { followServiceTime, noteServiceTime } from './serviceTime';

const NOON = Date.parse('2027-03-01T12:00:00Z');

afterEach(() => {
  freezeNow(null);
  jest.useRealTimers();
});

test('an hour by which the phone is wrong is remembered over a restart, and forgotten once its clock is right', async () => {
  for (const ahead of [HOUR_MS, 0]) {
    jest.useFakeTimers({ now: NOON + ahead });
    noteServiceTime(new Date(NOON).toUTCString(), performance.now(), false);
    freezeNow(null);
    await followServiceTime();
    expect(Math.abs(now() - NOON)).toBeLessThan(1000);
    expect(isTimeSure()).toBe(false);
  }
});
