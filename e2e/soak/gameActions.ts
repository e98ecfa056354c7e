import { setTimeout as wait } from 'node:timers/promises';

import type { Page } from '@playwright/test';

import { seatPlayer } from '../../service/areas/tournaments/lifecycle';
import { freeRivals, topUpFor } from '../../service/areas/tournaments/rivals';
import { formatMoneyMinor } from '../../src/core/money/formatMoney';
import { button, press, shown } from '../support/find';
import { LOBBY, pickQuickGame, slideTiles } from '../support/gameSteps';
import { Violation } from './books';
import { awaitPayment } from './moneyActions';
import { errorIn, PATIENCE_MS, retryUntil } from './phone';
import { keepTrying, type Scene } from './scene';

const HOSTING_SHARE = 0.3;
/** A run of 2048 with its count and all the pause that a help card can add. */
const RUN_SECONDS = 375;
const SAVED_MS = 500;
/** The app tries its unsent scores once a minute. */
const SYNC_SECONDS = 61;
/** A score that stays unsent much longer misses the prizes through no fault of the app. */
const UNSENT_SECONDS = 60;

/**
 * Pays the entry of a quick game, or hosts one, and rivals fill it. Resolves with the group's id, unless the player gave
 * up.
 */
export async function join(scene: Scene): Promise<string | undefined> {
  const { phone, luck, service, books } = scene;
  await awaitScore(scene);
  const amount = luck.dice.pick('price', [20_000, 50_000]);
  const money = formatMoneyMinor(amount, 'NGN');
  const wish = { type: 'TOURNAMENT_ENTRY', amount } as const;
  const isHosting = luck.dice.chance('hosts', HOSTING_SHARE);
  const groupId = await keepTrying(
    scene,
    async () => {
      const page = isHosting ? await openHosting(scene, amount) : await phone.openTab('Tournaments');
      if (!isHosting) {
        await retryUntil(button(page, new RegExp(`Quick ${money} `)));
        await pickQuickGame(page, money, /^2048/);
      }
      await press(page, 'Confirm join');
      await awaitPayment(scene, wish, button(page, 'Open group chat'), errorIn(page));
      return LOBBY.exec(page.url())?.[1] ?? '';
    },
    { canGiveUp: true },
  );
  if (groupId === undefined) return undefined;
  books.noteShown(groupId);

  const group = service.world.tournaments.groups.get(groupId);
  for (const rival of group ? freeRivals(service, group.offer, group) : []) {
    if (group?.status !== 'FILLING') break;
    topUpFor(service, rival, group.offer);
    seatPlayer(service, group, rival, {});
  }
  return groupId;
}

/** The join sheet of a private group of 2048. */
async function openHosting({ phone }: Scene, amount: number): Promise<Page> {
  const page = await phone.open(`/user/tournaments/detail?id=quick-ngn-${amount}&game_id=game-2048&host=1`);
  const host = button(page, /^Host a game — /);
  await retryUntil(host);
  await host.click();
  await page.getByRole('radio', { name: /^Private group/ }).click();
  return page;
}

/** Plays one attempt until its time is up, going back into it after a kill. */
export async function play(scene: Scene, groupId: string): Promise<void> {
  const { phone, luck } = scene;
  const lobby = `/user/tournaments/group/${groupId}`;
  let [isFirstTry, isTimeUp] = [true, false];
  scene.shownScore = null;
  await keepTrying(scene, async () => {
    const isAlive = phone.page !== null;
    const page = (isFirstTry && phone.page) || (await phone.open(lobby));
    isFirstTry = false;
    if (isTimeUp && isAlive && scene.shownScore === null) {
      throw new Violation(`The run in ${groupId} did not end when its time was up.`);
    }
    if (isTimeUp) return;
    const way = /^(Play now|Resume your attempt)/;
    await retryUntil(button(page, way));
    await press(page, way);

    const help = shown(page, 'Skip');
    const clock = page.getByRole('timer');
    await retryUntil(help.or(clock), PATIENCE_MS.outcome / 2);
    if (await help.isVisible()) await help.click();
    await clock.waitFor();
    await slideTiles(page, luck.dice.between('moves', 12, 24));
    await phone.turnClockAtTimes(scene.service.clock.now());
    await killAtTimes(scene);
    // The first save comes this soon after the first move.
    await page.waitForTimeout(SAVED_MS);

    if (luck.strikes('outage')) luck.outage = /attempts/;
    isTimeUp = true;
    await scene.skip(RUN_SECONDS);
    await shown(page, 'YOUR SCORE').waitFor();
    await press(page, 'Back to lobby');
  });
  scene.unsentScore = { groupId, score: scene.shownScore, endedAt: scene.service.clock.now() };
}

async function killAtTimes({ luck, phone }: Scene): Promise<void> {
  if (!luck.strikes('kill')) return;
  luck.hit('killed in mid-run');
  await phone.kill();
  throw new Error('The app is gone.');
}

/** Ticks off the last final score once the service has it. One that is late is waited for. */
export async function checkScore(scene: Scene): Promise<void> {
  const { unsentScore, service, counts } = scene;
  if (!unsentScore || (await hasScoreArrived(scene))) return;
  if (service.clock.now() - unsentScore.endedAt > UNSENT_SECONDS * 1000) await awaitScore(scene);
  else counts.notes.add('steps that ended with a score unsent on the phone');
}

/** With the app open on a good network, the last final score must reach the service by itself. */
export async function awaitScore(scene: Scene): Promise<void> {
  const { unsentScore, phone, luck } = scene;
  if (!unsentScore || (await hasScoreArrived(scene))) return;
  luck.isCalm = true;
  if (!phone.page) await phone.open('/user/wallet');
  for (let second = 0; second < 20; second += 1) {
    if (second % 10 === 3) await scene.skip(SYNC_SECONDS);
    await wait(1000);
    if (await hasScoreArrived(scene)) return;
  }
  throw new Violation(`The final score ${unsentScore.score} in ${unsentScore.groupId} never reached the service.`);
}

export async function hasScoreArrived(scene: Scene): Promise<boolean> {
  if (!scene.unsentScore) return true;
  const { groupId, score } = scene.unsentScore;
  const attempts = await scene.control.attempts(groupId);
  const [verdict] = attempts;
  const isWrong = verdict?.score !== undefined && (!verdict.checked || (score !== null && verdict.score !== score));
  if (attempts.length !== 1 || verdict?.refusal || isWrong) {
    throw new Violation(`One run in ${groupId} ended with ${score}, and the service has ${JSON.stringify(attempts)}.`);
  }
  if (verdict?.score === undefined) return false;
  scene.counts.notes.add('final scores that reached the service');
  scene.unsentScore = null;
  return true;
}
