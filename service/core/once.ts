/** The accepted answers of one kind of request. An area keeps one such map in its records for each kind. */
export type Answers<T> = Map<string, T>;

/**
 * Does `work` once for a player's request id and gives its answer again to every repeat. A refusal (a throw) is not
 * remembered, so the same id is judged afresh. Checks that a repeat would fail, such as spending a one-time token,
 * belong inside `work`. A request without an id is never a repeat.
 */
export function once<T>(answers: Answers<T>, playerId: string, requestId: string | undefined, work: () => T): T {
  if (!requestId) return work();
  const key = `${playerId} ${requestId}`;
  const answer = answers.get(key) ?? structuredClone(work());
  answers.set(key, answer);
  return answer;
}
