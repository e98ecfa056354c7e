/*
 * Takes the saved route out of the auth state, so that it serves one sign-in only.
 * `resolvePostLoginTarget` gives the route to open even when nothing was saved.
 */
import { clearPostLoginRedirect } from '@/core/auth/authSlice';
import { followedLink } from '@/core/links/followedLink';
import { resolvePostLoginTarget } from '@/session/postLoginRoute';
import type { AppStore } from '@/store/makeStore';

/** Opens the route that was saved until the sign-in, or Home. */
export function openSavedRoute({ dispatch, getState }: AppStore, open: (route: string) => void): void {
  const { postLoginRedirect } = getState().auth;
  if (postLoginRedirect) dispatch(clearPostLoginRedirect());
  const route = resolvePostLoginTarget(postLoginRedirect);
  followedLink.note(route);
  open(route);
}
