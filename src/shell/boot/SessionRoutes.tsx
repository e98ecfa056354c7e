import { router, useGlobalSearchParams, usePathname } from 'expo-router';
import { useEffect, useRef, useSyncExternalStore } from 'react';

import { setPostLoginRedirect } from '@/core/auth/authSlice';
import { followedLink } from '@/core/links/followedLink';
import { launchAddress } from '@/platform/launchAddress';
import { buildRouteIntent, isReturnableRoute } from '@/session/postLoginRoute';
import { openSavedRoute } from '@/shell/links/openSavedRoute';
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/hooks';

const PROTECTED = /^\/(user|play)(\/|$)/;
/** The routes that a signed-out player may stay on. */
const OPEN_TO_ALL = /^\/($|(auth|invite|join)(\/|$))/;
const SIGN_IN_SCREENS = /^\/($|auth(\/|$))/;

const launched = launchAddress();
if (launched && PROTECTED.test(launched)) followedLink.note(launched);

/**
 * Navigates when a session begins or ends, and saves the route to return to. The signed-in and signed-out layouts can't
 * do this themselves: each unmounts the moment `isLoggedIn` changes.
 */
export function SessionRoutes() {
  const dispatch = useAppDispatch();
  const store = useAppStore();
  const isLoggedIn = useAppSelector((state) => state.auth.isLoggedIn);
  const pathname = usePathname();
  const params = useGlobalSearchParams();
  const intent = buildRouteIntent(pathname, params);
  const link = useSyncExternalStore(followedLink.subscribe, followedLink.get, followedLink.get);
  const before = useRef({ isLoggedIn, pathname, protectedRoute: '' });

  useEffect(() => {
    const { auth } = store.getState();
    const last = before.current;
    const leaveIfClosed = () => {
      if (!OPEN_TO_ALL.test(pathname)) router.replace('/');
    };

    // After an explicit sign-out the store opens the sign-in screen, and no route is saved.
    if (last.isLoggedIn && !isLoggedIn && !auth.signedOut) {
      if (isReturnableRoute(last.protectedRoute)) dispatch(setPostLoginRedirect(last.protectedRoute));
      leaveIfClosed();
    }
    if (!last.isLoggedIn && isLoggedIn && SIGN_IN_SCREENS.test(last.pathname)) {
      openSavedRoute(store, router.replace);
    }
    if (link !== null && !isLoggedIn) {
      followedLink.clear();
      // One that the last session left behind is not for the next player.
      if (!last.isLoggedIn && PROTECTED.test(link)) {
        // A link followed after a sign-out is saved, unlike the screen that was open at the sign-out.
        if (isReturnableRoute(link)) dispatch(setPostLoginRedirect(link));
        leaveIfClosed();
      }
    }

    before.current = {
      isLoggedIn,
      pathname,
      protectedRoute: isLoggedIn && PROTECTED.test(pathname) ? intent : last.protectedRoute,
    };
  }, [dispatch, store, isLoggedIn, pathname, intent, link]);

  return null;
}
