/*
 * Drives the security screens against a fake service and scripted biometrics, and checks what the
 * player sees, what was sent and what is stored. `open` renders a screen with a user and a table
 * of routes; a test then types, presses and often swaps a route to play the service's next answer.
 * A route may be a plain answer or a function that rejects, hangs or answers later. Many cases
 * turn on a request whose answer is lost, where the screen must not claim more than it knows.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';

import { followSessionTokens } from '@/core/api/sessionTokens';
import { type AuthUser, restoreBiometricEnrolment } from '@/core/auth/authSlice';
import { getDeviceId } from '@/core/auth/deviceIdentity';
import { readBiometricCredential, readTransactionBiometricCredential } from '@/core/auth/secureRecords';
import { deferred } from '@/core/testing/deferred';
import { type FakeRoutes, noAnswer, refusal, withHeaders } from '@/core/testing/fakeService';
import { renderScreen } from '@/kit/testing/renderScreen';

import { EnableBiometricAuthScreen } from './biometrics/EnableBiometricAuthScreen';
import { DevicesScreen } from './devices/DevicesScreen';
import { ChangePasswordScreen } from './password/ChangePasswordScreen';
import { PinSetupScreen } from './pin/PinSetupScreen';
import { LoginAndPinScreen } from './settings/LoginAndPinScreen';
import { scriptBiometrics } from './testing/scriptBiometrics';
import { readBackupCodes } from './two-factor/issuedBackupCodes';
import { TwoFactorHubScreen } from './two-factor/TwoFactorHubScreen';
import { TwoFactorSetupScreen } from './two-factor/TwoFactorSetupScreen';

jest.mock('expo-local-authentication');
// Loaded inside the factory because Jest hoists mocks above the imports, so an imported name could
// not be used here. The tests read stored credentials back through it.
jest.mock('expo-secure-store', () => jest.requireActual('@/security/testing/memorySecureStore'));

const ADA: AuthUser = { id: 'ada', has_password: true };
/**
 * The message goes in twice: as the refusal's own and next to the `field` that names the input to
 * blame.
 */
const blame = (field: string, message: string, more = {}) => refusal(message, { errors: { message, field }, ...more });
/**
 * Throws unless exactly one input on screen has this label, so it also checks that the form shows
 * the input.
 */
const type = (label: string, text: string) => fireEvent.changeText(screen.getByLabelText(label), text);

/**
 * The biometrics are scripted before the screen renders. Tests queue single prompt results on
 * `phone`; a prompt with nothing queued gets the scripted default.
 */
async function open(ui: ReactElement, routes: FakeRoutes = {}, user = ADA) {
  const { phone } = scriptBiometrics();
  const app = await renderScreen(ui, { user, routes });
  // Needs the store, which exists only once the screen has been rendered.
  followSessionTokens(app.store);
  // Returns the promise of `app.after`, so a test must await a press before it looks at the
  // result.
  const press = (name: string, role = 'button') => app.after(() => fireEvent.press(screen.getByRole(role, { name })));
  return { ...app, phone, press };
}

