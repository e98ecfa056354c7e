/*
 * Plays whole attempts against a simulated service, disk and session from `world`, on fake time.
 * Each `launch` in one world acts as another opening of the app or game on the same stored data,
 * which is how restarts and resumes are tested. Tests bend the world through `settings`,
 * `failing`, `open` or a replaced `api` method, let time pass, and then check the view, the queue
 * and the number of requests. The exact seconds matter, since many expectations sit just before or
 * just after a limit.
 */
import { freezeNow, noteForeground, setTimeByAnswer } from '@/core/device/now';

import { PAUSE_NOTES } from './pauseHold';
import { leaveAll, move, SECOND, world } from './testWorld';

/**
 * Also lets promises settle, so `pass(0)` is enough to finish a start whose answer has no delay.
 */
const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);

beforeEach(() => jest.useFakeTimers({ now: 1_700_000_000_000 }));
// Real timers come back last, so the attempts are left while the fake clock is still in place.
afterEach(() => {
  leaveAll();
  freezeNow(null);
  jest.useRealTimers();
});

test('a fresh attempt gets its full play time from the moment the clock starts', async () => {
  const { launch } = world();
  const { attempt, store } = launch();
  attempt.open();
  await pass(0);
  expect(attempt.view()).toMatchObject({
    status: 'ready',
    attemptId: 'a1',
    boardSeed: 7,
    resumed: false,
    attemptDeadline: null,
  });
  // The four seconds stand for the countdown. They must not be taken from the play time: the
  // deadline is null until `armClock`, and is then a full 300 s away.
  await pass(4 * SECOND);
  attempt.armClock();
  await pass(0);
  const deadline = Date.now() + 300 * SECOND;
  expect(attempt.view().attemptDeadline?.getTime()).toBe(deadline);
  expect(store.getMirrorSync('g1')?.deadlineMs).toBe(deadline);
  await pass(299 * SECOND);
  expect(attempt.view().expired).toBe(false);
  // 299 + 1.1 s is just past the 300 s limit.
  await pass(1.1 * SECOND);
  expect(attempt.view().expired).toBe(true);
});

test.each([
  ['6 minutes slow', -360],
  ['an hour fast', 3600],
  ['a day fast', 86_400],
])(
  'on a phone that is %s and then set right, also in the background, a run lasts as long as on any other',
  async (_, ahead) => {
    const { launch, count } = world();
    // `setSystemTime` moves `Date` without firing any timer, just as when a user changes the
    // phone's clock. `hearTime` pairs a service date with `performance.now()`, which such a change
    // does not move.
    const turnClock = (seconds: number) => jest.setSystemTime(Date.now() + seconds * SECOND);
    const hearTime = (date: number) => setTimeByAnswer(date, performance.now());
    const start = Date.now();
    hearTime(start);
    turnClock(ahead);
    const { attempt } = launch();
    attempt.open();
    await pass(0);
    // From here 100 + 100 + 2 + 97 = 299 s really pass, so the run is still on, and 2 s later it
    // is over. Trusting `Date` alone would end the run early or late by the size of the jump.
    attempt.armClock();
    await pass(100 * SECOND);
    turnClock(-ahead);
    await pass(100 * SECOND);
    turnClock(ahead);
    // This time the clock is put right while the app is away, where a jump is harder to tell from
    // time that really passed. The answer at 202 s then confirms the true time.
    noteForeground(false);
    turnClock(-ahead);
    noteForeground(true);
    await pass(2 * SECOND);
    hearTime(start + 202 * SECOND);
    await pass(97 * SECOND);
    expect(attempt.view().expired).toBe(false);
    await pass(2 * SECOND);
    // The single start shows that mending the clock did not make the attempt begin again.
    expect([attempt.view().expired, count('startAttempt')]).toEqual([true, 1]);
  },
);

