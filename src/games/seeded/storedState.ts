/** For `canResume`: the snapshot's fields, still unchecked, or an empty record when it is not an object. */
export function fieldsOf<State>(snapshot: unknown): Partial<State> {
  return typeof snapshot === 'object' && snapshot !== null ? (snapshot as Partial<State>) : {};
}

export function areNumbers(...values: readonly unknown[]): boolean {
  return values.every((value) => typeof value === 'number');
}
