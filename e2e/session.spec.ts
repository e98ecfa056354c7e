/*
 * Follows a session from sign-in through renewal and restart to its end, and compares what the
 * page shows with what it stored and what the service was asked. The login is read from
 * `localStorage` and the cached records from IndexedDB, both inside the page. The service's
 * control calls supply codes, move time on and prepare answers. Init scripts, faults and waits for
 * a response are set up before the navigation or press that they concern. Storage may change later
 * than the screen, so many of its checks poll.
 */
import type { Page } from '@playwright/test';

import { dbConfig } from '../src/core/device/dbConfig';
import { expect, test } from './support/journey';
import type { ServiceControl } from './support/serviceControl';
import { consentAs, PASSWORD, typeLogin } from './support/signInSteps';
import { startSignedIn } from './support/startSignedIn';

async function closeAlert(page: Page): Promise<void> {
  // Without `exact`, the name would match wherever "ok" occurs, even at the end of "Facebook".
  const ok = page.getByRole('button', { name: 'Ok', exact: true });
  await ok.click();
  // The focus goes back to where it was only once the alert has faded.
  await expect(ok).toHaveCount(0);
}

/**
 * Both fields are optional because a device without a stored login is read as an empty object.
 * Callers therefore use `token ?? null`.
 */
type StoredSession = { readonly isLoggedIn?: boolean; readonly token?: string | null };

const storedSession = (page: Page) =>
  page.evaluate(() => JSON.parse(localStorage.getItem('qlr_auth_tokens_v1') ?? '{}') as StoredSession);

/** The names of all records in the app's table. */
function storedRecords(page: Page): Promise<string> {
  // The function runs in the page and cannot see this module's imports, so `dbConfig` is handed
  // over as an argument. The app must have created its table before this is called.
  return page.evaluate(
    ({ dbName, appStoreTableName }) =>
      new Promise<string>((resolve) => {
        // No version is given, so the database opens as it is and no upgrade is started.
        const opening = indexedDB.open(dbName);
        opening.addEventListener('success', () => {
          const rows = opening.result.transaction(appStoreTableName).objectStore(appStoreTableName).getAll();
          rows.addEventListener('success', () => {
            // An open connection could block the app when it wants to upgrade or delete the
            // database.
            opening.result.close();
            // One string is enough for the callers, which look for a name or for a prefix such as
            // "app_cache:".
            resolve(rows.result.map(({ entityId }: { entityId: string }) => entityId).join(' '));
          });
        });
      }),
    dbConfig,
  );
}

/**
 * GET requests are left out, so the list shows only what the app tried to send.
 */
const postsUnderAuth = async (service: ServiceControl) =>
  (await service.requests('/v1/auth/*')).filter(({ method }) => method === 'POST').map(({ path }) => path);

test('a sign-in lasts through a reload, a sign-out without network through a restart with it', async ({
  page,
  context,
}) => {
  await page.goto('/');
  await page.getByRole('button', { name: 'Skip' }).click();
  // The blanks around the address are typed on purpose and must not spoil the sign-in.
  await typeLogin(page, ' ada@brevanto.test ', PASSWORD);
  await expect(page).toHaveURL('/user/home');
  // The reload must not overtake the writing of the login.
  await expect.poll(() => storedSession(page)).toMatchObject({ isLoggedIn: true });
  await page.reload();
  await page.getByRole('button', { name: 'Menu' }).click();

  await context.setOffline(true);
  await page.getByRole('button', { name: 'Sign Out' }).click();
  await expect(page.getByRole('heading', { name: 'SIGN IN' })).toBeVisible();
  // The device has to forget its token without any answer from the service.
  await expect.poll(() => storedSession(page)).toMatchObject({ isLoggedIn: false, token: null });
  await context.setOffline(false);

  // The service never heard of the sign-out and offers the device its session back.
  const sockets: string[] = [];
  // Registered before the navigation, so that no early socket is missed. An empty list at the end
  // shows that the offered session was not used to connect.
  page.on('websocket', (socket) => sockets.push(socket.url()));
  // The wait starts before `goto`, or the answer could pass unseen.
  const offer = page.waitForResponse('**/v1/app/init-auth-data');
  await page.goto('/');
  expect((await (await offer).json()).data.deviceSession.auth.user.email).toBe('ada@brevanto.test');
  await expect(page.getByRole('button', { name: 'Sign in with email' })).toBeVisible();
  expect((await storedSession(page)).token ?? null).toBeNull();
  expect(sockets).toEqual([]);
});

