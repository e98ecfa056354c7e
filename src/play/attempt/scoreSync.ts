import { broadBlockedUntil, gameplayBlockedUntil } from '@/core/api/rateLimits';
import { sessionEpoch } from '@/core/auth/sessionEpoch';
import { isTimeSure } from '@/core/device/now';
import { createListeners } from '@/core/listeners';
import { subscribeForeground } from '@/platform/appState';
import { integrityProblem } from '@/platform/integrity';
import { isOnline, subscribeNetwork } from '@/platform/network';

import { AttemptApi } from './AttemptApi';
import { isInPlay, isInRoom } from './attemptsInPlay';
import { deliverScore, type DeliveryPorts } from './deliverScore';
import { gameSync, type QueuedSubmit, timeUpScore } from './gameSync';
import { type Cancel, deviceTiming, type Timing } from './timing';

export type SyncSession = { readonly token: string | null; readonly userId: string | null };

type Ports = DeliveryPorts &
  Timing & {
    isOnline(): boolean;
    isTimeSure(): boolean;
    subscribeNetwork(run: () => void): Cancel;
    subscribeForeground(run: () => void): Cancel;
  };

const PERIOD_MS = 60_000;
/** A minute may be too late: a group's prizes are paid soon after its end. */
const NO_ANSWER_MS = 10_000;
const MAX_TRIES = 8;
const MAX_AGE_MS = 86_400_000;
const AFTER_LIMIT_MS = 750;
const UNSURE_TIME_MS = 3000;

/**
 * Sends the queued final scores in the background. It also queues the score of an attempt that expired while the app
 * was closed.
 */
export function createScoreSync(ports: Ports) {
  const { store, now, after } = ports;
  const listeners = createListeners<[pending: number]>();
  let session: () => SyncSession = () => ({ token: null, userId: null });
  let stops: Cancel[] | null = null;
  let running = false;
  let retry: Cancel | null = null;

  function startScoreSync(readSession: () => SyncSession): void {
    session = readSession;
    if (stops) return;
    stops = [ports.subscribeNetwork(kickScoreSync), ports.subscribeForeground(kickScoreSync)];
    const period = (): Cancel =>
      after(PERIOD_MS, () => {
        kickScoreSync();
        stops?.splice(2, 1, period());
      });
    stops.push(period());
    void firstPass();
  }

  async function firstPass(): Promise<void> {
    await store.ensureGameSyncLoaded();
    tellPending();
    await flushScoreSync();
  }

  function stopScoreSync(): void {
    for (const stop of stops ?? []) stop();
    stops = null;
    retry?.();
    retry = null;
  }

  /** Runs one pass, unless one is already running. */
  async function flushScoreSync(): Promise<void> {
    if (running) return;
    running = true;
    try {
      await sweepOrphans();
      if (store.queueLengthSync() > 0 && ports.isOnline()) await drainQueue();
    } finally {
      running = false;
    }
  }

  function kickScoreSync(): void {
    void flushScoreSync();
  }

  async function sweepOrphans(): Promise<void> {
    for (const mirror of await store.listMirrors()) {
      // Another player may have signed in during the last write.
      if (store.getMirrorSync(mirror.groupId) !== mirror) continue;
      // The service may have given a run more time than this phone knows of, so a game that is opening decides itself.
      if (mirror.deadlineMs > now() || !(mirror.score > 0) || isInRoom(mirror.groupId)) continue;
      // By a wrong clock, a run that the player could still go on with would end here.
      if (!ports.isTimeSure()) return retryIn(UNSURE_TIME_MS);
      await store.enqueueSubmit(timeUpScore(mirror));
      await store.dropMirror(mirror.groupId, mirror.attemptId);
    }
  }

  async function drainQueue(): Promise<void> {
    const epoch = sessionEpoch();
    const { token, userId } = session();
    // Requests use the signed-in user's token, so stop when the queue belongs to another user.
    const isOwner = () => epoch === sessionEpoch() && store.ownerSync() === userId;
    if (!token || retryAfterLimit()) return;
    for (const entry of await store.peekQueue()) {
      const { heldUntilMs = 0 } = entry;
      const heldMs = heldUntilMs && !ports.isTimeSure() ? UNSURE_TIME_MS : heldUntilMs - now();
      if (heldMs > 0 && heldMs < PERIOD_MS) retryIn(heldMs);
      if (isInPlay(entry.attemptId) || heldMs > 0) continue;
      await store.noteSending(entry.attemptId);
      if (!isOwner()) return;
      const delivery = await deliverScore(ports, entry, () => session().token);
      if (!isOwner()) return;
      if (delivery.outcome === 'later') {
        if (!retryAfterLimit()) retryIn(NO_ANSWER_MS);
        return;
      }
      if (delivery.outcome === 'elsewhere') {
        await store.holdSubmit(entry.id, delivery.version);
        continue;
      }
      if (delivery.outcome === 'failed' && !isHopeless(entry)) {
        await store.bumpQueueTry(entry.id, delivery.message);
        continue;
      }
      await store.removeFromQueue(entry.id);
      await store.dropMirror(entry.groupId, entry.attemptId);
      tellPending();
    }
  }

  function isHopeless({ tries, createdMs }: QueuedSubmit): boolean {
    return tries + 1 >= MAX_TRIES && now() - createdMs > MAX_AGE_MS;
  }

  /** During a rate limit, schedules a pass for its end and returns true. */
  function retryAfterLimit(): boolean {
    const until = Math.max(gameplayBlockedUntil(), broadBlockedUntil());
    if (until) retryIn(Math.max(1000, until - now() + AFTER_LIMIT_MS));
    return until > 0;
  }

  function retryIn(ms: number): void {
    retry ??= after(ms, () => {
      retry = null;
      kickScoreSync();
    });
  }

  function subscribePending(listener: (pending: number) => void): Cancel {
    listener(store.queueLengthSync());
    return listeners.add(listener);
  }

  function tellPending(): void {
    listeners.tell(store.queueLengthSync());
  }

  return { startScoreSync, stopScoreSync, flushScoreSync, kickScoreSync, subscribePending };
}

export const { startScoreSync, stopScoreSync, flushScoreSync, kickScoreSync } = createScoreSync({
  ...deviceTiming,
  store: gameSync,
  api: AttemptApi,
  integrityProblem,
  isOnline,
  isTimeSure,
  subscribeNetwork,
  subscribeForeground: (run) =>
    subscribeForeground((isForeground) => {
      if (isForeground) run();
    }),
});
