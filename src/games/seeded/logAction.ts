/**
 * Appends an accepted action to a mutable state's `actionLog`, up to `cap` entries. The list is replaced, never
 * changed, so copies of a state can share it.
 */
export function logAction<Entry>(
  state: { actionLog: readonly Entry[]; actionLogTruncated: boolean },
  entry: Entry,
  cap: number,
): void {
  // A resumed record was checked for a few fields only; this list may be missing.
  const log = state.actionLog ?? [];
  if (log.length < cap) state.actionLog = [...log, entry];
  else state.actionLogTruncated = true;
}

/** Appends to `moveLog` and drops the oldest entry beyond `cap`. The list is changed in place, so pass a copy. */
export function logMove<Entry>(
  state: { readonly moveLog: Entry[]; moveLogTruncated: boolean },
  entry: Entry,
  cap: number,
): void {
  if (state.moveLog.length >= cap) {
    state.moveLog.shift();
    state.moveLogTruncated = true;
  }
  state.moveLog.push(entry);
}
