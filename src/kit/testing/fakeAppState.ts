/** Stands in for '@/platform/appState': the app is in the foreground, and `comeBack` tells of a return to it. */
const listeners = new Set<(isForeground: boolean) => void>();

export const isForeground = () => true;

export function subscribeForeground(listener: (isForeground: boolean) => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

/** A listener may subscribe anew while it is told. */
export const comeBack = () => [...listeners].forEach((listener) => listener(true));
