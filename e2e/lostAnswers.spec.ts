/*
 * Loses the answer to a request that the service has carried out, and checks what the player is
 * told and can do next. One table holds cases for a signed-in player, the other holds cases on the
 * way in, and each table has a loop that turns its rows into tests. In the first, a single press
 * must be enough and the request may be sent only once. In the second, the player sees a message,
 * tries again and has to get through.
 */
import type { Page } from '@playwright/test';

import { button, field, press, shown } from './support/find';
import { expect, test } from './support/journey';
import { chooseRail } from './support/moneySteps';
import type { ServiceControl } from './support/serviceControl';
import { consentAs, PASSWORD, typeLogin } from './support/signInSteps';
import { chooseBirthday, choosePassword, fillDetails, typeCode } from './support/signUpSteps';
import { startSignedIn } from './support/startSignedIn';

/**
 * A row should give at least one of says, leadsTo and agrees. With none of them, its test would
 * check only that no failure is shown and that one request was sent.
 */
type Case = {
  readonly title: string;
  /**
   * Left out, it leaves the choice of account to startSignedIn.
   */
  readonly email?: string;
  /** When it happens, if that matters. */
  readonly now?: string;
  readonly route: string;
  /** Everything up to the press that sends the request. */
  readonly prepare?: (page: Page, service: ServiceControl) => Promise<unknown>;
  /**
   * The last control with this name is pressed, which matters when a dialog repeats the label of
   * the button that opened it.
   */
  readonly send: string | RegExp;
  readonly role?: 'switch' | 'tab';
  /**
   * Used twice: to choose which answer is lost, and to count the requests afterwards. The path may
   * contain a wildcard for an id.
   */
  readonly request: readonly [method: string, path: string];
  /** What the screen says, or where it leads, although the answer never came. */
  readonly says?: string | RegExp;
  readonly leadsTo?: string | RegExp;
  /** What else shows that the screen and the service agree. */
  readonly agrees?: (page: Page) => Promise<unknown>;
};

/** She has a second factor. */
const SADE = 'sade@brevanto.test';

/**
 * Requests that the service carried out and whose answer was lost. Each screen must end on what the service holds, and
 * never say that it failed. Payments, scores and chats have journeys of their own.
 */
