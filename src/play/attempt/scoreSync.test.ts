/*
 * Runs the score queue against a simulated world under fake timers. A test launches the app, puts
 * scores in the store by playing an attempt or by queueing them directly, lets the sync run while
 * time is moved on, and then compares the requests that went out with what is left in the queue.
 * The waits are chosen around the sync's own periods: a pass at the start, one each minute, and
 * shorter retries after a limit, a lost answer or an unsure clock. Changing one of those constants
 * can therefore break the expectations here.
 */
import { __resetRateLimit, noteRateLimited } from '@/core/api/rateLimits';
import { deferred } from '@/core/testing/deferred';

import { leaveAll, SECOND, world } from './testWorld';

/**
 * The async variant lets promise callbacks run between timers, so `pass(0)` is enough to finish
 * work that waits on no timer.
 */
const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);
const score = { groupId: 'g1', attemptId: 'a1', attemptNumber: 1, score: 120 };
const signedIn = (userId: string) => () => ({ token: 'token', userId });

beforeEach(() => jest.useFakeTimers({ now: 1_700_000_000_000 }));
// The rate limit outlives a single test, so without the reset a later one could start blocked.
afterEach(() => {
  leaveAll();
  __resetRateLimit();
  jest.useRealTimers();
});

test('the score of an attempt that expired while the app was closed is sent; an attempt in play is skipped', async () => {
  const { launch, calls } = world();
  const { store, sync, attempt } = launch();
  attempt.open();
  await pass(0);
  attempt.saveState({ move: 1 }, 40);
  await store.setGameSyncOwner('ada');
  sync.startScoreSync(signedIn('ada'));
  // The deadline goes by in this time, but the game is still open, so the sweep leaves the mirror
  // alone and queues nothing.
  await pass(700 * SECOND);
  expect([store.queueLengthSync(), store.getMirrorSync('g1')?.score]).toEqual([0, 40]);
  await store.enqueueSubmit({ ...score, score: 30 });
  await pass(61 * SECOND);
  expect(calls.some(({ name }) => name === 'submitScore')).toBe(false);
  attempt.close();
  // One second more than the period, so a pass is sure to run after the close. It sends the
  // mirror's 40, not the 30 queued by hand.
  await pass(61 * SECOND);
  expect(calls.at(-1)).toMatchObject({ name: 'submitScore', body: { attemptId: 'a1', score: 40 } });
  expect([store.queueLengthSync(), store.getMirrorSync('g1')]).toEqual([0, null]);
  sync.stopScoreSync();
});

test('no run is ended before an answer has told the time: the phone may be an hour fast', async () => {
  const { launch, settings, count } = world();
  const { attempt, kill } = launch();
  attempt.open();
  await pass(0);
  attempt.saveState({ move: 1 }, 40);
  await pass(4 * SECOND);
  kill();
  settings.isTimeSure = false;
  // By this clock the kept run looks long expired, so only the unsure time keeps the sweep from
  // queueing its score.
  jest.setSystemTime(Date.now() + 3600 * SECOND);
  const { sync } = launch();
  sync.startScoreSync(() => ({ token: 'token', userId: null }));
  await pass(10 * SECOND);
  expect(count('submitScore')).toBe(0);
  settings.isTimeSure = true;
  // The sweep looks again every 3 seconds, at 3, 6, 9 and 12, so the pass at 12 falls within this
  // wait.
  await pass(4 * SECOND);
  expect(count('submitScore')).toBe(1);
  sync.stopScoreSync();
});

test('a score that its game is still sending is not sent a second time', async () => {
  const { launch, api, count } = world();
  const { submitScore } = api;
  // The request is counted at once but its reply comes 20 seconds later, which leaves time for the
  // sync to find the entry still queued.
  api.submitScore = async (...args) => {
    const reply = submitScore(...args);
    await new Promise((resolve) => setTimeout(resolve, 20 * SECOND));
    return reply;
  };
  const { store, sync, attempt } = launch();
  attempt.open();
  await pass(SECOND);
  void attempt.submit(50);
  await pass(SECOND);
  attempt.close();
  sync.startScoreSync(() => ({ token: 'token', userId: null }));
  await pass(5 * SECOND);
  expect([count('submitScore'), store.queueLengthSync()]).toEqual([1, 1]);
  await pass(20 * SECOND);
  expect([count('submitScore'), store.queueLengthSync()]).toEqual([1, 0]);
  sync.stopScoreSync();
});

test("another user's queued scores are never sent", async () => {
  const { launch, count } = world();
  const { store, sync } = launch();
  await store.setGameSyncOwner('ada');
  await store.enqueueSubmit(score);
  sync.startScoreSync(signedIn('bob'));
  await pass(SECOND);
  expect([count('submitScore'), store.queueLengthSync()]).toEqual([0, 1]);
  sync.stopScoreSync();
});

