/*
 * Tests restoring a session at start-up with a real store, fake timers and a service that is slow
 * or fails. The first test controls when the device session arrives; the second leaves the user
 * record failing for a minute before it can load.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';

import { setCompletedOnboarding, updateShowOnboardingSplashScreen } from '@/core/app/appLoadingSlice';
import { setAuth, setLogout } from '@/core/auth/authSlice';
import { fetchDeviceSession } from '@/core/auth/fetchDeviceSession';
import { fakeService, noAnswer } from '@/core/testing/fakeService';
import { makeStore } from '@/store/makeStore';

import { useValidateAuthSession } from './useValidateAuthSession';

// Without a code parameter the launch doesn't count as a return from a social sign-in, which would
// skip the restore.
jest.mock('expo-router', () => ({ useGlobalSearchParams: () => ({}) }));
jest.mock('@/core/auth/fetchDeviceSession');
jest.mock('@/core/app/appLoadingSlice', () => ({
  ...jest.requireActual('@/core/app/appLoadingSlice'),
  // validateAuthSession reads this stored flag first and stops unless it is true.
  dbAppLoadingData: async () => ({ completedOnboarding: true }),
}));

const found = { isLoggedIn: true, token: 'found', refreshToken: 'found', user: { id: 'ada' } };

test.each([
  { meanwhile: 'nothing', restores: true },
  { meanwhile: 'somebody signed in and out', restores: false },
])(
  'an unresponsive service blocks the screen only briefly; its late answer restores the session after $meanwhile: $restores',
  async ({ restores }) => {
    jest.useFakeTimers();
    let answer: (value: never) => void = () => {};
    // Stays pending until the test calls answer, which stands for a service that doesn't respond.
    jest.mocked(fetchDeviceSession).mockReturnValue(new Promise((resolve) => (answer = resolve)));
    const store = makeStore();
    // The hook waits for both flags: onboarding completed and its splash screen gone.
    store.dispatch(setCompletedOnboarding(true));
    store.dispatch(updateShowOnboardingSplashScreen(false));
    const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
    const isHeld = () => store.getState().appFormsData.showProcessingOverlay;

    renderHook(useValidateAuthSession, { wrapper });
    // Lets the pending promises run, so the stored flag is read and the overlay goes up.
    await act(async () => {});
    expect(isHeld()).toBe(true);
    await act(async () => jest.advanceTimersByTime(5000));
    expect(isHeld()).toBe(false);

    // Afterwards nobody is signed in, just as at the start, so a check for a signed-in player
    // alone wouldn't turn the late answer away.
    if (!restores) {
      store.dispatch(setAuth({ ...found, user: { id: 'ben' } }));
      store.dispatch(setLogout());
    }
    await act(async () => answer({ session: found, appInitData: {} } as never));
    expect(store.getState().auth.isLoggedIn).toBe(restores);
  },
);

test('the user record is loaded when only the tokens were stored, however often that fails, and not asked for in a rush', async () => {
  jest.useFakeTimers();
  const service = fakeService({ 'GET /v1/me': () => Promise.reject(noAnswer()) });
  const store = makeStore();
  // Signed in with tokens but no user id, which is what makes the hook load the record.
  store.dispatch(setAuth({ ...found, user: {} }));
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  renderHook(useValidateAuthSession, { wrapper });
  await act(() => jest.advanceTimersByTimeAsync(60_000));
  // With waits of 5, 5, 10 and 30 seconds, tries fall at about 0, 5, 10, 20 and 50 seconds: five
  // in the minute, under the limit of seven.
  expect(service.sent('GET /v1/me').length).toBeLessThan(7);
  service.routes['GET /v1/me'] = found.user;
  // As long as the longest wait, so another try has to come even though the listed waits have run
  // out.
  await act(() => jest.advanceTimersByTimeAsync(30_000));
  expect(store.getState().auth.user).toEqual(found.user);
});
