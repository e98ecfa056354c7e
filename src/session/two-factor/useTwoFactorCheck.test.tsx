/*
 * Exercises the second-factor check with the service call replaced by a promise that the test
 * settles by hand. A shared helper sends one code and leaves it unanswered; the tests then choose
 * whether the player leaves before the answer comes, and look at the store, the ended sessions or
 * the location. The last test renders the whole screen instead of the hook alone.
 */
import { fireEvent, screen } from '@testing-library/react-native';

import { endAbandonedSession } from '@/core/auth/endAbandonedSession';
import { deferred } from '@/core/testing/deferred';
import { renderScreen, renderScreenHook } from '@/kit/testing/renderScreen';
import { verifyTwoFactorChallenge } from '@/security/securityApi';

import { TwoFactorLoginVerifyScreen } from './TwoFactorLoginVerifyScreen';
import { useTwoFactorCheck } from './useTwoFactorCheck';

jest.mock('@/security/securityApi');
jest.mock('@/core/auth/endAbandonedSession');

const ACCEPTED = { headers: { access_token: 'a', refresh_token: 'r' }, data: { auth: {} } };

/**
 * Calls submit twice in the same tick, of which one request may go out, and returns with that
 * request still open. The mocks are cleared first because the call count is checked here.
 */
async function sendCodeTwice() {
  jest.clearAllMocks();
  const answer = deferred<never>();
  jest.mocked(verifyTwoFactorChallenge).mockReturnValue(answer.promise);
  const app = await renderScreenHook(() => useTwoFactorCheck('challenge'), { user: null });
  await app.after(() => [app.result.current.submit('123456'), app.result.current.submit('123456')]);
  expect(verifyTwoFactorChallenge).toHaveBeenCalledTimes(1);
  return { ...app, answer };
}

// A player who stays gets the session with token 'a'. One who leaves with an unrefused code is
// signed out by the hook's clean-up, and the late token 'a' goes to endAbandonedSession.
test.each([
  { leaves: false, auth: { isLoggedIn: true, token: 'a' }, ended: [] },
  { leaves: true, auth: { isLoggedIn: false, token: null, signedOut: true }, ended: [['a']] },
])('cancelled before the response arrives: $leaves', async ({ leaves, auth, ended }) => {
  const { result, after, answer, store } = await sendCodeTwice();
  if (leaves) await after(result.current.signInAgain);
  await after(() => answer.resolve(ACCEPTED as never));
  expect(store.getState().auth).toMatchObject(auth);
  expect(jest.mocked(endAbandonedSession).mock.calls).toEqual(ended);
});

test('an "expired" that comes after the player has left does not navigate', async () => {
  const { result, after, answer, blur, pass, location } = await sendCodeTwice();
  await after(result.current.signInAgain);
  await blur();
  await after(() => answer.reject({ message: 'This sign-in has expired.' }));
  // Longer than the 1200 ms the hook waits before it reopens the sign-in form, so a timer set by
  // the late failure would have fired by now.
  await pass(2000);
  expect(location()).toBe('/elsewhere');
});

test("a link can't put a stranger's half-made sign-in before the player", async () => {
  jest.clearAllMocks();
  const app = await renderScreen(<TwoFactorLoginVerifyScreen />, { user: null, params: { token: 'stranger' } });
  fireEvent.changeText(screen.getByLabelText('6-digit code'), '123456');
  await app.after(() => fireEvent.press(screen.getByRole('button', { name: 'Verify and sign in' })));
  expect(screen.getByText('Your 2FA session expired. Sign in again.')).toBeTruthy();
  expect(verifyTwoFactorChallenge).not.toHaveBeenCalled();
});
