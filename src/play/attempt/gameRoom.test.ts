/*
 * Drives whole rounds of a toy game through a room and its attempt, from deal to submitted score,
 * under a fake clock that moves when a test advances it. The helpers enter a game in a simulated
 * world, wait out the countdown and make scoring moves; the tests then compare the live board, the
 * displayed view, the move log and what was submitted. Network, disk and session are switched
 * through the world's fields, and a kill followed by a second entry into the same world checks
 * what survived. Because elapsed time decides most outcomes, the order of the waits and calls
 * within a test matters.
 */
import { freezeNow, noteForeground, setTimeByAnswer } from '@/core/device/now';

import { FrameFault } from './FrameFault';
import type { RoomGame } from './roomTypes';
import { leaveAll, SECOND, world } from './testWorld';

/**
 * `seed` tells which deal a board came from, and `tick` shows how far a ticking game has run, so
 * that both can be checked after a resume.
 */
type Board = { readonly score: number; readonly best: number; readonly seed: number; readonly tick: number };

/**
 * Returns a new board and leaves the old one untouched, so a test can keep the board from before a
 * move and compare the two.
 */
const move = (board: Board): Board => ({ ...board, score: board.score + 1 });

/** Each move scores a point, the fifth ends the round. */
const turns: RoomGame<Board> = {
  slug: '2048',
  engine: 1,
  practiceKey: '2048',
  // A board dealt without a seed gets -1, so an expectation of seed 7 fails if the seed is lost on
  // the way to the deal.
  createInitialState: (best, seed = -1) => ({ score: 0, best, seed, tick: 0 }),
  // The null check has to come before `in`: `typeof null` is also 'object', and `'seed' in null`
  // throws.
  canResume: (state): state is Board => typeof state === 'object' && state !== null && 'seed' in state,
  actions: { move },
  // A score of 4 plays on and 5 ends the round with 'no-moves'; the submitted score carries the
  // `wireReason` spelling 'no_moves' instead.
  overReason: ({ score }) => (score >= 5 ? 'no-moves' : null),
  wireReason: 'no_moves',
  level: () => 3,
};
/**
 * The same rules plus a tick counter. Ticks never change the score, so time alone can't bring this
 * game to 'no-moves'.
 */
const ticking: RoomGame<Board> = {
  ...turns,
  advance: (board, ticks) => ({ state: { ...board, tick: board.tick + ticks } }),
};

/**
 * The async variant lets promise callbacks run between timers. `pass(0)` therefore settles pending
 * replies and writes without moving the clock.
 */
const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);

/** Opens a tournament game and waits for its countdown to end. */
async function playing(game: RoomGame<Board>, there = world()) {
  const seat = there.enter(game);
  await pass(3 * SECOND);
  const { room } = seat;
  const score = (moves: number) => {
    // Each turn reads the live board again, so moves build on each other, and a refused move
    // leaves the score where it was.
    for (let i = 0; i < moves; i += 1) room.play(move(room.live()), 'move', i);
  };
  // `events` is a function because the log grows and is reset during a test; a value read here
  // would go stale.
  return { ...seat, there, score, events: () => seat.attempt.replay?.toJSON()?.events };
}

beforeEach(() => jest.useFakeTimers({ now: 1_700_000_000_000 }));
afterEach(() => {
  // Comes before the return to real timers, so that whatever it cancels is still found in the fake
  // clock.
  leaveAll();
  freezeNow(null);
  jest.useRealTimers();
});