const CASES: readonly Case[] = [
  {
    title: 'going Elite',
    route: '/user/account/elite',
    prepare: (page) => page.getByRole('checkbox').click(),
    send: 'Go Elite',
    request: ['POST', '/v1/elite/opt-in'],
    says: /You're now an Elite player/,
  },
  {
    title: 'a date of birth',
    email: 'nneka@brevanto.test',
    route: '/user/account/date-of-birth',
    async prepare(page) {
      await press(page, /Date of Birth/);
      // Exact names keep "12" from also matching a longer label that contains it.
      for (const part of ['12', 'April', '1995']) await page.getByRole('radio', { name: part, exact: true }).click();
      await press(page, 'Confirm');
    },
    send: 'Save and continue',
    request: ['POST', '/v1/me/date-of-birth'],
    leadsTo: '/user/account',
  },
  {
    title: 'a new name',
    route: '/user/account/edit',
    prepare: (page) => field(page, 'First name').fill('Adaeze'),
    send: 'Save changes',
    request: ['PATCH', '/v1/me'],
    leadsTo: '/user/account',
  },
  {
    title: 'a reminder',
    // On a Sunday evening no day is left.
    now: '2027-03-01T12:00:00Z',
    route: '/user/schedule',
    send: /^Remind me on/,
    role: 'switch',
    request: ['POST', '/v1/schedule/remind'],
    says: 'Reminder set · 7:45 pm',
  },
  {
    title: 'a legal name',
    route: '/user/wallet/payout-accounts/add?currency=NGN',
    send: "Yes, that's my name",
    request: ['POST', '/v1/me/legal-name/confirm'],
    says: 'Account details',
  },
  {
    title: 'a transfer that the player reports',
    route: '/user/wallet/deposit?currency=NGN&amount=1000',
    // The plan is set before the transfer is chosen, so that the deposit is still waiting when the
    // player reports it.
    async prepare(page, service) {
      await service.call('POST', '/deposits/plan', { outcome: 'wait' });
      await chooseRail(page, /^Bank transfer/);
      await press(page, "I've paid but I don't see it");
    },
    send: 'Watch for my transfer',
    request: ['POST', '/v1/payments/deposit/*/watch'],
    says: /^We're watching for your transfer/,
  },
  {
    title: 'a prompt for mobile money',
    email: 'kofi@brevanto.test',
    route: '/user/wallet/deposit?currency=GHS&amount=50',
    async prepare(page) {
      await chooseRail(page, /^MTN MoMo$/);
      await page.getByLabel('Mobile money number').fill('024 123 4567');
    },
    send: 'Send payment prompt',
    request: ['POST', '/v1/payments/deposit/start'],
    says: /If your phone asks you to approve a payment, approve it there and don't start another\.$/,
  },
  {
    title: 'a deposit by transfer',
    route: '/user/wallet/deposit?currency=NGN&amount=1000',
    // Stops before the rail is chosen, because that press itself sends the request. chooseRail
    // would send it before its answer could be lost.
    prepare: (page) => press(page, 'Continue'),
    send: /^Bank transfer/,
    request: ['POST', '/v1/payments/deposit/start'],
    says: /^We couldn't confirm your deposit/,
  },
  {
    title: 'signing out one device',
    route: '/user/security/devices',
    // The page was loaded before the second session existed, so it has to be reloaded. The count
    // of two shows that the new list is there, and the last entry has to be lost-phone for the
    // request to fit the path below.
    async prepare(page, service) {
      await service.session('lost-phone');
      await page.reload();
      await expect(page.getByRole('button', { name: 'Sign out android' })).toHaveCount(2);
    },
    send: 'Sign out android',
    request: ['POST', '/v1/me/sessions/lost-phone/revoke'],
    says: /^We couldn't confirm that/,
    // The lost phone has to be gone although no answer said so, while the other device stays.
    agrees: (page) => expect(button(page, 'Sign out android')).toHaveCount(1),
  },
  {
    title: 'the choice of a wallet',
    route: '/user/home',
    // The wallet is added after the page was opened, so its tab appears only with the reload.
    async prepare(page, service) {
      await service.api('POST', '/v1/user/wallets/add', { currency: 'GHS' });
      await page.reload();
    },
    send: /Cedi games and wallet$/,
    role: 'tab',
    request: ['PATCH', '/v1/user/wallets/active'],
    async agrees(page) {
      // Looks twice: first at the screen as it stands, then after a reload, when the choice can no
      // longer come from the page's memory.
      for (const look of [async () => {}, () => page.reload()]) {
        await look();
        await expect(page.getByRole('tab', { name: /Cedi games and wallet$/, selected: true })).toBeVisible();
      }
    },
  },
  {
    title: 'signing out everywhere',
    route: '/user/security/devices',
    // Opens the confirmation, whose button has the same name. The test then presses the last
    // match, which is the one that sends the request.
    prepare: (page) => press(page, 'Sign out everywhere'),
    send: 'Sign out everywhere',
    request: ['POST', '/v1/me/sessions/all/revoke'],
    leadsTo: /\/auth\/login/,
  },
  {
    title: 'a PIN that is switched off',
    route: '/user/security/pin',
    // A plain string matches part of a name, so "Disable" also fits "Disable PIN"; taking the last
    // match picks the button of the confirmation.
    async prepare(page) {
      await field(page, 'Your password').fill(PASSWORD);
      await press(page, 'Disable PIN');
    },
    send: 'Disable',
    request: ['DELETE', '/v1/me/pin'],
    leadsTo: '/user/security',
  },
  {
    title: 'a new password',
    route: '/user/security/password',
    async prepare(page) {
      await field(page, 'Current password').fill(PASSWORD);
      // Both fields need the same text for the form to be sent.
      for (const name of ['New password', 'Confirm new password']) await field(page, name).fill('Harmattan-morning-7');
    },
    send: 'Update password',
    request: ['POST', '/v1/me/password'],
    says: /Your new password may be in use already/,
  },
  {
    title: 'a second factor that is switched off',
    email: SADE,
    route: '/user/security/2fa',
    // Fills in the proof but leaves the final press to the test, which looks for the last button
    // of that name.
    prepare: (page) => proveBoth(page, 'Turn off 2FA'),
    send: 'Turn off 2FA',
    request: ['POST', '/v1/me/2fa/disable'],
    says: 'Add a second factor',
  },
  {
    title: 'new backup codes',
    email: SADE,
    route: '/user/security/2fa',
    prepare: (page) => proveBoth(page, 'Regenerate backup codes'),
    send: 'Regenerate codes',
    request: ['POST', '/v1/me/2fa/backup-codes/regenerate'],
    says: /your old backup codes may no longer work/,
  },
  {
    title: 'a block',
    route: '/user/messages/saturday-squad/info',
    prepare: (page) => press(page, 'View Kofi Mensah'),
    send: 'Block',
    request: ['POST', '/v1/chat/blocks'],
    says: /^You blocked this player/,
  },
  {
    title: 'a block that is lifted',
    route: '/user/messages/saturday-squad/info',
    async prepare(page, service) {
      // The session is opened only to learn Kofi's id, which the block needs.
      const { user } = await service.session('kofis-phone', 'kofi@brevanto.test');
      await service.api('POST', '/v1/chat/blocks', { user_id: user.id });
      // The page was opened before the block was made, so without a reload it could still offer to
      // block him.
      await page.reload();
      await press(page, 'View Kofi Mensah');
    },
    send: 'Unblock',
    request: ['DELETE', '/v1/chat/blocks/*'],
    says: 'Block',
  },
  {
    title: 'a report',
    route: '/user/messages/saturday-squad/info',
    async prepare(page) {
      await press(page, 'View Kofi Mensah');
      await press(page, /^Report/);
      await page.getByRole('radio', { name: 'Spam' }).click();
    },
    send: 'Send report',
    request: ['POST', '/v1/chat/reports'],
    says: "We couldn't confirm that your report arrived. You can send it again.",
  },
];

