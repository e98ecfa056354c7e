/*
 * Checks which biometric element the sign-in screen shows for a given sensor, known finger and
 * stored enrolment, and that a double press starts a single sign-in. Each case sets the mocked
 * device answers and a fresh store, renders the screen, lets the device queries settle and then
 * looks for the hint and the button.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { PaperProvider } from 'react-native-paper';
import { Provider } from 'react-redux';

import { restoreBiometricEnrolment } from '@/core/auth/authSlice';
import { darkTheme } from '@/kit/theme/themes';
import { hasBiometricHardware, isBiometricEnrolled } from '@/platform/biometrics';
import { makeStore } from '@/store/makeStore';

import { AuthLoginScreen } from './AuthLoginScreen';
import { signInWithBiometrics } from './biometricSignIn';

// Jest hoists these mocks above the imports, so the screen loads without a real router.
jest.mock('expo-router', () => ({
  useRouter: () => ({ canGoBack: () => false }),
  useFocusEffect: () => {},
  useLocalSearchParams: () => ({}),
}));
jest.mock('@/platform/biometrics');
jest.mock('./biometricSignIn');

const HINT = 'For faster sign in, enable biometrics after signing in.';

test.each([
  { sensor: true, finger: true, on: true, shows: 'button' },
  { sensor: true, finger: true, on: false, shows: 'hint' },
  { sensor: true, finger: false, on: true, shows: 'nothing' },
  { sensor: false, finger: true, on: true, shows: 'nothing' },
])('sensor $sensor, known finger $finger, enrolled $on: $shows', async ({ sensor, finger, on, shows }) => {
  jest.mocked(hasBiometricHardware).mockResolvedValue(sensor);
  jest.mocked(isBiometricEnrolled).mockResolvedValue(finger);
  // The promise never settles, so the first sign-in is still running when the second press comes.
  jest.mocked(signInWithBiometrics).mockReturnValue(new Promise(() => {}));
  const store = makeStore();
  // Dispatched before the render, so the screen finds the enrolment in its first state.
  if (on) store.dispatch(restoreBiometricEnrolment('enrolled'));
  render(
    <Provider store={store}>
      <PaperProvider theme={darkTheme}>
        <AuthLoginScreen />
      </PaperProvider>
    </Provider>,
  );
  // Wait until the biometric hardware query has resolved.
  await act(async () => {});
  if (shows === 'hint') expect(screen.queryByText(HINT)).not.toBeNull();
  else expect(screen.queryByText(HINT)).toBeNull();
  if (shows === 'button') {
    // A quick second press comes before the system prompt has opened.
    const button = screen.getByLabelText('Sign in with biometrics');
    // Both presses share one `act`, so React does not render between them and a guard that waits
    // for a new render would fail here.
    await act(async () => {
      fireEvent.press(button);
      fireEvent.press(button);
    });
  } else expect(screen.queryByLabelText('Sign in with biometrics')).toBeNull();
  expect(jest.mocked(signInWithBiometrics).mock.calls).toHaveLength(shows === 'button' ? 1 : 0);
  // Recorded calls would otherwise add up from case to case and spoil the count above.
  jest.mocked(signInWithBiometrics).mockClear();
});
