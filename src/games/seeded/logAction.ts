/**
 * Notes an accepted action in the state that an operation is building, up to `cap` of them. The list is
 * replaced, never changed, so copies of a state can share it.
 */
export function logAction<Entry>(state: { actionLog: readonly Entry[]; actionLogTruncated: boolean }, entry: Entry, cap: number): void {
  // A resumed record was checked for a few fields only; this list may be missing.
  const log = state.actionLog ?? [];
  if (log.length < cap) state.actionLog = [...log, entry];
  else state.actionLogTruncated = true;
}