describe('the PIN screen', () => {
  // These labels belong to a first PIN. With a PIN already set the input is called "New PIN", so
  // that test types its own.
  function typePin() {
    type('PIN', '4711');
    type('Confirm PIN', '4711');
  }

  test('switches to the proof that the service asks for, and shows an error without an input in the banner', async () => {
    // One reply for each POST, in order. The form starts by e-mail, the first reply turns it to
    // the password, the second blames no input on it, the third turns it back to e-mail and the
    // fourth refuses the code.
    const replies = [
      blame('currentPassword', 'Password needed.'),
      blame('account', 'Your account is locked.'),
      blame('email_otp', 'Code sent.', { email_otp_sent: true }),
      blame('email_otp', 'Wrong code.'),
    ];
    const app = await open(
      <PinSetupScreen />,
      { 'POST /v1/me/pin': () => Promise.reject(replies.shift()) },
      { id: 'ada' },
    );
    typePin();
    await app.press('Email me a code');
    // The blame has only switched the form; the player had no password input to get wrong.
    expect(screen.queryByText('Password needed.')).toBeNull();
    type('Your password', 'secret');
    await app.press('Set PIN');
    expect(screen.getByText('Your account is locked.')).toBeTruthy();
    await app.press('Set PIN');
    type('Code from your email', '12-34 5678');
    await app.press('Set PIN');
    expect(screen.getByText('Wrong code.')).toBeTruthy();
    // The typed "12-34 5678" goes out as "123456", without separators and cut to six digits. The
    // password typed earlier is left blank, since the proof is now the code.
    expect(app.service.requests.at(-1)?.body).toEqual({ currentPassword: '', newPin: '4711', email_otp: '123456' });
  });

  test('keeps the PIN when the profile fails to reload, and does not pull back a player who has left', async () => {
    // There is no route for the profile, so the flag in the store has to come from the answer to
    // the POST.
    const app = await open(<PinSetupScreen />, { 'POST /v1/me/pin': { pin_set: 'Yes' } });
    type('Your password', 'secret');
    typePin();
    await app.press('Set PIN');
    expect(app.store.getState().auth.user?.pin_set).toBe('Yes');
    // Leaves before the second passes in which a delayed return could still navigate.
    await app.blur();
    await app.pass(1000);
    expect(app.location()).toBe('/elsewhere');
  });

  test('is done, and still the form that was opened, while the profile reloads on a slow line', async () => {
    // Stays open during the check, so the save has been accepted while the profile is still
    // loading.
    const reload = deferred();
    const app = await open(<PinSetupScreen />, {
      'POST /v1/me/pin': { pin_set: 'Yes' },
      'GET /v1/me': () => reload.promise,
    });
    type('Your password', 'secret');
    typePin();
    await app.press('Set PIN');
    // The record already says that a PIN is set, yet the button must not turn into "Update PIN" or
    // look busy.
    expect(screen.getByRole('button', { name: 'Set PIN', busy: false })).toBeTruthy();
    await app.after(() => reload.resolve({}));
  });
});

