/** A browser names no device. */
export function deviceLabel(): string | null {
  return null;
}
