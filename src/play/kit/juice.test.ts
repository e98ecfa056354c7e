import { type JuiceRequest, juiceReducer, NO_JUICE } from './juice';

jest.mock('@/play/art/graphicsTier', () => ({
  scaledCount: (count: number, tier: string) => Math.max(1, Math.round(count * (tier === 'low' ? 0.5 : 1))),
}));

const burst = (count?: number, tier: 'low' | 'high' = 'high'): JuiceRequest => ({ add: 'burst', tier, effect: { x: 0, y: 0, count } });
const after = (...requests: JuiceRequest[]) => requests.reduce(juiceReducer, NO_JUICE);
const times = <T>(count: number, one: T): T[] => Array.from({ length: count }, () => one);

test('bursts share one budget of particles', () => {
  const full = after(...times(8, burst()));
  expect(juiceReducer(full, burst())).toBe(full);
  expect(juiceReducer(juiceReducer(full, { done: 1 }), burst(40)).bursts.at(-1)).toMatchObject({ count: 12, key: 9 });
  expect(after(...times(9, burst(10)), burst()).bursts.at(-1)).toMatchObject({ count: 6 });
  expect(after(burst(0), burst(16, 'low')).bursts.map(({ count }) => count)).toEqual([1, 8]);
});

test('the oldest of too many go', () => {
  expect(after(...times(17, burst(5))).bursts.map(({ key }) => key)).toEqual(Array.from({ length: 16 }, (_, i) => i + 2));
  const float: JuiceRequest = { add: 'float', effect: { x: 0, y: 0, text: '+4' } };
  expect(after(...times(6, float)).floats).toHaveLength(5);
});
