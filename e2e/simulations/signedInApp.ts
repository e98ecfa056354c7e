import type { AxiosAdapter } from 'axios';

import { httpClient } from '@/core/api/httpClient';
import { installAuthInterceptor } from '@/core/api/installInterceptors';
import { initDBAuthData, setAuth, setLogout } from '@/core/auth/authSlice';
import { makeStore } from '@/store/makeStore';

/** The app's store and its way to a service for which a player's id serves as the token. */
export function startSignedIn(network: AxiosAdapter, playerId: string) {
  httpClient.defaults.adapter = network;
  const store = makeStore();
  installAuthInterceptor(store);

  function signIn(id: string): void {
    store.dispatch(setLogout());
    store.dispatch(setAuth({ isLoggedIn: true, token: id, refreshToken: 'refresh', user: { id } }));
  }
  // Nothing of a session is restored.
  store.dispatch(initDBAuthData.rejected(null, ''));
  signIn(playerId);
  return { store, signIn };
}
