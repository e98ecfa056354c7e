/*
 * Checks where a card's button leads, which addresses it opens and when the automatic advance
 * rests. The hooks run inside a rendered screen, whose location, focus and clock are reached
 * through `app`.
 */
import { notePageScrollEnd, notePageScrollStart } from '@/home/sections/pageScroll';
import { renderScreenHook } from '@/kit/testing/renderScreen';
import { openUrl } from '@/platform/openUrl';

import { useAutoAdvance } from './useAutoAdvance';
import { useFeaturedAction } from './useFeaturedAction';

jest.mock('@/platform/openUrl');

const card = (cta_type: string, cta_payload: string) => ({ _id: 'card', title: 'Card', cta_type, cta_payload });

// "wallet withdraw" ends at the wallet because "wallet" is listed before "withdraw". The payload
// of spaces and the type NONE leave the app where it was, at "/".
test.each([
  ['OPEN_SCREEN', '/wallet?currency=GHS', '/user/wallet?currency=GHS'],
  ['OPEN_SCREEN', '/user/wins', '/user/wins'],
  ['OPEN_SCREEN', 'Refer a friend', '/user/refer'],
  ['OPEN_SCREEN', 'wallet withdraw', '/user/wallet'],
  ['OPEN_SCREEN', 'something else', '/user/home'],
  ['OPEN_SCREEN', '  ', '/'],
  ['OPEN_TOURNAMENT', ' t1 ', '/user/tournaments/detail?id=t1'],
  ['NONE', 't1', '/'],
])('%s with "%s" leads to %s', async (type, payload, location) => {
  const app = await renderScreenHook(useFeaturedAction);
  await app.after(() => app.result.current(card(type, payload)));
  expect(app.location()).toBe(location);
});

test('only web addresses are opened', async () => {
  const { result } = await renderScreenHook(useFeaturedAction);
  for (const address of ['tel:*901#', 'intent://pay#https://', 'javascript:alert(1)', 'HTTPS://brevanto.test/news']) {
    result.current(card('OPEN_URL', address));
  }
  expect(jest.mocked(openUrl).mock.calls).toEqual([['HTTPS://brevanto.test/news']]);
});

test('the cards hold still under a finger and for 4 s after, while the page scrolls, and without the focus', async () => {
  const advance = jest.fn();
  const app = await renderScreenHook(function useProbe() {
    return useAutoAdvance(advance, true);
  });
  const stepsIn = async (ms: number) => {
    advance.mockClear();
    await app.pass(ms);
    return advance.mock.calls.length;
  };
  expect(await stepsIn(10_000)).toBe(2);

  await app.after(app.result.current.hold);
  expect(await stepsIn(20_000)).toBe(0);
  await app.after(app.result.current.scheduleAutoScrollResume);
  // The pause of 4 s is followed by a full interval of 5 s, so the first step comes 9 s after the
  // release: none in 4000 + 4999 ms, one in the next.
  expect([await stepsIn(4000), await stepsIn(4999), await stepsIn(1)]).toEqual([0, 0, 1]);

  notePageScrollStart();
  // The interval runs on during a page scroll and skips its steps. The tick 500 ms after the
  // scroll's end is still skipped; the one 5 s later counts.
  expect(await stepsIn(9500)).toBe(0);
  notePageScrollEnd();
  expect([await stepsIn(500), await stepsIn(5000)]).toEqual([0, 1]);

  await app.blur();
  expect(await stepsIn(20_000)).toBe(0);
});
