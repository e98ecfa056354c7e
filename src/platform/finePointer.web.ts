const FINE_POINTER = '(hover: hover) and (pointer: fine)';

export function hasFinePointer(): boolean {
  return window.matchMedia(FINE_POINTER).matches;
}

/** Calls the listener when a mouse or a trackpad comes or goes. */
export function subscribeFinePointer(listener: () => void): () => void {
  const query = window.matchMedia(FINE_POINTER);
  query.addEventListener('change', listener);
  return () => query.removeEventListener('change', listener);
}
