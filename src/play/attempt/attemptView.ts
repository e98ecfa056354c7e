import type { GameSnapshot } from './gameSnapshot';
import type { ReplayRecorder } from './replayRecorder';
import { type ClockFace, STOPPED_CLOCK } from './runClock';
import type { Cancel } from './timing';

/**
 * idle → starting → ready → submitting → submitted, and back to starting with the next attempt.
 * A start that fails leads to error, from where it is tried again. A practice round is ready from the moment it opens.
 */
type AttemptStatus = 'idle' | 'starting' | 'ready' | 'submitting' | 'submitted' | 'error';

export type AttemptView = ClockFace & {
  readonly status: AttemptStatus;
  readonly attemptId: string | null;
  readonly attemptNumber: number | null;
  readonly boardSeed: number | null;
  /** Counts the boards that have to be set up. A start may need a new one although the attempt id is the same. */
  readonly deal: number;
  readonly competitionEndsAt: Date | null;
  readonly isPractice: boolean;
  readonly error: string | null;
  readonly finalScore: number | null;
  readonly bestScore: number | null;
  /** False while the final score is being written to the disk, where it survives a killed app. */
  readonly isScoreKept: boolean;
  readonly resumed: boolean;
  /** The stored board to go on with; null for a new one. */
  readonly resumedState: GameSnapshot | null;
  /** The final score is queued on this phone and will be sent later. */
  readonly pendingSync: boolean;
  /** Why the final score will not count: the service's message, or that the run went on on another device. */
  readonly refusal: string | null;
  /** The attempt was ended on another device. */
  readonly isOverElsewhere: boolean;
};

const IDLE: Omit<AttemptView, 'isPractice' | 'competitionEndsAt'> = {
  ...STOPPED_CLOCK,
  status: 'idle',
  attemptId: null,
  attemptNumber: null,
  boardSeed: null,
  deal: 0,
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

/** Holds what an attempt shows. `follow` runs after each change, before the listeners. */
export function createAttemptView(
  first: Pick<AttemptView, 'isPractice' | 'competitionEndsAt'>,
  follow: (view: AttemptView) => void,
) {
  // Not `createListeners`, which swallows exceptions: a game that fails to set up its board must show the error card.
  const listeners = new Set<() => void>();
  let view: AttemptView = { ...IDLE, ...first };
  return {
    view: () => view,
    change(next: Partial<AttemptView>): void {
      view = { ...view, ...next };
      follow(view);
      for (const listener of listeners) listener();
    },
    subscribe(listener: () => void): Cancel {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  };
}

/** What the game room plays on: a tournament attempt, or a practice round. */
export type GameAttempt = {
  /** The log of the run; null in practice. */
  readonly replay: ReplayRecorder | null;
  view(): AttemptView;
  subscribe(listener: () => void): Cancel;
  open(): void;
  close(): void;
  /** `score` is sent with the state save; `finalScore` is what counts if the clock runs out on this board. */
  saveState(snapshot: GameSnapshot, score?: number, finalScore?: number): void;
  /** In the background, where the app may be killed, a pending save is written at once, and no attempt is started. */
  setForeground(isForeground: boolean): void;
  submit(score: number, maxLevel?: number, endReason?: string): Promise<void>;
  /** Starts the next attempt or practice round. */
  restart(): Promise<void>;
  /** Starts again after an error. */
  retryStart(): Promise<void>;
  /** True when the clock has run out, or seems to have. The run is over only when the view says `expired`. */
  isTimeUp(): boolean;
  /** Starts the clock; called when the countdown's overlay is gone. */
  armClock(): void;
  setHelpOpen(isHelpOpen: boolean): void;
};
