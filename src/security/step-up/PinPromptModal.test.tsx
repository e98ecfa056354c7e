/*
 * Tests the step-up sheet as a player meets it, with a scripted service, scripted biometrics and
 * secure storage kept in memory. `open` prepares the phone, renders the sheet and returns helpers
 * to press buttons and read the requests sent. The checks then look at four results: the request
 * bodies, the two callbacks, the stored credential and the text on the screen. Most cases script
 * the service's reply to the step-up request, as that decides which path the sheet takes.
 */
import { fireEvent, screen } from '@testing-library/react-native';

import type { AuthUser } from '@/core/auth/authSlice';
import { readTransactionBiometricCredential, writeTransactionBiometricCredential } from '@/core/auth/secureRecords';
import { deferred } from '@/core/testing/deferred';
import { type FakeRequest, noAnswer, rawReply, refusal } from '@/core/testing/fakeService';
import { renderScreen } from '@/kit/testing/renderScreen';
import { scriptBiometrics } from '@/security/testing/scriptBiometrics';

import { PinPromptModal } from './PinPromptModal';

jest.mock('expo-local-authentication');
// Jest lifts this call above the imports, so the factory loads its replacement itself with
// `requireActual` instead of using an imported name.
jest.mock('expo-secure-store', () => jest.requireActual('@/security/testing/memorySecureStore'));

const STEP_UP = 'POST /v1/me/stepup';
/**
 * The fraction is deliberate in effect: 100.7 must reach the service as 100.7, so rounding or a
 * conversion to minor units would fail the body check.
 */
const ACTION = { purpose: 'stepup-withdrawal', amount: 100.7, currency: 'NGN' } as const;
/**
 * Has both a PIN and biometrics, so the sheet offers both ways unless a test passes another user.
 */
const ADA: AuthUser = { id: 'ada', pin_set: 'Yes', transaction_biometric_set: 'Yes' };
/**
 * Without `two_factor_enrolled` the sheet takes the code for an e-mailed one; with it, for one
 * from an authenticator app. Flags are spread last, so a test can override the defaults.
 */
const wantsCode = (flags = {}) =>
  refusal('Enter your code.', { two_factor_required: true, two_factor_reason: 'new_account', ...flags }, 403);

/**
 * The credential is written before rendering, because the sheet looks for it when it mounts. It
 * belongs to `ada` whichever user is passed in.
 */
async function open(answer: (request: FakeRequest) => unknown, user = ADA, routes = {}) {
  const { phone } = scriptBiometrics();
  await writeTransactionBiometricCredential('finger', 'ada');
  const [onVerified, onCancel] = [jest.fn(), jest.fn()];
  const app = await renderScreen(
    <PinPromptModal visible {...ACTION} targetId="bank" onVerified={onVerified} onCancel={onCancel} />,
    { user, routes: { [STEP_UP]: answer, ...routes } },
  );
  const press = (name: string) => app.after(() => fireEvent.press(screen.getByRole('button', { name })));
  const bodies = () => app.service.sent(STEP_UP).map(({ body }) => body);
  return { ...app, phone, press, bodies, onVerified, onCancel };
}
const type = (label: string, text: string) => fireEvent.changeText(screen.getByLabelText(label), text);
/**
 * Tells the repeat with a code from the first attempt, whose body has neither field.
 */
const hasCode = ({ body }: FakeRequest) => /two_factor_code|email_otp/.test(JSON.stringify(body));

test('a PIN is sent again with the e-mailed code, and two presses in one frame send one request', async () => {
  const sheet = await open((request) => {
    if (hasCode(request)) return { stepup_token: 'once' };
    throw wantsCode({ email_otp_sent: true, two_factor_window_hours: 1 });
  });
  // Not a valid PIN whether or not the field drops the letter: `258` has three digits and at least
  // four are needed.
  type('Transaction PIN', '25a8');
  expect(screen.getByRole('button', { name: 'Confirm' })).toBeDisabled();
  type('Transaction PIN', '2580');
  await sheet.press('Confirm');
  expect(screen.getByText(/need this code for the first 1 hour\. After/)).toBeTruthy();
  // The first demand for a code is a next step rather than a failure, so its message must not
  // appear as an error.
  expect(screen.queryByText('Enter your code.')).toBeNull();

  // The field drops the space, so `email_otp` below is `123456`.
  type('Confirmation code', '123 456');
  // Looked up once, so both presses reach the same rendered button before it can be redrawn as
  // busy.
  const confirm = screen.getByRole('button', { name: 'Confirm' });
  await sheet.after(() => [fireEvent.press(confirm), fireEvent.press(confirm)]);
  const first = { ...ACTION, method: 'pin', pin: '2580', target_id: 'bank' };
  expect(sheet.bodies()).toEqual([first, { ...first, email_otp: '123456' }]);
  expect(sheet.onVerified.mock.calls).toEqual([['once']]);
});

