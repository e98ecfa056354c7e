import { useEffect, useState, useSyncExternalStore } from 'react';

import { isDegraded, resetSamples, subscribe } from '@/core/api/latency';
import { subscribeNetwork } from '@/platform/network';

export type NetworkStatus = {
  /** What the phone does not know yet counts as online and reachable. */
  readonly online: boolean;
  readonly reachable: boolean;
  /** The service's recent answers took long. */
  readonly slow: boolean;
  readonly type: string;
};

export function useNetworkStatus(): NetworkStatus {
  const [reading, setReading] = useState({ online: true, reachable: true, type: 'unknown' });
  const slow = useSyncExternalStore(subscribe, isDegraded);

  useEffect(
    () =>
      subscribeNetwork(({ isConnected, isInternetReachable, type }) => {
        const next = {
          online: isConnected !== false,
          reachable: isInternetReachable !== false,
          type: type || 'unknown',
        };
        // Times taken before an outage say nothing of the network after it.
        if (!next.online || !next.reachable) resetSamples();
        setReading(next);
      }),
    [],
  );

  return { ...reading, slow };
}