test('a tournament round is dealt from its seed, opens after the countdown, is logged, and is submitted at its end', async () => {
  const there = world();
  const { room, attempt, cues } = there.enter(turns);
  await pass(0);
  room.play(move(room.live()), 'move');
  expect(room.view()).toMatchObject({ state: { seed: 7, score: 0 }, count: 3, isPlaying: false });
  await pass(2 * SECOND);
  room.setFocus(false);
  // Only one second of the countdown is left, so five seconds without focus would finish it if it
  // kept running. It needs that last second after the focus returns.
  await pass(5 * SECOND);
  room.setFocus(true);
  expect(room.canPlay()).toBe(false);
  await pass(SECOND);
  expect([room.canPlay(), cues]).toEqual([true, ['countdownTick', 'countdownTick', 'countdownGo', 'countdownGo']]);

  // Two moves too many: the fifth ends the round, so score and log both stop at 5. The time-up
  // that follows must not replace the reason 'no-moves'.
  for (let i = 0; i < 7; i += 1) room.play(move(room.live()), 'move', i);
  room.timeUp();
  await pass(0);
  expect(room.view()).toMatchObject({ endReason: 'no-moves', isSheetDue: true, state: { score: 5 } });
  expect(there.submitted()).toMatchObject({
    score: 5,
    maxLevel: 3,
    endReason: 'no_moves',
    replay: { seed: 7, events: { length: 5 } },
  });
  expect([attempt.view().status, cues.slice(4)]).toEqual(['submitted', ['gameOver', 'personalBest']]);
});

test('a time-up reported by the HUD and then by the attempt is submitted once and plays its cue once', async () => {
  const { room, there, cues } = await playing(turns);
  room.timeUp();
  room.timeUp();
  await pass(0);
  expect([there.submitted().endReason, cues.slice(3)]).toEqual(['time_up', ['gameOver']]);
});

test("a sheet delay doesn't delay the submit; time-up skips the delay and a restart cancels it", async () => {
  const delayed = { ...turns, sheetDelayMs: 1300 };
  const { room, there, score } = await playing(delayed);
  score(5);
  // One millisecond short of the 1300 ms delay: the score has gone out, but the sheet is still
  // closed.
  await pass(1299);
  expect([there.submitted().score, room.view().isSheetDue]).toEqual([5, false]);
  there.settings.attempt = 2;
  room.restart();
  // Outlasts the last millisecond of the old delay, so a timer that survived the restart would
  // open the sheet over the new round.
  await pass(3 * SECOND);
  expect(room.view()).toMatchObject({ isSheetDue: false, isPlaying: true, round: 1 });
  score(5);
  // The round has already ended by its fifth move, so time-up only opens the sheet early and
  // leaves the reason alone.
  room.timeUp();
  await pass(0);
  expect(room.view()).toMatchObject({ isSheetDue: true, endReason: 'no-moves' });
});

test.each([
  ['no-moves', 5],
  ['time-up', 4],
])(
  'the sheet opens when the final score is on the disk, so a kill right after it loses nothing: %s',
  async (end, moves) => {
    const { room, there, score, kill } = await playing(turns);
    await pass(SECOND);
    // Without a connection the score can't be delivered now, so the launch after the kill has to
    // find it on the disk.
    there.settings.online = false;
    // Each write now takes 80 ms, which is why the sheet is still closed after 79 ms and open one
    // millisecond later.
    there.open.writing = () => new Promise((resolve) => setTimeout(resolve, 80));
    score(moves);
    if (end === 'time-up') room.timeUp();
    await pass(79);
    expect(room.view()).toMatchObject({ endReason: end, isSheetDue: false });
    await pass(1);
    expect(room.view().isSheetDue).toBe(true);
    kill();

    there.settings.online = true;
    const { sync } = there.launch();
    sync.startScoreSync(() => ({ token: 'token', userId: null }));
    await pass(SECOND);
    expect(there.submitted().score).toBe(moves);
    sync.stopScoreSync();
  },
);

test.each([turns, ticking])('a run that is killed before its first move goes on with its log', async (game) => {
  const first = await playing(game);
  // The next save reaches the service, but not the disk.
  first.there.open.writing = () => new Promise(() => undefined);
  await pass(2 * SECOND);
  first.kill();
  first.there.open.writing = null;
  const { there, attempt, score } = await playing(game, first.there);
  expect(attempt.view()).toMatchObject({ resumed: true, resumedState: { score: 0 } });
  score(5);
  await pass(0);
  expect(there.submitted().replay).toMatchObject({ seed: 7, events: { length: 5 } });
  // `begin` marks the log as truncated when a snapshot arrives without a log that can be restored.
  // The missing mark shows that the log came back with the board, although it had no moves yet.
  expect(there.submitted().replay).not.toHaveProperty('truncated');
});

