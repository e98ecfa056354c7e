import { addEventListener, type NetInfoState } from '@react-native-community/netinfo';

export type NetworkReading = {
  /** Null while the phone does not know yet. */
  readonly isConnected: boolean | null;
  readonly isInternetReachable: boolean | null;
  /** "wifi", "cellular", "none", … */
  readonly type: string;
};

let newest: NetworkReading = { isConnected: null, isInternetReachable: null, type: 'unknown' };
addEventListener((state) => {
  newest = toReading(state);
});

export function isOnline(): boolean {
  return newest.isConnected !== false && newest.isInternetReachable !== false;
}

/** Calls the listener soon with the current state, then with each change. Returns the unsubscribe function. */
export function subscribeNetwork(listener: (reading: NetworkReading) => void): () => void {
  return addEventListener((state) => listener(toReading(state)));
}

function toReading({ isConnected, isInternetReachable, type }: NetInfoState): NetworkReading {
  return { isConnected, isInternetReachable, type };
}
