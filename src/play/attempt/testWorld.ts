/*
 * Simulates the scoring service and the disks of several devices in memory, so that a test can
 * play one attempt on two devices or restart an app. The service's board, version and scores
 * belong to one `world()`, and every `launch` in it talks to them through the same `api`. Each
 * launch builds a real store, score sync and attempt on the disk named by its device, and `enter`
 * puts a game room on top. To restart an app, call `kill` and then `launch` with the same device
 * name. Attempts are also listed outside the world, so `leaveAll` has to run after each test.
 */
import type { BoardState } from '@/games/seeded/gameRules';

import type { AttemptApi } from './AttemptApi';
import type { GameAttempt } from './attemptView';
import { type AttemptOptions, type AttemptPorts, createGameAttempt } from './gameAttempt';
import { createGameRoom } from './gameRoom';
import { createGameSync } from './gameSync';
import { createPracticeAttempt } from './practiceAttempt';
import type { ReplayLog } from './replayLog';
import type { RoomGame } from './roomTypes';
import { createScoreSync } from './scoreSync';
import { deviceTiming, type Timing } from './timing';

export const SECOND = 1000;
const GROUP = { groupId: 'g1', replayGame: { game: '2048', engine: 1, ticked: false } };
/**
 * The `never` type fits whatever reply type an API method declares, so the fakes can give only the
 * fields they need.
 */
const answer = <T>(data: T) => ({ data }) as never;
const mounted: GameAttempt[] = [];

