/*
 * Drives the sign-up, sign-in and password reset screens in a browser page, against a service that
 * the tests can steer and question. Each test opens an address, works through fields and buttons
 * found by their labels, and then checks what the page shows, measures or has sent. The service
 * fixture hands out mailed codes and recorded requests, sets the clock and can lose an answer.
 * Such a fault is ordered before the step that sends the request.
 */
import { button, field } from './support/find';
import { expect, test } from './support/journey';
import { chooseBirthday, choosePassword, fillDetails, NEW_PASSWORD, signUp, typeCode } from './support/signUpSteps';

test('a new player signs up, stays signed in, and signs out', async ({ page, service }) => {
  const email = 'ngozi@brevanto.test';
  await page.goto('/auth/sign-up?ref=ab-12cd');
  // The link's code is tidied on its way into the field: 'ab-12cd' loses its hyphen and gets
  // capitals.
  const invite = field(page, 'Invite code, optional');
  await expect(invite).toHaveValue('AB12CD');
  // With the field emptied, the request has to leave referral_code out altogether; an empty string
  // would fail the check below.
  await invite.clear();
  await signUp(page, service, email);
  await expect(page).toHaveURL('/user/home');
  const [request] = await service.requests('/v1/auth/signup');
  expect(request?.body).toMatchObject({ email, country_code: 'NG', marketing_opt_in: true });
  expect(request?.body).not.toHaveProperty('referral_code');
  // Polled, because the address can change before the tokens are stored, and the reload below
  // depends on them.
  await expect
    .poll(() => page.evaluate(() => localStorage.getItem('qlr_auth_tokens_v1')))
    .toContain('"isLoggedIn":true');

  await page.reload();
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
  await button(page, 'Menu').click();
  await button(page, 'Sign Out').click();
  await expect(page).toHaveURL('/auth/login');
  // Asking for a signed-in address again shows that the session itself has ended, not just that
  // the page moved on.
  await page.goto('/user/home');
  await expect(button(page, 'Sign in with email')).toBeVisible();
});

test('a player whose last answer is lost is told that the account is there', async ({ page, service }) => {
  const email = 'ngozi@brevanto.test';
  await page.goto('/auth/sign-up');
  // Ordered before signUp, which sends the code as part of its steps. The service has then
  // confirmed the address without the app hearing of it, so Continue sends the code a second time.
  await service.next({ path: '/v1/auth/signup/verify', lost: 'answer' });
  await signUp(page, service, email);
  await button(page, 'Ok').click();
  await button(page, 'Continue').click();
  await expect(page.getByText('This address is confirmed already. Please sign in.')).toBeVisible();
});

test('a forgotten password is reset with a code typed over a wrong one, and the new one keeps its last blank', async ({
  page,
  service,
}) => {
  const email = 'ada@brevanto.test';
  await page.goto('/auth/reset-password');
  await field(page, 'Email').fill(email);
  await button(page, 'Continue').click();
  await expect(field(page, 'Digit 1 of 6')).toBeVisible();
  const code = await service.mailedCode(email);
  // Keeps the digits in boxes 0 and 5 and raises the others by one, with 9 turning to 0: 123956
  // becomes 134066. The result differs from the real code whatever that is.
  const wrong = [...code].map((digit, box) => (box % 5 === 0 ? digit : (Number(digit) + 1) % 10)).join('');
  await typeCode(page, async () => wrong);
  await button(page, 'Ok').click();
  await field(page, 'Digit 6 of 6').click();
  // `left` counts the digits that remain: the first Backspace empties box 6, the second box 5.
  // Four wrong digits still stand when the right code is typed.
  for (const left of [5, 4]) {
    await page.keyboard.press('Backspace');
    await expect(field(page, `Digit ${left + 1} of 6`)).toHaveValue('');
  }
  await typeCode(page, async () => code);
  // The complete code would go by itself in a moment.
  await button(page, 'Continue').click();
  await choosePassword(page, 'New Password');

  await button(page, 'Sign in with email').click();
  await field(page, 'Email').fill(email);
  await field(page, 'Password').fill(NEW_PASSWORD);
  await button(page, 'Continue').click();
  await expect(page).toHaveURL('/user/home');
  // One request for the wrong code and one for the right one. A third would mean that the complete
  // code went both by itself and through Continue.
  expect(await service.requests('/v1/auth/reset_password/validate')).toHaveLength(2);
});

test("a reset e-mail's link opens the reset at the code, and a lost last answer doesn't hide the new password", async ({
  page,
  service,
}) => {
  const email = 'ada@brevanto.test';
  await page.goto(`/auth/complete-reset-password?emailParam=${encodeURIComponent(email)}`);
  await button(page, 'Resend').click();
  await expect(page.getByText('OTP expires in')).toBeVisible();
  // The code is fetched only after the countdown shows, so that Resend has had its effect.
  await typeCode(page, () => service.mailedCode(email));
  await service.next({ path: '/v1/auth/reset-password/complete', lost: 'answer' });
  await choosePassword(page, 'New Password');
  await expect(page.getByText('Your new password should work now. Please sign in with it.')).toBeVisible();
  await expect(button(page, 'Sign in with email')).toBeVisible();
});

test('the list of dialling codes lies inside every view around it, as Android asks of what can be dragged', async ({
  page,
}) => {
  await page.goto('/auth/sign-up');
  await button(page, 'Sign up with email').click();
  await button(page, 'Dialling codes').click();
  // Measures how far the bottom of each view around the list lies below the list's own, and
  // returns the smallest distance. If the list ends at 600 and two views at 640 and 590, the
  // distances are 40 and -10, and -10 fails.
  const roomBelow = await page.getByRole('button', { name: 'Albania +355' }).evaluate((row) => {
    const list = row.closest('[role=list]');
    const rooms = [];
    // Stops before the first ancestor that scrolls.
    for (let view = list?.parentElement; view && getComputedStyle(view).overflowY !== 'auto'; view = view.parentElement)
      rooms.push(view.getBoundingClientRect().bottom - (list?.getBoundingClientRect().bottom ?? Infinity));
    return Math.min(...rooms);
  });
  expect(roomBelow).toBeGreaterThanOrEqual(0);
});

test('a player may join from the 18th birthday on', async ({ page, service }) => {
  const today = '2026-06-01T12:00:00Z';
  // The service and the page get the same moment, before the page loads, so that both judge ages
  // by the same day.
  await service.setClock(today);
  await page.clock.setFixedTime(today);
  await page.goto('/auth/sign-up');
  await fillDetails(page, 'young@brevanto.test');
  // Born on 2 June 2008, the player turns 18 one day after the clock's date; born on 1 June, on
  // that very date.
  await chooseBirthday(page, '2', 'June', '2008');
  await expect(page.getByText('You must be at least 18 to use Brevanto')).toBeVisible();
  await expect(button(page, 'Continue')).toBeDisabled();
  await chooseBirthday(page, '1', 'June', '2008');
  await button(page, 'Continue').click();
  await expect(field(page, 'Confirm Password')).toBeVisible();
});