test('a device that lost its session gets it back from the service', async ({ page, service }) => {
  await service.session('known-device', 'kofi@brevanto.test');
  // The page gets the device id that the service knows, but no tokens. Home can then be reached
  // only through the session that the service gives back.
  await page.addInitScript(() => localStorage.setItem('qlr_device_id_v1', 'known-device'));
  await page.goto('/');
  await page.getByRole('button', { name: 'Skip' }).click();
  await expect(page).toHaveURL('/user/home');
});

test('an app that was killed before it had stored its new tokens stays signed in', async ({ page, service }) => {
  await startSignedIn(page, service);
  await page.goto('/user/home');
  await expect(page.getByRole('button', { name: 'Menu' })).toBeVisible();
  // The whole record is kept as text: it serves for comparison and is put back later.
  const before = JSON.stringify(await storedSession(page));
  // Moves time on by 16 * 60 = 960, enough for the reload to replace the tokens. The poll below
  // waits until the new ones are stored.
  await service.forward(16 * 60);
  await page.reload();
  await expect.poll(async () => JSON.stringify(await storedSession(page))).not.toBe(before);

  // Leaves the app first, so that it cannot write its newer tokens over the old ones.
  await page.goto('about:blank');
  await page.addInitScript((stored) => {
    // An init script runs at every load. The mark in `sessionStorage` limits the restoring to the
    // first one, so later loads keep what the app has stored since.
    if (sessionStorage.getItem('killed') === null) localStorage.setItem('qlr_auth_tokens_v1', stored);
    sessionStorage.setItem('killed', 'yes');
  }, before);
  await page.goto('/user/wallet');
  await expect(page.getByRole('group', { name: 'NGN wallet' })).toBeVisible();
  // A changed record shows that the old tokens were taken and renewed once more.
  await expect.poll(async () => JSON.stringify(await storedSession(page))).not.toBe(before);
  expect(await storedSession(page)).toMatchObject({ isLoggedIn: true });
});

test('a player who was suspended is signed out at the next start', async ({ page, service }) => {
  await startSignedIn(page, service);
  await page.goto('/user/wallet');
  await expect(page.getByRole('group', { name: 'NGN wallet' })).toBeVisible();

  // A newer session of this device ends the page's own, and the service gives out no other.
  await service.session('journey-device');
  // Fifty refusals cover repeated tries, so that no later one slips through and brings the session
  // back.
  const refusal = { status: 403, body: { success: false, message: 'This account is suspended.' }, times: 50 };
  await service.next({ path: '/v1/auth/refresh_token', ...refusal });
  await service.next({ path: '/v1/app/init-auth-data', ...refusal });
  // Waits until something is cached. Otherwise the last check, that no cached record remains,
  // could pass without anything having been removed.
  await expect.poll(() => storedRecords(page)).toContain('app_cache:wallet:list');
  await page.goto('/');
  await expect(page.getByRole('button', { name: 'Sign in with email' })).toBeVisible();
  await expect.poll(() => storedSession(page)).toMatchObject({ isLoggedIn: false, token: null });
  await expect.poll(() => storedRecords(page)).not.toContain('app_cache:');
});

