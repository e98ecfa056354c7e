/*
 * Walks through the security screens of an account: PIN, second factor, backup codes, passwords
 * and signed-in devices. The tests act through labels and button names, then confirm the outcome
 * by what the page shows, by its address or by a request straight to the service. Lost answers are
 * set with `service.next` right before the press they are meant for, so that they hit that request
 * and not an earlier one to the same path. Codes that the page shows are read while they are on
 * screen, because later steps depend on them.
 */
import type { Page } from '@playwright/test';
import jsQR from 'jsqr';
import { authenticator } from 'otplib';
import sharp from 'sharp';

import { press } from './support/find';
import { expect, test } from './support/journey';
import type { ServiceControl } from './support/serviceControl';
import { consentAs, PASSWORD, typeLogin } from './support/signInSteps';
import { startSignedIn } from './support/startSignedIn';

const ADA = 'ada@brevanto.test';
const NEW_PASSWORD = 'Harmattan-morning-7';

/**
 * Without `exact`, "New password" would also match the label "Confirm new password", and
 * Playwright refuses a locator that finds two fields.
 */
const fill = (page: Page, label: string, text: string) => page.getByLabel(label, { exact: true }).fill(text);

/**
 * Both fields get the same text. The caller fills in the current password itself where the form
 * asks for one.
 */
async function typeNewPassword(page: Page): Promise<void> {
  await fill(page, 'New password', NEW_PASSWORD);
  await fill(page, 'Confirm new password', NEW_PASSWORD);
}

/** Signs in, begins to turn on the second factor, and returns its key. */
async function beginSecondFactor(page: Page, service: ServiceControl): Promise<string> {
  await startSignedIn(page, service);
  await page.goto('/user/security/2fa');
  await press(page, 'Turn on 2FA');
  await fill(page, 'Current password', PASSWORD);
  await press(page, 'Continue');
  await press(page, 'Show setup key (manual entry)');
  // The key is 32 base32 characters and is on the page only after the press above. The page is
  // left at the step that asks for the 6-digit code, where the callers go on.
  return page.getByText(/^[A-Z2-7]{32}$/).innerText();
}

/** Whether the service takes this PIN, asked from another device. */
async function acceptsPin(service: ServiceControl, pin: string): Promise<boolean> {
  // The session belongs to a device id of its own, so that asking does not end the session of the
  // page. The header below has to name the same device.
  const { access_token } = await service.session('other-device');
  const answer = await fetch(`${service.origin}/v1/me/pin/verify`, {
    method: 'POST',
    headers: {
      authorization: `Bearer ${access_token}`,
      device_id: 'other-device',
      'x-api-key': 'Bearer test',
      'content-type': 'application/json',
    },
    body: JSON.stringify({ pin }),
  });
  // Only a 2xx status counts as accepted; any other answer reads as a refusal.
  return answer.ok;
}

test('a PIN is disabled, set and changed, and the old one is refused', async ({ page, service }) => {
  // Works from the security menu, since `row` is the entry that opens the form. The same steps
  // serve the first PIN and its change; only the names differ.
  async function savePin(row: RegExp, label: string, pin: string, button: string) {
    await press(page, row);
    await fill(page, 'Your password', PASSWORD);
    await fill(page, label, pin);
    await fill(page, 'Confirm PIN', pin);
    await press(page, button);
  }
  await startSignedIn(page, service);
  await page.goto('/user/security/pin');
  // The account starts with a PIN. A wrong password must leave it in place, so the same form can
  // be used again right away with the right one.
  await fill(page, 'Your password', 'not it');
  await press(page, 'Disable PIN');
  await press(page, 'Disable');
  await expect(page.getByText('That password is not right.')).toBeVisible();
  await fill(page, 'Your password', PASSWORD);
  await press(page, 'Disable PIN');
  await press(page, 'Disable');
  await expect(page).toHaveURL('/user/security');

  await savePin(/^Set up PIN/, 'PIN', '4711', 'Set PIN');
  await expect(page).toHaveURL('/user/security');
  // The request arrives but its answer does not, so the page cannot know whether the PIN was
  // changed. It has to say so and still get through on the second press.
  await service.next({ path: '/v1/me/pin', lost: 'answer' });
  await savePin(/^Change PIN/, 'New PIN', '908172', 'Update PIN');
  await expect(page.getByText(/Your new PIN may be in use already/)).toBeVisible();
  await press(page, 'Update PIN');
  await expect(page).toHaveURL('/user/security');
  // The two checks run one after the other, and their order gives the expected pair: old PIN
  // refused, new PIN taken.
  expect([await acceptsPin(service, '4711'), await acceptsPin(service, '908172')]).toEqual([false, true]);
});

