/*
 * Plays one seeded round of the app against a service of its own. The app's requests go through a
 * faulty line, while the test steers the service directly through `control`. Each step picks an
 * action by dice, runs it on the shared scene, reads the screen and audits the books. Screen texts
 * and errors also arrive through callbacks, outside the awaited steps, so the first fault is kept
 * in `problem` and thrown at the next check.
 */
import { setTimeout as wait } from 'node:timers/promises';

import type { Browser } from '@playwright/test';

import config from '../../playwright.config';
import { createServer } from '../../service/server';
import { hostApp } from '../../tools/appHost';
import { settingsFor } from '../../tools/localService';
import { ServiceControl } from '../support/serviceControl';
import { startSignedIn } from '../support/startSignedIn';
import { openBadLine } from './badLine';
import { BadLuck } from './badLuck';
import { Books, Violation } from './books';
import { changePlayer } from './changePlayer';
import { chat } from './chatAction';
import { awaitScore, checkScore, join, play } from './gameActions';
import { checkBalance, deposit, give, withdraw } from './moneyActions';
import { preparePeople } from './people';
import { Phone } from './phone';
import { oneLine, type Scene } from './scene';
import type { Counts } from './tally';

type Round = {
  readonly seed: number;
  /**
   * Belongs to the caller: the round opens one context in it and closes just that.
   */
  readonly browser: Browser;
  readonly build: string;
  readonly counts: Counts;
  /** Asked before each step. */
  readonly isOver: () => boolean;
};

/** Few enough that the players' money lasts and no withdrawal needs a second factor. */
const STEPS = 16;
/** A Monday morning in Lagos, whose games include 2048. */
const START = '2027-03-01T08:00:00Z';
/** By then the groups that the seed's rivals have opened take no more players. */
const SEED_AGE_SECONDS = 550;
/** The player would press "Try again" and go on, which would hide the crash. */
const ERROR_SCREENS = /The app hit an unexpected error|This game hit a snag/;

const ACTIONS = {
  deposit,
  withdraw,
  give,
  chat,
  'join and play': async (scene: Scene) => {
    const groupId = await join(scene);
    if (groupId) await play(scene, groupId);
  },
  'change player': changePlayer,
} as const;
/**
 * The order is part of what a seed means: a roll of 0.5 gives index 3 of 6, 'chat', so adding or
 * moving an entry changes the steps of known seeds.
 */
const MENU = ['deposit', 'withdraw', 'give', 'chat', 'join and play', 'change player'] as const;

/** One round: a service and a phone of its own, and the steps that its seed gives. Rejects with seed and step. */
export async function playRound({ seed, browser, build, counts, isOver }: Round): Promise<void> {
  const server = await createServer();
  const { service } = server;
  const control = new ServiceControl({ origin: server.address, stop: server.close });
  await quietDown(control);
  const [player, other] = preparePeople(service);

  const luck = new BadLuck(counts);
  // The getter puts off reading `phone`, which can only be made later: it needs the context, which
  // needs the host, which needs this line. Calling the getter before then would throw.
  const line = await openBadLine(server.address, luck, () => phone);
  const host = await hostApp(build, settingsFor(line.origin));
  const { viewport, hasTouch, isMobile, locale, timezoneId } = config.use ?? {};
  const context = await browser.newContext({ viewport, hasTouch, isMobile, locale, timezoneId, baseURL: host.origin });
  const phone = new Phone(context, luck);
  const books = new Books(service, [player, other]);

  const scene: Scene = {
    phone,
    line,
    luck,
    service,
    control,
    books,
    counts,
    skip: (seconds) => control.skip(context, seconds),
    player,
    other,
    step: 0,
    unsentScore: null,
    shownScore: null,
  };

  let problem: Error | undefined;
  function look(text: string): void {
    // Looked up on each call, because the scene lets `player` and `other` be reassigned during the
    // round.
    const secret = [...scene.other.secrets].find((one) => text.includes(one));
    if (secret) problem ??= new Violation(`${scene.player.email} is shown "${secret}" of ${scene.other.email}.`);
    if (ERROR_SCREENS.test(text)) problem ??= new Error('The app has shown its error screen.');
    try {
      books.hear(scene.player, text);
    } catch (violation) {
      problem ??= violation as Error;
    }
  }

  async function endRun(score: number): Promise<void> {
    scene.shownScore = score;
    if (!luck.strikes('sheet')) return;
    // From 0 to 90 ms, both included: a roll of 0.5 gives 45.
    await wait(luck.dice.between('sheet', 0, 90));
    // The luck may have turned calm during the wait, as keepTrying does from its sixth try on.
    if (luck.isCalm) return;
    luck.hit('killed in the first 100 ms of the game-over sheet');
    await phone.kill();
  }

  let action = 'start';
  try {
    await phone.install(service.clock.now(), {
      onText: look,
      onScore: (score) => void endRun(score),
      onKill: () => books.forgetGlimpses(),
      onError: (error) => (problem ??= error),
    });
    await phone.open('/user/wallet', (page) => startSignedIn(page, control));
    while (scene.step < STEPS && !isOver()) {
      scene.step += 1;
      luck.beginStep(seed, scene.step);
      const name = luck.dice.pick('action', MENU);
      // Set before the action runs, so that a failure inside it is reported under its name. The
      // count is added only after it has finished.
      action = name;
      if (luck.strikes('socket')) line.cutSocket();
      await phone.turnClockAtTimes(service.clock.now());
      await ACTIONS[name](scene);
      counts.actions.add(name);
      await checkScore(scene);
      // The app may be killed at this very moment.
      look(
        (await phone.page
          ?.locator('body')
          .textContent()
          .catch(() => '')) ?? '',
      );
      if (problem) throw problem;
      books.audit();
    }
    await awaitScore(scene);
    await checkBalance(scene);
    if (problem) throw problem;
    books.audit();
  } catch (failure) {
    const picture = `.build/soak/seed-${seed}.png`;
    // A failed screenshot mustn't take the place of the failure being reported.
    await phone.page?.screenshot({ path: picture }).catch(() => undefined);
    // A recorded problem goes before the caught failure, which may be its mere consequence: a step
    // that times out on the error screen is reported as the error screen.
    const report = [
      `Seed ${seed}, step ${scene.step} (${action}): ${oneLine(problem ?? failure)}`,
      ...luck.story,
      picture,
    ];
    throw new Error(report.join('\n  '), { cause: failure });
  } finally {
    await context.close();
    host.close();
    line.close();
    await control.stop();
  }
}

/** Nothing is paid, joined or answered unless an action says so. */
async function quietDown(control: ServiceControl): Promise<void> {
  await control.reset(START);
  // Rivals and payments are held back before the clock moves, so that none acts during those 550
  // seconds. The round then begins at 08:09:10 UTC.
  await control.rivals({ joining: false });
  await control.call('POST', '/chat-rivals', { answering: false });
  await control.call('POST', '/deposits/plan', { outcome: 'wait' });
  await control.call('POST', '/withdrawals/plan', { outcome: 'wait' });
  await control.forward(SEED_AGE_SECONDS);
}
