/**
 * Runs the tasks that it is given one after another. A task that is already waiting is not queued again; one that is
 * running is, because what it read at its start may be out of date.
 */
export function inTurn() {
  const waiting = new Set<() => Promise<void>>();
  let last = Promise.resolve();
  return (task: () => Promise<void>): Promise<void> => {
    if (waiting.has(task)) return last;
    waiting.add(task);
    const start = () => {
      waiting.delete(task);
      return task();
    };
    last = last.then(start, start);
    return last;
  };
}
