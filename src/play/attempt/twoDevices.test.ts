/*
 * Plays one attempt on a phone and a tablet that share a fake service, and checks whose board and
 * whose score count. Most tests start from `movedRun`, which leaves both apps open: the tablet has
 * the newest board, and the phone still builds on an older version. From there a test submits,
 * kills an app, retries or plays on, and then looks at the attempt's view and at the calls that
 * reached the service. Time is faked and moves only through `pass`.
 */
import { createStateSaver } from './stateSaver';
import { leaveAll, move, SECOND, world } from './testWorld';
import { deviceTiming } from './timing';

/**
 * The async variant lets promises settle between timers, so even `pass(0)` is enough for the fake
 * service to answer.
 */
const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);
const signedIn = () => ({ token: 'token', userId: null });

// Must run before `world()`, which reads the clock once to set the attempt's deadline.
beforeEach(() => jest.useFakeTimers({ now: 1_700_000_000_000 }));
afterEach(() => {
  // Closed while the timers are still fake, so that the attempts cancel the timers they really
  // started.
  leaveAll();
  jest.useRealTimers();
});

type Device = ReturnType<ReturnType<typeof world>['launch']>;

/** Moves that bring the board to this score, each in time for a save of its own. */
async function playTo({ attempt }: Device, score: number) {
  // For 100 the scores are 50, 80 and 100. The 4 s between them exceed the saver's 3 s interval,
  // so the service's version grows by 3.
  for (const share of [0.5, 0.8, 1]) {
    move(attempt, { score: score * share }, score * share);
    await pass(4 * SECOND);
  }
}

/** A run that was begun on the phone and went on on the tablet. */
async function movedRun() {
  const played = world();
  const open = async (device: string) => {
    const app = played.launch(undefined, device);
    app.attempt.open();
    // The attempt has to be started by the service before its clock is armed.
    await pass(0);
    app.attempt.armClock();
    app.attempt.replay?.start(7);
    return app;
  };
  const phone = await open('phone');
  await playTo(phone, 100);
  // Opened only after the phone's last save, so the tablet resumes at 100. Its own three saves
  // take the service from version 3 to 6, while the phone still expects 3.
  const tablet = await open('tablet');
  await playTo(tablet, 400);
  // The scores as they were sent, which may differ from the one the service kept.
  const recorded = () => played.calls.filter(({ name }) => name === 'submitScore').map(({ body }) => body.score);
  return { ...played, open, phone, tablet, recorded };
}

test('the phone, whose time is up first, leaves the end to the tablet', async () => {
  const { phone, tablet, recorded } = await movedRun();
  await phone.attempt.submit(100, 0, 'time_up');
  // The phone shows the run as submitted although no score was sent: its entry is held back in the
  // queue.
  expect(recorded()).toEqual([]);
  expect(phone.attempt.view()).toMatchObject({
    status: 'submitted',
    refusal: 'You went on with this game on another device, so the score there counts.',
  });
  await playTo(tablet, 500);
  await tablet.attempt.submit(500, 0, 'time_up');
  expect([recorded(), tablet.attempt.view().finalScore]).toEqual([[500], 500]);
});

test('so does the phone whose app was closed, but when the tablet never comes back, its own score counts', async () => {
  const { phone, tablet, launch, recorded } = await movedRun();
  phone.kill();
  tablet.kill();
  // With the 24 s already played this makes 724 s, which is past the attempt's deadline at 608 s.
  await pass(700 * SECOND);
  const { sync } = launch(undefined, 'phone');
  sync.startScoreSync(signedIn);
  // The phone gives the tablet time to deliver: its score of 100 stays back for 59 s after the
  // sync starts and has gone out by 61 s.
  await pass(59 * SECOND);
  expect(recorded()).toEqual([]);
  await pass(2 * SECOND);
  expect(recorded()).toEqual([100]);
  // `leaveAll` closes attempts only, so the test has to stop the sync itself.
  sync.stopScoreSync();
});

test('opened again on the phone, the run goes on where the tablet left it', async () => {
  const { phone, tablet, open, recorded } = await movedRun();
  phone.kill();
  tablet.kill();
  const again = await open('phone');
  // The phone's disk still has the board with 100, but the service's newer one wins.
  expect(again.attempt.view().resumedState).toEqual({ score: 400 });
  await playTo(again, 600);
  await again.attempt.submit(600, 0, 'time_up');
  expect(recorded()).toEqual([600]);
});

test('a move in the game that the phone still shows overwrites nothing, and Retry goes on from the newest board', async () => {
  const { phone } = await movedRun();
  await playTo(phone, 110);
  expect(phone.attempt.view()).toMatchObject({
    status: 'error',
    error: 'You went on with this game on another device. Tap Retry to go on from there.',
  });
  phone.attempt.retryStart();
  await pass(SECOND);
  expect(phone.attempt.view()).toMatchObject({ status: 'ready', resumedState: { score: 400 } });
});

