/*
 * Runs useHomeRefresh on a faked clock and app state, and compares the seconds at which it reloads
 * with a worked-out list. A probe component holds today's record in state, so a test can hand the
 * hook a new record as a finished load would.
 */
import { useState } from 'react';

import type { HomeToday } from '@/home/homeTypes';
import { comeBack } from '@/kit/testing/fakeAppState';
import { renderScreenHook } from '@/kit/testing/renderScreen';

import { useHomeRefresh } from './useHomeRefresh';

// The hook's foreground subscription then listens to the fake, which comeBack drives.
jest.mock('@/platform/appState', () => jest.requireActual('@/kit/testing/fakeAppState'));

/**
 * One minute before 21:00 UTC, so a board that closes then has its reload at 60 + 5 = 65 s. The
 * Lagos day ends at 23:00 UTC, beyond the reach of these tests.
 */
const START = Date.parse('2027-03-01T20:59:00Z');
const day = (closes_at?: string) => ({ date: '2027-03-01', pot: closes_at && { closes_at } }) as HomeToday;

/** `reloads` holds the second after the start at which each reload ran. */
async function mount(first: HomeToday | null) {
  const reloads: number[] = [];
  const reload = () => reloads.push((Date.now() - START) / 1000);
  const app = await renderScreenHook(function useProbe() {
    const [today, setToday] = useState<HomeToday | null>(null);
    useHomeRefresh(reload, today);
    return setToday;
  });
  // Out of focus while the clock is set and the first record comes in, so the timers that count
  // are those started by the focus at second 0.
  await app.blur();
  jest.setSystemTime(START);
  const receive = (today: HomeToday | null) => app.after(() => app.result.current(today));
  await receive(first);
  await app.focus();
  return { app, reloads, receive };
}

// The new record comes at 62 s, between the close and its reload, and names a later boundary. The
// timer is set anew for the remaining 3 s.
test('a record that arrives just after a close does not cancel the reload for that close', async () => {
  const { app, reloads, receive } = await mount(day('2027-03-01T21:00:00Z'));
  await app.pass(62_000);
  await receive(day());
  await app.pass(60_000);
  expect(reloads).toEqual([65]);
});

// The second close, at 120 s, would reload at 125 s, but Home is out of focus from 70 s to 190 s.
// On the return the missed boundary is dropped.
test('an earlier boundary replaces the armed one, and nothing fires without the focus', async () => {
  const { app, reloads, receive } = await mount(day());
  await receive(day('2027-03-01T21:00:00Z'));
  await app.pass(70_000);
  await receive(day('2027-03-01T21:01:00Z'));
  await app.blur();
  await app.pass(120_000);
  await app.focus();
  await app.pass(10_000);
  expect(reloads).toEqual([65]);
});

// The gaps are 30, 60, 120, 300 and 300 s. The record at 820 s ends the series.
test('without a record of today it asks at growing intervals, until one comes', async () => {
  const { app, reloads, receive } = await mount(null);
  await app.pass(820_000);
  await receive(day());
  await app.pass(400_000);
  expect(reloads).toEqual([30, 90, 210, 510, 810]);
});

test('a return to the foreground, a reconnect and news of a game reload only under the focus, the first at most every 15 s', async () => {
  const { app, reloads } = await mount(day());
  const openApp = () => app.after(comeBack);
  const reconnect = () => app.receive('disconnect').then(() => app.receive('connect'));
  for (let turn = 0; turn < 3; turn += 1) {
    await openApp();
    await app.pass(10_000);
  }
  await reconnect();
  const notice = (category: string) => app.receive('user:notification', { source_kind: 'tournament_group', category });
  await notice('social');
  await notice('engagement');
  await app.blur();
  await notice('engagement');
  await app.pass(20_000);
  await openApp();
  await reconnect();
  expect(reloads).toEqual([0, 20, 30, 30]);

  // The first answer corrects a phone's clock that was an hour fast.
  await app.focus();
  // This one counts, 30 s after the last at 20 s. The clock then jumps back, and a last reload
  // that lies in the future must not block the next.
  await openApp();
  jest.setSystemTime(START - 3_600_000);
  await openApp();
  expect(reloads.slice(4)).toEqual([50, -3600]);
});