test('a field whose digits were refused is empty, for the next ones would be typed behind them', async () => {
  const sheet = await open((request) => {
    // `2508` is refused outright, `2580` leads to the demand for a code, and `2580` with a code is
    // refused again. The last refusal is about the code, so only that field is emptied and the PIN
    // stays.
    throw hasCode(request) || !JSON.stringify(request.body).includes('2580') ? refusal('Not right.') : wantsCode();
  });
  type('Transaction PIN', '2508');
  await sheet.press('Confirm');
  expect(screen.getByLabelText('Transaction PIN')).toHaveProp('value', '');
  type('Transaction PIN', '2580');
  await sheet.press('Confirm');
  type('Confirmation code', '111111');
  await sheet.press('Confirm');
  expect(screen.getByLabelText('Confirmation code')).toHaveProp('value', '');
  expect(screen.getByLabelText('Transaction PIN')).toHaveProp('value', '2580');
});

// In both rows a code was sent, so the failure counts against the code and not the credential. The
// repeat must reuse the proof of the first attempt, hence one device prompt for two requests.
test.each([
  ['a mistyped code', refusal('That code did not match.'), 'That code did not match.'],
  ['a second demand for a code', wantsCode({ two_factor_enrolled: true }), 'Enter your code.'],
])('after biometrics, %s shows its message, keeps the credential and prompts no more', async (_, reply, message) => {
  const sheet = await open((request) => {
    throw hasCode(request) ? reply : wantsCode({ two_factor_enrolled: true });
  });
  await sheet.press('Confirm with biometrics');
  // Once biometrics are the first proof, the PIN field goes and only the code is left to enter.
  expect(screen.queryByLabelText('Transaction PIN')).toBeNull();
  type('Confirmation code', '000000');
  await sheet.press('Confirm');
  expect(sheet.bodies()[1]).toMatchObject({ method: 'biometric', credential: 'finger', two_factor_code: '000000' });
  expect(screen.getByText(message)).toBeTruthy();
  expect(sheet.phone.authenticateAsync).toHaveBeenCalledTimes(1);
  expect(await readTransactionBiometricCredential('ada')).toBe('finger');
});

// The first and last rows share status 403, so the status alone can't decide: the reply must also
// be recognised as the service's own refusal. The other rows say nothing about the credential, and
// deleting it would force a needless new setup.
test.each([
  ['a refusal', refusal('Unknown credential.', {}, 403), null],
  ['no answer', noAnswer(), 'finger'],
  ['a rate limit', refusal('Too many tries.', {}, 429), 'finger'],
  ['a server fault', refusal('Broken.', {}, 503), 'finger'],
  ["a gateway's 403", rawReply(403, { message: 'Forbidden' }), 'finger'],
])('only a refusal by the service deletes the credential: %s', async (_, reply, credential) => {
  const sheet = await open(() => Promise.reject(reply));
  await sheet.press('Confirm with biometrics');
  expect(await readTransactionBiometricCredential('ada')).toBe(credential);
  expect(screen.queryByText('Confirm with biometrics') !== null).toBe(credential !== null);
});

test.each([
  ['was closed', (sheet: Awaited<ReturnType<typeof open>>) => sheet.press('Close')],
  ['was hidden by another screen', (sheet: Awaited<ReturnType<typeof open>>) => sheet.blur()],
])('a token that arrives after the sheet %s reaches nobody', async (_, leave) => {
  // Holds the answer back until the sheet has been left.
  const answer = deferred<object>();
  const sheet = await open(() => answer.promise);
  await sheet.press('Confirm with biometrics');
  await leave(sheet);
  await sheet.after(() => answer.resolve({ stepup_token: 'late' }));
  expect(sheet.onCancel).toHaveBeenCalledTimes(1);
  expect(sheet.onVerified).not.toHaveBeenCalled();
});

test('a new code that was mailed without an answer is not called unsent', async () => {
  // The first reply brings up the code field, the second meets the press on "Send a new code".
  const replies = [wantsCode({ email_otp_sent: true }), noAnswer()];
  const sheet = await open(() => Promise.reject(replies.shift()));
  type('Transaction PIN', '2580');
  await sheet.press('Confirm');
  await sheet.press('Send a new code');
  expect(screen.getByText('A new code may be on its way. Use the latest one.')).toBeTruthy();
});

test('a success without a token is no confirmation', async () => {
  const sheet = await open(() => ({}));
  await sheet.press('Confirm with biometrics');
  expect(screen.getByText('Could not confirm this action.')).toBeTruthy();
  expect(sheet.onVerified).not.toHaveBeenCalled();
});

// `kofi` has the flag in his record, but the stored credential is under `ada`, so neither method
// is available.
test("another player's credential on this phone is none, which leads to the PIN setup", async () => {
  const sheet = await open(() => ({}), { id: 'kofi', transaction_biometric_set: 'Yes' });
  await sheet.press('Set up PIN');
  expect(sheet.onCancel).toHaveBeenCalled();
  expect(sheet.location()).toMatch(/^\/user\/security\/pin/);
});

// Starting without a method makes the sheet fetch the profile once, and the fresh `pin_set` brings
// up the PIN field.
test('a PIN that was set on another device is found', async () => {
  const sheet = await open(() => ({}), { id: 'ada', pin_set: 'No' }, { 'GET /v1/me': { id: 'ada', pin_set: 'Yes' } });
  expect(screen.getByLabelText('Transaction PIN')).toBeTruthy();
  expect(sheet.service.sent('GET /v1/me')).toHaveLength(1);
});
