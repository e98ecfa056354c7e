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
/** With the slowest answers, a run that is over this soon can't be gone on with any more. */
const SLOW_MS = 60_000;
/** An answer tells the time to a second. */
const LATE_MS = 2000;

type Request = {
  readonly on: string;
  readonly path: string;
  /** The device may have saved another board since the last one that it knows of. */
  readonly isInDoubt: boolean;
  /** The player is on this device. */
  readonly isAttended: boolean;
};

type Opening = Pick<Request, 'on' | 'isInDoubt'> & {
  /** When the service answered the start. Null when the device has gone on from its own copy. */
  readonly startedAt: number | null;
};

type Run = {
  /** The device on which the run goes on, and the board that each device has opened last. */
  on: string;
  readonly boards: Record<string, object>;
  /** The newest board that the service has taken from the device on which the player was. */
  saved: { readonly on: string; readonly at: number; readonly score: number };
  /** The newest board that the service has taken from there since the run was opened there, and how many it has taken. */
  told: { readonly score: number; readonly count: number };
  /** What the service had from there when the device that the player has left saved a board on top. */
  reached: number;
  /** The last save of each device, with what the service was told by then. */
  readonly saves: Record<string, { readonly score: number; readonly told: number }>;
  /** The phone has surely stored when the run ends: it has saved a board since that was told or changed. */
  isEndStored: boolean;
  /** Where the score that counts came from, and when. */
  end: { readonly on: string; readonly at: number } | null;
  /** What the player has on the board, and had lately. `at` stands still while the phone sleeps. */
  recent: { readonly at: number; readonly playedMs: number; readonly score: number }[];
  /** What has to count at the end. */
  floor: number;
  /** The best that the board ever showed. */
  top: number;
};

const NOTHING = { score: 0, count: 0 } as const;

const newRun = (): Run => ({
  on: '',
  boards: {},
  saved: { on: '', at: 0, score: 0 },
  told: NOTHING,
  reached: Infinity,
  saves: {},
  isEndStored: false,
  end: null,
  recent: [],
  floor: 0,
  top: 0,
});

/**
 * Compares what a player has seen with what the service has recorded. The run goes on where the player has opened it last.
 * What a device can't know of the other one is not owed:
 * - that the run has gone on there, when it opens a board without the service, or with an answer from before;
 * - what had not reached the service from there when it asked whether it may send the final score;
 * - whose a single newer board is, when a save of its own has had no answer;
 * - that the player goes on without the service on the other one, while its own start is still on its way;
 * - that the run has ended there since it asked for the group, so that its request begins the next attempt;
 * - when a run ends that the service gives no end for, if the app was killed before it could store that.
 */
