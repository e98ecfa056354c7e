/*
 * Puts the app under one Redux store and an error boundary, and starts the device database on
 * mount. Rendering doesn't wait for the database, and a failed start is just logged.
 */
import { useEffect } from 'react';
import { Provider } from 'react-redux';

import { DBInstance } from '@/core/device/database';
import { store } from '@/store/store';

import { AppBase } from './AppBase';
import { ErrorBoundary } from './ErrorBoundary';
import { LoadAppFonts } from './LoadAppFonts';

export function AppGroupLayout() {
  useEffect(() => {
    DBInstance.platformDBInstance.init().catch((error: unknown) => console.warn({ 'app-store init - err:': error }));
  }, []);

  return (
    <ErrorBoundary>
      <Provider store={store}>
        <LoadAppFonts />
        <AppBase />
      </Provider>
    </ErrorBoundary>
  );
}
