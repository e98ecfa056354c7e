/*
 * Checks how the reducer limits effects and reuses finished ones. `after` feeds requests through
 * it from the empty state, and time is just the `at` of a request, so no timers are needed.
 */
import { type JuiceRequest, juiceReducer, NO_JUICE } from './juice';

jest.mock('@/play/art/graphicsTier', () => ({
  scaledCount: (count: number, tier: string) => Math.max(1, Math.round(count * (tier === 'low' ? 0.5 : 1))),
}));

/**
 * `at` doubles as x, which shows whose effect a reused view holds.
 */
const burst = (count?: number, at = 0, tier: 'low' | 'high' = 'high'): JuiceRequest => ({
  add: 'burst',
  at,
  tier,
  effect: { x: at, y: 0, count },
});
const float = (text: string, at = 0): JuiceRequest => ({ add: 'float', at, effect: { x: 0, y: 0, text } });
const after = (...requests: JuiceRequest[]) => requests.reduce(juiceReducer, NO_JUICE);
const times = <T>(count: number, one: T): T[] => Array.from({ length: count }, () => one);

// Eight bursts of 12 spend all 96 particles; nine of 10 leave 6. Seventeen of 5 fit the budget but
// not the 16 places, so key 1 goes.
test('bursts share one budget of particles', () => {
  const full = after(...times(8, burst()));
  expect(juiceReducer(full, burst())).toBe(full);
  expect(after(...times(9, burst(10)), burst()).bursts.at(-1)).toMatchObject({ count: 6 });
  expect(after(burst(0), burst(16, 0, 'low')).bursts.map(({ count }) => count)).toEqual([1, 8]);
  expect(after(...times(17, burst(5))).bursts.map(({ key }) => key)).toEqual(
    Array.from({ length: 16 }, (_, i) => i + 2),
  );
});

// At 900 the first two bursts are over (0 + 640 + 100 = 740). The same look takes over key 1; the
// burst of 6 matches nothing, so key 2 is dropped to fit the budget.
test('a burst that is over is played again, and makes room for another look', () => {
  const full = after(burst(), burst(), ...times(6, burst(12, 500)));
  const again = juiceReducer(full, burst(12, 900));
  expect(again.bursts).toHaveLength(8);
  expect(again.bursts[0]).toMatchObject({ key: 1, beginsAt: 900, x: 900 });
  expect(juiceReducer(again, burst(6, 900)).bursts.map(({ key, count }) => `${key}:${count}`)).toEqual([
    '1:12',
    '3:12',
    '4:12',
    '5:12',
    '6:12',
    '7:12',
    '8:12',
    '9:6',
  ]);
});

// The first float ends at 780, so one at 900 reuses its key.
test('at most five floats show at once; the next replaces the oldest', () => {
  const { floats } = after(...['a', 'b', 'c', 'd', 'e', 'f'].map((text, index) => float(text, index)));
  expect(floats.map(({ text }) => text)).toEqual(['f', 'b', 'c', 'd', 'e']);
  expect(after(float('a'), float('b', 900)).floats).toMatchObject([{ text: 'b', key: 1 }]);
});
