/** Whether there is a mouse or a trackpad; never on a phone. */
export function hasFinePointer(): boolean {
  return false;
}

export function subscribeFinePointer(_listener: () => void): () => void {
  return () => undefined;
}
