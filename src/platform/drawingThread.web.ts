/** A browser draws on its one thread: at once, not a frame later. */
export function runOnDrawingThread<Args extends unknown[]>(worklet: (...args: Args) => void, ...args: Args): void {
  worklet(...args);
}
