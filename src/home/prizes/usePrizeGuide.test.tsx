/*
 * Checks how long a fetched guide is reused across mounts and what a forced load does when it
 * fails. The steps build on each other, because the copy outlives the hook that fetched it.
 */
import { refusal } from '@/core/testing/fakeService';
import { renderScreenHook } from '@/kit/testing/renderScreen';

import { usePrizeGuide } from './usePrizeGuide';

const ROUTE = 'GET /v1/prize-guide';

test('screens share a guide for five minutes; a forced load asks anyway, and its failure keeps the guide', async () => {
  const routes = { [ROUTE]: { currency: 'GHS', winner_percent: 50 } };
  const first = await renderScreenHook(() => usePrizeGuide('GHS'), { routes });
  expect(first.service.sent(ROUTE)).toMatchObject([{ query: { corridor: 'GHS' } }]);
  // With the first hook gone, the next one can get its guide just from the shared copy.
  first.unmount();

  const app = await renderScreenHook(() => usePrizeGuide('GHS'), { routes });
  // The very first render already holds the guide, without a request.
  expect([app.results[0]?.guide?.currency, app.service.sent(ROUTE).length]).toEqual(['GHS', 0]);

  // Exactly five minutes already counts as too old.
  await app.pass(300_000);
  await app.after(() => app.result.current.load());
  expect(app.service.sent(ROUTE)).toHaveLength(1);

  // The copy is fresh again at this point, so only the force makes this request go out.
  app.service.routes[ROUTE] = () => Promise.reject(refusal('Not now.'));
  await app.after(() => app.result.current.load(true));
  expect(app.result.current).toMatchObject({ guide: { currency: 'GHS' }, error: 'Not now.', loading: false });
});
