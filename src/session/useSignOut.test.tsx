/*
 * Holds back the answer to a sign-out while the store signs out and another player signs in, then
 * releases it and checks whose session remains.
 */
import { setLogout } from '@/core/auth/authSlice';
import { deferred } from '@/core/testing/deferred';
import { renderScreenHook } from '@/kit/testing/renderScreen';

import { useSignOut } from './useSignOut';

test('a sign-out whose answer is late leaves the next player signed in', async () => {
  const answer = deferred<object>();
  const app = await renderScreenHook(useSignOut, { routes: { 'POST /v1/auth/logout': () => answer.promise } });
  await app.after(app.result.current);
  // Another request was refused meanwhile, and that has opened the sign-in screen.
  await app.after(() => app.store.dispatch(setLogout()));
  await app.signIn({ id: 'ben' });
  await app.after(() => answer.resolve({}));
  // Runs the clock on, so that a delayed step of the old sign-out would also show in the
  // assertion.
  await app.pass(10_000);
  expect(app.store.getState().auth).toMatchObject({ isLoggedIn: true, user: { id: 'ben' } });
});