test('a run that goes to the background is saved to its last tick, because the phone may kill it there', async () => {
  const { room, there, kill } = await playing(ticking);
  await pass(SECOND);
  const { tick } = room.live();
  // Going to the background flushes the saver. No time passes before the kill, so a save that
  // waited for a timer would be lost.
  room.setForeground(false);
  await pass(0);
  kill();
  expect(tick % 90).toBeGreaterThan(0);
  expect((await playing(ticking, there)).room.live().tick).toBeGreaterThanOrEqual(tick);
});

test('a run whose session ends is on the disk to its last move', async () => {
  const { room, there, score } = await playing(turns);
  score(1);
  await pass(4 * SECOND);
  score(2);
  // The attempt's token is null once the epoch differs from the one it started in, so the last two
  // moves can't rely on the service and must reach the disk on close.
  there.open.epoch += 1;
  room.close();
  await pass(0);
  expect(await there.launch().store.getMirror('g1')).toMatchObject({ score: 3, replay: { events: { length: 3 } } });
});

test("a prize run that is still going can't be restarted", async () => {
  const { room, there, score } = await playing(turns);
  score(1);
  room.restart();
  await pass(SECOND);
  expect([room.live().score, room.view().isPlaying, there.count('startAttempt')]).toEqual([1, true, 1]);
});

// A rejected write doesn't hold the sheet back, and one that never settles holds it back for 3000
// ms at most.
test.each([
  ['fails', 0, () => Promise.reject(new Error('disk full'))],
  ['hangs', 3000, () => new Promise<void>(() => undefined)],
])('the sheet opens and the score is sent when its write %s', async (_, ms, writing) => {
  const { room, there, score } = await playing(turns);
  await pass(SECOND);
  there.open.writing = writing;
  score(5);
  await pass(ms);
  expect(room.view()).toMatchObject({ isSheetDue: true, attempt: { status: 'submitted', finalScore: 5 } });
});

describe('a move that is animated after it counted', () => {
  async function pouring(game: RoomGame<Board>, movesBefore = 0) {
    const seat = await playing(game);
    const { room } = seat;
    seat.score(movesBefore);
    const told: string[] = [];
    // Taken before the late move, because `live()` already returns the new board once the move has
    // counted.
    const before = room.live();
    // The old board is shown for 300 ms and the new one for 200 ms, so the animation ends after
    // 500 ms.
    room.playLate(move(before), ['move'], {
      frames: [
        { state: before, ms: 300 },
        { state: move(before), ms: 200, onShow: () => told.push('second') },
      ],
      onShown: () => told.push('shown'),
      onDropped: () => told.push('dropped'),
    });
    return { ...seat, told };
  }

  test('counts at once; during its animation moves and boosters are refused and ticks pause', async () => {
    const boosters = { kinds: ['hammer'], initial: { hammer: 1 }, level: () => 0, kindOf: {} } as const;
    const { room, score, told, events } = await pouring({ ...ticking, boosters });
    score(1);
    await pass(299);
    // The live board and the displayed one differ here: the move has counted, giving 1, while the
    // first frame still shows 0. The extra move was refused and isn't in the log.
    expect([room.live(), room.view().state]).toMatchObject([{ score: 1, tick: 0 }, { score: 0 }]);
    expect([room.canAim(), room.spendBooster('hammer'), events()]).toEqual([true, false, [[0, 'move']]]);
    // Brings the total to 599 ms, past the end at 500 ms, so ticks have had time to resume.
    await pass(300);
    expect([told, room.spendBooster('hammer'), room.live().tick > 0]).toEqual([['second', 'shown'], true, true]);
  });

  test('is cut short by time-up, which sends its final state', async () => {
    const { room, there, told } = await pouring(turns);
    // The animation is dropped, not finished: `onShown` is never called, yet the view jumps to the
    // final board with score 1.
    room.timeUp();
    await pass(SECOND);
    expect([told, room.view().state.score, there.submitted().score]).toEqual([['dropped'], 1, 1]);
  });

  test('is submitted at once when it ends the run, and is shown before the sheet opens', async () => {
    // Four moves first, so the late one is the fifth and ends the run.
    const { room, there, cues } = await pouring(turns, 4);
    await pass(499);
    expect([there.submitted().score, room.view().isSheetDue, cues.includes('gameOver')]).toEqual([5, false, false]);
    await pass(1);
    expect([room.view().isSheetDue, cues.at(-1)]).toEqual([true, 'gameOver']);
  });
});

