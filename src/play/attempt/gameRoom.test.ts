import {
  applyMove,
  canResume,
  createInitialState,
  DIRECTIONS,
  type Game2048State,
  repairForResume,
} from '@/games/2048/engine';
import { replayRules } from '@/games/2048/replay';
import { replayScore } from '@/games/seeded/replayRun';

import { type BoardState, createGameRoom, type RoomGame } from './gameRoom';
import { leaveAll, SECOND, world } from './testWorld';

type Board = { readonly score: number; readonly best: number; readonly seed: number; readonly tick: number };

/** Each move scores a point, the fifth ends the round. */
const turns: RoomGame<Board> = {
  slug: '2048',
  engine: 1,
  practiceKey: '2048',
  createInitialState: (best, seed = -1) => ({ score: 0, best, seed, tick: 0 }),
  canResume: (state): state is Board => typeof state === 'object' && state !== null && 'seed' in state,
  overReason: ({ score }) => (score >= 5 ? 'no-moves' : null),
  wireReason: (reason) => reason.replace('-', '_'),
  level: () => 3,
};
const move = (board: Board): Board => ({ ...board, score: board.score + 1 });
const ticking: RoomGame<Board> = {
  ...turns,
  ticks: { advance: (board, ticks) => ({ state: { ...board, tick: board.tick + ticks } }) },
};

const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);

function enter<S extends BoardState>(
  { launch }: ReturnType<typeof world>,
  game: RoomGame<S>,
  groupId: string | null = 'g1',
) {
  const replayGame = { game: game.slug, engine: game.engine, ticked: Boolean(game.ticks) };
  const app = launch({ groupId, practiceKey: game.practiceKey, replayGame });
  const cues: string[] = [];
  const room = createGameRoom(game, app.attempt, {
    now: () => Date.now(),
    after(ms, run) {
      const timer = setTimeout(run, ms);
      return () => clearTimeout(timer);
    },
    frame(run) {
      const timer = setTimeout(() => run(Date.now()), 20);
      return () => clearTimeout(timer);
    },
    cue: (name) => void cues.push(name),
    haptic: () => undefined,
    owner: 'ada',
  });
  room.open();
  room.setFocus(true);
  return { ...app, room, cues };
}

beforeEach(() => jest.useFakeTimers({ now: 1_700_000_000_000 }));
afterEach(() => {
  leaveAll();
  jest.useRealTimers();
});

test('a tournament round: dealt from its seed, opened by the count, logged, ended and sent', async () => {
  const there = world();
  const { room, attempt, cues } = enter(there, turns);
  await pass(0);
  expect(room.view()).toMatchObject({ state: { seed: 7 }, count: 3, isPlaying: false });
  await pass(2 * SECOND);
  room.setFocus(false);
  await pass(5 * SECOND);
  room.setFocus(true);
  expect(room.isPlaying()).toBe(false);
  await pass(SECOND);
  expect([room.isPlaying(), cues]).toEqual([true, ['countdownTick', 'countdownTick', 'countdownGo', 'countdownGo']]);

  for (let i = 0; i < 5; i += 1) room.play(move(room.live()), 'move', i);
  expect(room.view()).toMatchObject({ endReason: 'no-moves', isPlaying: false, state: { score: 5 } });
  room.timeUp();
  expect(room.view().endReason).toBe('no-moves');
  await room.submit();
  expect(there.calls.at(-1)?.body).toMatchObject({
    score: 5,
    maxLevel: 3,
    endReason: 'no_moves',
    replay: { seed: 7, events: { length: 5 } },
  });
  expect([attempt.view().status, cues.at(-1)]).toEqual(['submitted', 'personalBest']);
});

test('a run that was cut off goes on with the board that its log gives', async () => {
  const there = world();
  const first = enter(there, ticking);
  await pass(3 * SECOND);
  await pass(SECOND);
  first.room.play(move(first.room.live()), 'move', 1);
  await pass(500);
  first.room.setForeground(false);
  const { tick } = first.room.live();
  expect(tick).toBeGreaterThan(100);
  await pass(5 * SECOND);
  expect(first.room.live().tick).toBe(tick);
  first.room.close();

  const { room, attempt } = enter(there, ticking);
  await pass(0);
  expect(room.live()).toMatchObject({ score: 1, tick, seed: 7 });
  expect(attempt.replay?.toJSON()).toMatchObject({ endTick: tick, events: [[expect.any(Number), 'move', 1]] });
});