/**
 * Stops short of the press that sends the change, so that the loss can be set up in between. A
 * backup code stands in for the six digits. As a function declaration it is hoisted, so the table
 * above may refer to it.
 */
async function proveBoth(page: Page, change: string): Promise<void> {
  await press(page, change);
  await field(page, 'Current password').fill(PASSWORD);
  await field(page, '6-digit code (or backup code)').fill('ABCDE-FGHJK');
}

for (const { title, email, now, route, prepare, send, role = 'button', request, says, leadsTo, agrees } of CASES) {
  test(`a lost answer: ${title}`, async ({ page, service }) => {
    if (now) await service.reset(now);
    await startSignedIn(page, service, email);
    await page.goto(route);
    await prepare?.(page, service);
    // Set up after the preparation, so that nothing sent there can use up the loss.
    await service.next({ method: request[0], path: request[1], lost: 'answer' });
    await page.getByRole(role, { name: send }).last().click();
    if (leadsTo) await expect(page).toHaveURL(leadsTo);
    if (says) await expect(shown(page, says).first()).toBeVisible();
    await agrees?.(page);
    // The pattern is case-sensitive on purpose: "We couldn't confirm that" is an honest answer and
    // passes, while a message that begins with "Couldn't" fails.
    await expect(page.getByText(/Couldn't|Could not|went wrong/).filter({ visible: true })).toHaveCount(0);
    // Other methods on the same path are left out, such as a GET of /v1/me beside the PATCH that
    // changes the name.
    const sent = (await service.requests(request[1])).filter(({ method }) => method === request[0]);
    // A second request would mean that the app repeated by itself something that was already
    // carried out.
    expect(sent).toHaveLength(1);
  });
}

/**
 * The two functions share one page: again starts from the screen on which begin left the message.
 */
type SignedOutCase = {
  readonly title: string;
  readonly route: string;
  readonly path: string;
  /** Up to the request whose answer is lost. */
  readonly begin: (page: Page, service: ServiceControl) => Promise<unknown>;
  readonly says?: RegExp;
  /** The next try, to its end. */
  readonly again: (page: Page, service: ServiceControl) => Promise<unknown>;
};

const NEWCOMER = 'ngozi@brevanto.test';

const SIGNED_OUT_CASES: readonly SignedOutCase[] = [
  {
    title: 'the code for a new account',
    route: '/auth/sign-up',
    path: '/v1/auth/signup',
    // Goes as far as the password, the step that sends the sign-up.
    async begin(page) {
      await fillDetails(page, NEWCOMER);
      await chooseBirthday(page, '12', 'April', '1995');
      await press(page, 'Continue');
      await choosePassword(page, 'Password');
    },
    async again(page, service) {
      await press(page, 'Ok');
      await press(page, 'Continue');
      // Passing a function leaves the reading of the mail to typeCode, after the second request
      // has gone out.
      await typeCode(page, () => service.mailedCode(NEWCOMER));
      await expect(page).toHaveURL('/user/home');
    },
  },
  {
    title: 'the code for a reset',
    route: '/auth/reset-password',
    path: '/v1/auth/reset_password',
    async begin(page) {
      await field(page, 'Email').fill(SADE);
      await press(page, 'Continue');
    },
    async again(page, service) {
      await press(page, 'Ok');
      await press(page, 'Continue');
      await typeCode(page, () => service.mailedCode(SADE));
      // The field for the new password appears only past the code, so the case can end here
      // without changing the password.
      await expect(field(page, 'New Password')).toBeVisible();
    },
  },
  {
    title: 'Google',
    route: '/auth/login',
    path: '/v1/auth/login/google',
    begin: (page) => consentAs(page, 'Google', NEWCOMER),
    // The first consent may already have created the account, and the second has to get in all the
    // same.
    async again(page) {
      await press(page, 'Ok');
      await consentAs(page, 'Google', NEWCOMER);
      await expect(page).toHaveURL('/user/home');
    },
  },
  {
    title: 'a second factor',
    route: '/auth/login',
    path: '/v1/auth/2fa/verify',
    begin: passSecondFactor,
    says: /^We couldn't confirm your code/,
    // The press has to lead back to the login form, because passSecondFactor begins there with the
    // email and the password.
    async again(page, service) {
      await press(page, 'Verify and sign in');
      await passSecondFactor(page, service);
      await expect(page).toHaveURL('/user/home');
    },
  },
];

/**
 * Expects the login form to be open. The code is fetched only after the password was sent, so
 * every try asks for one anew. The table above uses this function by name, which works because
 * declarations are hoisted.
 */
async function passSecondFactor(page: Page, service: ServiceControl): Promise<void> {
  await typeLogin(page, SADE, PASSWORD);
  await page.getByLabel('6-digit code').fill(await service.secondFactor(SADE));
  await press(page, 'Verify and sign in');
}

for (const { title, route, path, begin, says = /^We could not reach Brevanto/, again } of SIGNED_OUT_CASES) {
  test(`a lost answer on the way in: ${title}`, async ({ page, service }) => {
    await page.goto(route);
    // Set up before the first step, since begin contains the request itself. Only a POST to this
    // path is affected, so other requests on the way are answered.
    await service.next({ method: 'POST', path, lost: 'answer' });
    await begin(page, service);
    // The message has to be there before the next try, which in most cases starts by closing it.
    await expect(page.getByText(says)).toBeVisible();
    await again(page, service);
  });
}
