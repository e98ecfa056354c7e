import { isTimeSettling } from '@/core/device/now';

import type { PauseReply, ResumeReply } from './AttemptApi';
import { grantFor, PAUSE_NOTES, type PauseHold, preArmCreditFor } from './pauseHold';
import type { Cancel, Timing } from './timing';

/** The state of the clock that the HUD shows. */
export type ClockFace = {
  /** Null until the countdown is over. */
  readonly attemptDeadline: Date | null;
  /** Milliseconds left while the clock is paused; null while it runs. */
  readonly clockFrozenMs: number | null;
  readonly pauseNote: string | null;
  readonly expired: boolean;
};

/** Limits applied when the clock starts: `playSeconds` caps the deadline, `practiceMs` sets it from that moment. */
export type ArmRule = { readonly playSeconds?: number; readonly practiceMs?: number };

type Ports = Timing & {
  readonly preRollMs: number;
  /** The service's own clock of a tournament attempt, which has to pause too. */
  readonly service?: {
    pause(attemptId: string): Promise<PauseReply>;
    resume(attemptId: string): Promise<ResumeReply>;
    /** True while this attempt is still the one on screen. */
    isCurrent(attemptId: string): boolean;
  };
  /** Stores the deadline, for when the game is opened again. */
  keep(deadlineMs: number): void;
  show(face: ClockFace): void;
};

export const STOPPED_CLOCK: ClockFace = { attemptDeadline: null, clockFrozenMs: null, pauseNote: null, expired: false };

/** If the countdown has not reported its end this long after it was due, the clock starts by itself. */
const REVEAL_GRACE_MS = 8000;
const EXPIRY_CHECK_MS = 1000;
const EXPIRY_SLACK_MS = 60;