test('the second factor is turned on from its key and then guards the sign-in; a backup code serves once', async ({
  page,
  service,
}) => {
  // Triples the time limit, as this test signs in three more times after the setup.
  test.slow();
  async function signOutAndIn() {
    await press(page, 'Menu');
    await press(page, 'Sign Out');
    await typeLogin(page, ADA, PASSWORD);
  }
  async function useBackupCode(code: string) {
    await press(page, 'Use a backup code');
    await page.getByLabel('Backup code').fill(code);
    await press(page, 'Verify and sign in');
  }
  const key = await beginSecondFactor(page, service);
  const picture = sharp(await page.getByRole('img', { name: 'Setup QR code' }).screenshot());
  // jsQR reads four bytes for each pixel, so the alpha channel is added before the raw bytes are
  // taken.
  const { data, info } = await picture.ensureAlpha().raw().toBuffer({ resolveWithObject: true });
  // The key holds only letters and digits, so it can go into the pattern without escaping. This
  // ties the picture to the key shown as text.
  expect(jsQR(new Uint8ClampedArray(data), info.width, info.height)?.data).toMatch(
    new RegExp(`^otpauth://totp/.*secret=${key}`),
  );

  await fill(page, '6-digit code', authenticator.generate(key));
  await press(page, 'Verify and turn on 2FA');
  // A locator looks anew each time it is used. The same one finds ten codes here and has to find
  // none further down.
  const codes = page.getByText(/^\w{5}-\w{5}$/);
  await expect(codes).toHaveCount(10);
  await expect(page).toHaveURL('/user/security/2fa/backup-codes?fresh=1');
  // The text is taken now because the page will not show the codes again.
  const backupCode = await codes.first().innerText();
  // Before the box is ticked, "Done" only brings up a notice that "OK" closes. With the tick, the
  // second "Done" leaves the page.
  await press(page, 'Done');
  await press(page, 'OK');
  await page.getByRole('checkbox').click();
  await press(page, 'Done');
  await expect(page.getByText('10 of 10 codes left')).toBeVisible();
  // The history still holds the address with `fresh=1`, and going forward to it must not bring the
  // codes back.
  await page.goForward();
  await expect(codes).toHaveCount(0);

  await page.goto('/user/home');
  await signOutAndIn();
  await page.getByLabel('6-digit code').fill(await service.secondFactor(ADA));
  await press(page, 'Verify and sign in');
  await expect(page).toHaveURL('/user/home');
  await signOutAndIn();
  await useBackupCode(backupCode);
  await expect(page).toHaveURL('/user/home');
  await signOutAndIn();
  // The same code a second time: it was used up by the sign-in before.
  await useBackupCode(backupCode);
  await expect(page.getByText('That code did not match. Try again.')).toBeVisible();
});

test('a second factor whose first answer is lost is called on, with a way to the backup codes', async ({
  page,
  service,
}) => {
  const key = await beginSecondFactor(page, service);
  await fill(page, '6-digit code', authenticator.generate(key));
  // Set only after the setup has begun. The service has switched the second factor on, but the
  // page never received the codes that came with the answer, so it must offer another way to them.
  await service.next({ path: '/v1/me/2fa/setup-confirm', lost: 'answer' });
  await press(page, 'Verify and turn on 2FA');
  await press(page, 'Get backup codes');
  await expect(page.getByText('10 of 10 codes left')).toBeVisible();
});

test('backup codes are renewed, and one of the new ones turns the second factor off', async ({ page, service }) => {
  await startSignedIn(page, service, 'sade@brevanto.test');
  await page.goto('/user/security/2fa');
  await press(page, 'Regenerate backup codes');
  await fill(page, 'Current password', PASSWORD);
  await fill(page, '6-digit code (or backup code)', 'ABCDE-FGHJK');
  await press(page, 'Regenerate codes');
  // Read before the reload, after which the page offers only the way back to the settings.
  const fresh = await page
    .getByText(/^\w{5}-\w{5}$/)
    .first()
    .innerText();
  await page.reload();
  await press(page, 'Back to 2FA settings');

  await press(page, 'Turn off 2FA');
  await fill(page, 'Current password', PASSWORD);
  // This code must be refused after the renewal, while the one from the fresh list works.
  await fill(page, '6-digit code (or backup code)', 'LMNPQ-RSTUV');
  await press(page, 'Turn off 2FA');
  await expect(page.getByText('That code did not match. Try again.')).toBeVisible();
  await fill(page, '6-digit code (or backup code)', fresh);
  await press(page, 'Turn off 2FA');
  await press(page, 'OK');
  await expect(page.getByText('Add a second factor')).toBeVisible();
});

