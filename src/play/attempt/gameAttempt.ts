import { messageOf } from '@/core/api/messageOf';

import type { AttemptApi, AttemptStartData } from './AttemptApi';
import { practiceSecondsFor, RETURN_MS, START_MS } from './attemptClock';
import { holdAttempt, type Player, releaseAttempt } from './attemptsInPlay';
import { deliverScore } from './deliverScore';
import { type GameSnapshot, isFromElsewhere, pickResumeSnapshot } from './gameSnapshot';
import type { AttemptMirror, GameSync, QueuedSubmit } from './gameSync';
import { createPerfSampler } from './perfSampler';
import type { ReplayLog } from './replayLog';
import { ReplayRecorder } from './replayRecorder';
import { type ClockFace, createRunClock, STOPPED_CLOCK } from './runClock';
import { createStateSaver } from './stateSaver';
import type { Cancel, Timing } from './timing';

/**
 * idle → starting → ready → submitting → submitted, and back to starting with the next attempt.
 * A start that fails leads to error, from where it is tried again. Practice goes from idle to ready and
 * from ready to submitted.
 */
type AttemptStatus = 'idle' | 'starting' | 'ready' | 'submitting' | 'submitted' | 'error';

export type AttemptOptions = {
  /** Without a group this is a practice round, which makes no requests. */
  readonly groupId?: string | null | undefined;
  readonly competitionEndsAt?: Date | string | number | null | undefined;
  /** The key under which a practice round's deadline is remembered and its length is looked up. */
  readonly practiceKey?: string | undefined;
  readonly practiceDurationSeconds?: number;
  readonly preRollSeconds?: number;
  readonly replayGame?: { readonly game: string; readonly engine: number; readonly ticked: boolean };
};

export type AttemptView = ClockFace & {
  readonly status: AttemptStatus;
  readonly attemptId: string | null;
  readonly attemptNumber: number | null;
  readonly boardSeed: number | null;
  /** Counts the successful starts. Each needs a board to be set up, even when the attempt id is the same as before. */
  readonly deal: number;
  readonly competitionEndsAt: Date | null;
  readonly isPractice: boolean;
  readonly error: string | null;
  readonly finalScore: number | null;
  readonly bestScore: number | null;
  /** False while the final score is being written to the disk, where it survives a killed app. */
  readonly isScoreKept: boolean;
  readonly resumed: boolean;
  readonly resumedState: GameSnapshot | null;
  /** The final score is queued on this phone and will be sent later. */
  readonly pendingSync: boolean;
  /** Why the final score will not count: the service's message, or that the run went on on another device. */
  readonly refusal: string | null;
  /** The attempt was ended on another device. */
  readonly isOverElsewhere: boolean;
};

export type AttemptPorts = Timing & {
  readonly api: typeof AttemptApi;
  readonly store: GameSync;
  readonly sync: { flushScoreSync(): Promise<void>; kickScoreSync(): void };
  token(): string | null;
  /** The current session epoch. Replies that arrive in a later session are dropped. */
  epoch(): number;
  isOnline(): boolean;
  integrityProblem(): Promise<string | null>;
  /** When the rate limit on saves ends; 0 when there is none. */
  blockedUntil(): number;
  /** The signed-in user, whose practice deadlines are kept apart from other users'. */
  readonly owner: string;
};

export type GameAttempt = ReturnType<typeof createGameAttempt>;

const TIMES = {
  startWatchMs: 15_000,
  queueWaitMs: 5000,
  queueStepMs: 400,
  writeMs: 1500,
} as const;

const TEXTS = {
  slow: 'This is taking longer than usual. Check your connection, then tap Retry.',
  notReady: 'Cannot submit — attempt is not ready.',
  movedOn: 'You went on with this game on another device. Tap Retry to go on from there.',
  endedThere: 'This game has ended on your other device. Go back to the lobby to see your score.',
  leftToOther: 'You went on with this game on another device, so the score there counts.',
  unsent: 'Your last score is still being sent. Try again in a moment.',
  mount: { signedOut: 'You need to sign in to play.', failed: "Couldn't start your attempt." },
  restart: { signedOut: 'Cannot restart — you need to sign in.', failed: "Couldn't start a new attempt." },
} as const;