export function createReferee(service: RunService, now: () => number, scoreOf: (board: unknown) => number) {
  const runs = new Map<string, Run>();
  let fault: Error | null = null;
  /** The newest attempt that the player has asked for. */
  let asked = 0;
  /** When each device last asked for the group. */
  const looked = new Map<string, number>();

  const runOf = (attemptId: string): Run => {
    const run = runs.get(attemptId) ?? newRun();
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
    /** The player has pressed a button that leads into this attempt. */
    asks: (attemptNumber: number) => void (asked = Math.max(asked, attemptNumber)),
    check(): void {
      if (fault) throw fault;
      if (attempts().length > asked) fail(`Attempt ${attempts().length} has started unasked.`);
    },
    /** The service has taken or refused a request of a device. */
    asked({ on, path, isInDoubt, isAttended }: Request, body: unknown, isTaken: boolean): void {
      const attempt = attempts().find(({ id }) => path.includes(id));
      if (!attempt) {
        const before = runs.get(attempts().at(-2)?.id ?? '');
        const end = before?.end;
        const isUntold = service.isSparse && !before?.isEndStored;
        if (!path.endsWith('/start')) looked.set(on, now());
        else if (isUntold || (end && end.on !== on && end.at > (looked.get(on) ?? 0)))
          asked = Math.max(asked, attempts().length);
        return;
      }
      const run = runOf(attempt.id);
      if (path.endsWith('/resume')) run.isEndStored = false;
      const sent = (body as { readonly score: number }).score;
      const told = isInDoubt && run.told.count < 2 ? 0 : run.told.score;
      if (path.endsWith('/state')) {
        const score = scoreOf(body);
        if (isTaken) run.isEndStored = true;
        if (isTaken && isAttended && on !== run.on) {
          run.floor = Math.min(run.floor, told);
          if (run.saved.on !== on && score < run.floor) fail(`${score} points took the place of ${run.floor}.`);
          run.recent = [{ at: 0, playedMs: 0, score }];
          run.told = NOTHING;
        }
        if (isTaken && !isAttended && on !== run.on) run.reached = told;
        if (isTaken && isAttended) run.on = on;
        if (isTaken && on === run.on) run.saved = { on, at: now(), score };
        if (isTaken && on === run.on) run.told = { score, count: run.told.count + 1 };
        // Before the run was opened on another device, nothing could be told from there.
        run.saves[on] = { score: sent, told: on === run.on ? 0 : told };
      }
      if (path.endsWith('/submit') && !run.end) {
        run.end = { on, at: now() };
        // A final score is sent once its save has been answered.
        const save = run.saves[on];
        if (on !== run.on) run.floor = Math.min(run.floor, save?.score === sent ? save.told : told);
      }
    },
    /** Why there is no board, as the player is told. With a second device, most reasons may be true. */
    reads(error: string): void {
      if (looked.size > 1) return;
      const newest = attempts().at(-1);
      const leftMs = newest && !newest.result ? service.deadlineOf(newest) - now() : 0;
      if (error.includes('has ended') && leftMs > SLOW_MS) fail(`An attempt has ended that goes on for ${leftMs} ms.`);
      if (error.includes('another device')) fail('There is no other device.');
    },
    /** The board shows this score. */
    sees(attemptId: string, score: number, board: object, at: number): void {
      const run = runOf(attemptId);
      run.top = Math.max(run.top, score);
      if (run.boards[run.on] !== board || (run.end && run.end.on !== run.on)) return;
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
    killed(on: string, killedAt: number, slowDiskMs: number): void {
      for (const run of runs.values()) {
        if (run.on !== on) continue;
        const played = (run.recent.at(-1)?.playedMs ?? 0) - TICKS_OWED_MS;
        const saved = killedAt - SAVED_MS - TICKS_OWED_MS - slowDiskMs;
        const first = run.recent.findLastIndex(({ at, playedMs }) => at <= saved && playedMs <= played);
        run.floor = Math.min(run.floor, ...run.recent.slice(Math.max(0, first)).map(({ score }) => score));
        run.recent = [];
      }
    },
    /**
     * A board has been set up, new or as it was. Another device goes on from what the service has, or had when it last
     * answered a start, or from its own when that is newer.
     */
    opens(attemptId: string, score: number, board: object, { on, startedAt, isInDoubt }: Opening): void {
      const run = runOf(attemptId);
      run.boards[on] = board;
      const isOutdated = run.saved.on !== on && run.saved.at > (startedAt ?? 0);
      if (isOutdated || (run.end && run.end.on !== on)) return;
      const isKnown = run.saved.on !== on && !(isInDoubt && run.told.count < 2);
      const owed =
        on === run.on
          ? Math.min(run.floor, startedAt === null ? Infinity : run.reached)
          : Math.min(run.floor, isKnown ? run.saved.score : 0);
      if (startedAt !== null) run.reached = Infinity;
      if (score < owed) fail(`The run came back with ${score} points, and had ${owed}.`);
      // The same device may not have stored all of it yet.
      if (on !== run.on) Object.assign(run, { on, recent: [], told: NOTHING });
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
