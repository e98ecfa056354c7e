import { test as base } from '@playwright/test';

import { hostApp } from '../../tools/appHost';
import { settingsFor, startLocalService } from '../../tools/localService';
import { ServiceControl } from './serviceControl';

/** A local service that nobody else uses and that starts each journey from its seed. */
export const serviceTest = base.extend<{ service: ServiceControl }, { ownService: ServiceControl }>({
  ownService: [
    // eslint-disable-next-line no-empty-pattern -- the runner reads the names of the fixtures from here
    async ({}, provide) => {
      const service = new ServiceControl(await startLocalService());
      await provide(service);
      await service.stop();
    },
    { scope: 'worker' },
  ],
  service: async ({ ownService }, provide) => {
    await ownService.reset();
    await provide(ownService);
  },
});

/** A browser with the built app. BREVANTO_APP_BUILD names another folder than the one `npm test` builds into. */
export const test = serviceTest.extend<object, { app: string }>({
  app: [
    async ({ ownService }, provide) => {
      const host = await hostApp(process.env.BREVANTO_APP_BUILD ?? '.build/app', settingsFor(ownService.origin));
      await provide(host.origin);
      host.close();
    },
    { scope: 'worker' },
  ],
  baseURL: async ({ app, service: _reset }, provide) => provide(app),
});

export { expect } from '@playwright/test';
