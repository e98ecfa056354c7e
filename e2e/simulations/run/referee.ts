import type { Attempt } from '../../../service/areas/play/attempts';
import type { RunService } from './service';

/** What a kill may cost: the phone saves every three seconds, and then needs its disk. */
const SAVED_MS = 3300;
/**
 * A ticking game gives its board to the saver this often, and not when play is interrupted. After that it stands still
 * for a moment.
 */
const TICKS_OWED_MS = 1700;
/** How long a player is taken to have played between two looks at the board. */
const LOOK_MS = 150;
/** An answer tells the time to a second. */
const LATE_MS = 2000;

type Run = {
  /** The open board with which the run goes on. Another device may still show an older one. */
  holder: object | null;
  /** What the player has on the board, and had lately. `at` stands still while the phone sleeps. */
  recent: { readonly at: number; readonly playedMs: number; readonly score: number }[];
  /** What has to count at the end. */
  floor: number;
  /** The best that the board ever showed. */
  top: number;
};

/** Compares what a player has seen with what the service has recorded. */
export function createReferee(service: RunService, now: () => number) {
  const runs = new Map<string, Run>();
  let fault: Error | null = null;
  let asked = 0;
  let askedBefore = 0;

  const runOf = (attemptId: string): Run => {
    const run = runs.get(attemptId) ?? { holder: null, recent: [], floor: 0, top: 0 };
    runs.set(attemptId, run);
    return run;
  };
  const attempts = (): readonly Attempt[] => service.member.attempts;

  /** The app goes on after an exception in its listeners, so the first fault is thrown again at the next check. */
  function fail(why: string): never {
    fault ??= new Error(why);
    throw fault;
  }

  return {
    /** The player has pressed a button that begins an attempt. */
    asks(): void {
      askedBefore = asked;
      asked = attempts().length + 1;
    },
    /** The button did nothing. */
    asksInVain: () => void (asked = askedBefore),
    check(): void {
      if (fault) throw fault;
      if (attempts().length > asked) fail(`Attempt ${attempts().length} has started unasked.`);
    },
    /** The board shows this score. */
    sees(attemptId: string, score: number, holder: object, at: number): void {
      const run = runOf(attemptId);
      run.top = Math.max(run.top, score);
      if (run.holder !== holder) return;
      const last = run.recent.at(-1);
      const playedMs = last ? last.playedMs + Math.min(LOOK_MS, at - last.at) : 0;
      run.recent = [...run.recent.slice(-400), { at, playedMs, score }];
      run.floor = score;
    },
    /** A move was made on a phone that can't know of `untoldMs` of the time that has passed. */
    moves(attemptId: string, untoldMs: number): void {
      const attempt = attempts().find(({ id }) => id === attemptId);
      const late = attempt ? now() - untoldMs - service.deadlineOf(attempt) : 0;
      if (late > LATE_MS) fail(`A move was made ${Math.round(late / 1000)} s after the deadline.`);
    },
    /** The app is gone, and with it what it had not saved yet. */
    killed(attemptId: string, killedAt: number, slowDiskMs: number): void {
      const run = runOf(attemptId);
      const played = (run.recent.at(-1)?.playedMs ?? 0) - TICKS_OWED_MS;
      const saved = killedAt - SAVED_MS - TICKS_OWED_MS - slowDiskMs;
      const first = run.recent.findLastIndex(({ at, playedMs }) => at <= saved && playedMs <= played);
      run.floor = Math.min(run.floor, ...run.recent.slice(Math.max(0, first)).map(({ score }) => score));
      run.recent = [];
    },
    /** A board has been set up, new or as it was. Another device goes on from what the service has. */
    opens(attemptId: string, score: number, holder: object, isOtherDevice: boolean): void {
      const run = runOf(attemptId);
      if (score < run.floor && !isOtherDevice) fail(`The run came back with ${score} points, and had ${run.floor}.`);
      run.holder = holder;
      // The same device may not have stored all of it yet.
      if (isOtherDevice) run.recent = [];
      run.floor = score;
    },
    checkResults(): void {
      if (fault) throw fault;
      for (const { id, number, result } of attempts()) {
        const { floor, top } = runOf(id);
        if (!result) {
          if (floor > 0) fail(`Attempt ${number} had ${floor} points, and none were recorded.`);
        } else if ('refusal' in result) fail(`Attempt ${number} was refused: ${result.refusal}`);
        else if (result.score < floor)
          fail(`Attempt ${number} had ${floor} points, and ${result.score} were recorded.`);
        else if (result.score > top)
          fail(`Attempt ${number} never had more than ${top} points, and got ${result.score}.`);
      }
    },
  };
}
