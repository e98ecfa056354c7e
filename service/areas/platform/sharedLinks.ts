import type { FastifyInstance } from 'fastify';

/** The paths of the links that players share and that name the service's own host. */
const SHARED_PATHS = ['/open/*', '/invite', '/invite/*'];

/** Sends a shared link on to the web app that called last, or to the phone app while no web app has called. */
export function sharedLinks(http: FastifyInstance): void {
  let app = 'brevanto:/';
  // The server has already refused every origin that is not on this machine.
  http.addHook('onRequest', async ({ headers: { origin, host }, url }) => {
    if (origin && origin !== `http://${host}` && url.startsWith('/v1/')) app = origin;
  });
  for (const path of SHARED_PATHS) http.get(path, async (request, reply) => reply.redirect(app + request.url));
}