test('saves are throttled to one request with the last state and the highest score, and the next follows 3 s later', async () => {
  const { launch, calls } = world();
  const { attempt } = launch();
  attempt.open();
  await pass(10 * SECOND);
  const from = Date.now();
  // Ten moves, 20 ms apart, take 200 ms, so all of them fall within the 250 ms before the first
  // save. Move 5 carries the highest score, 90, and move 10 the last board; the one request must
  // combine the two.
  for (let made = 1; made <= 10; made += 1) {
    move(attempt, { made }, made === 5 ? 90 : made);
    await pass(20);
  }
  await pass(50);
  const saves = () =>
    calls.filter(({ name }) => name === 'saveGameState').map(({ at, body }) => ({ at: at - from, body }));
  expect(saves()).toEqual([{ at: 250, body: { game_state: { made: 10 }, expected: 0, score: 90 } }]);
  // Made at 250 ms, right after the first save, so it waits until 3250 ms. It carries 11 and not
  // 90, because the highest score is counted anew after each save, and it expects version 1, which
  // the first save produced.
  move(attempt, { made: 11 }, 11);
  await pass(3 * SECOND);
  expect(saves().slice(1)).toEqual([{ at: 3250, body: { game_state: { made: 11 }, expected: 1, score: 11 } }]);
});

test('saves go on after the phone was set an hour ahead in the background and an answer has put the time right', async () => {
  const { launch, calls } = world();
  const start = Date.now();
  setTimeByAnswer(start, performance.now());
  const { attempt } = launch();
  attempt.open();
  await pass(5 * SECOND);
  noteForeground(false);
  // The first save goes out while the phone's time is an hour ahead, and the answer then takes
  // that hour back. If the throttle compared such times, the last save would lie an hour in the
  // future and hold up the second one for as long.
  jest.setSystemTime(Date.now() + 3600 * SECOND);
  noteForeground(true);
  move(attempt, { made: 1 }, 1);
  await pass(SECOND);
  setTimeByAnswer(start + 6 * SECOND, performance.now());
  move(attempt, { made: 2 }, 2);
  await pass(3 * SECOND);
  const saves = calls.filter(({ name }) => name === 'saveGameState');
  expect(saves.map(({ body }) => body.game_state)).toEqual([{ made: 1 }, { made: 2 }]);
});

test('after a save whose answer was lost, the board is sent again with the version that the service names', async () => {
  const { launch, calls, api } = world();
  const { attempt } = launch();
  attempt.open();
  await pass(0);
  const { saveGameState } = api;
  // The save reaches the service, but its answer does not reach the game, which still believes in
  // version 0. The replacement removes itself first, so only one answer is lost.
  api.saveGameState = async (...args) => {
    api.saveGameState = saveGameState;
    await saveGameState(...args);
    throw { reason: 'offline' };
  };
  for (const made of [1, 2]) {
    move(attempt, { made }, made);
    await pass(3 * SECOND);
  }
  // Move 1 is stored as version 1. Move 2 repeats version 0, learns of version 1 from the reply,
  // and is sent once more with it.
  expect(calls.filter(({ name }) => name === 'saveGameState').map(({ body }) => body.expected)).toEqual([0, 0, 1]);
});

test('once a run has ended, none of its saves is sent again: its score would look older than the board', async () => {
  const { launch, api, count } = world();
  const { attempt } = launch();
  attempt.open();
  await pass(0);
  const { saveGameState } = api;
  // Sent past the attempt, so the service is at version 1 while the attempt still expects 0. Its
  // own save will therefore meet a conflict, which would normally be answered by sending the board
  // again.
  await saveGameState('g1', 'a1', { move: 0 }, 'token', 0);
  api.saveGameState = async (...args) => {
    await new Promise((resolve) => setTimeout(resolve, SECOND));
    return saveGameState(...args);
  };
  attempt.saveState({ move: 1 }, 40);
  // The throttled save left at 250 ms and takes a second, so the run ends while it is still under
  // way.
  await pass(0.3 * SECOND);
  api.submitScore = () => new Promise((_answer, fail) => setTimeout(fail, 3 * SECOND));
  void attempt.submit(50);
  await pass(5 * SECOND);
  // The third one asks where the run was played last.
  expect(count('saveGameState')).toBe(3);
});