test('a ticking game that was left open on the phone saves no more, so the tablet goes on', async () => {
  const { phone, tablet, count } = await movedRun();
  // Retry takes the phone to the tablet's board, and its moves up to 450 then leave the tablet
  // behind. The tablet's own Retry turns that round, so now the phone is the one left open.
  phone.attempt.retryStart();
  await pass(SECOND);
  await playTo(phone, 450);
  tablet.attempt.retryStart();
  await pass(SECOND);
  const saves = count('saveGameState');
  for (let tick = 1; tick <= 5; tick += 1) {
    // Saved without `move`, so no action is logged. The saver sees the same number of actions as
    // in the last board it sent and writes to the disk only.
    phone.attempt.saveState({ tick }, tick);
    await pass(3 * SECOND);
  }
  expect(count('saveGameState')).toBe(saves);
  // These saves are accepted only because the phone's ticks did not raise the version.
  await playTo(tablet, 500);
  expect(tablet.attempt.view().status).toBe('ready');
});

test('an answer from before Retry does not stop the run again', async () => {
  const { phone, api } = await movedRun();
  const { newestAttempt } = api;
  api.newestAttempt = async (...args) => {
    // Only the first call is slow; the ones that Retry makes get their answer at once.
    api.newestAttempt = newestAttempt;
    await new Promise((resolve) => setTimeout(resolve, 20 * SECOND));
    return newestAttempt(...args);
  };
  // This takes 12 s, less than the 20 s delay, so the slow answer is still on its way when Retry
  // is tapped. It arrives during the 30 s that follow.
  await playTo(phone, 110);
  expect(phone.attempt.view().status).toBe('error');
  phone.attempt.retryStart();
  await pass(30 * SECOND);
  expect(phone.attempt.view().status).toBe('ready');
});

test('a late answer to a room that was left does not make the own run look like that of another device', async () => {
  const { launch, api, submitted } = world();
  const { attempt, store } = launch();
  attempt.open();
  await pass(0);
  const { saveGameState } = api;
  const slowly: typeof saveGameState = async (...args) => {
    const reply = await saveGameState(...args);
    await new Promise((resolve) => setTimeout(resolve, 30 * SECOND));
    return reply;
  };
  // Works on the same store as the open attempt, so both write to the mirror of a1.
  const left = createStateSaver(
    { groupId: 'g1', attemptId: 'a1' },
    {
      ...deviceTiming,
      api: { saveGameState: slowly },
      store,
      token: () => 'token',
      blockedUntil: () => 0,
      onRefused: () => undefined,
    },
  );
  left.save('a1', { snapshot: { score: 1 }, score: 1, finalScore: 1, log: null });
  left.flush();
  for (const score of [10, 20, 30, 40]) {
    attempt.saveState({ score }, score);
    await pass(4 * SECOND);
  }
  await pass(30 * SECOND);
  await attempt.submit(40);
  expect([submitted().score, attempt.view().refusal]).toEqual([40, null]);
});

test('a run that has ended on the tablet ends on the phone too, with the score that was recorded', async () => {
  const { phone, tablet } = await movedRun();
  await tablet.attempt.submit(400, 0, 'no_moves');
  await playTo(phone, 110);
  expect(phone.attempt.view().isOverElsewhere).toBe(true);
  await phone.attempt.submit(110, 0, 'completed');
  // The service keeps an attempt's first score, so the phone ends with 400 and not with its own
  // 110.
  expect(phone.attempt.view()).toMatchObject({ finalScore: 400, refusal: null });
});

test('so does Retry in an attempt that was begun from the game-over sheet', async () => {
  const { phone, tablet, open, settings } = await movedRun();
  await tablet.attempt.submit(400, 0, 'no_moves');
  // The service now has another attempt to give, so `restart` begins a2 with an empty board.
  settings.attempt = 2;
  await tablet.attempt.restart();
  await playTo(tablet, 100);
  phone.kill();
  // The phone resumes a2 and takes it to 300, which makes the tablet's next save outdated.
  await playTo(await open('phone'), 300);
  await playTo(tablet, 110);
  tablet.attempt.retryStart();
  await pass(SECOND);
  expect(tablet.attempt.view()).toMatchObject({ status: 'ready', attemptId: 'a2', resumedState: { score: 300 } });
});

test('once the run is over on the tablet, Retry on the phone begins no further attempt', async () => {
  const { phone, tablet, settings, count } = await movedRun();
  await playTo(phone, 110);
  await tablet.attempt.submit(400, 0, 'no_moves');
  // From here a start would use up a second attempt, which is what Retry must not do.
  settings.attempt = 2;
  const starts = count('startAttempt');
  phone.attempt.retryStart();
  await pass(SECOND);
  expect(count('startAttempt')).toBe(starts);
  expect(phone.attempt.view()).toMatchObject({ status: 'error', error: expect.stringContaining('has ended') });
});
