/*
 * Runs useDateOfBirthForm against a fake service and checks where a save leads, what it stores and
 * how a failure shows. Each test goes through `save`, which types a date and submits it, then
 * reads the hook's result, the store, the location or the requests sent.
 */
import { type FakeRoutes, noAnswer, refusal } from '@/core/testing/fakeService';
import { renderScreenHook } from '@/kit/testing/renderScreen';

import { useDateOfBirthForm } from './useDateOfBirthForm';

const SAVE = 'POST /v1/me/date-of-birth';
const SAVED = { date_of_birth: '1995-04-12', date_of_birth_can_correct: true };

/**
 * `result.current` is read afresh for each step, because the hook's submit closes over the date of
 * the render it belongs to.
 */
async function save(date: string, next = '', answer: FakeRoutes[string] = SAVED) {
  const app = await renderScreenHook(() => useDateOfBirthForm(next), { routes: { [SAVE]: answer } });
  await app.after(() => app.result.current.change(date));
  await app.after(() => app.result.current.save());
  return app;
}

// The middle rows fall back to the account: after the first slash come a slash, a backslash or a
// tab, and the last of them has no leading slash. The game room link passes the pattern but is
// swapped for its tournament group.
test.each([
  ['/user/wallet/deposit?currency=NGN&amount=5000', '/user/wallet/deposit?currency=NGN&amount=5000'],
  ['//evil.example', '/user/account'],
  ['/\\evil.example', '/user/account'],
  ['/\t/evil.example', '/user/account'],
  ['https://evil.example', '/user/account'],
  ['/play?slug=2048&groupId=7', '/user/tournaments/group/7'],
])('after the save, %j leads to %s', async (next, location) => {
  const app = await save(SAVED.date_of_birth, next);
  expect(app.store.getState().auth.user).toMatchObject({ id: 'ada', ...SAVED });
  expect(app.location()).toBe(location);
});

test("a child's date never reaches the service", async () => {
  // 1 January ten years back makes the player exactly 10 on whatever day the test runs.
  const app = await save(`${new Date().getFullYear() - 10}-01-01`);
  expect(app.result.current.fieldError).toBe('You must be at least 18 to use Brevanto');
  expect(app.service.sent(SAVE)).toEqual([]);
});

// A refusal that names `date_of_birth` shows under the field; a missing answer names no field and
// goes to the banner.
test.each([
  [refusal('Too old.', { errors: { field: 'date_of_birth', message: 'Too old.' } }), 'Too old.', null],
  [noAnswer(), null, "We couldn't confirm that. Check how it stands now before trying again."],
])(
  'a failure shows under the field or in the banner, and keeps the date (%#)',
  async (reply, fieldError, bannerError) => {
    const app = await save(SAVED.date_of_birth, '', () => Promise.reject(reply));
    expect(app.result.current).toMatchObject({ showsForm: true, value: SAVED.date_of_birth, fieldError, bannerError });
  },
);
