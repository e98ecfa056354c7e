/*
 * Checks that the service accepts the scores and logs that the app's own play room produces, and
 * turns down forged ones. Random players act in a room under fake timers: `row` takes a run
 * through a help pause, a kill and a resume, and `lost` plays until the rules end it. What the
 * test world then records as submitted goes to `checkScore`. The last tests skip the room and hand
 * it made-up logs.
 */
import { randomPlayer as duvoVadod } from '@/games/duvo-vadod/randomPlayer';
import { everyGame } from '@/games/everyGame';
import { randomPlayer as marble } from '@/games/marble/randomPlayer';
import type { PlayableSlug } from '@/games/registry';
import { randomPlayer as rivuZizi } from '@/games/rivu-zizi/randomPlayer';
import type { BoardState, LoggedAction } from '@/games/seeded/gameRules';
import { draw } from '@/games/seeded/generator';
import type { RandomPlayer } from '@/games/seeded/randomRun';
import { replayRun } from '@/games/seeded/replayRun';
import { randomPlayer as sudoku } from '@/games/sudoku/randomPlayer';
import { randomPlayer as vavadiRozi } from '@/games/vavadi-rozi/randomPlayer';
import { randomPlayer as vidurUzazo } from '@/games/vidur-uzazo/randomPlayer';
import { randomPlayer as zevovaDuvi } from '@/games/zevova-duvi/randomPlayer';
import { setAim } from '@/games/zirazud-uzuder/engine';
import { randomPlayer as zirazudUzuder } from '@/games/zirazud-uzuder/randomPlayer';
import type { GameRoom } from '@/play/attempt/gameRoom';
import type { ReplayLog } from '@/play/attempt/replayLog';
import { leaveAll, SECOND, world } from '@/play/attempt/testWorld';

import { checkScore } from './scoreCheck';

/**
 * The async form lets promises settle between timers, which saving and sending depend on.
 */
const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);
/** Waits for the countdown and its overlay to be over. */
async function begin(room: { reveal(): void }): Promise<void> {
  await pass(3 * SECOND);
  room.reveal();
}
/**
 * The seed must be the one that the logs were played on; `logOf` uses 7 as well.
 */
const boardOf = (slug: string) => ({ slug, seed: 7, seconds: 300 });

// A fixed start time keeps the runs the same from one test run to the next.
beforeEach(() => jest.useFakeTimers({ now: 1_700_000_000_000 }));
// The rooms are left while the fake timers are still in place, so their timers don't outlive the
// test.
afterEach(() => {
  leaveAll();
  jest.useRealTimers();
});

/**
 * How the random player treats one game. What is left out gets a default in `playerOf`.
 */
type Habits = {
  /** Actions that the screen shows late, and those that it hands in as held input. */
  readonly late?: readonly string[];
  readonly held?: readonly string[];
  /** Between two of the player's choices; how many of them one stretch of play has. */
  readonly everyMs?: number;
  readonly choices?: number;
};

/** Plays a stretch as the game's screen would, by chance. */
function playerOf<S extends BoardState>(player: RandomPlayer<S>, habits: Habits) {
  // A game with `advance` changes as time passes, so it gets quick choices: 150 at 35 ms, about 5
  // seconds. Others get 12 at 350 ms, about 4 seconds.
  const { late = [], held = [], everyMs = player.rules.advance ? 35 : 350 } = habits;
  const { choices = player.rules.advance ? 150 : 12 } = habits;
  // Made once for a run, outside the returned function, so the later stretches draw on from the
  // earlier ones.
  const holder = { state: 11 };
  return async (room: GameRoom<S>) => {
    for (let made = 0; made < choices; made += 1) {
      await pass(everyMs);
      // Read after the wait, because time alone may have changed the state.
      const before = room.live();
      const action = player.choose(before, () => draw(holder));
      // A turn without a choice still counts towards `choices`, so the loop ends even when no move
      // is left.
      if (!action) continue;
      const [op, ...args] = action;
      const next = player.rules.actions[op]?.(before, args) ?? before;
      const booster = player.rules.boosters?.kindOf[op];
      // Rules return the same object for a move that does nothing, and such a move must not reach
      // the log. The order matters: a booster is spent only after its action has proved to change
      // something.
      if (next === before || (booster && !room.spendBooster(booster))) continue;
      // Three ways into the room, which the log must all reproduce: held input, a move shown late
      // with its frames, and a plain move.
      if (held.includes(op)) room.hold(next);
      else if (late.includes(op)) room.playLate(next, action, { frames: [{ state: before, ms: 120 }] });
      else room.play(next, ...action);
    }
  };
}

