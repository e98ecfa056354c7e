import type { AttemptApi } from './AttemptApi';
import { holdAttempt, type Player, releaseAttempt } from './attemptsInPlay';
import { createAttemptView, type GameAttempt } from './attemptView';
import type { GameSnapshot } from './gameSnapshot';
import type { GameSync } from './gameSync';
import { createPerfSampler } from './perfSampler';
import { ReplayRecorder } from './replayRecorder';
import { createRunClock } from './runClock';
import { type StartedRun, startRun } from './startRun';
import { createStateSaver } from './stateSaver';
import { submitRun } from './submitRun';
import type { Cancel, Timing } from './timing';

export type AttemptOptions = {
  readonly groupId: string;
  readonly competitionEndsAt?: Date | string | number | null | undefined;
  /** The attempt that the player has asked for, when the launch says so. */
  readonly attemptNumber?: number | null | undefined;
  readonly preRollSeconds?: number;
  readonly replayGame?: { readonly game: string; readonly engine: number; readonly ticked: boolean };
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
};

const START_WATCH_MS = 15_000;

const TEXTS = {
  slow: 'This is taking longer than usual. Check your connection, then tap Retry.',
  notReady: 'Cannot submit — attempt is not ready.',
  movedOn: 'You went on with this game on another device. Tap Retry to go on from there.',
} as const;

