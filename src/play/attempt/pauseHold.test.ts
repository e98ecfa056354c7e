/*
 * Checks the credit arithmetic of help pauses at fixed clock values, starting from a hold that
 * opened and froze at 10,000 and that the service keeps for 30 seconds.
 */
import { grantFor, preArmCreditFor, type PauseHold } from './pauseHold';

const hold = (change: Partial<PauseHold>): PauseHold => ({
  attemptId: 'a',
  openedAt: 10_000,
  frozenAt: 10_000,
  holdMs: 30_000,
  server: 'paused',
  serverBaseMs: null,
  released: false,
  ...change,
});

test('a pause is credited only for the time that the service holds the clock', () => {
  // The hold runs out at 10,000 + 30,000 = 40,000, so the credit at 55,000 is still 30,000.
  expect([25_000, 40_000, 55_000].map((now) => grantFor(hold({}), now))).toEqual([15_000, 30_000, 30_000]);
  expect(grantFor(hold({ server: 'local', holdMs: Infinity }), 100_000)).toBe(90_000);
  for (const server of ['pending', 'refused', 'failed'] as const) expect(grantFor(hold({ server }), 25_000)).toBe(0);
  expect(grantFor(hold({ released: true }), 25_000)).toBe(0);
});

test('a pause that spans the start of the clock is credited once for the time before and once for the time after', () => {
  const early = hold({ openedAt: 5_000, frozenAt: null });
  expect([preArmCreditFor(early, 8_000), grantFor(early, 8_000)]).toEqual([3_000, 0]);
  // Setting `frozenAt` hands the credit over: 8,000 - 5,000 before it, 12,000 - 8,000 after.
  early.frozenAt = 8_000;
  expect([preArmCreditFor(early, 12_000), grantFor(early, 12_000)]).toEqual([0, 4_000]);
});
