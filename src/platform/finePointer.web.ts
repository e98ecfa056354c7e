const query = window.matchMedia('(hover: hover) and (pointer: fine)');

export function hasFinePointer(): boolean {
  return query.matches;
}

/** Calls the listener when a mouse or a trackpad comes or goes. */
export function subscribeFinePointer(listener: () => void): () => void {
  query.addEventListener('change', listener);
  return () => query.removeEventListener('change', listener);
}