test('open help pauses the clock only for as long as the service grants', async () => {
  const { launch } = world();
  const { attempt, store } = launch();
  attempt.open();
  await pass(4 * SECOND);
  attempt.armClock();
  // The deadline before any pause; the later ones are measured against it.
  const armed = attempt.view().attemptDeadline?.getTime() ?? 0;
  await pass(10 * SECOND);
  attempt.setHelpOpen(true);
  // Ten of the 300 s are played, so the clock face stands at 290 s.
  expect(attempt.view()).toMatchObject({ clockFrozenMs: 290 * SECOND, pauseNote: PAUSE_NOTES.paused });
  await pass(SECOND);
  expect(store.getMirrorSync('g1')?.deadlineMs).toBe(armed + 30 * SECOND);
  // Help has now been open for 31 s, one more than the 30 s that were granted, so the clock runs
  // again although help is still open.
  await pass(30 * SECOND);
  expect(attempt.view()).toMatchObject({ clockFrozenMs: null, pauseNote: PAUSE_NOTES.used });
  await pass(14 * SECOND);
  attempt.setHelpOpen(false);
  await pass(0);
  expect(attempt.view().pauseNote).toBeNull();
  // Help was open for 45 s in all, but the deadline moved by only 30 s.
  expect(attempt.view().attemptDeadline?.getTime()).toBe(armed + 30 * SECOND);
});

// The pause request fails after 40 s. With 60 help is still open then; with 35 it has closed 5 s
// before, and the failure arrives during the 10 s that follow. Both times exceed the 30 s hold, so
// both must end with the same deadline.
test.each([
  ['while help is open', 60],
  ['after help has closed', 35],
])('a pause that the service granted counts although its answer was lost %s', async (_, closedAfter) => {
  const { launch, api } = world();
  const { attempt } = launch();
  attempt.open();
  await pass(4 * SECOND);
  attempt.armClock();
  const armed = attempt.view().attemptDeadline?.getTime() ?? 0;
  api.pauseAttempt = () => new Promise((_answer, fail) => setTimeout(fail, 40 * SECOND));
  attempt.setHelpOpen(true);
  await pass(closedAfter * SECOND);
  attempt.setHelpOpen(false);
  await pass(10 * SECOND);
  expect(attempt.view().attemptDeadline?.getTime()).toBe(armed + 30 * SECOND);
});

test('a score finished offline is sent once after a restart, with its log', async () => {
  const { launch, settings, calls } = world();
  const first = launch();
  first.attempt.open();
  await pass(5 * SECOND);
  first.attempt.replay?.start(7);
  first.attempt.replay?.op('move', 2);
  first.attempt.saveState({ move: 1 }, 40);
  // Offline only from here on, so the start and the log belong to a normal run and just the final
  // score has to wait.
  settings.online = false;
  await first.attempt.submit(44, 2, 'no_moves');
  expect(first.attempt.view()).toMatchObject({ status: 'submitted', finalScore: 44, pendingSync: true, refusal: null });

  settings.online = true;
  // A second launch in the same world finds the queue that the first one left. The score is sent
  // by the sync, without any game being opened.
  const second = launch();
  second.sync.startScoreSync(() => ({ token: 'token', userId: null }));
  await pass(SECOND);
  const sent = calls.filter(({ name }) => name === 'submitScore');
  expect(sent).toHaveLength(1);
  expect(sent[0]?.body).toMatchObject({
    attemptId: 'a1',
    score: 44,
    maxLevel: 2,
    endReason: 'no_moves',
    replay: { events: [[0, 'move', 2]] },
  });
  expect(second.store.queueLengthSync()).toBe(0);
});

test('a run whose time seems up is not ended while its game opens: the service may have given it more', async () => {
  const { launch, count } = world();
  const first = launch();
  first.attempt.open();
  await pass(4 * SECOND);
  first.attempt.armClock();
  first.attempt.saveState({ move: 1 }, 40);
  await pass(SECOND);
  first.kill();
  // The clock was armed at 4 s and now stands at 305 s, so the 300 s seem to be over by one
  // second.
  await pass(300 * SECOND);
  const { attempt, sync } = launch();
  // Opened before the sync starts, so the sync finds the attempt in use and must not submit the
  // stored 40 points over the game's head.
  attempt.open();
  sync.startScoreSync(() => ({ token: 'token', userId: null }));
  await pass(SECOND);
  expect([count('submitScore'), attempt.view()]).toMatchObject([0, { status: 'ready', resumedState: { move: 1 } }]);
  sync.stopScoreSync();
});

