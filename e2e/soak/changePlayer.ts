import { balanceOf } from '../../service/core/ledger';
import { namedPlayer } from '../../service/core/players';
import { formatMoneyMinor } from '../../src/core/money/formatMoney';
import { deferred } from '../../src/core/testing/deferred';
import { button, heading, press } from '../support/find';
import { PASSWORD, typeLogin } from '../support/signInSteps';
import { Violation } from './books';
import { hasScoreArrived } from './gameActions';
import { awaitOutcome, PATIENCE_MS, retryUntil } from './phone';
import { keepTrying, type Scene } from './scene';

/** One player signs out while answers to them are still on their way; the other signs in and looks around. */
export async function changePlayer(scene: Scene): Promise<void> {
  const { phone, line, luck, service, player, other } = scene;
  // The header shows the balance without its sign.
  const cash = balanceOf(service, `cash:${namedPlayer(service, player.email).user.id}`, 'NGN');
  player.secrets.add(formatMoneyMinor(cash, 'NGN').slice(1));
  const signedIn = deferred<void>();
  const signInScreen = () => (phone.page ? heading(phone.page, 'SIGN IN').isVisible() : false);

  if (await signInScreen()) throw new Violation(`${player.email} was signed out without having asked for it.`);
  await keepTrying(scene, async () => {
    if (await signInScreen()) return;
    const page = await phone.openTab('Wallet');
    line.holdAnswers(signedIn.promise);
    await press(page, 'Refresh');
    await press(page, /^Messages/);
    await phone.openTab('Wallet');
    await press(page, 'Menu');
    await press(page, 'Sign Out');
    await heading(page, 'SIGN IN').waitFor({ timeout: PATIENCE_MS.outcome });
  });
  luck.hit('player changed');
  [scene.player, scene.other] = [other, player];
  await leaveScore(scene);

  let isFirstTry = true;
  await keepTrying(scene, async () => {
    const page = (isFirstTry && phone.page) || (await phone.open('/'));
    const tabs = page.getByRole('tab', { name: 'Wallet', exact: true });
    isFirstTry = false;
    // After a sign-in whose answer was lost, the service gives the device its session at the next start. One that was
    // cut off while it was being stored has to be repeated.
    if (!(await tabs.isVisible())) {
      if (await button(page, 'Skip').isVisible()) await press(page, 'Skip');
      await typeLogin(page, other.email, PASSWORD);
      await awaitOutcome(tabs);
    }
    signedIn.resolve();
    await press(await phone.openTab('Wallet'), 'History');
    await press(await phone.openTab('Wallet'), /^Messages/);
    await retryUntil(button(page, `Open conversation with ${other.friend.name}`));
  });
}

/** A score that is still on the phone waits for its player's return, which may come after the end of the group. */
async function leaveScore(scene: Scene): Promise<void> {
  if (!(await hasScoreArrived(scene))) scene.counts.notes.add('unsent scores of a player who had signed out');
  scene.unsentScore = null;
}
