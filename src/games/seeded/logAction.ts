/**
 * Notes an accepted action in the state that an operation is building, up to `cap` of them. The list is
 * replaced, never changed, so copies of a state can share it.
 */
export function logAction<Entry>(state: { actionLog: readonly Entry[]; actionLogTruncated: boolean }, entry: Entry, cap: number): void {
  if (state.actionLog.length < cap) state.actionLog = [...state.actionLog, entry];
  else state.actionLogTruncated = true;
}