test('a social player creates a password with the e-mailed code, also when the answers are lost', async ({
  page,
  service,
}) => {
  const email = 'new.player@brevanto.test';
  await page.goto('/auth/login');
  await consentAs(page, 'Google', email);
  await expect(page).toHaveURL('/user/home');
  await page.goto('/user/security');
  await press(page, /^Create password/);
  await typeNewPassword(page);
  // Asking for the code and creating the password both post to this path, so a fault set here hits
  // the request for the mail, and the one set further down hits the creation.
  await service.next({ method: 'POST', path: '/v1/me/password/create', lost: 'answer' });
  await press(page, 'Email me a code');
  await expect(page.getByText(/^We couldn't confirm that the code was sent/)).toBeVisible();
  await press(page, 'Email me a code');
  await press(page, 'Send a new code');
  await expect(page.getByText('A new code is on its way.')).toBeVisible();
  // Fetched after the last mail was asked for, so that it is the newest code.
  await fill(page, 'Code from your email', await service.mailedCode(email));
  // The password is created although the answer is lost. The page has to find that out and report
  // success.
  await service.next({ method: 'POST', path: '/v1/me/password/create', lost: 'answer' });
  await press(page, 'Create password');
  await expect(page.getByText('Password created')).toBeVisible();
  await expect(page.getByRole('button', { name: /^Change password/ })).toBeVisible();
});

test('a temporary password shows the forced change and nothing else, and a lost answer does not trap the player', async ({
  page,
  service,
}) => {
  const { password } = (await service.call('POST', '/temporary-password', { email: ADA })) as { password: string };
  await page.goto('/auth/login');
  await typeLogin(page, ADA, password);
  await expect(page.getByText(/^Support issued you a temporary password/)).toBeVisible();
  // Another address must not lead around the form: its "Current password" field is still there.
  await page.goto('/user/wallet');
  await fill(page, 'Current password', password);
  await expect(page.getByRole('button', { name: /^(Back|Menu|Sign out)/ })).toHaveCount(0);

  // An outage loses the answer and what would have told that the change went through.
  await typeNewPassword(page);
  await service.next({ path: '/v1/me/password', lost: 'answer' });
  // Lost requests never reach the service. Nine of them keep the page from learning the outcome
  // through its profile, even if it asks repeatedly.
  await service.next({ path: '/v1/me', times: 9, lost: 'request' });
  await press(page, 'Update password');
  await expect(page.getByText(/^We couldn't confirm that/)).toBeVisible();
  // Removes what is left of the nine faults. The second press still sends the temporary password
  // as the current one, which no longer holds, and must lead into the app all the same.
  await service.clearFaults();
  await press(page, 'Update password');
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
});

test('a second browser is signed out from the devices screen, then this one too', async ({
  page,
  browser,
  baseURL,
  service,
}) => {
  // A new context has its own storage, so the service sees it as a second device.
  const other = await (await browser.newContext({ baseURL })).newPage();
  await other.goto('/auth/login');
  await typeLogin(other, ADA, PASSWORD);
  await expect(other).toHaveURL('/user/home');

  await startSignedIn(page, service);
  await page.goto('/user/security/devices');
  // The lookahead leaves out "Sign out everywhere", so one button for each device remains.
  const signOuts = page.getByRole('button', { name: /^Sign out (?!everywhere)/ });
  await expect(signOuts).toHaveCount(2);
  await signOuts.first().click();
  await press(page, 'OK');
  await expect(signOuts).toHaveCount(1);
  await expect(page.getByText('android · this device')).toBeVisible();
  await other.reload();
  // Matches "/" and addresses such as "/auth/login", but not "/user/home".
  await expect(other).toHaveURL(/\/(auth.*)?$/);
  await other.context().close();

  await press(page, 'Sign out everywhere');
  // The button on the page and the one that confirms share a name, so the search is limited to the
  // dialog.
  await page.getByRole('dialog').getByRole('button', { name: 'Sign out everywhere' }).click();
  await expect(page).toHaveURL(/\/(auth.*)?$/);
});
