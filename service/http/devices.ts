import type { FastifyInstance } from 'fastify';

import { Refusal } from './refusal';

/** Requires the client API key and a device id on every request. */
export function installDeviceRules(api: FastifyInstance): void {
  const expected = process.env.BREVANTO_CLIENT_API_KEY ?? '';
  api.addHook('onRequest', async (request) => {
    const key = /^Bearer (\S+)$/.exec(String(request.headers['x-api-key'] ?? ''))?.[1];
    if (!key || (expected !== '' && key !== expected))
      throw new Refusal(403, 'This app is not known here (x-api-key).');
    if (!request.headers['device_id']) throw new Refusal(400, 'The device did not name itself (device_id).');
  });
}
