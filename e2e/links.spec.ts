/*
 * Follows links through the app and checks where each one opens, what it shows and where Back
 * leads. The tests cover notifications and closure blockers, the menu and settings rows,
 * announcements that point outside the signed-in addresses, and links shared with somebody who is
 * signed out. Records are created through the service before the page presses anything that
 * depends on them. The setup before each test gives the service and the browser the same time and
 * keeps rivals from joining.
 */
import type { Page } from '@playwright/test';

import { button, heading, press, shown, topButton } from './support/find';
import { expect, test } from './support/journey';
import type { ServiceControl } from './support/serviceControl';
import { PASSWORD, typeLogin } from './support/signInSteps';
import { signUp } from './support/signUpSteps';
import { startSignedIn } from './support/startSignedIn';

const SADE = 'sade@brevanto.test';
/** A Monday morning, when nothing is about to notify a player by itself. */
const MORNING = '2027-03-01T09:10:00Z';
/**
 * The count is optional, so the same pattern finds the bell as "Notifications" and as
 * "Notifications, 3 unread".
 */
const BELL = /^Notifications(, \d+ unread)?$/;
const TRANSACTION = /\/user\/wallet\/transactions\/\w+/;

/**
 * Matches without the query, so it fits the detail screen of whichever notification was opened.
 */
const DETAIL = /\/user\/notifications\/detail/;

/**
 * What is pressed, the address that it opens, a text that only the right record shows there, and where Back leads: to
 * where the link was, or to the first screen of the wallet or of the messages.
 */
type Link = readonly [name: RegExp, address: string | RegExp, proof: string | RegExp, back: string | RegExp];

test.beforeEach(async ({ page, service }) => {
  // Triples the time limit of each test here, since they walk through many screens.
  test.slow();
  await service.reset(MORNING);
  await service.rivals({ joining: false });
  await page.clock.install({ time: MORNING });
});

/**
 * Expects the link to have been pressed already, which is why the name in the tuple is skipped.
 * The proof has to be inside the viewport, not merely on the page, and the last match counts when
 * the text occurs more than once.
 */
async function expectVisit(page: Page, [, address, proof, back]: Link): Promise<void> {
  await expect(page).toHaveURL(address);
  await expect(shown(page, proof).last()).toBeInViewport();
  await press(page, 'Back');
  await expect(page).toHaveURL(back);
}

/**
 * Leaves a withdrawal of ₦2,000 waiting. The order matters: the plan is set before the request is
 * made, the approval yields the account's id, and the step-up proof names that id before the
 * request uses it.
 */
async function requestWithdrawal(service: ServiceControl): Promise<void> {
  await service.call('POST', '/withdrawals/plan', { outcome: 'wait' });
  const { accounts } = (await service.call('POST', '/payout-accounts/review', {
    email: SADE,
    verdict: 'approved',
  })) as {
    accounts: [{ id: string }];
  };
  const [{ id }] = accounts;
  // Shared by the proof and the request, so that the amount proven is the amount withdrawn.
  const money = { amount: 2000, currency: 'NGN' };
  const proof = { ...money, method: 'pin', pin: '2580', purpose: 'stepup-withdrawal', target_id: id };
  // The whole answer is spread into the request below, so the name of the token's field isn't
  // needed here.
  const token = await service.api<object>('POST', '/v1/me/stepup', proof, SADE);
  const request = { ...money, ...token, payout_account_id: id, client_request_id: 'journey' };
  await service.api('POST', '/v1/payments/withdrawal/request', request, SADE);
}

