import { test as base } from '@playwright/test';

import { hostApp } from '../../tools/appHost';
import { settingsFor, startLocalService } from '../../tools/localService';
import { ServiceControl } from './serviceControl';

type Place = {
  /** Address of the app under test. */
  app: string;
  service: ServiceControl;
};

/**
 * A journey's surroundings: the built app, and a local service that nobody else uses and that starts each
 * journey from its seed. BREVANTO_APP_BUILD names another folder than the one `npm test` builds into.
 */
export const test = base.extend<{ service: ServiceControl }, { place: Place }>({
  place: [
    // eslint-disable-next-line no-empty-pattern -- the runner reads the names of the fixtures from here
    async ({}, provide) => {
      const service = await startLocalService();
      const host = await hostApp(process.env.BREVANTO_APP_BUILD ?? '.build/app', settingsFor(service.origin));
      const control = new ServiceControl(service);
      await provide({ app: host.origin, service: control });
      host.close();
      await control.stop();
    },
    { scope: 'worker' },
  ],
  service: async ({ place }, provide) => {
    await place.service.reset();
    await provide(place.service);
  },
  baseURL: async ({ place, service: _reset }, provide) => provide(place.app),
});

export { expect } from '@playwright/test';