test('open help pauses the countdown, ticks and moves, but a held input can still be released', async () => {
  const { room, attempt, frames } = world().enter(ticking);
  await pass(SECOND);
  room.connect({ isHelpOpen: true });
  await pass(5 * SECOND);
  expect(room.view().count).toBe(2);
  room.connect({});
  // Two seconds finish the countdown from 2, and the other 200 ms are play.
  await pass(2200);
  room.connect({ isHelpOpen: true });
  const { tick } = room.live();
  await pass(SECOND);
  room.play(move(room.live()), 'press');
  // The press is refused under open help, but the release is logged at the paused tick; otherwise
  // an input held when help opened would stay held.
  room.release(move(room.live()), 'release');
  expect([room.live().tick, attempt.replay?.toJSON()?.events]).toEqual([tick, [[tick, 'release']]]);
  expect(new Set(frames)).toEqual(new Set([20]));
});

test('a fresh run starts at "GO!"; after every interruption it stands still until its board has been in sight again', async () => {
  const { enter } = world();
  const first = enter(ticking, { groupId: null }).room;
  await pass(4 * SECOND);
  expect(first.live().tick).toBeGreaterThan(0);
  first.close();

  const { room } = enter(ticking, { groupId: null });
  const interruptions: [() => void, () => void][] = [
    // A resumed run often opens under a help card.
    [() => room.connect({ isHelpOpen: true }), () => room.connect({})],
    [() => room.setForeground(false), () => room.setForeground(true)],
    [() => room.setFocus(false), () => room.setFocus(true)],
  ];
  await pass(4 * SECOND);
  for (const [interrupt, goOn] of interruptions) {
    interrupt();
    // Revealing the board during the interruption isn't enough: the second that passes before
    // `goOn` doesn't shorten the pause after it.
    room.reveal();
    await pass(SECOND);
    const { tick } = room.live();
    goOn();
    await pass(699);
    // Moves are accepted already while the ticks still wait.
    expect([room.canPlay(), room.live().tick]).toEqual([true, tick]);
    await pass(100);
    expect(room.live().tick).toBeGreaterThan(tick);
  }
  room.timeUp();
  room.restart();
  await pass(4 * SECOND);
  expect(room.live().tick).toBeGreaterThan(0);
});

test.each([
  ['ends', 0],
  ['goes on when an answer says that it is not: the clock was only set', 290],
])('a run whose time seems to be up after a sleep takes no move, and %s', async (_, secondsSet) => {
  const began = Date.now();
  // Reads the clock when called, after the jump. With 0 the answer confirms the jump; with 290 it
  // takes the whole jump back.
  const hearTime = () => setTimeByAnswer(Date.now() - secondsSet * SECOND, performance.now());
  setTimeByAnswer(began, performance.now());
  const { room, score } = await playing(ticking);
  room.reveal();
  await pass(20 * SECOND);
  room.setForeground(false);
  noteForeground(false);
  // Changes the date without firing timers, as a sleep or a changed clock would. With the 20
  // seconds played, 310 seconds seem to have gone by.
  jest.setSystemTime(Date.now() + 290 * SECOND);
  noteForeground(true);
  room.setForeground(true);
  const { tick } = room.live();
  await pass(2 * SECOND);
  score(1);
  // Until the answer arrives, held and released inputs must not get past the block on moves
  // either.
  room.hold(move(room.live()));
  room.release(room.live(), 'release');
  expect(room.live()).toMatchObject({ score: 0, tick });
  hearTime();
  await pass(SECOND);
  score(1);
  expect(room.view().endReason).toBe(secondsSet ? null : 'time-up');
  expect([room.live().score, room.live().tick > tick]).toEqual(secondsSet ? [1, true] : [0, false]);
});

