import type { NetworkReading } from './network';

/** A browser knows only whether there is a connection at all. */
export function isOnline(): boolean {
  return globalThis.navigator?.onLine !== false;
}

export function subscribeNetwork(listener: (reading: NetworkReading) => void): () => void {
  const tell = () => {
    const online = isOnline();
    listener({ isConnected: online, isInternetReachable: online, type: online ? 'other' : 'none' });
  };
  tell();
  globalThis.addEventListener?.('online', tell);
  globalThis.addEventListener?.('offline', tell);
  return () => {
    globalThis.removeEventListener?.('online', tell);
    globalThis.removeEventListener?.('offline', tell);
  };
}
