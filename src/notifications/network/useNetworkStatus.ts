import { useEffect, useSyncExternalStore } from 'react';

import { isDegraded, resetSamples, subscribe } from '@/core/api/latency';
import { isOnline, subscribeNetwork } from '@/platform/network';

/** Whether the phone is online, and whether the service's recent answers took long. */
export function useNetworkStatus() {
  const online = useSyncExternalStore(subscribeNetwork, isOnline);
  const slow = useSyncExternalStore(subscribe, isDegraded);

  useEffect(() => {
    // Times taken before an outage say nothing of the network after it.
    if (!online) resetSamples();
  }, [online]);

  return { online, slow };
}
