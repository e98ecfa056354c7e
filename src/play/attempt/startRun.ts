import { messageOf } from '@/core/api/messageOf';

import type { AttemptApi, AttemptStartData, NewestAttempt } from './AttemptApi';
import { isFromElsewhere } from './gameSnapshot';
import type { AttemptMirror, GameSync, QueuedSubmit } from './gameSync';
import type { Timing } from './timing';

type Ports = Pick<Timing, 'now' | 'after'> & {
  readonly api: Pick<typeof AttemptApi, 'startAttempt' | 'newestAttempt'>;
  readonly store: GameSync;
  readonly sync: { flushScoreSync(): Promise<void> };
  token(): string | null;
  integrityProblem(): Promise<string | null>;
  /** False once the player has left the game or the app, or has asked again. */
  isLive(): boolean;
};

export type StartRequest = {
  readonly groupId: string;
  readonly engine: number | undefined;
  /** When the group's play ends. */
  readonly closesMs: number | undefined;
  /** The attempt that the pressed button meant. Null when the game was opened without one. */
  readonly attemptNumber: number | null;
  /** The player asked for it on the game-over sheet of the attempt before. */
  readonly isNext: boolean;
};

/** A run that can be played, as the phone keeps it. */
export type StartedRun = {
  readonly mirror: Omit<AttemptMirror, 'updatedMs'>;
  readonly resumed: boolean;
  /** How long a fresh attempt lasts from the end of its countdown; 0 for a resumed one. */
  readonly playSeconds: number;
};

/**
 * Going back into a run takes this long with its countdown. Later than that there is nothing left to play, and the request
 * might arrive after the deadline, where it would begin the next attempt.
 */
export const REENTRY_MS = 5000;

const QUEUE_WAIT_MS = 5000;
const QUEUE_STEP_MS = 400;

const ENDED = 'This attempt has ended. Go back to the lobby to see your score.';
const UNSENT = 'Your last score is still being sent. Try again in a moment.';
const ENTER = { signedOut: 'You need to sign in to play.', failed: "Couldn't start your attempt." };
const NEXT = { signedOut: 'Cannot restart — you need to sign in.', failed: "Couldn't start a new attempt." };

/**
 * Starts the group's next attempt or resumes the running one. Returns the run, the sentence that says why there is
 * none, or null if nobody waits for it any more. Without the service, a run that this phone has kept is resumed from its
 * own copy.
 */
export async function startRun(asked: StartRequest, ports: Ports): Promise<StartedRun | string | null> {
  const { groupId, isNext } = asked;
  const { api, store, now } = ports;
  const texts = isNext ? NEXT : ENTER;
  const token = ports.token();
  if (!token) return texts.signedOut;
  await queuedScoreSent(groupId, ports);
  const problem = await ports.integrityProblem();
  // Read the queue before the request: score sync may deliver an entry while the start reply is in flight.
  const finished = (await store.peekQueue())
    // A run that went on on another device may go on here again, but no new board may replace it.
    .filter((entry) => entry.groupId === groupId && (!entry.heldUntilMs || isNext));
  if (problem) return problem;
  // Its score may arrive before the request does, which would then begin the next attempt.
  if (finished.some(({ attemptNumber }) => attemptNumber >= (asked.attemptNumber ?? Infinity))) return UNSENT;
  if (!ports.isLive()) return null;

  let answer: AttemptStartData;
  try {
    const isStillOffered = await isOffered(asked, ports, token);
    if (!ports.isLive()) return null;
    if (!isStillOffered) return ENDED;
    ({ data: answer } = await api.startAttempt(groupId, token, asked.engine));
  } catch (failure) {
    if (!ports.isLive()) return null;
    const mirror = await store.getMirror(groupId);
    // Once the next attempt is asked for, the phone's copy is of one that has ended on another device.
    const isWanted = mirror && mirror.attemptNumber >= (asked.attemptNumber ?? 0) && !mirror.isOutdated;
    if (!isWanted || mirror.deadlineMs <= now()) return messageOf(failure) ?? texts.failed;
    return { mirror, resumed: true, playSeconds: 0 };
  }
  // This attempt's final score is still queued, so nothing that is played in it now would count.
  if (finished.some(({ attemptId }) => attemptId === answer.attempt_id)) return UNSENT;
  return runOf(answer, asked, await store.getMirror(groupId), now());
}

