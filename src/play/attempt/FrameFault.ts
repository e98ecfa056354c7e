/** An exception from a frame or a timer of the game room, thrown again during a render to reach the error card. */
export class FrameFault extends Error {
  constructor(thrown: unknown) {
    super(thrown instanceof Error ? thrown.message : String(thrown));
    if (thrown instanceof Error && thrown.stack) this.stack = thrown.stack;
  }
}
