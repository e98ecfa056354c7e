import { configureStore } from '@reduxjs/toolkit';

import { followSession } from '@/core/auth/sessionEpoch';
import { authPersistMiddleware } from '@/core/auth/sessionPersistence';

import { dropLateResults } from './dropLateResults';
import { rootReducer } from './rootReducer';

export type AppStore = ReturnType<typeof makeStore>;

/** `openSignIn` shows the sign-in screen once a session has ended. */
export function makeStore(openSignIn: () => void = () => {}) {
  const store = configureStore({
    reducer: rootReducer,
    middleware: (getDefaultMiddleware) =>
      getDefaultMiddleware({ immutableCheck: false, serializableCheck: false })
        .prepend(dropLateResults)
        .concat(authPersistMiddleware(openSignIn)),
  });
  // Subscribed first, so that every other listener sees a new session together with its new epoch.
  store.subscribe(() => followSession(store.getState().auth));
  return store;
}