test('each kind of notification and each closure blocker opens its record, and Back returns', async ({
  page,
  service,
}) => {
  // The chat is named by its id in the path, and a group's own id serves as the id of its chat.
  const say = (chat: string, text: string) =>
    service.call('POST', `/chats/${chat}/messages`, { email: 'chidi@brevanto.test', messages: [text] });
  const group = await service.startedGroup({ slug: 'sudoku', emails: [SADE, 'chidi@brevanto.test'] });
  await say(group.id, 'Good luck, all');
  await say('direct-sade-chidi', 'Rematch tonight?');
  // This amount is in hundredths: 123,400 shows as ₦1,234.00 in the list below, whereas the
  // withdrawal's 2000 is in whole naira and shows as ₦2,000.00.
  await service.call('POST', '/deposits/transfer', { email: SADE, amount: 123_400 });
  await requestWithdrawal(service);
  // Has to follow the request. The queued withdrawal is expected both among the notifications and
  // among the closure blockers, so one record serves both lists.
  await service.call('POST', '/withdrawals/settle', { email: SADE, outcome: 'queued' });
  const question = { category: 'tournament', subject: 'My last game', body: 'Where can I see the final scores?' };
  const { ticket } = await service.api<{ ticket: { id: string } }>('POST', '/v1/support/tickets', question, SADE);
  await service.call('POST', `/support/tickets/${ticket.id}`, { answer: 'In your game history.' });

  const lobby = `/user/tournaments/group/${group.id}`;
  const notifications: Link[] = [
    [/^Support replied/, `/user/support/live-chat?ticketId=${ticket.id}`, question.body, DETAIL],
    [/Your withdrawal of ₦2,000/, TRANSACTION, /^-?₦2,000\.00$/, '/user/wallet'],
    [/^Money received/, TRANSACTION, /^\+?₦1,234\.00$/, '/user/wallet'],
    [/^Payout account approved/, '/user/wallet/payout-accounts', /BELLO FABRICS/, '/user/wallet'],
    [/^You got a gift/, '/user/wallet/gifts', /nneka/, '/user/wallet'],
    [/Rematch tonight/, '/user/messages/direct-sade-chidi', /^Practice mode, every lunch break/, '/user/messages'],
    [/Good luck, all/, `${lobby}/chat`, 'Good luck, all', DETAIL],
    [/^Sudoku has started/, lobby, 'Playing · Sudoku', DETAIL],
  ];
  // These are pressed on the screen for deleting the account, so a game leads back there and not
  // to a notification.
  const blockers: Link[] = [
    [/^You are in a game/, /\/user\/tournaments\/group\//, /^Playing · /, '/user/account/delete'],
    [/^A withdrawal of yours/, TRANSACTION, /^-?₦2,000\.00$/, '/user/wallet'],
  ];
  await startSignedIn(page, service, SADE);
  await page.goto('/user/account');
  for (const link of [...notifications, ...blockers]) {
    await test.step(link[0].source, async () => {
      // Compares by identity, which works because spreading the two lists keeps the same tuples.
      const isBlocker = blockers.includes(link);
      // The round before may have ended in the wallet, in the messages or on a detail screen, so
      // each one starts again from the account.
      await page.getByRole('tab', { name: 'Account' }).click();
      await press(page, isBlocker ? /^Delete my account/ : BELL);
      await button(page, link[0]).first().click();
      // A notification first opens its own detail, where this button follows the link; a blocker
      // leads straight to its record.
      if (!isBlocker) await press(page, 'Open');
      await expectVisit(page, link);
    });
  }
});

test('the menu and the settings rows open their screens, and one Back leaves each', async ({ page, service }) => {
  const entries = [
    ['Refer & Earn', '/user/refer'],
    ['Referral leaderboard', '/user/refer-leaderboard'],
    ['Game History', '/user/games/history'],
    ['Live Chat', '/user/support/add-ticket'],
    ['Support Tickets', '/user/support/tickets'],
    ['Help Center', '/user/faqs'],
  ] as const;
  await startSignedIn(page, service);
  await page.goto('/user/account');
  // Shared by the menu entries and the settings rows. A string has to match the whole address, so
  // one Back must land on the account screen itself.
  async function expectOpened(address: string) {
    await expect(page).toHaveURL(address);
    await press(page, 'Back');
    await expect(page).toHaveURL('/user/account');
  }
  for (const [name, address] of entries) {
    await press(page, 'Menu');
    await press(page, name);
    await expectOpened(address);
  }
  await press(page, /^Notifications.+preferences/);
  await expectOpened('/user/settings/notifications');
  await press(page, /^Display/);
  await expectOpened('/user/settings/display');

  // The policy opens in a new tab. The wait has to begin before the press, or the tab could open
  // unnoticed.
  const opened = page.context().waitForEvent('page');
  await press(page, /^Privacy policy/);
  await expect(heading(await opened, 'Privacy policy')).toBeVisible();
});

test('a link that leaves the frame comes back into the same one', async ({ page, service }) => {
  // The middle value is the button that leads on from a screen without a way back of its own, or
  // null where the link arrives directly: /wallet/gifts ends on /user/wallet/gifts with no further
  // press.
  const links = [
    ['/wallet/gifts', null, '/user/wallet/gifts'],
    ['/no/such/page', 'Back to Home', '/user/home'],
    ['/invite?ref=QLR000002', 'Go to Home', '/user/home'],
    ['/', null, '/user/home'],
  ] as const;
  for (const [deep_link] of links) {
    // The link is repeated in the body so that each notice can be found by its text, such as
    // "News. See /wallet/gifts".
    const notice = { category: 'engagement', kind: 'announcement', title: 'News', body: `See ${deep_link}`, deep_link };
    await service.call('POST', '/notifications', { email: SADE, ...notice });
  }
  await startSignedIn(page, service, SADE);
  await page.goto('/user/home');
  for (const [link, wayOn, address] of links) {
    await page.getByRole('tab', { name: 'Home' }).click();
    await press(page, BELL);
    await press(page, `News. See ${link}`);
    await press(page, 'Open');
    if (wayOn) await press(page, wayOn);
    await expect(page).toHaveURL(address);
    // Hidden tabs count too, so this fails both when the frame is gone and when a second one was
    // put inside or on top of the first.
    await expect(page.getByRole('tab', { name: 'Tournaments', includeHidden: true })).toHaveCount(1);
  }
});

test('what a player shares opens for a friend who is signed out, after a sign-in or a sign-up', async ({
  page,
  browser,
  service,
}) => {
  // Runs before the page's own scripts on every load and keeps the shared text where the test can
  // read it, in place of the system's share sheet.
  await page.addInitScript('navigator.share = async ({ text }) => { window.sharedText = text; }');
  async function sharedLink(path: string, name: string | RegExp): Promise<string> {
    await page.goto(path);
    await press(page, name);
    // Polled until it yields a link. Before anything is shared, the expression gives undefined and
    // the wait goes on; the load in sharedLink clears the text of an earlier share.
    const link = await page.waitForFunction('/http\\S+/.exec(window.sharedText)?.[0]');
    return String(await link.jsonValue());
  }
  async function openCold(link: string): Promise<Page> {
    // A page made by the browser gets a context of its own, so the friend shares no cookies or
    // storage with the player. The clock is installed before the first load.
    const friend = await browser.newPage();
    await friend.clock.install({ time: MORNING });
    await friend.goto(link);
    await press(friend, 'Skip');
    return friend;
  }
  await startSignedIn(page, service);

  const pot = await sharedLink('/user/home', 'Share Daily Pot');
  const member = await openCold(pot);
  await typeLogin(member, 'nneka@brevanto.test', PASSWORD);
  await expect(heading(member, 'Daily Pot')).toBeVisible();
  // The pot was the first screen after the sign-in, yet Back must still find the home screen.
  await press(member, 'Back');
  await expect(member).toHaveURL('/user/home');
  await member.close();

  const hosting = { game_id: 'game-2048', create_mode: 'private' };
  const { group_id } = await service.api<{ group_id: string }>('POST', '/v1/tournaments/quick-ngn-20000/join', hosting);
  const newcomer = await openCold(await sharedLink(`/user/tournaments/group/${group_id}`, 'Share'));
  await newcomer.getByRole('link', { name: 'Sign Up' }).click();
  await signUp(newcomer, service, 'ngozi@brevanto.test');
  // The invite has to survive the whole sign-up: the newcomer lands on the tournament with the
  // invite code, not on the home screen.
  await expect(newcomer).toHaveURL(/\/user\/tournaments\/detail\?id=quick-ngn-20000&invite_code=\w+/);
  await expect(topButton(newcomer, 'Add funds')).toBeVisible();
  // The invite's own screen forwards by itself, so Back must not stop there.
  await press(newcomer, 'Cancel');
  await press(newcomer, 'Back');
  await expect(heading(newcomer, /^Today · /)).toBeVisible();
  await expect(newcomer).toHaveURL('/user/home');
  await newcomer.close();
});
