/** Whether there is a mouse or a trackpad. A phone is worked by touch. */
export function hasFinePointer(): boolean {
  return false;
}

export function subscribeFinePointer(_listener: () => void): () => void {
  return () => undefined;
}