test("a change of players while ended runs are queued gives nobody another's score", async () => {
  const { launch, open } = world();
  const { store, sync } = launch();
  await store.setGameSyncOwner('ada');
  const ended = { deadlineMs: 1, startedMs: 0, version: 1, snapshot: null, boardSeed: 1 };
  for (const groupId of ['g1', 'g2']) await store.putMirror({ ...score, ...ended, groupId, attemptId: groupId });
  const disk = deferred<void>();
  // Holds the sweep in its first write, so that the sign-in comes between the two mirrors it has
  // already listed.
  open.writing = () => disk.promise;
  const sweep = sync.flushScoreSync();
  await pass(0);
  const signIn = store.setGameSyncOwner('bob');
  disk.resolve();
  await Promise.all([sweep, signIn]);
  expect([store.ownerSync(), store.queueLengthSync()]).toEqual(['bob', 0]);
});

// The last two columns are the failed tries made beforehand and the entries left after one pass.
test.each([
  ['a refusal for good', { message: 'Attempt NOT FOUND', outcome: 'refused', success: false }, 0, 0],
  ["a gateway's error", { message: 'Not Found', error: 'Not Found', http_status: 404, outcome: 'refused' }, 0, 1],
  ["a gateway's 404", { message: 'Not Found', http_status: 404, outcome: 'unknown' }, 0, 1],
  ['a passing fault', { reason: 'offline' }, 0, 1],
  ['many passing faults within a day', { message: 'Busy' }, 20, 1],
  ['a token that could not be renewed', { http_status: 401, message: 'Please sign in again.' }, 0, 1],
  ['a limit', { rate_limited: true, message: 'Please sign in' }, 0, 1],
])('after %s', async (_, failure, tries, left) => {
  const { launch, failing } = world();
  const { store, sync } = launch();
  await store.enqueueSubmit(score);
  const [entry] = await store.peekQueue();
  for (let i = 0; i < tries; i += 1) await store.bumpQueueTry(entry?.id ?? '');
  failing.submitScore = failure;
  sync.startScoreSync(() => ({ token: 'token', userId: null }));
  await pass(SECOND);
  expect(store.queueLengthSync()).toBe(left);
  if (tries) {
    // Giving up takes both 8 tries and an age of over 86,400 seconds. The 20 tries meet the first
    // at once; the 100 extra seconds here leave room for a minute's pass after the second is met.
    await pass(86_500 * SECOND);
    expect(store.queueLengthSync()).toBe(0);
  }
  sync.stopScoreSync();
});

test.each([
  ['fails, it is sent at the third try', { http_status: 500, outcome: 'unknown' }, 1],
  ['is limited, it is sent at the third try', { outcome: 'refused', rate_limited: true }, 1],
  ['gets no answer, it waits', { reason: 'offline' }, 0],
  ['had no valid token, it waits', { outcome: 'refused', token_expired: true }, 0],
])('a score: when the save before it %s', async (_, failure, sent) => {
  const { launch, failing, count } = world();
  const { store, sync } = launch();
  await store.enqueueSubmit({ ...score, board: { snapshot: { move: 1 }, version: 0 } });
  failing.saveGameState = failure;
  sync.startScoreSync(() => ({ token: 'token', userId: null }));
  // Passes run at 0, 60 and 120 seconds, so this wait covers two of them and the next wait adds
  // the third.
  await pass(61 * SECOND);
  expect(count('submitScore')).toBe(0);
  await pass(60 * SECOND);
  expect(count('submitScore')).toBe(sent);
  sync.stopScoreSync();
});

test('a score that met a dead line is sent soon after that is back', async () => {
  const { launch, failing, count } = world();
  const { store, sync } = launch();
  await store.enqueueSubmit({ ...score, board: { snapshot: { move: 1 }, version: 0 } });
  failing.saveGameState = { reason: 'offline' };
  sync.startScoreSync(() => ({ token: 'token', userId: null }));
  await pass(SECOND);
  delete failing.saveGameState;
  // The retry after a lost answer is due 10 seconds after the first pass, long before the minute's
  // pass could send the score.
  await pass(10 * SECOND);
  expect(count('submitScore')).toBe(1);
  sync.stopScoreSync();
});

test('a rate limit delays the queued scores until it ends', async () => {
  const { launch, count } = world();
  const { store, sync } = launch();
  await store.enqueueSubmit(score);
  const pending: number[] = [];
  sync.subscribePending((length) => pending.push(length));
  noteRateLimited({ limit: 'score-submit', retry_after_seconds: 20 });
  sync.startScoreSync(() => ({ token: 'token', userId: null }));
  await pass(10 * SECOND);
  sync.kickScoreSync();
  // The retry is due at 20 seconds plus a margin of 750 ms. This stops at 20.7 seconds, just
  // before it, and the next 100 ms go past it.
  await pass(10.7 * SECOND);
  expect(count('submitScore')).toBe(0);
  await pass(100);
  expect(count('submitScore')).toBe(1);
  // The first 1 comes from subscribing, the second from the first pass once the store is loaded,
  // and the 0 from the delivery.
  expect(pending).toEqual([1, 1, 0]);
  sync.stopScoreSync();
});
