/** A browser has one thread, so the worklet runs immediately instead of a frame later. */
export function runOnDrawingThread<Args extends unknown[]>(worklet: (...args: Args) => void, ...args: Args): void {
  worklet(...args);
}