test('the score of a run that can no longer be opened is sent while its room still shows the error', async () => {
  const { launch, failing, count } = world();
  const first = launch();
  first.attempt.open();
  await pass(4 * SECOND);
  first.attempt.saveState({ move: 1 }, 40);
  await pass(SECOND);
  first.kill();
  await pass(700 * SECOND);
  // Unlike in the test before, the service refuses to reopen the run, so nobody can play on. An
  // open room must then no longer keep the sync from sending the stored score.
  failing.startAttempt = { message: 'This attempt has ended.' };
  const { attempt, sync } = launch();
  sync.startScoreSync(() => ({ token: 'token', userId: null }));
  attempt.open();
  await pass(SECOND);
  expect([attempt.view().status, count('submitScore')]).toEqual(['error', 1]);
  sync.stopScoreSync();
});

test('a score survives a lost submit reply and a killed app; a final refusal is reported', async () => {
  const { launch, failing, count, settings } = world();
  const { attempt, store, sync } = launch();
  attempt.open();
  await pass(5 * SECOND);
  failing.submitScore = { reason: 'offline' };
  const submitting = attempt.submit(50);
  // A second submit while the first is under way must not lead to a second request.
  void attempt.submit(50);
  await submitting;
  expect(count('submitScore')).toBe(1);
  expect([attempt.view().pendingSync, store.queueLengthSync()]).toEqual([true, 1]);

  delete failing.submitScore;
  sync.startScoreSync(() => ({ token: 'token', userId: null }));
  await pass(0);
  expect(store.queueLengthSync()).toBe(0);

  void attempt.restart();
  await pass(0);
  const message = 'This score exceeds the maximum of its log.';
  // `success: false` is what makes this final: together with the words "exceeds the maximum" it
  // removes the score from the queue. A failure without it would leave the score there.
  failing.submitScore = { message, outcome: 'refused', success: false };
  await attempt.submit(60);
  expect(attempt.view()).toMatchObject({
    status: 'submitted',
    pendingSync: false,
    refusal: message,
  });
  expect(store.queueLengthSync()).toBe(0);

  void attempt.restart();
  await pass(0);
  const sent = count('submitScore');
  // With an integrity problem the score is not sent at all: it waits in the queue, and the number
  // of requests stays as it was.
  settings.problem = 'Not on this phone.';
  await attempt.submit(70);
  expect([attempt.view().pendingSync, store.queueLengthSync(), count('submitScore')]).toEqual([true, 1, sent]);
});

test('a game that outlives its session sends and keeps nothing for the next player', async () => {
  const { launch, open, count } = world();
  const { attempt, store } = launch();
  attempt.open();
  await pass(5 * SECOND);
  // A new epoch stands for another session. The score belongs to the former player, so it must
  // neither be sent with the new token nor be queued for it.
  open.epoch += 1;
  await attempt.submit(50);
  expect([count('submitScore'), store.queueLengthSync(), attempt.view().status]).toEqual([0, 0, 'error']);
});

test("an attempt whose score is still queued can't be resumed", async () => {
  const { launch, failing, settings } = world();
  const first = launch();
  first.attempt.open();
  await pass(5 * SECOND);
  first.attempt.saveState({ move: 1 }, 40);
  await pass(SECOND);
  // Only a message, without `success: false`, so this is a failed try and the score stays queued.
  failing.submitScore = { message: 'Busy' };
  await first.attempt.submit(50);

  const { attempt, sync } = launch();
  attempt.open();
  await pass(6 * SECOND);
  expect(attempt.view()).toMatchObject({ status: 'error', error: expect.stringContaining('still being sent') });
  delete failing.submitScore;
  // The next start now hands out attempt 2. The retry may reach it only because the sync delivers
  // the score of the first attempt in the meantime.
  settings.attempt = 2;
  sync.startScoreSync(() => ({ token: 'token', userId: null }));
  void attempt.retryStart();
  await pass(SECOND);
  expect(attempt.view()).toMatchObject({ status: 'ready', attemptId: 'a2', resumed: false });
  sync.stopScoreSync();
});

test('while the score of the attempt that was asked for is on its way, no other one begins', async () => {
  const { launch, settings, count, api } = world();
  const first = launch();
  first.attempt.open();
  await pass(5 * SECOND);
  api.submitScore = () => Promise.reject({ reason: 'offline' });
  await first.attempt.submit(50);
  // It arrives after all, just before the next request.
  settings.attempt = 2;
  const { attempt } = launch({ groupId: 'g1', attemptNumber: 1 });
  attempt.open();
  await pass(6 * SECOND);
  // The one start is that of the first launch. Attempt 1 was asked for, so the game must report
  // the unsent score rather than quietly use up attempt 2.
  expect([count('startAttempt'), attempt.view().error]).toEqual([1, expect.stringContaining('still being sent')]);
});

