import { addEventListener } from '@react-native-community/netinfo';

export type NetworkReading = {
  /** Null while the phone does not know yet. */
  readonly isConnected: boolean | null;
  readonly isInternetReachable: boolean | null;
  /** "wifi", "cellular", "none", … */
  readonly type: string;
};

let newest: NetworkReading = { isConnected: null, isInternetReachable: null, type: 'unknown' };
subscribeNetwork(() => {});

/** False only when the phone is sure of it. */
export function isOnline(): boolean {
  return newest.isConnected !== false && newest.isInternetReachable !== false;
}

/**
 * Calls the listener soon with the current state, then with each change; `isOnline` knows it by then. Returns the
 * unsubscribe function.
 */
export function subscribeNetwork(listener: (reading: NetworkReading) => void): () => void {
  return addEventListener(({ isConnected, isInternetReachable, type }) => {
    newest = { isConnected, isInternetReachable, type };
    listener(newest);
  });
}