/** Deadlines of unfinished practice rounds, by user and practice key. Kept in memory only. */
const practiceDeadlines = new Map<string, number>();

/** One tournament attempt from its start to the delivered score, or one practice round. */
export function createGameAttempt(options: AttemptOptions, ports: AttemptPorts) {
  const { groupId, practiceKey, replayGame, preRollSeconds = 3 } = options;
  const { api, store, now, after } = ports;
  const practiceClock = groupId || !practiceKey ? null : `${ports.owner}:${practiceKey}`;
  const practiceMs = (options.practiceDurationSeconds ?? practiceSecondsFor(practiceKey)) * 1000;
  const replay =
    groupId && replayGame ? new ReplayRecorder(replayGame.game, replayGame.engine, replayGame.ticked) : null;
  const epoch = ports.epoch();
  /** The session's token, or null after the user has changed: this game belongs to the previous user. */
  const token = () => (epoch === ports.epoch() ? ports.token() : null);
  const sampler = createPerfSampler(ports);
  // Not `createListeners`, which swallows exceptions: a game that fails to set up its board must show the error card.
  const listeners = new Set<() => void>();
  /** Holds the attempt id that saves and the score are sent to; null during a restart. */
  const player: Player = { attemptId: null };

  let view: AttemptView = {
    ...STOPPED_CLOCK,
    status: 'idle',
    attemptId: null,
    attemptNumber: null,
    boardSeed: null,
    deal: 0,
    competitionEndsAt: toDate(options.competitionEndsAt),
    isPractice: !groupId,
    error: null,
    finalScore: null,
    bestScore: null,
    isScoreKept: true,
    resumed: false,
    resumedState: null,
    pendingSync: false,
    refusal: null,
    isOverElsewhere: false,
  };
  let isOpen = false;

  let startKind: 'mount' | 'restart' = 'mount';
  let startCount = 0;
  let replacedId: string | null = null;
  let startWatch: Cancel | undefined;
  let askedAt = 0;

  let topScore = 0;
  const saver = createStateSaver(groupId ?? '', player, { ...ports, token, onRefused: followOtherDevice });

  const clock = createRunClock({
    ...ports,
    preRollMs: Math.max(0, Math.round(preRollSeconds * 1000)),
    pause: (attemptId) => api.pauseAttempt(groupId ?? '', attemptId, token() ?? ''),
    resume: (attemptId) => api.resumeAttempt(groupId ?? '', attemptId, token() ?? ''),
    isCurrent: (attemptId) => isOpen && player.attemptId === attemptId,
    keep(deadlineMs) {
      if (groupId && player.attemptId) void store.patchMirror(groupId, player.attemptId, { deadlineMs });
      else if (practiceClock) practiceDeadlines.set(practiceClock, deadlineMs);
    },
    show: change,
  });

  function change(next: Partial<AttemptView>): void {
    view = { ...view, ...next };
    const isPlayed = isOpen && view.status === 'ready';
    sampler.run(isPlayed && !view.isPractice);
    clock.run(isPlayed);
    for (const listener of listeners) listener();
  }

  function open(): void {
    isOpen = true;
    holdAttempt(player);
    if (groupId) {
      void start('mount');
      return;
    }
    const remembered = practiceDeadlines.get(practiceClock ?? '') ?? 0;
    if (remembered > now()) clock.schedule(remembered);
    else clock.schedule(now() + practiceMs, { practiceMs });
    change({ status: 'ready', deal: view.deal + 1 });
  }

  function close(): void {
    isOpen = false;
    startWatch?.();
    clock.stop();
    saver.flush();
    sampler.run(false);
    if (view.status !== 'submitting') releaseAttempt(player);
  }

  async function start(kind: typeof startKind): Promise<void> {
    startKind = kind;
    const begunWith = token();
    if (!groupId || !begunWith) return change({ status: 'error', error: TEXTS[kind].signedOut });

    askedAt = now();
    startCount += 1;
    const mine = startCount;
    const isLive = () => isOpen && mine === startCount && epoch === ports.epoch();
    startWatch?.();
    startWatch = after(TIMES.startWatchMs, () => change({ status: 'error', error: TEXTS.slow }));
    const fail = (error: string) => {
      startWatch?.();
      change({ status: 'error', error });
    };

    change({ status: 'starting', error: null });
    await queuedScoreSent(groupId, isLive);
    const problem = await ports.integrityProblem();
    // Read the queue before the request: score sync may deliver an entry while the start reply is in flight.
    const finished = (await store.peekQueue())
      // A run that went on on another device may go on here again, but no new board may replace it.
      .filter(({ heldUntilMs }) => !heldUntilMs || kind === 'restart')
      .map(({ attemptId }) => attemptId);
    if (!isLive()) return;
    if (problem) return fail(problem);

    let data: AttemptStartData;
    try {
      ({ data } = await api.startAttempt(groupId, begunWith, replayGame?.engine));
    } catch (failure) {
      const mirror = kind === 'mount' ? await store.getMirror(groupId) : null;
      if (!isLive()) return;
      if (!mirror || mirror.deadlineMs <= now()) return fail(messageOf(failure) ?? TEXTS[kind].failed);
      return finished.includes(mirror.attemptId) ? fail(TEXTS.unsent) : resumeFromMirror(mirror);
    }
    const mirror = kind === 'mount' ? await store.getMirror(groupId) : null;
    if (!isLive()) return;
    // This attempt's final score is still queued, so nothing that is played in it now would count.
    if (finished.includes(data.attempt_id)) return fail(TEXTS.unsent);
    takeStart(groupId, data, mirror);
  }

  /** Waits a few seconds for the group's queued score to be sent: until then the service would resume that attempt. */
  async function queuedScoreSent(group: string, isLive: () => boolean): Promise<void> {
    const until = now() + TIMES.queueWaitMs;
    const isWaiting = (entry: QueuedSubmit) => entry.groupId === group && !entry.heldUntilMs;
    while (isLive() && now() < until && (await store.peekQueue()).some(isWaiting)) {
      void ports.sync.flushScoreSync();
      await new Promise<void>((resolve) => after(TIMES.queueStepMs, resolve));
    }
  }

  function takeStart(group: string, data: AttemptStartData, mirror: AttemptMirror | null): void {
    const attemptId = data.attempt_id;
    // When "play next attempt" returns the attempt that it should replace, deal a fresh board and don't resume.
    const resumed = data.resumed && attemptId !== replacedId;
    const version = data.game_state_version ?? 0;
    const isOwn = mirror?.attemptId === attemptId && !(data.game_state && isFromElsewhere(version, mirror.version));
    const own = resumed && isOwn ? mirror : null;
    const resumedState = resumed
      ? pickResumeSnapshot({ resumed, attemptId, serverState: data.game_state, local: own })
      : null;
    const deadlineMs = Date.parse(data.deadline_at);
    const started = {
      attemptId,
      attemptNumber: data.attempt_number,
      boardSeed: typeof data.board_seed === 'number' ? data.board_seed : null,
    };
    saver.begin(version);
    replacedId = null;
    restoreLog(resumedState, own?.replay);
    void store.putMirror({
      ...started,
      groupId: group,
      deadlineMs,
      startedMs: own?.startedMs ?? now(),
      version,
      snapshot: resumedState,
      score: own?.score ?? 0,
      replay: own?.replay ?? null,
      closesMs: view.competitionEndsAt?.getTime(),
    });
    begin(
      { ...started, resumed, resumedState },
      own?.score ?? 0,
      deadlineMs,
      data.resumed ? 0 : data.attempt_duration_seconds,
    );
  }

  /** Resumes the attempt from the phone's own copy when the start request has failed. */
  function resumeFromMirror(mirror: AttemptMirror): void {
    const { attemptId, attemptNumber, boardSeed, snapshot, score, deadlineMs } = mirror;
    saver.begin(mirror.version);
    restoreLog(snapshot, mirror.replay);
    begin({ attemptId, attemptNumber, boardSeed, resumed: true, resumedState: snapshot }, score, deadlineMs, 0);
  }

  function begin(
    started: Pick<AttemptView, 'attemptId' | 'attemptNumber' | 'boardSeed' | 'resumed' | 'resumedState'>,
    score: number,
    deadlineMs: number,
    playSeconds: number,
  ): void {
    startWatch?.();
    // From here on, a retry goes on with this run.
    startKind = 'mount';
    player.attemptId = started.attemptId;
    topScore = score;
    clock.schedule(deadlineMs, { playSeconds });
    change({ ...started, status: 'ready', error: null, deal: view.deal + 1 });
  }

  /** The service no longer takes this phone's board: the run went on, or was ended, on another device. */
  async function followOtherDevice(isNewer: boolean): Promise<void> {
    const { deal } = view;
    const isStillPlayed = await api
      .isStillPlayed(groupId ?? '', view.attemptNumber ?? 1, token() ?? '')
      .catch(() => null); // the next save asks again
    if (isStillPlayed === null || !isOpen || view.deal !== deal || view.status !== 'ready') return;
    if (!isStillPlayed) return change({ isOverElsewhere: true });
    if (!isNewer) return;
    saver.drop();
    change({ status: 'error', error: TEXTS.movedOn });
  }

  /** Starts again after an error. Where a run was on, it goes on: once that is over, a start would begin the next one. */
  async function retryStart(): Promise<void> {
    if (view.isPractice || startKind === 'restart') return restart();
    if (player.attemptId) {
      change({ status: 'starting', error: null });
      const problem = await api.isStillPlayed(groupId ?? '', view.attemptNumber ?? 1, token() ?? '').then(
        (isStillPlayed) => (isStillPlayed ? null : TEXTS.endedThere),
        (failure: unknown) => messageOf(failure) ?? TEXTS.mount.failed,
      );
      if (!isOpen) return;
      if (problem) return change({ status: 'error', error: problem });
    }
    await start('mount');
  }

  /** Restores the replay log of a resumed board. When it is missing, the next log is marked as truncated. */
  function restoreLog(board: GameSnapshot | null, log: ReplayLog | null | undefined): void {
    replay?.reset();
    if (board && !replay?.restore(log)) replay?.expectTruncated();
  }

  /** `score` is sent with the state save; `finalScore` is what counts if the clock runs out on this board. */
  function saveState(snapshot: GameSnapshot, score?: number, finalScore = score): void {
    const { attemptId } = player;
    if (!groupId || !attemptId || view.status !== 'ready') return;
    const known = Number.isFinite(score) ? score : undefined;
    topScore = Math.max(topScore, Math.floor(known ?? 0));
    saver.save(attemptId, { snapshot, score: known, finalScore, log: replay?.toJSON() });
    sampler.moved();
  }

  async function submit(score: number, maxLevel?: number, endReason?: string): Promise<void> {
    if (view.status === 'submitting' || view.status === 'submitted') return;
    if (view.isPractice) {
      return change({ status: 'submitted', finalScore: score, bestScore: Math.max(view.bestScore ?? 0, score) });
    }
    const { attemptId } = player;
    if (!groupId || !attemptId || !token()) return change({ status: 'error', error: TEXTS.notReady });
    saver.drop();

    const mirror = store.getMirrorSync(groupId);
    const finalScore = Math.floor(Number.isFinite(score) ? score : topScore);
    const final = {
      groupId,
      attemptId,
      attemptNumber: view.attemptNumber ?? 1,
      score: finalScore,
      maxLevel: Number.isFinite(maxLevel) ? maxLevel : undefined,
      endReason: endReason || (view.expired ? 'time_up' : 'completed'),
      clientPerf: sampler.summary(),
      replay: replay?.toJSON(),
      board: mirror && !saver.isConfirmed() && !view.isOverElsewhere ? mirror : undefined,
      closesMs: mirror?.closesMs,
    };
    change({ status: 'submitting', isScoreKept: false });
    // Queue the score before sending it, so that it survives a killed app or a lost reply.
    const queued = written(store.enqueueSubmit(final));
    void store.dropMirror(groupId, attemptId);
    await queued;
    change({ isScoreKept: true });
    const entry = (await store.peekQueue()).find((queued) => queued.attemptId === attemptId);
    const delivery = entry && ports.isOnline() ? await deliverScore(ports, entry, token) : null;
    if (epoch !== ports.epoch()) return releaseAttempt(player);

    const isSettled = delivery?.outcome === 'accepted' || delivery?.outcome === 'refused';
    if (entry && isSettled) await written(store.removeFromQueue(entry.id));
    player.attemptId = null;
    if (!isOpen) releaseAttempt(player);
    if (delivery?.outcome === 'accepted') {
      const { score: recorded, best_score: bestScore } = delivery.reply;
      return change({ status: 'submitted', finalScore: recorded, bestScore, pendingSync: false });
    }
    const isElsewhere = delivery?.outcome === 'elsewhere';
    if (entry && isElsewhere) await store.holdSubmit(entry.id);
    const isWaiting = !isSettled && !isElsewhere;
    change({
      status: 'submitted',
      finalScore,
      bestScore: Math.max(view.bestScore ?? 0, finalScore),
      pendingSync: isWaiting,
      refusal: isElsewhere ? TEXTS.leftToOther : delivery?.outcome === 'refused' ? delivery.message : null,
    });
    if (isWaiting) ports.sync.kickScoreSync();
  }

  /** Waits for a write to the disk, but not for a disk that hangs. */
  function written(write: Promise<void>): Promise<void> {
    return new Promise((resolve) => {
      const stop = after(TIMES.writeMs, resolve);
      void write.then(stop).then(resolve);
    });
  }

  async function restart(): Promise<void> {
    saver.drop();
    topScore = 0;
    replay?.reset();
    sampler.reset();
    clock.reset();
    replacedId ??= view.attemptId;
    player.attemptId = null;
    const cleared = {
      error: null,
      finalScore: null,
      pendingSync: false,
      refusal: null,
      isOverElsewhere: false,
      resumed: false,
      resumedState: null,
    };
    if (view.isPractice) {
      clock.schedule(now() + practiceMs, { practiceMs });
      return change({ ...cleared, status: 'ready' });
    }
    change(cleared);
    await start('restart');
  }

  return {
    replay,
    view: () => view,
    subscribe(listener: () => void): Cancel {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
    open,
    close,
    /** Writes a pending save now. Called when the app goes to the background, where it may be killed. */
    flushSave: saver.flush,
    saveState,
    submit,
    restart,
    retryStart,
    /** Forgets an ended practice round's deadline, so that the next round gets a full clock. */
    endRound(): void {
      if (practiceClock) practiceDeadlines.delete(practiceClock);
    },
    /** Until when opening the group's game again continues this attempt. After that it would begin the next one. */
    resumableUntil: () => (clock.deadline() ?? askedAt + START_MS) - RETURN_MS,
    armClock: clock.arm,
    setHelpOpen(isHelpOpen: boolean): void {
      if (!isHelpOpen) clock.closeHelp();
      else if (view.status === 'ready' && (view.isPractice || player.attemptId)) clock.openHelp(player.attemptId);
    },
  };
}

function toDate(value: AttemptOptions['competitionEndsAt']): Date | null {
  if (value === null || value === undefined || value === '') return null;
  const date = new Date(value);
  return Number.isNaN(date.getTime()) ? null : date;
}