// An attempt that is never armed ends 608 s after its opening here. The rows leave 300, 8 and 0 s
// of it; only the first submits a score, at 308 s. In the second the answer alone takes 2 s of the
// last 8. In the third the service claims an open end, so the phone's own knowledge has to decide.
test.each([
  ['its score has arrived since the lobby asked', 300, 50, {}],
  ['the line is slow, and the request may arrive after its end', 8, 2000, {}],
  ['only this phone knows that its time is up', 0, 50, { untilMs: Infinity }],
])('the attempt that was asked for does not lead to the next one when %s', async (_, secondsLeft, answerMs, told) => {
  const { launch, settings, count, api } = world();
  const first = launch();
  first.attempt.open();
  await pass((608 - secondsLeft) * SECOND);
  if (secondsLeft > 60) await first.attempt.submit(50);
  first.attempt.close();
  settings.attempt = 2;
  const { newestAttempt } = api;
  api.newestAttempt = async (...args) => {
    await new Promise((resolve) => setTimeout(resolve, answerMs));
    return { ...(await newestAttempt(...args)), ...told };
  };
  const { attempt } = launch({ groupId: 'g1', attemptNumber: 1 });
  attempt.open();
  await pass(5 * SECOND);
  expect([count('startAttempt'), attempt.view().error]).toEqual([1, expect.stringContaining('has ended')]);
});

test('no attempt begins while the app is away: by an old answer, a run that is over may still go on', async () => {
  const { launch, count, api } = world();
  const { newestAttempt } = api;
  api.newestAttempt = async (...args) => {
    await new Promise((resolve) => setTimeout(resolve, SECOND));
    return newestAttempt(...args);
  };
  const { attempt } = launch({ groupId: 'g1', attemptNumber: 1 });
  attempt.open();
  // The question is asked at 0 s and answered at 1 s, but the app leaves at 0.5 s. The answer thus
  // arrives in the background and must not lead to a start.
  await pass(0.5 * SECOND);
  attempt.setForeground(false);
  await pass(SECOND);
  expect([count('newestAttempt'), count('startAttempt')]).toEqual([1, 0]);
  attempt.setForeground(true);
  await pass(SECOND);
  // The old answer is not reused: on return the service is asked a second time, and only then does
  // the attempt start.
  expect([count('newestAttempt'), attempt.view().status]).toEqual([2, 'ready']);
});

test('a resumed attempt gets its saved board and log, online and offline', async () => {
  const { launch, settings } = world();
  const first = launch();
  first.attempt.open();
  await pass(5 * SECOND);
  first.attempt.armClock();
  first.attempt.replay?.start(7);
  first.attempt.replay?.op('move', 2);
  first.attempt.saveState({ move: 1 }, 40);
  // Made after the last save, so it is missing from the restored log. The log has to end where the
  // saved board does, or a replay would lead to a different board.
  first.attempt.replay?.op('move', 0);
  first.attempt.close();
  await pass(0);
  for (const online of [true, false]) {
    settings.online = online;
    const { attempt } = launch();
    attempt.open();
    await pass(0);
    expect(attempt.view()).toMatchObject({ status: 'ready', resumed: true, resumedState: { move: 1 }, error: null });
    expect(attempt.replay?.toJSON()?.events).toEqual([[0, 'move', 2]]);
    attempt.close();
  }
});

test('a board reaches the service only once it is on the disk: after a kill it would seem to be of another device', async () => {
  const { launch, open, count } = world();
  const { attempt } = launch();
  attempt.open();
  await pass(5 * SECOND);
  // Each write to the disk now takes 2 s. The throttle alone would have sent the board after 250
  // ms, so the zero at 2 s shows that the request waits for the write.
  open.writing = () => new Promise((resolve) => setTimeout(resolve, 2 * SECOND));
  attempt.saveState({ move: 1 }, 40);
  await pass(2 * SECOND);
  expect(count('saveGameState')).toBe(0);
  await pass(SECOND);
  expect(count('saveGameState')).toBe(1);
});

