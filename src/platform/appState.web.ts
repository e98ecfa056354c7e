/** A browser's page is in the foreground while it is visible. */
export function isForeground(): boolean {
  return globalThis.document?.visibilityState !== 'hidden';
}

export function subscribeForeground(listener: (isForeground: boolean) => void): () => void {
  const tell = () => listener(isForeground());
  globalThis.document?.addEventListener('visibilitychange', tell);
  return () => globalThis.document?.removeEventListener('visibilitychange', tell);
}
