import { DAY_MS, HOUR_MS, MINUTE_MS } from '../src/core/time/durations';
import { press, shown, topButton } from './support/find';
import { expect, test } from './support/journey';
import { expectBalance, reviewWithdrawal, stepUp } from './support/moneySteps';
import { startSignedIn } from './support/startSignedIn';

/** 21:30 in Lagos, half an hour before the pot of the day closes. */
const EVENING = Date.parse('2027-03-01T20:30:00Z');
const SADE = 'sade@brevanto.test';

for (const [clock, ahead] of [
  ['right', 0],
  ['6 minutes slow', -6 * MINUTE_MS],
  ['an hour fast', HOUR_MS],
  ['a day fast', DAY_MS],
] as const) {
  test(`a phone whose clock is ${clock} shows what any other does, also when it is set`, async ({ page, service }) => {
    test.slow();
    await service.reset(new Date(EVENING).toISOString());
    await page.clock.install({ time: EVENING + ahead });
    const turnClock = async (ms: number) => page.clock.setSystemTime((await page.evaluate(() => Date.now())) + ms);
    await startSignedIn(page, service, SADE);

    await test.step('Home: the pot is open', async () => {
      await page.goto('/user/home');
      await expect(topButton(page, 'Play for ₦500')).toBeVisible();
      await expect(page.getByText('Closed · results soon')).toHaveCount(0);
    });

    await test.step('a lobby and a paid run, in which the phone corrects itself', async () => {
      const { id } = await service.startedGroup({ slug: '2048', emails: [SADE] });
      await page.goto(`/user/tournaments/group/${id}`);
      await expect(shown(page, /^(59|60):\d\d$/)).toBeVisible();
      await press(page, /^Play now/);
      await page.getByText('Skip').click();
      await expect(page.getByRole('timer')).toHaveText(/0(5:00|4:5\d)/);
      await turnClock(-ahead || HOUR_MS);
      await page.clock.runFor(2000);
      await expect(page.getByRole('timer')).toHaveText(/04:[45]\d/);
    });

    await test.step('a withdrawal without an answer is paid once, although a day seems to have passed', async () => {
      await page.goto('/user/wallet/withdraw?currency=NGN');
      await press(page, '₦1,000');
      await reviewWithdrawal(page);
      await service.next({ path: '/v1/payments/withdrawal/request', lost: 'answer' });
      await stepUp(page);
      await topButton(page, 'Check history').waitFor();
      await turnClock(DAY_MS + HOUR_MS);
      await page.goto('/user/wallet/withdraw?currency=NGN');
      await press(page, '₦1,000');
      await reviewWithdrawal(page);
      await stepUp(page);
      await expect(page.getByText('You made this withdrawal earlier')).toBeVisible();
      await press(page, 'Back to wallet');
      // ₦12,500 less one withdrawal with its fee, and the entry of the game.
      await expectBalance(page, '₦11,240.00');
    });
  });
}
