import { addEventListener } from '@react-native-community/netinfo';

let isConnected: boolean | null = null;
subscribeNetwork(() => {});

/**
 * False only when the phone is sure that it has no connection. Whether the internet can be reached shows when a request
 * is tried: Android denies it on many VPNs.
 */
export function isOnline(): boolean {
  return isConnected !== false;
}

/** Calls the listener soon and after each change; `isOnline` knows it by then. Returns the unsubscribe function. */
export function subscribeNetwork(listener: () => void): () => void {
  return addEventListener((state) => {
    ({ isConnected } = state);
    listener();
  });
}
