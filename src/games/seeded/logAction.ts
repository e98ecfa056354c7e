/**
 * Notes an accepted action in the state that an operation is building, up to `cap` of them. The list is
 * replaced, never changed, so copies of a state can share it.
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

/** The same for games that keep the newest entries. The list is the operation's own copy. */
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
