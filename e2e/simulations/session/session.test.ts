import { type AxiosAdapter, isAxiosError } from 'axios';

import type { TokenRules } from '../../../service/http/sessions';
import { DEMO_ACCOUNTS } from '../../../service/seed/players';
import { GOOD } from '../line';
import { createPhone, loadAnew } from '../phone';
import { simulate } from '../simulate';
import { createSessionService, type Habits } from './service';

jest.mock('expo-router', () => ({ router: {} }));
jest.mock('@/platform/biometrics', () => ({ confirmBiometrics: async () => true }));
// A slow hash would be most of the time that an order takes.
jest.mock('../../../service/http/passwords', () => ({
  hashPassword: (password: string) => password,
  passwordMatches: (password: string, stored: string) => password === stored,
  digestOf: (secret: string) => secret,
}));

const MINUTE = 60_000;
/** By more than this the app's time is never off once an answer has told it: answers take up to eight seconds. */
const SURE_MS = 6000;
/** The app doesn't remember an error of the phone's clock that is smaller than five seconds. */
const REMEMBERED_MS = 12_000;
const [ADA, KOFI] = DEMO_ACCOUNTS;

let service: Awaited<ReturnType<typeof createSessionService>>;
beforeAll(async () => {
  for (const kind of ['warn', 'error'] as const) jest.spyOn(console, kind).mockImplementation();
  service = await createSessionService();
});

