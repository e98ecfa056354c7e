/*
 * Checks that a slow, outdated answer cannot undo a change made while it was under way.
 */
import { deferred } from '@/core/testing/deferred';
import { renderScreenHook } from '@/kit/testing/renderScreen';

import { useProfileRefresh, useUserRecord } from './useUserRecord';

const RECORD = 'GET /v1/me';

test('a change during a reload stands, and the record is asked for again', async () => {
  const late = deferred<object>();
  const app = await renderScreenHook(
    function useRecord() {
      useProfileRefresh();
      return useUserRecord();
    },
    { routes: { [RECORD]: () => late.promise } },
  );
  // The first request still waits on `late`; any request from here on gets this newer record.
  app.service.routes[RECORD] = { id: 'ada', pin_set: 'Yes', username: 'ada2' };
  await app.after(() => app.result.current.refresh({ pin_set: 'Yes' }));
  expect(app.result.current.user?.pin_set).toBe('Yes');
  await app.after(() => late.resolve({ id: 'ada', pin_set: 'No' }));
  expect(app.result.current.user).toMatchObject({ pin_set: 'Yes', username: 'ada2' });
  // Looks through the collected results, since the final value alone would not reveal a brief
  // return to 'No'.
  expect(app.results.filter(({ user }) => user?.pin_set === 'No')).toEqual([]);
});
