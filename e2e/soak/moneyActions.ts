import type { Page } from '@playwright/test';

import { formatMoneyMinor } from '../../src/core/money/formatMoney';
import { button, heading, press, topButton } from '../support/find';
import { chooseFriend, chooseRail, reviewWithdrawal, stepUp, typeAmount } from '../support/moneySteps';
import { awaitOutcome, errorIn, PATIENCE_MS, retryUntil } from './phone';
import { keepTrying, type Scene } from './scene';

export async function deposit(scene: Scene): Promise<void> {
  const amount = tellingAmount(scene);
  const page = await keepTrying(scene, /deposit\/start$/, async () => {
    const page = await openKeypad(scene, 'Deposit', amount);
    await chooseRail(page, /^Bank transfer/);
    await awaitOutcome(topButton(page, /^Copy ₦/));
    return page;
  });
  await scene.control.call('POST', '/deposits/settle', { outcome: 'credit' });
  scene.books.note(scene.player, 'DEPOSIT', amount);
  // Some players watch the money arrive, and the others go on.
  if (scene.luck.dice.chance('watches', 0.5)) {
    await heading(page, 'Deposit successful').waitFor({ timeout: PATIENCE_MS.outcome });
  }
}

export async function withdraw(scene: Scene): Promise<void> {
  const amount = tellingAmount(scene);
  await keepTrying(scene, /(stepup|withdrawal\/request)$/, async () => {
    const page = await openKeypad(scene, 'Withdraw', amount);
    await retryUntil(button(page, 'Review withdrawal').and(page.locator(':enabled')));
    await reviewWithdrawal(page);
    await stepUp(page);
    await awaitOutcome(button(page, 'Back to wallet'), errorIn(page.getByRole('dialog')).or(button(page, 'Try again')));
  });
  scene.books.note(scene.player, 'WITHDRAWAL', amount);
}

/** There are few amounts and friends, so the same gift is also given on purpose a second time. */
export async function give(scene: Scene): Promise<void> {
  const amount = scene.luck.dice.pick('amount', [10_000, 20_000]);
  const money = formatMoneyMinor(amount, 'NGN');
  await keepTrying(scene, /^POST .*(stepup|gifts)$/, async () => {
    const page = await scene.phone.openTab('Wallet');
    // The wallet leaves out the gifts' card when their load has failed.
    if (!(await button(page, 'Send a gift').isVisible())) await press(page, /^Refresh/);
    await press(page, 'Send a gift');
    const chip = topButton(page, money);
    await retryUntil(chip);
    await chip.click();
    await chooseFriend(page, 'zeezee');
    await press(page, `Send ${money} to @zeezee`);
    await stepUp(page);
    await awaitOutcome(button(page, 'See my gifts'));
  });
  scene.books.note(scene.player, 'GIFT_SENT', amount);
}

/** An amount that no other step has, by its kobo: wherever it shows, it tells whose record that is. */
function tellingAmount({ luck, step, player }: Scene): number {
  const amount = luck.dice.between('amount', 1000, 1200) * 100 + step;
  player.secrets.add(formatMoneyMinor(amount, 'NGN'));
  return amount;
}

async function openKeypad({ phone }: Scene, action: 'Deposit' | 'Withdraw', amount: number): Promise<Page> {
  const page = await phone.openTab('Wallet');
  await button(page.getByRole('group', { name: 'Quick actions' }), action).click();
  await typeAmount(page, (amount / 100).toFixed(2));
  // The player reads the amount before going on.
  await page.getByText(formatMoneyMinor(amount, 'NGN').slice(1)).last().waitFor();
  return page;
}