/** One game through the room: a help pause, a kill and a resume, and then one of two ends. */
function row<S extends BoardState>(player: RandomPlayer<S>, habits: Habits = {}) {
  const { rules } = player;
  const run = async (end: 'leaves' | 'stays') => {
    const there = world();
    const playOn = playerOf(player, habits);
    const first = there.enter(rules);
    await begin(first.room);
    await playOn(first.room);
    first.room.connect({ isHelpOpen: true });
    await pass(2 * SECOND);
    first.room.connect({});
    await playOn(first.room);
    first.kill();

    // One of the two comes back without the service, on what the phone has kept.
    there.settings.online = end === 'stays';
    const { room, sync } = there.enter(rules);
    await begin(room);
    // Read before play goes on, to prove that the kept state came back and the run was not over.
    const isResumed = room.view().attempt.resumedState !== null && room.view().endReason === null;
    await playOn(room);
    // Noted before the test ends the run itself, so that an end by the game's own rules shows up.
    const ownEnd = room.view().endReason;
    if (end === 'stays') room.timeUp();
    else room.close();
    // Longer than the 300 seconds of an attempt with a full pause, so the time runs out for the
    // player who left as well.
    await pass(700 * SECOND);
    // Only now can a score that was kept offline go out, once the sync starts.
    there.settings.online = true;
    sync.startScoreSync(() => ({ token: 'token', userId: null }));
    // Moves no time, but lets the send's promises finish before the sync stops.
    await pass(0);
    sync.stopScoreSync();
    return { ...there.submitted(), isResumed, ownEnd, sent: there.count('submitScore') };
  };
  return [rules.slug, run] as const;
}

/**
 * The numbers of choices must keep a run from ending by the game's own rules, since the test
 * expects `ownEnd` to be null.
 */
const HABITS: Partial<Record<PlayableSlug, Habits>> = {
  'vidur-uzazo': { choices: 60 },
  'water-sort': { late: ['pour'] },
  'duvav-edor': { late: ['link', 'hammer', 'blast', 'shuffle'] },
  'vuriv-izure': { choices: 4 },
  marble: { late: ['fire'], choices: 300 },
  'vavadi-rozi': { choices: 70 },
  'rivu-zizi': { choices: 80 },
  'zevova-duvi': { choices: 80 },
  'zirazud-uzuder': { held: ['aim', 'trigger', 'cover'], choices: 200 },
};

describe.each(Object.values(everyGame((player, slug) => row(player, HABITS[slug]))))(
  '%s through the room, a pause and a kill',
  (slug, run) => {
    test.each(['leaves', 'stays'] as const)('the score of a player who %s until time is up is checked', async (end) => {
      const { score, replay, ...outcome } = await run(end);
      // Exactly one submit must go out, despite the kill and the second room.
      expect(outcome).toMatchObject({ isResumed: true, ownEnd: null, endReason: 'time_up', sent: 1 });
      // The score must be above 0, because an empty run would fit its log without proving much.
      expect([score > 0, checkScore(boardOf(slug), score, replay)]).toEqual([true, 'fits']);
    });
  },
);

/** Plays badly until the game's own rules end the run, and is killed at that very moment. */
function lost<S extends BoardState>(
  { rules }: RandomPlayer<S>,
  blunder: (state: S) => LoggedAction | null = () => null,
) {
  const run = async () => {
    const there = world();
    // The delay leaves 1300 ms between the end of the run and its sheet, the gap in which the app
    // is killed.
    const { room, kill } = there.enter({ ...rules, sheetDelayMs: 1300 });
    await begin(room);
    // Offline during play, so the score can't be sent before the kill and has to come from what
    // was kept.
    there.settings.online = false;
    while (room.view().endReason === null) {
      // Without a blunder the operation is empty and matches no action, so the run is lost by time
      // passing alone.
      const [op = '', ...args] = blunder(room.live()) ?? [];
      const next = rules.actions[op]?.(room.live(), args);
      if (next) room.play(next, op, ...args);
      // With steps of 100 ms the loop notices the end well before the sheet is due.
      await pass(100);
    }
    kill();
    there.settings.online = true;
    // Starts the app again without entering the game, so sending the score can't depend on
    // reopening it.
    const { sync } = there.launch();
    sync.startScoreSync(() => ({ token: 'token', userId: null }));
    await pass(0);
    sync.stopScoreSync();
    return { ...there.submitted(), shown: room.view() };
  };
  return [rules.slug, run] as const;
}

