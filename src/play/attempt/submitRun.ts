import type { SubmitReply } from './AttemptApi';
import { deliverScore, type DeliveryPorts } from './deliverScore';
import type { FinalScore } from './gameSync';
import type { Timing } from './timing';

type Ports = DeliveryPorts &
  Pick<Timing, 'after'> & {
    token(): string | null;
    isOnline(): boolean;
    /** The score is on the disk, where it survives a killed app. */
    onKept(): void;
  };

export type Submitted = {
  /** What the service recorded; null when it has not taken the score. */
  readonly reply: SubmitReply | null;
  /** The score is queued on this phone and will be sent later. */
  readonly pendingSync: boolean;
  /** Why the score will not count. */
  readonly refusal: string | null;
};

const WRITE_MS = 1500;

const LEFT_TO_OTHER = 'You went on with this game on another device, so the score there counts.';

/** Puts a run's final score into the queue on the disk, and then sends it if the phone is online. */
export async function submitRun(final: FinalScore, ports: Ports): Promise<Submitted> {
  const { store } = ports;
  const { groupId, attemptId } = final;
  /** Waits for a write to the disk, but not for a disk that hangs. */
  const written = (write: Promise<void>) =>
    new Promise<void>((resolve) => {
      const stop = ports.after(WRITE_MS, resolve);
      void write.then(stop).then(resolve);
    });

  const isOnline = ports.isOnline();
  const queued = written(store.enqueueSubmit(final));
  if (isOnline) void store.noteSending(attemptId);
  void store.dropMirror(groupId, attemptId);
  await queued;
  ports.onKept();

  const entry = (await store.peekQueue()).find((waiting) => waiting.attemptId === attemptId);
  const first = entry && { ...entry, board: final.board };
  const delivery = first && isOnline ? await deliverScore(ports, first, ports.token) : null;
  const isSettled = delivery?.outcome === 'accepted' || delivery?.outcome === 'refused';
  if (entry && isSettled) await written(store.removeFromQueue(entry.id));
  const isElsewhere = delivery?.outcome === 'elsewhere';
  if (entry && isElsewhere) await written(store.holdSubmit(entry.id, delivery.version));
  return {
    reply: delivery?.outcome === 'accepted' ? delivery.reply : null,
    pendingSync: !isSettled && !isElsewhere,
    refusal: isElsewhere ? LEFT_TO_OTHER : delivery?.outcome === 'refused' ? delivery.message : null,
  };
}
