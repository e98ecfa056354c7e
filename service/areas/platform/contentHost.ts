import { join, resolve } from 'node:path';

import staticFiles from '@fastify/static';
import type { FastifyInstance } from 'fastify';

import { COUNTRY } from '../../seed/platform';

/** The service is started from the project's root. */
const ASSETS = resolve('assets');

const SERVED = /^\/(games|sounds|music|images)\//;

/** The content host: what the app loads beside what it carries. Pictures of a screen or a game change here first. */
export function contentHost(http: FastifyInstance): void {
  http.register(staticFiles, {
    root: [join(ASSETS, 'content'), ASSETS],
    allowedPath: (path) => SERVED.test(path),
    index: false,
  });

  // Stands in for the external geolocation service.
  http.get('/geolocation/json/', async () => ({ country_code: COUNTRY }));
}
