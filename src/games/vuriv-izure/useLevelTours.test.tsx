/*
 * Runs `useLevelTours` against mocked preferences whose read is answered by hand, so that the time
 * before the answer can be checked too.
 */
import { act, renderHook } from '@testing-library/react-native';

import { getPreference, setPreference } from '@/core/device/preferences';

import { useLevelTours } from './useLevelTours';

jest.mock('@/core/device/preferences', () => ({ getPreference: jest.fn(), setPreference: jest.fn() }));

test('a kind of level opens its tour once on a device, and not before the stored list is read', async () => {
  let answer: (stored: string) => void = () => undefined;
  jest.mocked(getPreference).mockReturnValue(new Promise((resolve) => (answer = resolve)));
  const { result, rerender } = renderHook((level: number) => useLevelTours(level, false), { initialProps: 0 });
  const title = () => result.current.tour?.steps[0]?.title;

  rerender(2);
  expect(title()).toBeUndefined();
  // Parsed in base 10, `junk` is dropped and `0x` gives 0, so kinds 1 and 0 count as seen and kind
  // 2 opens its tour.
  await act(async () => answer('1,junk,0x'));
  expect(title()).toBe('Gold and crates');

  act(() => result.current.next());
  // These levels repeat kinds 0 to 2, so nothing opens and nothing more is saved.
  for (const level of [6, 7, 8]) rerender(level);
  expect(title()).toBeUndefined();
  act(() => result.current.open());
  expect(title()).toBe('Gold and crates');
  expect(jest.mocked(setPreference).mock.calls).toEqual([['vuriv_izure_tour_seen_v2', '1,0,2']]);
});
