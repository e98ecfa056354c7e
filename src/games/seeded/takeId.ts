/** Numbers the next piece of the record that an operation is building. */
export function takeId(state: { nextId: number }): number {
  state.nextId += 1;
  return state.nextId - 1;
}