test('the ticks missed during a stall are dropped', async () => {
  const { room } = await playing(ticking);
  const batches: number[] = [];
  room.connect({ beforeTicks: (ticks) => void batches.push(ticks), tickMs: () => 1 });
  await pass(60);
  // With ticks of 1 ms, 60 ms would owe about 60 ticks. Only two batches of 8 are run, and the
  // rest is not caught up later.
  expect(batches).toEqual([8, 8]);
});

test('an exception in a frame stops the game and keeps the last good save', async () => {
  const { room, there, score } = await playing(ticking);
  await pass(SECOND);
  score(1);
  room.connect({
    onTicks() {
      throw new Error('bad frame');
    },
  });
  await pass(SECOND);
  expect([room.view().fault instanceof FrameFault, room.canPlay()]).toEqual([true, false]);
  room.close();
  await pass(0);
  const next = there.enter(ticking);
  await pass(0);
  // The score is 0 because the last good save is older than the move. The board's tick equals the
  // log's end, so the two were restored from the same moment.
  expect(next.room.live()).toMatchObject({ score: 0, tick: next.attempt.replay?.toJSON()?.endTick });
  expect(next.room.live().tick).toBeGreaterThanOrEqual(90);
});

test('the next attempt waits for an unsent score, so a finished board is never dealt twice', async () => {
  const { room, attempt, sync, there, score, events } = await playing(turns);
  sync.startScoreSync(() => ({ token: 'token', userId: null }));
  there.failing.submitScore = { message: 'Network Error' };
  score(5);
  await pass(0);
  room.restart();
  room.restart();
  await pass(10 * SECOND);
  // One start for the first run and one for the next: the second restart adds none.
  expect([there.count('startAttempt'), attempt.view().error]).toEqual([2, expect.stringContaining('still being sent')]);

  delete there.failing.submitScore;
  there.settings.attempt = 2;
  // The failed start left the wanted attempt number in place, so a retry asks for the next attempt
  // again.
  void attempt.retryStart();
  await pass(5 * SECOND);
  // The new board has the same seed as the finished one, so the attempt id, the score of 0 and the
  // empty log tell them apart.
  expect(room.view()).toMatchObject({ state: { score: 0, seed: 7 }, isPlaying: true, attempt: { attemptId: 'a2' } });
  expect(events()).toEqual([]);
  sync.stopScoreSync();
});

test.each<[string, Partial<RoomGame<Board>>, object]>([
  ['one that is over ends at once', { overReason: () => 'no-moves' }, { endReason: 'no-moves', state: { score: 1 } }],
  [
    'one that the engine refuses is dealt anew',
    { canResume: (state): state is Board => state === null },
    { state: { score: 0 } },
  ],
  ['a damaged one is dealt anew', { isSound: () => false }, { endReason: null, state: { score: 0, seed: 7 } }],
])('a stored board is validated before it is resumed: %s', async (_, change, expected) => {
  const first = await playing(turns);
  first.score(1);
  first.room.close();
  await pass(0);
  const { room, attempt } = first.there.enter({ ...turns, ...change });
  await pass(0);
  expect(room.view()).toMatchObject(expected);
  // Each move scores one point, so log and board must agree: one event if the board was resumed,
  // none if it was dealt anew.
  expect(attempt.replay?.toJSON()?.events).toHaveLength(room.live().score);
});

test('a practice round that was left is resumed, and one that was lost is not', async () => {
  const there = world();
  const practise = async () => {
    const entered = there.enter(turns, { groupId: null });
    await pass(3 * SECOND);
    entered.attempt.armClock();
    return entered;
  };
  const left = await practise();
  left.room.play(move(left.room.live()), 'move');
  left.room.close();
  const { room } = await practise();
  expect(room.live().score).toBe(1);
  // Stays under the 300 seconds of a practice round, so the round ends by its fifth move and not
  // by time: one resumed point plus four.
  await pass(285 * SECOND);
  for (let i = 0; i < 4; i += 1) room.play(move(room.live()), 'move');
  expect(room.view().endReason).toBe('no-moves');
  room.close();

  const next = await practise();
  expect(next.room.live().score).toBe(0);
  // A full 300 seconds from now shows that the ended round's deadline wasn't carried over.
  expect(next.attempt.view().attemptDeadline?.getTime()).toBe(Date.now() + 300 * SECOND);
  expect(there.calls).toEqual([]);
});