/** A group's tournament attempt from its start to the delivered score, and then the next one. */
export function createGameAttempt(options: AttemptOptions, ports: AttemptPorts): GameAttempt {
  const { groupId, replayGame, preRollSeconds = 3 } = options;
  const { api, store, after } = ports;
  const replay = replayGame ? new ReplayRecorder(replayGame.game, replayGame.engine, replayGame.ticked) : null;
  const epoch = ports.epoch();
  /** The session's token, or null after the user has changed: this game belongs to the previous user. */
  const token = () => (epoch === ports.epoch() ? ports.token() : null);
  const sampler = createPerfSampler(ports);
  /** Holds the attempt id that saves and the score are sent to; null between two attempts. */
  const player: Player = { groupId, attemptId: null };
  let isOpen = false;

  /** Belongs to the newest start, until that is given up. */
  let startWatch: Cancel | undefined;
  /** A new record takes its place once a run has begun, and then no other answer to a start counts any more. */
  let asked = { attemptNumber: options.attemptNumber ?? null, isNext: false };

  const { view, change, subscribe } = createAttemptView(
    { isPractice: false, competitionEndsAt: toDate(options.competitionEndsAt) },
    ({ status }) => {
      const isPlayed = isOpen && status === 'ready';
      sampler.run(isPlayed);
      clock.run(isPlayed);
    },
  );
  const fail = (error: string) => change({ status: 'error', error });
  const saver = createStateSaver(player, { ...ports, token, onRefused: followOtherDevice });
  const clock = createRunClock({
    ...ports,
    preRollMs: Math.max(0, Math.round(preRollSeconds * 1000)),
    service: {
      pause: (attemptId) => api.pauseAttempt(groupId, attemptId, token() ?? ''),
      resume: (attemptId) => api.resumeAttempt(groupId, attemptId, token() ?? ''),
      isCurrent: (attemptId) => isOpen && player.attemptId === attemptId,
    },
    keep(deadlineMs) {
      if (player.attemptId) void store.patchMirror(groupId, player.attemptId, { deadlineMs });
    },
    show: change,
  });

  async function start(): Promise<void> {
    const wanted = asked;
    startWatch?.();
    const watch = after(START_WATCH_MS, () => fail(TEXTS.slow));
    startWatch = watch;
    // A slow start goes on, and its run counts also when the player has tapped Retry.
    const isWanted = () => isOpen && asked === wanted && epoch === ports.epoch();
    const isLive = () => isWanted() && startWatch === watch;
    holdAttempt(player);
    change({ status: 'starting', error: null });
    const closesMs = view().competitionEndsAt?.getTime();
    const run = await startRun(
      { ...asked, groupId, engine: replayGame?.engine, closesMs },
      { ...ports, token, isLive },
    );
    if (run === null || !isWanted()) return;
    if (typeof run !== 'string') return begin(run);
    if (!isLive()) return;
    startWatch();
    // What the phone has kept of an ended run counts now, however long the player stays with this error.
    releaseAttempt(player);
    ports.sync.kickScoreSync();
    fail(run);
  }

  function begin({ mirror, resumed, playSeconds }: StartedRun): void {
    const { attemptId, attemptNumber, boardSeed, snapshot } = mirror;
    startWatch?.();
    holdAttempt(player);
    saver.begin(mirror);
    replay?.reset();
    // When the log of a resumed board is missing, the next log is marked as truncated.
    if (snapshot && !replay?.restore(mirror.replay)) replay?.expectTruncated();
    void store.putMirror({ ...mirror, game: replayGame?.game });
    asked = { attemptNumber, isNext: false };
    player.attemptId = attemptId;
    clock.schedule(mirror.deadlineMs, { playSeconds });
    const started = { attemptId, attemptNumber, boardSeed, resumed, resumedState: snapshot };
    change({ ...started, status: 'ready', error: null, deal: view().deal + 1 });
  }

  /** The service no longer takes this phone's board: the run went on, or was ended, on another device. */
  async function followOtherDevice(isNewer: boolean): Promise<void> {
    const { deal, attemptNumber } = view();
    const newest = await api.newestAttempt(groupId, token() ?? '').catch(() => null);
    if (!isOpen || view().deal !== deal || view().status !== 'ready') return;
    if (newest && (newest.untilMs === 0 || newest.number !== attemptNumber)) return change({ isOverElsewhere: true });
    if (!isNewer) return;
    saver.drop();
    if (player.attemptId) void store.patchMirror(groupId, player.attemptId, { isOutdated: true, isSaving: false });
    fail(TEXTS.movedOn);
  }

  function saveState(snapshot: GameSnapshot, score?: number, finalScore = score): void {
    const { attemptId } = player;
    if (!attemptId || view().status !== 'ready') return;
    const known = Number.isFinite(score) ? score : undefined;
    saver.save(attemptId, { snapshot, score: known, finalScore, log: replay?.toJSON(), actions: replay?.actions });
    sampler.moved();
  }

  async function submit(score: number, maxLevel?: number, endReason?: string): Promise<void> {
    const { status, expired, attemptNumber, isOverElsewhere } = view();
    if (status === 'submitting' || status === 'submitted') return;
    const { attemptId } = player;
    if (!attemptId || !token()) return fail(TEXTS.notReady);
    saver.drop();
    const mirror = store.getMirrorSync(groupId);
    const finalScore = Math.floor(Number.isFinite(score) ? score : (mirror?.score ?? 0));
    const final = {
      groupId,
      attemptId,
      attemptNumber: attemptNumber ?? 1,
      score: finalScore,
      maxLevel: Number.isFinite(maxLevel) ? maxLevel : undefined,
      endReason: endReason || (expired ? 'time_up' : 'completed'),
      clientPerf: sampler.summary(),
      replay: replay?.toJSON(),
      // A run that is over before its time has a score already, and the service answers with that.
      board: mirror && (!isOverElsewhere || clock.isUp()) ? mirror : undefined,
      closesMs: mirror?.closesMs,
    };
    change({ status: 'submitting', isScoreKept: false });
    const onKept = () => change({ isScoreKept: true });
    const { reply, pendingSync, refusal } = await submitRun(final, { ...ports, token, onKept });
    player.attemptId = null;
    if (!isOpen) releaseAttempt(player);
    change({
      status: 'submitted',
      finalScore: reply?.score ?? finalScore,
      bestScore: reply?.best_score ?? Math.max(view().bestScore ?? 0, finalScore),
      pendingSync,
      refusal,
    });
    if (pendingSync) ports.sync.kickScoreSync();
  }

  async function restart(): Promise<void> {
    saver.drop();
    replay?.reset();
    sampler.reset();
    clock.reset();
    asked = { attemptNumber: (view().attemptNumber ?? 0) + 1, isNext: true };
    player.attemptId = null;
    change({
      finalScore: null,
      pendingSync: false,
      refusal: null,
      isOverElsewhere: false,
      resumed: false,
      resumedState: null,
    });
    await start();
  }

  return {
    replay,
    view,
    subscribe,
    open(): void {
      isOpen = true;
      void start();
    },
    close(): void {
      isOpen = false;
      startWatch?.();
      clock.stop();
      saver.close();
      sampler.run(false);
      if (view().status !== 'submitting') releaseAttempt(player);
    },
    setForeground(isForeground): void {
      if (isForeground) return void (view().status === 'starting' && start());
      saver.flush();
      // The phone may sleep, and an attempt that is still on by an answer from before may be over since.
      startWatch?.();
      startWatch = undefined;
    },
    saveState,
    submit,
    restart,
    retryStart: start,
    isTimeUp: clock.isUp,
    armClock: clock.arm,
    setHelpOpen(isHelpOpen: boolean): void {
      if (!isHelpOpen) clock.closeHelp();
      else if (view().status === 'ready' && player.attemptId) clock.openHelp(player.attemptId);
    },
  };
}

function toDate(value: AttemptOptions['competitionEndsAt']): Date | null {
  if (value === null || value === undefined || value === '') return null;
  const date = new Date(value);
  return Number.isNaN(date.getTime()) ? null : date;
}