/** For tests: a fake service and each device's fake disk, which survive a simulated app restart. */
export function world() {
  // Refused and failing calls are listed too; calls made offline are not.
  const calls: { readonly name: string; readonly at: number; readonly body: Record<string, unknown> }[] = [];
  // An attempt with an entry here is over: its boards are refused from then on.
  const scores = new Map<string, number>();
  // One board for all devices. The version grows by 1 with each accepted save and goes back to 0
  // with a new attempt.
  const state = { game_state: null as Record<string, unknown> | null, version: 0 };
  // Tests may change these during a run, except `startsIn`, which is read just once, for the
  // deadline below.
  const settings = {
    online: true,
    isTimeSure: true,
    attempt: 1,
    startsIn: 608 * SECOND,
    holdMs: 30 * SECOND,
    problem: null as string | null,
  };
  // What is put here under a method's name is thrown by each call of that method until the test
  // removes it.
  const failing: Partial<Record<keyof typeof AttemptApi, unknown>> = {};
  const baseDeadline = Date.now() + settings.startsIn;
  let started = 0;

  const call = (name: keyof typeof AttemptApi, body: Record<string, unknown>) => {
    if (!settings.online) throw { reason: 'offline' };
    calls.push({ name, at: Date.now(), body });
    if (failing[name]) throw failing[name];
  };
  const api: typeof AttemptApi = {
    async startAttempt(groupId) {
      call('startAttempt', { groupId });
      // The first start finds 0 against 1 and begins a1 with an empty board. A second device then
      // finds 1 against 1 and resumes. Once a test sets `attempt` to 2, the next start begins a2.
      const resumed = started === settings.attempt;
      if (!resumed) Object.assign(state, { game_state: null, version: 0 });
      started = settings.attempt;
      return answer({
        attempt_id: `a${started}`,
        attempt_number: started,
        board_seed: 7,
        attempt_duration_seconds: 300,
        resumed,
        deadline_at: new Date(baseDeadline).toISOString(),
        game_state: state.game_state,
        game_state_version: state.version,
      });
    },
    async submitScore(groupId, attemptId, score, token, maxLevel, extras) {
      // Checked before the score is recorded, because the check in `call` would come too late.
      if (!settings.online) throw { reason: 'offline' };
      // The first score of an attempt stands: after 400, a submit of 110 is answered with 400. It
      // is recorded before `call` can throw, so a failure set for `submitScore` acts like an
      // answer that got lost on the way back.
      scores.set(attemptId, scores.get(attemptId) ?? score);
      call('submitScore', { attemptId, score, token, maxLevel, ...extras });
      return answer({ score: scores.get(attemptId), best_score: Math.max(...scores.values()) });
    },
    async saveGameState(groupId, attemptId, game_state, token, expected, score) {
      call('saveGameState', { game_state, expected, score });
      // The version in this refusal can equal the one the device expected. The state saver takes
      // that as a sign that the attempt may be over, not that another device has a newer board.
      if (scores.has(attemptId)) throw { http_status: 409, outcome: 'refused', game_state_version: state.version };
      // A device that still expects 3 while the service is at 6 is refused and told 6.
      if (expected !== state.version) throw { http_status: 409, game_state_version: state.version };
      Object.assign(state, { game_state, version: state.version + 1 });
      return answer({ game_state_version: state.version });
    },
    async newestAttempt(groupId) {
      call('newestAttempt', { groupId });
      return { number: started, untilMs: scores.has(`a${started}`) ? 0 : baseDeadline };
    },
    // Pausing changes nothing in the service. Pause and resume give the same deadline, the first
    // one plus `holdMs`, however long the pause was.
    async pauseAttempt() {
      call('pauseAttempt', {});
      return {
        paused: true,
        hold_ms: settings.holdMs,
        deadline_at: new Date(baseDeadline + settings.holdMs).toISOString(),
      };
    },
    async resumeAttempt() {
      call('resumeAttempt', {});
      return { deadline_at: new Date(baseDeadline + settings.holdMs).toISOString() };
    },
  };

  const disks = new Map<string, unknown>();
  /** `writing` makes each write to the disk slow, or fails it. */
  const open = { isReadable: true, epoch: 0, userId: 'ada', writing: null as (() => Promise<void>) | null };
  /** Simulates an app start: memory is empty, while the disk and the service keep their contents. */
  function launch(options: AttemptOptions | Parameters<typeof createPracticeAttempt>[0] = GROUP, device = 'phone') {
    let isAlive = true;
    // A kill leaves the timers in place; each one checks on firing whether its app is still alive.
    const after: Timing['after'] = (ms, run) => deviceTiming.after(ms, () => isAlive && run());
    const store = createGameSync({
      async read() {
        if (!open.isReadable) throw new Error('locked');
        return disks.get(device);
      },
      async write(blob) {
        // Copied before the wait, so changes made to the blob during a slow write don't reach the
        // disk. As in real JSON, undefined fields vanish and NaN becomes null.
        const written = JSON.parse(JSON.stringify(blob));
        if (open.writing) await open.writing();
        // Checked after the wait: an app killed during a write leaves the earlier contents on the
        // disk.
        if (isAlive) disks.set(device, written);
      },
    });
    const shared = {
      ...deviceTiming,
      after,
      // Frames never come here; `enter` gives the room its own.
      frame: () => () => undefined,
      api,
      store,
      isOnline: () => settings.online,
      integrityProblem: async () => settings.problem,
    };
    const sync = createScoreSync({
      ...shared,
      isTimeSure: () => settings.isTimeSure,
      subscribeNetwork: () => () => undefined,
      subscribeForeground: () => () => undefined,
    });
    const ports: AttemptPorts = {
      ...shared,
      sync,
      token: () => (isAlive ? 'token' : null),
      epoch: () => open.epoch,
      blockedUntil: () => 0,
    };
    // Options without a `groupId` are a game itself, which is played as practice.
    const attempt =
      'groupId' in options
        ? createGameAttempt(options, ports)
        : createPracticeAttempt(options, { ...ports, owner: open.userId });
    mounted.push(attempt);
    /** Simulates a killed app: its timers stop, and it can no longer write to the disk or call the service. */
    const kill = () => {
      // Must come before `close`, so that nothing written while closing reaches the disk.
      isAlive = false;
      attempt.close();
    };
    return { store, sync, attempt, after, kill };
  }

  /** Starts the app and opens a game in it: for the group, or without one for practice. */
  function enter<S extends BoardState, R extends { readonly state: S }>(
    game: RoomGame<S, R>,
    { groupId = 'g1', frameMs = 20 }: { groupId?: string | null; frameMs?: number } = {},
  ) {
    const replayGame = { game: game.slug, engine: game.engine, ticked: game.advance !== undefined };
    const app = launch(groupId ? { groupId, replayGame } : game);
    const cues: string[] = [];
    const frames: number[] = [];
    const room = createGameRoom(game, app.attempt, {
      now: deviceTiming.now,
      after: app.after,
      // A timer stands in for the animation frame, so frames stop with the app. At 20 ms a frame
      // and 120 ticks a second, 2.4 ticks fall due per frame.
      frame: (run) => app.after(frameMs, () => run(Date.now())),
      cue: (name) => void cues.push(name),
      haptic: () => undefined,
      reportFrame: (ms) => void frames.push(ms),
    });
    room.open();
    room.setFocus(true);
    return { ...app, room, cues, frames };
  }
  const count = (name: string) => calls.filter((made) => made.name === name).length;
  const submitted = () => {
    const sent = calls.findLast(({ name }) => name === 'submitScore');
    if (!sent) throw new Error('no score was sent');
    return sent.body as { readonly score: number; readonly endReason: string; readonly replay: ReplayLog };
  };
  return { api, calls, failing, settings, launch, enter, open, count, submitted };
}

/** A move, as a game makes it: logged, and then saved. */
export function move({ replay, saveState }: GameAttempt, snapshot: Record<string, unknown>, score: number): void {
  replay?.op('move');
  saveState(snapshot, score);
}

/** Closes every attempt that a test has opened. */
export function leaveAll(): void {
  // `splice(0)` also empties the list, so the next test starts without these attempts. A killed
  // attempt is closed here a second time.
  for (const attempt of mounted.splice(0)) attempt.close();
}
