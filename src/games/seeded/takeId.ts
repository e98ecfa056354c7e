/** Returns the next piece id of a mutable state and advances its counter. */
export function takeId(state: { nextId: number }): number {
  state.nextId += 1;
  return state.nextId - 1;
}