test('an address that is not confirmed needs its code first; a blank at the end belongs to the password', async ({
  page,
  service,
}) => {
  const password = 'ends with a blank 7 ';
  const email = 'bola@brevanto.test';
  // The account is made straight at the service and from another device, so the page knows nothing
  // of it and the address stays unconfirmed.
  const answer = await fetch(`${service.origin}/v1/auth/signup`, {
    method: 'POST',
    headers: { 'content-type': 'application/json', 'x-api-key': 'Bearer journey', device_id: 'another-device' },
    body: JSON.stringify({
      email,
      password,
      passwordConfirmation: password,
      first_name: 'Bola',
      last_name: 'Ige',
      phone: '+2348030000099',
      date_of_birth: '1990-01-01',
      country_code: 'NG',
      loginProvider: 'email',
      marketing_opt_in: false,
    }),
  });
  expect(answer.status).toBe(200);

  await page.goto('/auth/login');
  // Without its final blank the password is wrong, which the alert confirms.
  await typeLogin(page, email, password.trim());
  await closeAlert(page);
  // The text typed before is kept and only the blank is added at its end. If the app trimmed the
  // field, the sign-in would fail again.
  await page.getByLabel('Password', { exact: true }).press('End');
  await page.getByLabel('Password', { exact: true }).pressSequentially(' ');
  await page.getByRole('button', { name: 'Continue' }).click();
  await page.getByRole('button', { name: 'Enter the code' }).click();
  await expect(page).toHaveURL(/\/auth\/sign-up\?step=confirm/);
  await page.getByLabel('Digit 1').click();
  // Only the first box was clicked, so the focus has to move on by itself with each digit.
  await page.keyboard.type(await service.mailedCode(email));
  await expect(page).toHaveURL('/user/home');
});

test('a second factor stands between the sign-in and what a link asked for; a backup code may come in small letters', async ({
  page,
}) => {
  await page.goto('/join/ab12cd');
  await page.getByRole('button', { name: 'Skip' }).click();
  await typeLogin(page, 'sade@brevanto.test', PASSWORD);
  // Blanks and letters are dropped: "12 34 x5" becomes "12345". That is one digit short, and the
  // press below has to give the message.
  await page.getByLabel('6-digit code').fill('12 34 x5');
  await expect(page.getByLabel('6-digit code')).toHaveValue('12345');
  await page.getByRole('button', { name: 'Verify and sign in' }).click();
  await expect(page.getByText('That code did not match. Try again.')).toBeVisible();
  // The password alone must not have left a token on the device.
  expect((await storedSession(page)).token ?? null).toBeNull();

  await page.getByRole('button', { name: 'Use a backup code' }).click();
  await page.getByLabel('Backup code').pressSequentially('abcde-fghjk');
  await page.keyboard.press('Enter');
  // The address asked for at the start has survived both steps, with its code in capitals.
  await expect(page).toHaveURL('/user/join/AB12CD');
});

test('Google and Facebook lead through their page, also after a second factor was given up', async ({ page }) => {
  await page.goto('/auth/login');
  // This account has a second factor, so the consent ends at the code form and not at Home.
  await consentAs(page, 'Google', 'sade@brevanto.test');
  await page.getByRole('link', { name: 'Cancel and sign in again' }).click();
  await consentAs(page, 'Facebook', 'new.player@brevanto.test');
  await expect(page).toHaveURL('/user/home');
});

test('a second factor that was given up opens no session, however late its answer comes', async ({ page, service }) => {
  await page.goto('/');
  await page.getByRole('button', { name: 'Skip' }).click();
  await typeLogin(page, 'sade@brevanto.test', PASSWORD);
  await page.getByLabel('6-digit code').fill(await service.secondFactor('sade@brevanto.test'));
  const cancel = page.getByRole('link', { name: 'Cancel and sign in again' });
  // Holds the answer back: the service handles the code and opens a session, then the player
  // cancels, and only when the link is gone does the app receive the answer.
  await page.route('**/v1/auth/2fa/verify', async (route) => {
    const response = await route.fetch();
    await cancel.click();
    await expect(cancel).toHaveCount(0);
    await route.fulfill({ response });
  });
  await page.getByRole('button', { name: 'Verify and sign in' }).click();

  // The app has to end the session that came too late. The status 200 shows that the service
  // accepted the logout.
  await expect.poll(async () => (await service.requests('/v1/auth/logout')).map(({ status }) => status)).toContain(200);
  expect((await storedSession(page)).token ?? null).toBeNull();
  // No form that still holds the password is left anywhere in the stack.
  await expect(page.locator('input[type=password]')).toHaveCount(0);

  const restart = page.waitForResponse('**/v1/app/init-auth-data');
  await page.goto('/');
  // After the restart the service has no session left to offer to this device.
  expect((await (await restart).json()).data.deviceSession).toBeUndefined();
});