/** The clock of one run. It starts after the countdown, pauses while help covers the board, and reports expiry. */
export function createRunClock(ports: Ports) {
  const { now, after, preRollMs, service } = ports;
  let running = false;
  let armedAt: number | null = null;
  let pending: { base: number; readonly rule: ArmRule } | null = null;
  let expired = false;
  let hold: PauseHold | null = null;
  let note: string | null = null;
  /** The service's deadline before the pause that is on. */
  let told = 0;
  /** Chains pause and resume requests so that they never overlap. */
  let requests: Promise<unknown> = Promise.resolve();
  let failSafe: Cancel | undefined;
  let holdTimer: Cancel | undefined;
  let expiryTimer: Cancel | undefined;

  function schedule(base: number, rule: ArmRule = {}): void {
    pending = { base, rule };
    told = base;
    armedAt = null;
    expired = false;
    refresh();
    if (preRollMs > 0) awaitReveal();
    else arm();
  }

  function awaitReveal(): void {
    failSafe?.();
    failSafe = after(preRollMs + REVEAL_GRACE_MS, () => (hold && !hold.released ? awaitReveal() : arm()));
  }

  /** Starts the clock; called when the countdown's overlay is gone. */
  function arm(): void {
    if (!pending) return;
    failSafe?.();
    const at = now();
    const { playSeconds = 0, practiceMs } = pending.rule;
    let deadline = withCredit(pending.base, hold, at);
    if (playSeconds > 0) deadline = Math.min(deadline, at + playSeconds * 1000);
    if (practiceMs !== undefined) deadline = at + practiceMs;
    pending = null;
    if (hold && !hold.released) hold.frozenAt ??= at;
    move(deadline);
  }

  function move(deadline: number): void {
    armedAt = deadline;
    ports.keep(deadline);
    refresh();
  }

  function refresh(): void {
    watchExpiry();
    ports.show({
      attemptDeadline: armedAt === null ? null : new Date(armedAt),
      clockFrozenMs: frozenMs(),
      pauseNote: note,
      expired,
    });
  }

  function frozenMs(): number | null {
    if (armedAt === null || !hold || hold.released || hold.frozenAt === null) return null;
    return Math.max(0, armedAt - hold.frozenAt);
  }

  /**
   * After a phone's sleep this may turn out to be wrong, so it ends a run only once the time has settled. The phone may
   * also have slept before the clock started.
   */
  function isUp(): boolean {
    return frozenMs() === null && (armedAt ?? pending?.base ?? Infinity) <= now();
  }

  function watchExpiry(): void {
    expiryTimer?.();
    if (!running || expired || armedAt === null || frozenMs() !== null) return;
    const wasUp = isUp();
    if (wasUp && !isTimeSettling()) expired = true;
    else {
      expiryTimer = after(Math.min(EXPIRY_CHECK_MS, Math.max(0, armedAt - now()) + EXPIRY_SLACK_MS), () => {
        watchExpiry();
        if (expired || wasUp !== isUp()) refresh();
      });
    }
  }

  function openHelp(attemptId: string | null): void {
    const openedAt = now();
    if (hold || expired || (armedAt !== null && armedAt <= openedAt)) return;
    const opened: PauseHold = {
      attemptId,
      openedAt,
      frozenAt: armedAt === null ? null : openedAt,
      holdMs: Infinity,
      server: service ? 'pending' : 'local',
      serverBaseMs: null,
      released: false,
    };
    hold = opened;
    note = PAUSE_NOTES.paused;
    refresh();
    if (service && attemptId !== null) {
      request(
        () => service.pause(attemptId),
        (reply) => takePause(opened, reply),
        () => {
          const end = (heldMs: number) => {
            opened.server = heldMs > 0 ? 'paused' : 'failed';
            opened.holdMs = heldMs;
            release(opened, PAUSE_NOTES.failed);
          };
          if (opened !== hold) return;
          // Perhaps only the answer was lost, and the service holds its clock: that ends, and what it gave counts.
          request(
            () => service.resume(attemptId),
            ({ deadline_at }) => end(Date.parse(deadline_at) - told),
            () => end(0),
          );
        },
      );
    }
  }

  function takePause(paused: PauseHold, reply: PauseReply): void {
    if (!reply.paused) {
      paused.server = 'refused';
      release(paused, reply.reason === 'competition_closing' ? PAUSE_NOTES.closing : PAUSE_NOTES.noPauseLeft);
      return;
    }
    paused.server = 'paused';
    paused.holdMs = Math.max(0, reply.hold_ms ?? 0);
    paused.serverBaseMs = Date.parse(reply.deadline_at) - paused.holdMs;
    if (paused !== hold) return;
    // Store the deadline with the whole hold: if the app is killed while help is open, the service keeps holding.
    if (armedAt !== null) ports.keep(armedAt + paused.holdMs);
    const left = paused.openedAt + paused.holdMs - now();
    if (left <= 0) release(paused, PAUSE_NOTES.used);
    else holdTimer = after(left, () => release(paused, PAUSE_NOTES.used));
  }

  /** Ends a hold while help is still open: credits the time it earned and restarts the clock. */
  function release(over: PauseHold, reason: string): void {
    if (over !== hold || over.released) return;
    holdTimer?.();
    const at = now();
    const credit = grantFor(over, at);
    if (pending) pending.base = withCredit(pending.base, over, at);
    over.released = true;
    note = reason;
    if (armedAt !== null && credit > 0) move(armedAt + credit);
    else refresh();
  }

  /** Ends the pause when help closes. `withGrant` is false when the round is over and no time is credited. */
  function closeHelp(withGrant = true): void {
    const closed = hold;
    if (!closed) return;
    holdTimer?.();
    const at = now();
    const frozenFor = closed.released || closed.frozenAt === null ? 0 : at - closed.frozenAt;
    const wasPending = closed.server === 'pending';
    const credit = withGrant ? grantFor(closed, at) : 0;
    if (withGrant && pending) pending.base = withCredit(pending.base, closed, at);
    hold = null;
    note = null;
    if (armedAt !== null && credit > 0) move(armedAt + credit);
    else refresh();

    const { attemptId } = closed;
    if (!service || attemptId === null || closed.server === 'refused') return;
    request(
      () => service.resume(attemptId),
      ({ deadline_at }) => {
        const deadline = Date.parse(deadline_at);
        if (!withGrant || expired || Number.isNaN(deadline) || !service.isCurrent(attemptId)) return;
        const before = told;
        told = deadline;
        if (pending) pending.base = deadline;
        if (armedAt === null) return;
        // If the pause was still being asked for when help closed, its credit is known only now.
        const late = wasPending ? Math.max(0, Math.min(frozenFor, deadline - before)) : 0;
        const next = Math.min(armedAt + late, deadline);
        if (next !== armedAt) move(next);
      },
    );
  }

  function request<T>(send: () => Promise<T>, take: (reply: T) => void, fail: () => void = () => undefined): void {
    requests = requests.then(send).then(take, fail);
  }

  return {
    isUp,
    schedule,
    arm,
    openHelp,
    closeHelp,
    /** Turns the expiry check on and off: time can run out only while the round is being played. */
    run(isPlayed: boolean): void {
      if (isPlayed === running) return;
      running = isPlayed;
      if (!isPlayed) closeHelp(false);
      refresh();
    },
    reset(): void {
      failSafe?.();
      pending = null;
      armedAt = null;
      expired = false;
      refresh();
    },
    stop(): void {
      closeHelp();
      failSafe?.();
      expiryTimer?.();
      running = false;
    },
  };
}

/** The deadline of a clock that has not started yet, plus the credit that a pause has earned so far. */
function withCredit(base: number, hold: PauseHold | null, at: number): number {
  const credit = hold ? preArmCreditFor(hold, at) : 0;
  if (!hold || credit <= 0) return base;
  return (hold.server === 'paused' && hold.serverBaseMs !== null ? hold.serverBaseMs : base) + credit;
}
