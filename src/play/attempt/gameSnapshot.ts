/** A saved engine state. The engine's `canResume` decides whether it can be resumed. */
export type GameSnapshot = Readonly<Record<string, unknown>>;

/** What this phone knows of the boards that the service holds for an attempt. */
export type KnownBoards = {
  /** The version of the newest one that was saved from here, or that a run went on with. Null until the service tells it. */
  readonly version: number | null;
  /** A further save may have arrived there: its answer is awaited, or was lost. */
  readonly isSaving?: boolean | undefined;
};

/** Whether the service holds a board that another device has saved. */
export function isFromElsewhere(newest: unknown, { version, isSaving }: KnownBoards): newest is number {
  return typeof newest === 'number' && version !== null && newest > (isSaving ? version + 1 : version);
}