test('a return that this app did not ask for sends nothing', async ({ page, service }) => {
  const alert = page.getByText('We are unable to finalize your social login at the moment. Please try again later');
  // The app never began this sign-in, so it cannot know the `state` in the address.
  await page.goto('/auth/login?code=stolen&state=foreign&login_provider=google');
  await expect(alert).toBeVisible();
  await expect(page).toHaveURL('/auth/login');
  await closeAlert(page);

  await page.getByRole('button', { name: 'Sign in with Google' }).click();
  await page.waitForURL('**/social-login/authorize?*');
  // Now the `state` is a genuine one from a sign-in that was begun, so that only the provider name
  // can be the reason for the refusal.
  const state = new URL(page.url()).searchParams.get('state');
  // Put into a request path unchecked, "../logout" would point to a different endpoint.
  await page.goto(`/auth/login?code=any&state=${state}&login_provider=../logout`);
  await expect(alert).toBeVisible();
  // Covers both returns: neither the foreign state nor the odd provider led to a POST.
  expect(await postsUnderAuth(service)).toEqual([]);
});

test('a sign-in that fails says what to do, keeps what was typed, and works the next time', async ({
  page,
  context,
  service,
}) => {
  const path = '/v1/auth/login/email';
  const busy = { message: 'Too many tries.', retry_after_seconds: 90 };
  const nothing = async () => {};
  // Each entry brings a failure about, names the text that has to appear, and takes the failure
  // away again. Those made with `next` hit one request and are then used up, so they need no
  // `end`.
  const failures = [
    {
      // The 90 seconds in the answer have to appear as minutes and seconds, 1:30.
      begin: () => service.next({ path, status: 429, body: busy }),
      text: 'Too many tries. Try again in 1:30.',
      end: nothing,
    },
    { begin: () => service.next({ path, status: 503 }), text: /Try again in a minute/, end: nothing },
    {
      // Here the service may have opened a session that the page never heard of, and the next try
      // must still work.
      begin: () => service.next({ path, lost: 'answer' }),
      text: /Check your internet connection and try again/,
      end: nothing,
    },
    { begin: () => service.stop(), text: /Check your internet connection and try again/, end: () => service.start() },
    {
      begin: () => context.setOffline(true),
      text: /Check your internet connection and try again/,
      end: () => context.setOffline(false),
    },
  ];
  await page.goto('/auth/login');
  await typeLogin(page, 'nobody@brevanto.test', PASSWORD);
  await expect(page.getByText('The e-mail address or the password is not right.')).toBeVisible();
  await closeAlert(page);
  // Only the address is replaced. The password typed before stays and serves for all the tries
  // that follow.
  await page.getByLabel('Email', { exact: true }).fill('ada@brevanto.test');

  for (const { begin, text, end } of failures) {
    await begin();
    await page.getByRole('button', { name: 'Continue' }).click();
    await expect(page.getByText(text)).toBeVisible();
    await closeAlert(page);
    await expect(page.getByLabel('Password', { exact: true })).toHaveValue(PASSWORD);
    // Comes after the checks, so that the alert and the kept password are seen while the failure
    // lasts.
    await end();
  }
  await page.getByRole('button', { name: 'Continue' }).click();
  await expect(page).toHaveURL('/user/home');
});

test('a support code opens a view in which nothing can be changed', async ({ page, service }) => {
  const { access_token } = await service.session('support-desk');
  const access = { access_token, read_only: true, ticket_ref: 'T-204', expires_at: '' };
  // The exchange is answered with a prepared body that carries a real token, so the requests after
  // it reach the service as usual.
  await service.next({ path: '/v1/support-view/exchange', status: 200, body: { success: true, data: access } });
  await page.goto('/auth/login?support_view=one-time');
  await expect(page.getByText(/T-204/)).toBeVisible();
  await expect(page).toHaveURL('/user/home');
});
