import type { ReplayLog } from './replayLog';

/** An engine's plain state record as it is saved; its own `canResume` decides whether to take it back. */
export type GameSnapshot = Readonly<Record<string, unknown>>;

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

/** The board a resumed attempt goes on from: the phone's own when its log came along, else the service's. */
export function pickResumeSnapshot({ resumed, attemptId, serverState, local }: ResumeSources): GameSnapshot | null {
  const own = resumed && local?.attemptId === attemptId ? local : null;
  if (own?.replay && own.snapshot) return own.snapshot;
  return serverState ?? own?.snapshot ?? null;
}
