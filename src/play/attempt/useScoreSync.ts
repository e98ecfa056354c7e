import { useEffect } from 'react';

import { userIdOf } from '@/core/auth/userId';
import { clearAppCache, setAppCacheOwner } from '@/core/device/appCache';
import { useAppStore } from '@/store/hooks';

import { gameSync } from './gameSync';
import { kickScoreSync, startScoreSync, type SyncSession } from './scoreSync';

type Store = ReturnType<typeof useAppStore>;

let followed: Store | null = null;

/** Keeps the stored scores and the app cache tied to the signed-in user, and starts score sync. */
export function useScoreSync(): void {
  const store = useAppStore();
  useEffect(() => followSession(store), [store]);
}

export function followSession(store: Store): void {
  if (followed === store) return;
  followed = store;
  let seen: string | null | undefined;

  const look = () => {
    const { isLoggedIn, userId } = sessionOf(store);
    const owner = isLoggedIn ? userId : undefined;
    if (owner === seen) return;
    const wasLoggedIn = seen !== undefined;
    seen = owner;
    if (owner !== undefined) void takeOver(store, owner);
    // Unsent scores stay: they wait for their player's return.
    else if (wasLoggedIn) void clearAppCache();
  };
  store.subscribe(look);
  look();
}

async function takeOver(store: Store, owner: string | null): Promise<void> {
  void setAppCacheOwner(owner);
  // Without an id yet, the records stay with the player who made them.
  if (owner) await gameSync.setGameSyncOwner(owner);
  startScoreSync(() => sessionOf(store));
  kickScoreSync();
}

function sessionOf(store: Store): SyncSession & { readonly isLoggedIn: boolean } {
  const { isLoggedIn, token, user } = store.getState().auth;
  return { isLoggedIn, token: isLoggedIn ? token : null, userId: userIdOf(user) || null };
}