describe('biometric confirmation', () => {
  test('needs the password, then the finger; the credential stays until the service has turned it off', async () => {
    const app = await open(<LoginAndPinScreen />, {
      'POST /v1/me/transaction-biometric': { credential: 'finger' },
      'DELETE /v1/me/transaction-biometric': () => Promise.reject(noAnswer()),
    });
    await app.press('Biometric confirmation', 'switch');
    type('Password', 'secret');
    // A cancelled prompt and then an unavailable sensor: neither may reach the service, which the
    // empty list of requests below confirms. The third press has no queued result and goes
    // through.
    app.phone.authenticateAsync.mockResolvedValueOnce({ success: false, error: 'user_cancel' });
    await app.press('Enable');
    app.phone.authenticateAsync.mockResolvedValueOnce({ success: false, error: 'not_available' });
    await app.press('Enable');
    expect(screen.getByText(/biometrics aren't secure enough for payments/)).toBeTruthy();
    expect(app.service.sent('POST /v1/me/transaction-biometric')).toEqual([]);
    await app.press('Enable');
    expect(screen.getByRole('switch', { name: 'Biometric confirmation' })).toBeChecked();

    await app.press('Biometric confirmation', 'switch');
    expect(screen.getByText(/^We couldn't confirm that/)).toBeTruthy();
    // The DELETE may not have arrived, so the credential has to outlive the lost answer.
    expect(await readTransactionBiometricCredential('ada')).toBe('finger');
    // From here the service accepts the DELETE, and only then is the stored credential removed.
    app.service.routes['DELETE /v1/me/transaction-biometric'] = {};
    await app.press('Biometric confirmation', 'switch');
    expect(await readTransactionBiometricCredential('ada')).toBeNull();
  });

  test('explains itself to a player without a password', async () => {
    const app = await open(<LoginAndPinScreen />, {}, { id: 'ada' });
    // Pressed as a button, not as a switch as in the test above. The reason then stands on the
    // screen twice.
    await app.press('Biometric confirmation');
    expect(screen.getAllByText('Create a password first — it authorises this change')).toHaveLength(2);
  });
});

test('biometric login turns on after a match, and the new refresh token becomes the stored credential', async () => {
  const ENROL = 'POST /v1/auth/refresh_token';
  const tokens = { access_token: 'access-2', refresh_token: 'refresh-2' };
  const app = await open(<LoginAndPinScreen />, {
    // The tokens travel in headers, which the fake hands over through a rejection. For the app
    // this is still a success, as the checks below show.
    [ENROL]: () => Promise.reject(withHeaders({ auth: { user: ADA } }, tokens)),
  });
  await app.press('Biometric login', 'switch');

  expect(screen.getByRole('switch', { name: 'Biometric login' })).toBeChecked();
  expect(app.service.sent(ENROL)).toMatchObject([{ body: { refresh_token: 'r', used_biometric_auth: 'Yes' } }]);
  expect(app.store.getState().auth).toMatchObject({ isLoggedIn: true, token: 'access-2', refreshToken: 'refresh-2' });
  // The stored credential has to be the new token, not the "r" that was sent to get it.
  expect(await readBiometricCredential()).toEqual({ userId: 'ada', credential: 'refresh-2' });
});

test('biometric login stays on until the service has turned it off, and a cancelled prompt sends nothing', async () => {
  const SWITCH_OFF = 'PATCH /v1/me/biometric';
  const app = await open(
    <LoginAndPinScreen />,
    { [SWITCH_OFF]: () => Promise.reject(noAnswer()) },
    { ...ADA, enabled_biometric: 'Yes' },
  );
  const toggle = () => screen.getByRole('switch', { name: 'Biometric login' });
  // Gives the store a credential to go with the user's `enabled_biometric`, so the switch starts
  // out on.
  await app.after(() => app.store.dispatch(restoreBiometricEnrolment('credential')));
  await app.press('Biometric login', 'switch');
  // Without an answer the service may still have it on, so the switch must not move.
  expect(toggle()).toBeChecked();

  app.service.routes[SWITCH_OFF] = {};
  await app.press('Biometric login', 'switch');
  // Biometric login is off by now, so this press tries to turn it on again. The cancelled prompt
  // must keep it off and send no token request.
  app.phone.authenticateAsync.mockResolvedValueOnce({ success: false, error: 'user_cancel' });
  await app.press('Biometric login', 'switch');
  expect(toggle()).not.toBeChecked();
  expect(app.service.sent('POST /v1/auth/refresh_token')).toEqual([]);
});

/**
 * A function, so that every request gets its own rejection and none exists before it is asked for.
 */
const lost = () => Promise.reject(noAnswer());

test('a PIN whose change was not answered may be in use', async () => {
  // With `pin_set` at Yes the form opens for a change, hence "New PIN" and "Update PIN" below.
  const app = await open(<PinSetupScreen />, { 'POST /v1/me/pin': lost }, { ...ADA, pin_set: 'Yes' });
  type('Your password', 'secret');
  type('New PIN', '4711');
  type('Confirm PIN', '4711');
  await app.press('Update PIN');
  expect(screen.getByText(/Your new PIN may be in use already/)).toBeTruthy();
});

test('a second factor that may be on is never called off: keep the entry, then get backup codes', async () => {
  // The confirmation and the reload are both lost, so nothing can tell whether 2FA is on. The
  // message therefore asks the player to keep the entry.
  const app = await open(<TwoFactorSetupScreen />, {
    'POST /v1/me/2fa/setup-begin': { secret: 'KEY', otpauth: 'otpauth://totp/x' },
    'POST /v1/me/2fa/setup-confirm': lost,
    'GET /v1/me': lost,
  });
  type('Current password', 'secret');
  await app.press('Continue');
  type('6-digit code', '123456');
  await app.press('Verify and turn on 2FA');
  expect(screen.getByText(/may be on already, so keep the Brevanto entry/)).toBeTruthy();

  // Now the record says that 2FA is on while the confirmation is refused for that very reason. The
  // refusal must lead on to the backup codes, not read as a failure.
  app.service.routes['GET /v1/me'] = { ...ADA, enabled_2fa: 'Yes' };
  app.service.routes['POST /v1/me/2fa/setup-confirm'] = () => Promise.reject(refusal('It is on already.'));
  await app.press('Verify and turn on 2FA');
  await app.press('Get backup codes');
  expect(app.location()).toBe('/user/security/2fa');
});

test('a record that was asked for before a temporary password was replaced does not bring the forced change back', async () => {
  const must = (must_change_password: 'Yes' | 'No') => ({ ...ADA, must_change_password });
  const late = deferred<object>();
  // The first reload answers Yes at once and the second hangs until the end of the test. Later
  // ones find the list empty and get No.
  const records = [must('Yes'), late.promise];
  const app = await open(
    <ChangePasswordScreen forced />,
    { 'POST /v1/me/password': lost, 'GET /v1/me': () => records.shift() ?? must('No') },
    must('Yes'),
  );
  type('Current password', 'temporary');
  type('New password', 'Harmattan-morning-7');
  type('Confirm new password', 'Harmattan-morning-7');
  await app.press('Update password');
  await app.pass(10_000);
  app.service.routes['POST /v1/me/password'] = {};
  await app.press('Update password');
  // Collects every value from here on. A look at the end alone would miss a flag that went back to
  // Yes for a moment.
  const seen = new Set<unknown>();
  const look = () => seen.add(app.store.getState().auth.user?.must_change_password);
  look();
  app.store.subscribe(look);
  // The stale Yes arrives only after the change was accepted, and the set must still hold nothing
  // but No.
  await app.after(() => late.resolve(must('Yes')));
  expect([...seen]).toEqual(['No']);
});

test('a password that is refused after a lost answer may have been replaced', async () => {
  // The first try is lost and the second is refused for the current password. Only the two
  // together justify the added sentence.
  const app = await open(<ChangePasswordScreen />, { 'POST /v1/me/password': lost });
  type('Current password', 'secret');
  type('New password', 'Harmattan-morning-7');
  type('Confirm new password', 'Harmattan-morning-7');
  await app.press('Update password');
  app.service.routes['POST /v1/me/password'] = () => Promise.reject(blame('currentPassword', 'Not right.'));
  await app.press('Update password');
  expect(screen.getByText('Not right. Your new password may be in use already.')).toBeTruthy();
});

// Each row gives the button that opens the form, the button that sends it and the text that must
// then be visible.
test.each([
  ['Turn off 2FA', 'Turn off 2FA', 'Add a second factor'],
  ['Regenerate backup codes', 'Regenerate codes', /old backup codes may no longer work/],
])('"%s" with a lost answer does not leave the player trusting what is gone', async (opener, submit, truth) => {
  // The reload shows 2FA as off in the first row, which settles the lost request. In the second
  // row it stays on, which says nothing about the codes, so a warning is expected.
  const routes = {
    'POST /v1/me/2fa/disable': lost,
    'POST /v1/me/2fa/backup-codes/regenerate': lost,
    'GET /v1/me': { id: 'ada', enabled_2fa: opener === 'Turn off 2FA' ? 'No' : 'Yes' },
  };
  const app = await open(<TwoFactorHubScreen />, routes, { ...ADA, enabled_2fa: 'Yes' });
  await app.press(opener);
  type('Current password', 'secret');
  type('6-digit code (or backup code)', '123456');
  // "Turn off 2FA" may name both the opener and the submit button, so the last match is pressed.
  await app.after(() =>
    screen
      .getAllByRole('button', { name: submit })
      .slice(-1)
      .forEach((button) => fireEvent.press(button)),
  );
  expect(screen.getByText(truth)).toBeTruthy();
});

test('backup codes that come after the player has left open on the return to a two-factor screen', async () => {
  const answer = deferred<object>();
  const app = await open(
    <TwoFactorHubScreen />,
    { 'POST /v1/me/2fa/backup-codes/regenerate': () => answer.promise, 'GET /v1/me': { ...ADA, enabled_2fa: 'Yes' } },
    { ...ADA, enabled_2fa: 'Yes' },
  );
  await app.press('Regenerate backup codes');
  type('Current password', 'secret');
  type('6-digit code (or backup code)', '123456');
  await app.press('Regenerate codes');
  await app.blur();
  // Answered after the player has left: the codes must be kept without navigating, and open only
  // when the screen has focus again.
  await app.after(() => answer.resolve({ backupCodes: ['ABCDE-FGHJK'] }));
  expect(app.location()).toBe('/elsewhere');
  await app.focus();
  expect(app.location()).toBe('/user/security/2fa/backup-codes');
  expect(readBackupCodes()).toEqual(['ABCDE-FGHJK']);
});

test('the biometric offer stays after a lockout and after an answer without tokens; skipping sends nothing', async () => {
  const app = await open(<EnableBiometricAuthScreen />, {
    'POST /v1/auth/refresh_token': { auth: { user: ADA } },
  });
  const alertText = () => app.store.getState().appModals.alert.message;
  expect(screen.getByText(/Secure your account with fingerprint\./)).toBeTruthy();
  // The lockout stops the first press before any request. The second press passes the prompt but
  // gets an answer without tokens.
  app.phone.authenticateAsync.mockResolvedValueOnce({ success: false, error: 'lockout' });
  await app.press('Enable Biometrics');
  expect(alertText()).toMatch(/locked out/);
  await app.press('Enable Biometrics');
  expect(alertText()).toMatch(/unable to finalize your biometric activation/);
  expect(app.store.getState().auth.enabledBiometricAuth).toBe('');

  await app.press('Skip for Now');
  expect(app.store.getState().auth.enabledBiometricAuth).toBe('No');
  // Of three presses only the second reached the service; skipping is recorded on the phone alone.
  expect(app.service.sent('POST /v1/auth/refresh_token')).toHaveLength(1);
});

test('a failed load of the devices does not claim that there are none, and a session without an id has no sign-out', async () => {
  const app = await open(<DevicesScreen />, { 'GET /v1/me/sessions': () => Promise.reject(refusal('Not now.')) });
  expect(screen.queryByText('No other devices are signed in.')).toBeNull();
  // Session 1 has no device id, so its button is disabled. Session 2 is logged out and device 4
  // already has a session, so neither "ios" nor "Phone" appears; only "Old tablet" does.
  app.service.routes['GET /v1/me/sessions'] = {
    sessions: [{ id: '1' }, { id: '2', deviceId: 'gone', devicePlatform: 'ios', isLoggedOut: 'YES' }],
    devices: [
      { id: '3', device_label: 'Old tablet' },
      { id: '4', device_label: 'Phone', has_session: true },
    ],
  };
  await app.press('Retry');
  expect(screen.getByRole('button', { name: 'Sign out this device' })).toBeDisabled();
  expect(['Old tablet', 'Phone', 'ios'].map((text) => screen.queryByText(text) !== null)).toEqual([true, false, false]);
});

// The first row signs out another device and the second this phone, by its own id.
test.each([
  ['tablet', false],
  [getDeviceId(), true],
])('signing out %s while the service hangs ends what this phone has stored: %s', async (deviceId, ends) => {
  const app = await open(<DevicesScreen />, {
    'GET /v1/me/sessions': { sessions: [{ id: '1', deviceId, devicePlatform: 'android' }], devices: [] },
    // Never settles, so whatever the store shows below happened without waiting for the service.
    [`POST /v1/me/sessions/${deviceId}/revoke`]: () => deferred().promise,
  });
  await app.press('Sign out android');
  expect(app.store.getState().auth).toMatchObject({ isLoggedIn: true, signedOut: ends });
});