test('a restart that returns the same attempt id deals a new board', async () => {
  const { launch } = world();
  const { attempt } = launch();
  attempt.open();
  await pass(5 * SECOND);
  // A stored board exists, so the restart could resume it by mistake: the service still hands out
  // 'a1'. The higher `deal` is what tells the game to set up a new board although the id is
  // unchanged.
  attempt.saveState({ move: 1 }, 40);
  await pass(SECOND);
  const { deal } = attempt.view();
  void attempt.restart();
  await pass(0);
  expect(attempt.view()).toMatchObject({
    status: 'ready',
    attemptId: 'a1',
    deal: deal + 1,
    resumed: false,
    resumedState: null,
  });
});

test('a start that fails says why, and a slow one may still succeed', async () => {
  const { launch, failing, settings, api, open } = world();
  failing.startAttempt = { message: 'This game is closed.' };
  const { attempt } = launch();
  attempt.open();
  await pass(0);
  expect(attempt.view()).toMatchObject({ status: 'error', error: 'This game is closed.' });

  delete failing.startAttempt;
  // The service would accept the start again, but the integrity check comes first and supplies its
  // own text.
  settings.problem = 'Not on this phone.';
  void attempt.retryStart();
  await pass(0);
  expect(attempt.view().error).toBe('Not on this phone.');

  settings.problem = null;
  const { startAttempt } = api;
  api.startAttempt = async (...args) => {
    // Longer than the wait before the error appears, which has run out by 16 s, although the
    // request itself goes on.
    await new Promise((resolve) => setTimeout(resolve, 20 * SECOND));
    return startAttempt(...args);
  };
  void attempt.retryStart();
  await pass(16 * SECOND);
  expect(attempt.view()).toMatchObject({ status: 'error', error: expect.stringContaining('longer than usual') });
  // A second request doesn't throw away the answer to the first.
  void attempt.retryStart();
  // 21 s after the first request, whose answer came at 20 s. The second request would need until
  // 36 s, so `ready` can only come from the first.
  await pass(5 * SECOND);
  expect(attempt.view()).toMatchObject({ status: 'ready', error: null });

  void attempt.restart();
  await pass(SECOND);
  // The session changes one second into the restart, 19 s before its reply.
  open.epoch += 1;
  await pass(20 * SECOND);
  // The reply belongs to the previous session, so it is dropped.
  expect(attempt.view().status).not.toBe('ready');
});

test('a practice round that was left keeps its clock; one that ended gets a full clock', async () => {
  const { launch, open } = world();
  const practice = { slug: '2048', practiceKey: '2048' };
  const openAndArm = () => {
    const { attempt } = launch(practice);
    attempt.open();
    attempt.armClock();
    return attempt;
  };
  const first = openAndArm();
  const deadline = first.view().attemptDeadline?.getTime();
  expect(deadline).toBe(Date.now() + 300 * SECOND);
  await pass(20 * SECOND);
  first.close();
  // The deadline is kept, not the time left: the 20 s before the round was closed are gone.
  const second = openAndArm();
  expect(second.view().attemptDeadline?.getTime()).toBe(deadline);
  second.setHelpOpen(true);
  await pass(20 * SECOND);
  second.setHelpOpen(false);
  // In practice the time with help open is added to the deadline, here 20 s.
  expect(second.view().attemptDeadline?.getTime()).toBe((deadline ?? 0) + 20 * SECOND);
  second.close();
  // Rounds are kept per owner, so bob gets a full clock and ada later finds her own deadline,
  // still with its 20 s.
  open.userId = 'bob';
  const other = openAndArm();
  expect(other.view().attemptDeadline?.getTime()).toBe(Date.now() + 300 * SECOND);
  other.close();
  open.userId = 'ada';
  const last = openAndArm();
  expect(last.view().attemptDeadline?.getTime()).toBe((deadline ?? 0) + 20 * SECOND);
  // Submitting ends the round, even with a score of 0, while `close` alone keeps it. By now 40 s
  // have passed, so a full clock ends 40 s after the first deadline and can't be confused with the
  // kept one, which ends 20 s after it.
  await last.submit(0);
  last.close();
  expect(openAndArm().view().attemptDeadline?.getTime()).toBe(Date.now() + 300 * SECOND);
});
