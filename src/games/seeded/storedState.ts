/** For `canResume`: what a stored snapshot holds of a state's fields, each still to be checked; nothing when it is no record. */
export function fieldsOf<State>(snapshot: unknown): Partial<State> {
  return typeof snapshot === 'object' && snapshot !== null ? (snapshot as Partial<State>) : {};
}

export function areNumbers(...values: readonly unknown[]): boolean {
  return values.every((value) => typeof value === 'number');
}