simulate('the session', 50, async (order) => {
  const { dice, time, note } = order;
  const rules = {
    newPairVoids: dice.pick<TokenRules['newPairVoids']>('new pair', ['nothing', 'refresh', 'refresh', 'all']),
    reuseEndsSession: dice.chance('reuse', 0.7),
  };
  const habits: Habits = {
    // A service whose every answer voids all other access tokens could serve no app that sends two requests at a time.
    renews: dice.pick('renews', ['late', 'late', 'access', rules.newPairVoids === 'all' ? 'late' : 'always']),
    isStrict: dice.chance('strict', 0.5),
  };
  note('service', `its rules are ${JSON.stringify({ ...rules, ...habits })}`);
  service.reset(order, rules, habits);
  const phone = createPhone(order, service.answer);
  const isGood = dice.chance('good weather', 0.5);
  if (!isGood) phone.line.weather = { faults: 0.4, slow: 0.3, slowestMs: 4000 };
  phone.storage.texts.set('qlr_device_id_v1', 'phone');
  phone.storage.rows.set('app_loading', { entityId: 'app_loading', value: { completedOnboarding: true } });

  /** The service was too busy to tell the newest tokens, so the app has tried the ones that it had. */
  let wasTurnedAway = false;
  const load = (network: AxiosAdapter) => {
    const watched: AxiosAdapter = async (config) => {
      try {
        const answer = await network(config);
        if (answer.headers.access_token) wasTurnedAway = false;
        return answer;
      } catch (failure) {
        const isBusy = isAxiosError(failure) && [403, 429, 503].includes(failure.status ?? 0);
        if (isBusy && config.url?.endsWith('/v1/app/init-auth-data')) wasTurnedAway = true;
        throw failure;
      }
    };
    return loadAnew(() => (require('./app') as typeof import('./app')).createApp(watched));
  };
  let app = phone.start(load);
  /** The id of the player who is signed in, as they know it. */
  let player = '';
  /** A sign-in without an answer may have opened a session, which the next start finds. */
  let isSigningIn = false;
  let wasSuspended = false;
  /** The app has heard the time since the phone's clock was last set. */
  let hasHeardTime = false;
  const wrong: string[] = [];

  /** Lets time pass until the app has done something. */
  const finish = async (work: Promise<unknown>) => {
    const running = new Set([work]);
    void work.finally(() => running.clear());
    while (running.size > 0) await time.pass(200);
  };
  /** A kill within a blink of a change finds the phone as it was before. */
  const beStored = () => time.pass(300);
  const clockError = () => Math.abs(app.now() - time.now());

  async function check(): Promise<void> {
    const { isLoggedIn, token, user } = app.auth();
    if (player !== '' && !isLoggedIn) {
      if (service.playerOn('phone') === player) {
        throw new Error('The player is signed out, and the service has the session.');
      }
      // A sign-in without an answer may have opened another's.
      const hasEnded = wasSuspended || service.playerOn('phone') !== '';
      if (!hasEnded && !service.isVoidedByKilled() && !wasTurnedAway) {
        throw new Error('The app has made the service end its session.');
      }
      note('phone', 'the session has ended');
      player = '';
      await beStored();
    }
    if (player === '' && isLoggedIn) {
      if (!isSigningIn) throw new Error('A session is back after its end.');
      player = app.userId();
      await beStored();
    }
    if (isLoggedIn && app.userId() !== '' && service.ownerOf(token ?? '') !== app.userId()) {
      throw new Error("One player's record stands beside another's token.");
    }
    if (!isLoggedIn && (token || user?.id)) throw new Error('Something of a session is left in the app.');
    if (app.isTimeSure() && clockError() > SURE_MS) {
      throw new Error(`The app is sure of a time that is ${clockError()} ms off.`);
    }
    if (wrong.length > 0) throw new Error(wrong.join('\n'));
  }

  function loadRecord(): void {
    const asker = app.userId() || player;
    void app.me().then((record) => {
      if (record && record.id !== asker) wrong.push('A player was shown the record of another.');
    });
  }

  async function restart(): Promise<void> {
    phone.kill();
    app = phone.start(load);
    await open();
  }

  async function open(): Promise<void> {
    const started = app.start();
    // The first screen loads what it shows as soon as the stored session is read.
    void started.then(() => app.auth().isLoggedIn && events.loadTwo());
    await finish(started);
    if (hasHeardTime && clockError() > REMEMBERED_MS) {
      throw new Error(`The app starts with a time that is ${clockError()} ms off.`);
    }
  }

  const events = {
    loadRecord,
    loadTwo: () => {
      loadRecord();
      void app.change();
    },
    flags: () => void app.flags(),
    enterWrongPin: () => void app.enterWrongPin(),
    refuseSocket: () => {
      if (player !== '') void app.renewForSocket();
    },
    change: async () => {
      if (!phone.isForeground()) return;
      const answer = app.change();
      await finish(answer);
      if (!(await answer)) return;
      hasHeardTime = true;
      await beStored();
    },
    waitALittle: () => time.pass(dice.between('little', 10, 5000)),
    waitLong: () => time.pass(dice.between('long', 1, 40) * MINUTE),
    leave: () => phone.setForeground(false),
    comeBack: () => phone.setForeground(true),
    sleep: async () => {
      await phone.setForeground(false);
      // An answer that is on its way when the phone falls asleep is as late as on a bad network.
      if (isGood) await time.pass(500);
      phone.sleep();
      await time.pass(dice.between('sleep', 1, 120) * MINUTE);
      phone.wake();
      // Android lets the app run for a moment now and then.
      if (dice.chance('wakes', 0.7)) loadRecord();
    },
    turnClock: () => {
      // Never by just as much as the phone has slept: nothing could tell that.
      phone.putForward((dice.between('turn', -90, 90) + 0.05) * MINUTE);
      hasHeardTime = false;
    },
    kill: async () => {
      if (isGood) await time.pass(2000);
      await restart();
    },
    signIn: async () => {
      if (player !== '') return;
      await phone.setForeground(true);
      service.pardon();
      wasSuspended = false;
      const { email, password } = dice.pick<typeof ADA | typeof KOFI>('who', [ADA, KOFI]);
      note('player', `signs in as ${email}`);
      isSigningIn = true;
      await finish(app.signIn(email, password));
      player = app.userId();
      isSigningIn = player === '';
      await beStored();
    },
    enrol: async () => {
      if (player === '' || !phone.isForeground()) return;
      note('player', 'turns biometric sign-in on');
      await finish(app.enrol());
    },
    signInWithBiometrics: async () => {
      if (player !== '' || !phone.isForeground()) return;
      const stored = JSON.parse(phone.storage.texts.get('qlr_biometric_cred_v1') ?? 'null');
      if (!stored) return;
      service.pardon();
      wasSuspended = false;
      note('player', 'signs in with biometrics');
      isSigningIn = true;
      await finish(app.signInWithBiometrics());
      player = app.userId();
      if (player !== '' && player !== stored.userId) throw new Error("Biometrics have opened another's account.");
      isSigningIn = player === '';
      await beStored();
    },
    signOut: async () => {
      if (player === '') return;
      note('player', 'signs out');
      phone.line.sent.clear();
      const ended = app.signOut();
      if (dice.chance('closes', 0.3)) {
        player = '';
        await beStored();
        return restart();
      }
      await finish(ended);
      if (service.playerOn('phone') === player && !phone.line.sent.has('POST /v1/auth/logout')) {
        throw new Error('The service was not told that the player has signed out.');
      }
      player = '';
      await beStored();
    },
    suspend: () => {
      if (player === '') return;
      wasSuspended = true;
      note('service', `suspends the player: ${service.suspend(order)}`);
    },
  };
  const names = Object.keys(events) as [keyof typeof events];

  await open();
  await events.signIn();
  for (let i = 0; i < 25; i += 1) {
    await events[dice.pick('event', names)]();
    await time.pass(dice.between('pause', 0, 100));
    await check();
  }

  note('line', 'is good from now on');
  phone.line.weather = GOOD;
  await phone.setForeground(true);
  await time.pass(40_000);
  for (let i = 0; i < 3; i += 1) {
    loadRecord();
    await time.pass(20_000);
    await check();
  }
  const [record] = await Promise.all([app.me(), time.pass(1000)]);
  expect({ opens: record?.id ?? '', has: service.playerOn('phone') }).toEqual({
    opens: player,
    has: player || expect.anything(),
  });
  if (player === '') {
    const { texts, rows } = phone.storage;
    const { token = null, refreshToken = null } = JSON.parse(texts.get('qlr_auth_tokens_v1') ?? '{}');
    const record = rows.get('auth')?.value as { readonly user?: { readonly id?: string } } | undefined;
    expect({ token, refreshToken, userId: record?.user?.id }).toEqual({ token: null, refreshToken: null });
    return;
  }

  const before = service.askedSignedOut();
  await restart();
  await time.pass(10_000);
  await check();
  expect(service.askedSignedOut() - before).toBe(0);
});
