import type { ReplayLog } from './replayLog';

/** A saved engine state. The engine's `canResume` decides whether it can be resumed. */
export type GameSnapshot = Readonly<Record<string, unknown>>;

/**
 * Whether the service holds a board that another device has saved. One save of this phone's may have arrived without its
 * answer.
 */
export function isFromElsewhere(newest: unknown, known: number): boolean {
  return typeof newest === 'number' && newest > known + 1;
}

export type ResumeSources = {
  readonly resumed: boolean;
  readonly attemptId: string;
  readonly serverState: GameSnapshot | null | undefined;
  readonly local: {
    readonly attemptId: string;
    readonly snapshot: GameSnapshot | null;
    readonly replay?: ReplayLog | null;
  } | null;
};

/** The board to resume from: the phone's copy when its replay log is stored too, else the service's. */
export function pickResumeSnapshot({ resumed, attemptId, serverState, local }: ResumeSources): GameSnapshot | null {
  const own = resumed && local?.attemptId === attemptId ? local : null;
  if (own?.replay && own.snapshot) return own.snapshot;
  return serverState ?? own?.snapshot ?? null;
}
