import { router, useGlobalSearchParams, usePathname } from 'expo-router';
import { useEffect, useRef, useSyncExternalStore } from 'react';

import { followedLink } from '@/core/links/followedLink';
import { buildRouteIntent } from '@/session/postLoginRoute';

/**
 * The navigator forgets its screens while another one stands in the drawer's place. Afterwards this opens the route that
 * was interrupted, or the link that was followed meanwhile.
 */
export function useWayBack(isInterrupted: boolean): void {
  const intent = buildRouteIntent(usePathname(), useGlobalSearchParams());
  const link = useSyncExternalStore(followedLink.subscribe, followedLink.get, followedLink.get);
  const wayBack = useRef(intent);
  const wasInterrupted = useRef(false);

  useEffect(() => {
    if (!wasInterrupted.current) wayBack.current = intent;
    if (link !== null) {
      if (link.startsWith('/user/')) wayBack.current = link;
      followedLink.clear();
    }
    if (wasInterrupted.current && !isInterrupted) router.push(wayBack.current);
    wasInterrupted.current = isInterrupted;
  }, [isInterrupted, intent, link]);
}
