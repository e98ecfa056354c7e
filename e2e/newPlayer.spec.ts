import { bubble, sendMessage } from './support/chatSteps';
import { button, field, heading, press, shown, topButton } from './support/find';
import { confirmJoin, pickQuickGame, play2048UntilTimeIsUp } from './support/gameSteps';
import { expect, test } from './support/journey';
import {
  enterBankAccount,
  expectBalance,
  payByTransfer,
  reviewWithdrawal,
  stepUp,
  typeAmount,
} from './support/moneySteps';
import { NEW_PASSWORD, signUp } from './support/signUpSteps';

const EMAIL = 'ngozi@brevanto.test';
/** Noon in Lagos on a Monday, whose games include 2048. */
const NOON = Date.parse('2027-03-01T11:00:00Z');
/** By then the groups that the seed's rivals have opened take no more players. */
const SEED_AGE_SECONDS = 550;

test("a new player's first day, from a friend's invite to money in the bank", async ({ page, service }) => {
  test.setTimeout(300_000);
  const errors: Error[] = [];
  page.on('pageerror', (error) => errors.push(error));
  await service.reset(new Date(NOON - SEED_AGE_SECONDS * 1000).toISOString());
  await service.rivals({ joining: false, strength_percent: 0.1 });
  await service.forward(SEED_AGE_SECONDS);
  await service.call('POST', '/deposits/plan', { outcome: 'wait' });
  await service.call('POST', '/withdrawals/plan', { outcome: 'wait' });
  await page.clock.install({ time: NOON });
  const openTab = (name: string) => page.getByRole('tab', { name, exact: true }).click();

  await test.step("she signs up by her friend's link", async () => {
    const { code } = await service.api<{ code: string }>('GET', '/v1/me/referral');
    await page.goto(`/invite?ref=${code}`);
    await expect(field(page, 'Invite code, optional')).toHaveValue(code);
    await signUp(page, service, EMAIL);
    await expect(button(page, '₦0.00. Go to wallet')).toBeVisible();
  });

  await test.step('her first deposit brings the referral bonus', async () => {
    await press(page, 'Add ₦500 to play');
    await press(page, 'Deposit');
    await typeAmount(page, '4000');
    await payByTransfer(page, service);
    await press(page, 'Back to wallet');
    await expectBalance(page, '₦4,000.00');
    await expect(shown(page, /^₦500.00 bonus/)).toBeVisible();
  });

  await test.step('she sets a PIN', async () => {
    await openTab('Account');
    await press(page, /^Login & PIN/);
    await press(page, /^Set up PIN/);
    await page.getByLabel('Your password', { exact: true }).fill(NEW_PASSWORD);
    for (const label of ['PIN', 'Confirm PIN']) await page.getByLabel(label, { exact: true }).fill('2580');
    await press(page, 'Set PIN');
    await expect(button(page, /^Change PIN/)).toBeVisible();
  });

  const groupId = await test.step('she joins a paid game, half of it from the bonus, and rivals come', async () => {
    await openTab('Tournaments');
    await pickQuickGame(page, '₦500', /^2048/);
    await expect(page.getByText('₦500 (at most ₦250 per entry) available')).toBeVisible();
    await service.rivals({ joining: true });
    const id = await confirmJoin(page);
    await service.skip(page, 12);
    await expect(shown(page, '4/6')).toBeVisible();
    await service.rivals({ joining: false });
    return id;
  });

  await test.step('she greets the group', async () => {
    await press(page, 'Open group chat');
    await sendMessage(page, 'My first game!');
    await expect(bubble(page, 'My first game!')).toBeVisible();
    await press(page, 'Back');
  });

  await test.step('she plays, and the score passes the replay', async () => {
    await play2048UntilTimeIsUp(page, service);
    await press(page, 'Back to lobby');
    await expect(button(page, 'Play now (1 attempt)')).toBeVisible();
    await expect.poll(() => service.attempts(groupId)).toMatchObject([{ checked: true }]);
  });

  await test.step('she hears of the win on another screen', async () => {
    await openTab('Account');
    await expect(topButton(page, '₦3,750.00. Go to wallet')).toBeVisible();
    await service.skip(page, 270);
    // Four entries of ₦500 less 12% are ₦1,760, of which 1st takes 70%.
    await expect(topButton(page, '₦4,982.00. Go to wallet')).toBeVisible();
    await press(page, /^Notifications, \d+ unread$/);
    await press(page, /^You won ₦1,232/);
    await press(page, 'Open');
    await expect(heading(page, '🏆 Winners')).toBeVisible();
    await expect(shown(page, /^#1.*You\s*₦1,232$/)).toBeVisible();
  });

  await test.step('she adds a payout account and withdraws', async () => {
    await openTab('Wallet');
    await press(page, 'Withdraw');
    await typeAmount(page, '2000');
    await press(page, 'Add a payout account');
    await enterBankAccount(page, '0123456789');
    await expect(shown(page, 'NGOZI OKAFOR')).toBeVisible();
    await press(page, 'Save account');
    await stepUp(page, { service, email: EMAIL });
    await expect(page).toHaveURL('/user/wallet/payout-accounts');
    await press(page, 'Back');
    await reviewWithdrawal(page);
    await stepUp(page, { service, email: EMAIL });
    await expect(page.getByText("We're sending ₦2,000.00 to Iroko Trust Bank ****6789.")).toBeVisible();
    await service.call('POST', '/withdrawals/settle', { email: EMAIL, outcome: 'completed' });
    await expect(page.getByText('₦2,000.00 has been sent to your account.')).toBeVisible();
    await press(page, 'Back to wallet');
    await expectBalance(page, '₦2,972.00');
    await expect(shown(page, /^₦250.00 bonus/)).toBeVisible();
  });

  await test.step('the history tells it all, and adds up to what she has', async () => {
    await press(page, 'History');
    // ₦3,232 in all: the balance, the bonus that is left, and the withdrawal's fee of ₦10.
    await expect(button(page, /^(Withdrawal|Tournament \w+|Referral bonus|Deposit) ₦/)).toContainText([
      /Withdrawal.*-₦2,000\.00/,
      /Tournament win.*\+₦1,232\.00/,
      /Tournament entry.*-₦500\.00/,
      /Referral bonus.*\+₦500\.00/,
      /Deposit.*\+₦4,000\.00/,
    ]);
    await press(page, /^Withdrawal ₦/);
    await expect(shown(page, /^Service fee\s*₦10\.00$/)).toBeVisible();
    await openTab('Home');
    await expect(button(page, /^Quick ₦500.*\+₦1,232 Won · #1$/)).toBeAttached();
  });
  expect(errors).toEqual([]);
});