/** Waits a few seconds for the group's queued score to be sent: until then the service would resume that attempt. */
async function queuedScoreSent(groupId: string, { store, sync, now, after, isLive }: Ports): Promise<void> {
  const begunAt = now();
  const isWaiting = (entry: QueuedSubmit) => entry.groupId === groupId && !entry.heldUntilMs;
  while (isLive() && now() < begunAt + QUEUE_WAIT_MS && (await store.peekQueue()).some(isWaiting)) {
    void sync.flushScoreSync();
    await new Promise<void>((resolve) => after(QUEUE_STEP_MS, resolve));
  }
}

/**
 * The service starts or resumes whichever attempt is next: once the one that was asked for is over, one that wasn't. A
 * lobby learns up to 15 seconds late that an attempt is over. The request that resumes one takes as long as this one, and
 * must not arrive after its end either.
 */
async function isOffered({ groupId, attemptNumber }: StartRequest, { api, store, now }: Ports, token: string) {
  if (attemptNumber === null) return true;
  const askedAt = performance.now();
  const told = await api.newestAttempt(groupId, token);
  // The answer may have put the clock right, so the request's time is not taken from that.
  const arrivesAt = now() + performance.now() - askedAt;
  const { number, untilMs } = newestKnown(told, await store.getMirror(groupId));
  return untilMs > arrivesAt + REENTRY_MS || number < attemptNumber;
}

/**
 * The newest attempt, by the service's answer and by the run that this phone has kept. `isOld` when the game was entered
 * after the answer was asked for: help may have given the run more time since.
 */
export function newestKnown<Told extends NewestAttempt | null>(
  told: Told,
  mirror: AttemptMirror | null,
  isOld = false,
): Told | NewestAttempt {
  if (!mirror) return told;
  const kept = { number: mirror.attemptNumber, untilMs: mirror.deadlineMs };
  if (!told) return kept;
  const isSame = told.number === kept.number;
  // The service may leave out until when an attempt is played. A lower number says nothing: it may leave that out, too.
  if (!isOld) return isSame && told.untilMs === Infinity ? kept : told;
  // An attempt that is over stays so.
  return told.number < kept.number || (isSame && told.untilMs > 0) ? kept : told;
}

/** The run that the service has started, with what this phone has kept of it. */
function runOf(answer: AttemptStartData, asked: StartRequest, mirror: AttemptMirror | null, at: number): StartedRun {
  const attemptId = answer.attempt_id;
  const kept = mirror?.attemptId === attemptId && !mirror.isOutdated ? mirror : null;
  const version = answer.game_state_version ?? kept?.version ?? (answer.resumed ? null : 0);
  // When "play next attempt" returns the attempt that has ended, deal a fresh board and don't resume.
  const hasEnded = asked.isNext && answer.attempt_number < (asked.attemptNumber ?? 0);
  const resumed = answer.resumed && !hasEnded;
  const own = resumed && kept && !isFromElsewhere(version, kept) ? kept : null;
  return {
    mirror: {
      groupId: asked.groupId,
      attemptId,
      attemptNumber: answer.attempt_number,
      deadlineMs: Date.parse(answer.deadline_at),
      startedMs: own?.startedMs ?? at,
      version,
      // A save from before the game was left may still arrive.
      isSaving: own?.isSaving ?? false,
      snapshot: resumed ? (own?.snapshot ?? answer.game_state ?? null) : null,
      score: own?.score ?? 0,
      boardSeed: typeof answer.board_seed === 'number' ? answer.board_seed : null,
      replay: own?.replay ?? null,
      closesMs: asked.closesMs,
    },
    resumed,
    playSeconds: answer.resumed ? 0 : answer.attempt_duration_seconds,
  };
}
