/*
 * Holds back the answer to a slow request until a game is running, then checks that the game
 * screen stays as it was and that the result shows afterwards. Each row of the table supplies a
 * start screen, the steps that send its request, and the outcome to look for. The loop at the end
 * makes one test of each row, and the test reaches the game through a notification, not through
 * the screen that asked.
 */
import type { Page } from '@playwright/test';

import { deferred } from '../src/core/testing/deferred';
import { button, press, shown, topButton } from './support/find';
import { LOBBY } from './support/gameSteps';
import { expect, test } from './support/journey';
import { chooseRail, reviewWithdrawal, stepUp, typeAmount } from './support/moneySteps';
import { PASSWORD } from './support/signInSteps';
import { startSignedIn } from './support/startSignedIn';

const SADE = 'sade@brevanto.test';

type Row = {
  readonly from: string;
  /**
   * Has to send the request by its last step, because the test waits for that request right after.
   */
  readonly ask: (page: Page) => Promise<void>;
  /** The request whose answer is late. */
  readonly path: string;
  /** What the player finds on the return to the screen that asked. */
  readonly expectResult: (page: Page) => Promise<void>;
};

const ROWS: Readonly<Record<string, Row>> = {
  'an entry': {
    from: '/user/tournaments/detail?id=quick-ngn-50000&autojoin=1',
    ask: (page) => press(page, 'Confirm join'),
    path: '**/v1/tournaments/*/join',
    expectResult: (page) => expect(page).toHaveURL(LOBBY),
  },
  'a deposit': {
    from: '/user/wallet/deposit?currency=NGN',
    async ask(page) {
      await typeAmount(page, '2000');
      await chooseRail(page, /^Bank transfer/);
    },
    path: '**/v1/payments/deposit/start',
    expectResult: (page) => expect(topButton(page, /^Copy ₦/)).toBeVisible(),
  },
  'a withdrawal': {
    from: '/user/wallet/withdraw?currency=NGN',
    async ask(page) {
      await press(page, '₦1,000');
      await reviewWithdrawal(page);
      await stepUp(page);
    },
    path: '**/v1/payments/withdrawal/request',
    expectResult: (page) => expect(topButton(page, 'Back to wallet')).toBeVisible(),
  },
  'new backup codes': {
    from: '/user/security/2fa',
    async ask(page) {
      await press(page, 'Regenerate backup codes');
      await page.getByLabel('Current password').fill(PASSWORD);
      await page.getByLabel('6-digit code (or backup code)').fill('ABCDE-FGHJK');
      await press(page, 'Regenerate codes');
    },
    path: '**/v1/me/2fa/backup-codes/regenerate',
    expectResult: (page) => expect(shown(page, /^\w{5}-\w{5}$/)).toHaveCount(10),
  },
  'a new chat': {
    from: '/user/messages/new',
    async ask(page) {
      await page.getByRole('textbox', { name: 'Search by name or username' }).fill('mensah');
      await page.getByRole('checkbox', { name: 'Select Kofi Mensah' }).click();
      await press(page, 'Start direct chat');
    },
    path: '**/v1/conversations',
    expectResult: (page) => expect(page).toHaveURL(/\/user\/messages\/[0-9a-f]{24}$/),
  },
  'an alert': {
    from: '/user/security/devices',
    // Several devices can carry this label, so the first is taken to keep the locator from being
    // ambiguous.
    ask: (page) => button(page, 'Sign out android').first().click(),
    path: '**/v1/me/sessions/*/revoke',
    expectResult: (page) => expect(page.getByText(/^Signed out of/)).toBeVisible(),
  },
};

for (const [name, { from, ask, path, expectResult }] of Object.entries(ROWS)) {
  test(`a late answer leaves a paid run alone and shows after it: ${name}`, async ({ page, service }) => {
    const { id } = await service.startedGroup({ slug: '2048', emails: [SADE] });
    const lobby = `/user/tournaments/group/${id}`;
    await service.session('sades-tablet', SADE);
    await startSignedIn(page, service, SADE);
    const { promise: released, resolve: release } = deferred<void>();
    // The page has sent its request by now, but it goes no further until release() is called.
    await page.route(path, (route) => released.then(() => route.continue()));
    await page.goto(from);
    // The wait begins before the steps run, or a quick request could slip by unseen.
    const asked = page.waitForRequest(path);
    await ask(page);
    await asked;

    // Like a push, the banner can be followed also while a sheet is open.
    const notice = { category: 'engagement', kind: 'announcement', title: 'Your game', body: 'It is on.' };
    await service.call('POST', '/notifications', { email: SADE, ...notice, deep_link: lobby });
    // A dispatched event skips the check that the element can receive the pointer, which an open
    // sheet would make fail.
    await button(page, 'Your game. It is on.').dispatchEvent('click');
    await press(page, /^Play now/);
    await press(page, 'Skip');
    await expect(page.getByRole('timer')).toBeVisible();
    const answered = page.waitForResponse(path);
    release();
    await answered;
    // Without this pause the next check could pass before the app had reacted to the answer at
    // all.
    await page.waitForTimeout(700);
    expect([new URL(page.url()).pathname, await page.getByRole('dialog').count()]).toEqual(['/play', 0]);

    await press(page, 'Exit game');
    await expect(page).toHaveURL(lobby);
    // The alert has to show in the lobby already, while the other results are looked for one step
    // back.
    if (name !== 'an alert') await press(page, 'Back');
    await expectResult(page);
  });
}