test('nothing moves while help covers the board, and a stall is not caught up', async () => {
  const { room } = enter(world(), ticking);
  await pass(3 * SECOND);
  await pass(200);
  room.connect({ isHelpOpen: true });
  const { tick } = room.live();
  await pass(SECOND);
  expect(room.live().tick).toBe(tick);
  const frames: number[] = [];
  room.connect({ beforeTicks: (ticks) => void frames.push(ticks), tickMs: () => 1 });
  await pass(60);
  expect(frames.slice(1)).toEqual([8, 8]);
});

test('play again deals anew with an empty log, also under the same attempt id', async () => {
  const there = world();
  const { room, attempt } = enter(there, turns);
  await pass(3 * SECOND);
  room.play(move(room.live()), 'move', 1);
  room.timeUp();
  room.restart();
  room.restart();
  await pass(0);
  expect(there.count('startAttempt')).toBe(2);
  expect(room.view()).toMatchObject({ state: { score: 0, seed: 7 }, endReason: null, count: 3, round: 1 });
  expect(attempt.view().attemptId).toBe('a1');
  expect(attempt.replay?.toJSON()?.events).toEqual([]);
});

test('a board that comes back is checked: one that is over ends at once, a broken one is dealt anew', async () => {
  const there = world();
  const first = enter(there, turns);
  await pass(4 * SECOND);
  first.room.play(move(first.room.live()), 'move', 1);
  first.room.close();
  await pass(0);
  const { room } = enter(there, { ...turns, overReason: () => 'no-moves' });
  await pass(0);
  expect(room.view()).toMatchObject({ endReason: 'no-moves', state: { score: 1 } });
  room.close();

  const broken = enter(there, { ...turns, canResume: (state): state is Board => state === null });
  await pass(0);
  expect(broken.room.view()).toMatchObject({ endReason: null, state: { score: 0, seed: 7 } });
  expect(broken.attempt.replay?.toJSON()?.events).toEqual([]);
});

test('practice: a round that was left waits, a lost one is over', async () => {
  const there = world();
  const practise = () => {
    const entered = enter(there, turns, null);
    entered.attempt.armClock();
    return entered;
  };
  const left = practise();
  await pass(3 * SECOND);
  left.room.play(move(left.room.live()), 'move');
  left.room.close();
  const { room } = practise();
  expect(room.live().score).toBe(1);
  await pass(285 * SECOND);
  for (let i = 0; i < 4; i += 1) room.play(move(room.live()), 'move');
  expect(room.view().endReason).toBe('no-moves');
  room.close();

  const next = practise();
  expect(next.room.live().score).toBe(0);
  expect(next.attempt.view().attemptDeadline?.getTime()).toBe(Date.now() + 300 * SECOND);
});

const game2048: RoomGame<Game2048State> = {
  slug: '2048',
  engine: 1,
  practiceKey: '2048',
  createInitialState,
  canResume,
  repair: repairForResume,
  overReason: ({ isOver }) => (isOver ? 'no-moves' : null),
  level: ({ maxLevel }) => maxLevel + 1,
};

type Seat = ReturnType<typeof enter<Game2048State>>;

test.each<[string, (seat: Seat, there: ReturnType<typeof world>) => Seat | Promise<Seat>]>([
  ['a killed app', (_, there) => enter(there, game2048)],
  [
    'a service out of reach',
    (seat, there) => {
      seat.room.close();
      there.settings.online = false;
      return enter(there, game2048);
    },
  ],
  [
    'a look at the help',
    async (seat) => {
      seat.room.connect({ isHelpOpen: true });
      await pass(5 * SECOND);
      seat.room.connect({});
      return seat;
    },
  ],
  [
    'a new start under the same attempt id',
    (seat) => {
      seat.room.restart();
      return seat;
    },
  ],
])('after %s the log of a 2048 run still gives its score', async (_, interrupt) => {
  const there = world();
  const swipe = ({ room }: Seat, moves: number) => {
    for (let i = 0; i < moves; i += 1) {
      const direction = i % 4;
      const result = applyMove(room.live(), DIRECTIONS[direction] ?? 'up');
      if (result.moved) room.play(result.state, 'move', direction);
    }
  };
  const first = enter(there, game2048);
  await pass(5 * SECOND);
  swipe(first, 40);
  await pass(5 * SECOND);
  const seat = await interrupt(first, there);
  await pass(5 * SECOND);
  there.settings.online = true;
  swipe(seat, 60);
  seat.room.timeUp();
  await seat.room.submit();
  const { score, replay } = there.submitted();
  expect(score).toBeGreaterThan(100);
  expect([replayScore(replay, replayRules), replay.truncated]).toEqual([score, undefined]);
});