// The sudoku blunder fills the first empty cell with the digit after the right one: 4 becomes 5,
// and 9 becomes 9 % 9 + 1 = 1, so it is wrong each time.
test.each([
  lost(vidurUzazo, () => ['drop']),
  lost(sudoku, ({ board, solution }) => ['place', board.indexOf(0), ((solution[board.indexOf(0)] ?? 0) % 9) + 1]),
  lost(marble),
  lost(vavadiRozi),
  lost(rivuZizi),
  lost(zevovaDuvi),
  lost(zirazudUzuder),
])('a lost run of %s is checked, though the app is killed before its sheet opens', async (slug, run) => {
  const { score, replay, endReason, shown } = await run();
  // Shows that the kill really came before the sheet, and that the submitted score is the one on
  // the screen.
  expect(shown).toMatchObject({ isSheetDue: false, state: { score } });
  expect([endReason, checkScore(boardOf(slug), score, replay)]).toEqual(['completed', 'fits']);
});

test('steady aiming on a 120 Hz display fits into the log of a whole attempt', async () => {
  const { rules } = zirazudUzuder;
  const { room, attempt } = world().enter(rules, { frameMs: 8 });
  // The sine moves the aim from frame to frame, so held input keeps producing something to log.
  room.connect({ beforeTicks: () => room.hold(setAim(room.live(), Math.sin(Date.now() / 300), 0)) });
  await pass(13 * SECOND);
  const log = attempt.replay?.toJSON();
  // The lower bound proves that the aiming was logged at all. The upper one is 20,000 / 30, about
  // 666 events for this short stretch.
  expect(log?.events.length).toBeGreaterThan(300);
  expect(log?.events.length).toBeLessThan(20_000 / 30);
  // Thinning the log must not lose anything that matters: replaying it has to end in the very
  // state of the room.
  expect(log && replayRun(log, rules)).toEqual(room.live());
});

test('a rolling table rolls on after the player has left and come back', async () => {
  const there = world();
  const { rules } = duvoVadod;
  const first = there.enter(rules);
  await begin(first.room);
  first.room.play(rules.actions.strike?.(first.room.live(), [1, 1]) ?? first.room.live(), 'strike', 1, 1);
  // Long enough for the strike to take effect, but the table is still rolling when the room
  // closes.
  await pass(200);
  first.room.close();
  await pass(0);
  const { room } = there.enter(rules);
  await begin(room);
  // The shot is not counted until the table comes to rest, so it is still 0 here and 1 after the
  // wait.
  expect(room.live()).toMatchObject({ moving: true, shots: 0 });
  await pass(20 * SECOND);
  expect(room.live()).toMatchObject({ moving: false, shots: 1 });
});

/**
 * An empty log for seed 7, in which a test replaces just the fields that it is about.
 */
const logOf = (game: string, more: Partial<ReplayLog>): ReplayLog => ({
  v: 1,
  game,
  engine: 1,
  seed: 7,
  events: [],
  ...more,
});
/**
 * One shield every 120 ticks. The last falls on 299 * 120 = 35,880, just before the end tick of
 * 36,000.
 */
const shields = Array.from({ length: 300 }, (_, i) => [i * 120, 'shield'] as const);

test('a log of nothing but shields earns what its one shield gives', () => {
  const { rules } = vavadiRozi;
  const forged = logOf(rules.slug, { events: shields, endTick: 36_000 });
  // Without the booster rules each shield in the log works, which gives the score that a forger
  // would claim. The check replays with the real rules, gets another score and refuses.
  const { score } = replayRun(forged, { ...rules, boosters: undefined });
  expect(checkScore(boardOf(rules.slug), score, forged)).toEqual({
    refusal: expect.stringContaining('game log gives'),
  });
});

// Each row has a name, a game, a score, a log and a part of the expected verdict. At 120 ticks a
// second, 369 seconds still fit and 371 are too long; the move log of 2048 meets the same limit in
// milliseconds.
test.each<[string, string, number, unknown, string]>([
  ['too many ticks', 'duvo-vadod', 0, logOf('duvo-vadod', { endTick: 371 * 120 }), 'maximum length'],
  ['a late event', 'duvo-vadod', 0, logOf('duvo-vadod', { events: [[371 * 120, 'none']] }), 'maximum length'],
  ['a late move', '2048', 0, logOf('2048', { events: [[0, 'none']], ms: [371_000] }), 'maximum length'],
  ['the longest run', 'duvo-vadod', 0, logOf('duvo-vadod', { endTick: 369 * 120 }), 'fits'],
  ['no log and a huge score', '2048', 9e15, undefined, 'exceeds the maximum'],
  ['a cut log and a huge score', '2048', 9e15, logOf('2048', { truncated: true }), 'exceeds the maximum'],
  ['no log and a good score', '2048', 250_000, undefined, 'unchecked'],
])('%s', (_, slug, score, log, verdict) => {
  // A verdict is a plain word or an object with a refusal. As JSON, both can be searched for the
  // expected text.
  expect(JSON.stringify(checkScore(boardOf(slug), score, log))).toContain(verdict);
});
