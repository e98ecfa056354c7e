import type { Locator, Page } from '@playwright/test';

import { returnGift } from '../../service/areas/wallet/gifts/gifts';
import { settleWithdrawal } from '../../service/areas/wallet/payouts/withdrawals';
import { balanceOf, rowsOf } from '../../service/core/ledger';
import { namedPlayer } from '../../service/core/players';
import { formatMoneyMinor } from '../../src/core/money/formatMoney';
import { button, heading, press, topButton } from '../support/find';
import { LOBBY } from '../support/gameSteps';
import { chooseFriend, chooseRail, reviewWithdrawal, stepUp, typeAmount } from '../support/moneySteps';
import { Violation, type Wish } from './books';
import { awaitOutcome, errorIn, PATIENCE_MS, retryUntil } from './phone';
import { keepTrying, type Scene } from './scene';

/** How often others deal with a payment before the player's next try, and how often the last amount is wanted again. */
const SHARES = { dealtWith: 0.3, sameAgain: 0.4 } as const;
const DOUBT = /couldn.t confirm/i;

export async function deposit(scene: Scene): Promise<void> {
  const amount = tellingAmount(scene);
  await keepTrying(scene, async () => {
    const page = await openKeypad(scene, 'Deposit', amount);
    await chooseRail(page, /^Bank transfer/);
    await awaitOutcome(topButton(page, /^Copy ₦/));
  });
  await scene.control.call('POST', '/deposits/settle', { outcome: 'credit' });
  scene.books.noteDeposit(scene.player, amount);
  // Some players watch the money arrive, and the others go on.
  const { page } = scene.phone;
  if (page && scene.luck.dice.chance('watches', 0.5)) {
    const arrival = heading(page, 'Deposit successful').waitFor({ timeout: PATIENCE_MS.outcome });
    await arrival.catch((failure: Error) => {
      if (scene.phone.page === page) throw failure;
    });
  }
}

export async function withdraw(scene: Scene): Promise<void> {
  const { luck, player } = scene;
  const isSameAgain = player.withdrawn > 0 && luck.dice.chance('same again', SHARES.sameAgain);
  const amount = isSameAgain ? player.withdrawn : tellingAmount(scene);
  player.withdrawn = amount;
  const wish = { type: 'WITHDRAWAL', amount } as const;
  await pay(scene, wish, async () => {
    const page = await openKeypad(scene, 'Withdraw', amount);
    await retryUntil(button(page, 'Review withdrawal').and(page.locator(':enabled')));
    await reviewWithdrawal(page);
    await stepUp(page);
    const failure = heading(page, /^(Withdrawal failed|We couldn't confirm your withdrawal)$/);
    await awaitPayment(scene, wish, button(page, 'Back to wallet'), failure);
  });
}

/** There are few amounts and friends, so the same gift is also given on purpose a second time. */
export async function give(scene: Scene): Promise<void> {
  const amount = scene.luck.dice.pick('amount', [10_000, 20_000]);
  const money = formatMoneyMinor(amount, 'NGN');
  const wish = { type: 'GIFT_SENT', amount } as const;
  await pay(scene, wish, async () => {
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
    await awaitPayment(scene, wish, button(page, 'See my gifts'), errorIn(page));
  });
}

/**
 * Tries until the player was shown this payment, or gives up. A player who is shown only an earlier one wants another.
 */
async function pay(scene: Scene, wish: Wish, tryOnce: () => Promise<void>): Promise<void> {
  const { books, player, service } = scene;
  const began = service.clock.now();
  const isPaid = () => books.hasShown(player, wish, began);
  await keepTrying(
    scene,
    async () => {
      if (isPaid()) return;
      dealWithPayments(scene);
      books.beginTry();
      await tryOnce();
      if (!isPaid()) throw new Error('Only an earlier payment was shown.');
    },
    { canGiveUp: true },
  );
}

/** At times the friend declines the latest gift, and the bank pays or returns the latest withdrawal. */
function dealWithPayments({ luck, service, player }: Scene): void {
  if (!luck.dice.chance('dealt with', SHARES.dealtWith)) return;
  const { id } = namedPlayer(service, player.email).user;
  const gift = [...service.world.wallet.gifts.values()].findLast(({ senderId }) => senderId === id);
  if (gift?.fate.status === 'AVAILABLE') returnGift(service, gift, 'declined');
  const withdrawal = rowsOf(service, id).find(({ type }) => type === 'WITHDRAWAL');
  if (withdrawal) settleWithdrawal(service, withdrawal, luck.dice.pick('bank', ['completed', 'returned']));
}

/** On a good network the wallet shows what the ledger holds. */
export async function checkBalance({ phone, luck, service, player }: Scene): Promise<void> {
  luck.isCalm = true;
  const page = await phone.open('/user/wallet');
  const cash = balanceOf(service, `cash:${namedPlayer(service, player.email).user.id}`, 'NGN');
  const text = `₦${(cash / 100).toLocaleString('en-NG', { minimumFractionDigits: 2 })}`;
  await topButton(page, new RegExp(`^${text}\\.`))
    .waitFor({ timeout: PATIENCE_MS.outcome })
    .catch(() => {
      throw new Violation(`The ledger has ${text} of ${player.email}, and the wallet shows something else.`);
    });
}

/** Waits for a payment's result. One that is said to have failed must not have been made. */
export async function awaitPayment(scene: Scene, wish: Wish, success: Locator, failure: Locator): Promise<void> {
  await success.or(failure).first().waitFor({ timeout: PATIENCE_MS.outcome });
  if (await success.first().isVisible()) return scene.books.noteRead();
  const text = await failure.first().innerText();
  // Until its code is accepted, the sheet that asks for the PIN has sent nothing.
  const isAsked = await success.page().getByLabel('Transaction PIN').isVisible();
  // An error in a group's lobby is that of its own load: the entry was accepted.
  const isInLobby = LOBBY.test(success.page().url());
  if (!isAsked && !isInLobby && !DOUBT.test(text)) scene.books.noteFailure(scene.player, wish, text);
  throw new Error(text);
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
