import type { FastifyInstance } from 'fastify';

import { Refusal } from './refusal';

/**
 * Wraps every response in the API's envelope: `success` with `data`, or a `message` and the fields that it concerns.
 */
export function installEnvelope(api: FastifyInstance): void {
  api.addHook('preSerialization', async (_request, reply, payload) =>
    reply.statusCode >= 400 ? payload : { success: true, data: payload },
  );

  api.setErrorHandler((error, _request, reply) => {
    if (error instanceof Refusal) {
      return reply.status(error.status).send({
        success: false,
        message: error.message,
        ...(error.errors && { errors: error.errors }),
        ...error.extra,
      });
    }
    const status = clientFault(error);
    if (status === 0) console.error(error);
    return reply.status(status || 500).send({
      success: false,
      message: status ? 'This request could not be read.' : 'Something went wrong on our side. Please try again.',
    });
  });
}

/** The status for a request that the parser rejected (invalid JSON, too large); 0 for a server error. */
function clientFault(error: unknown): number {
  const status = error instanceof Error && 'statusCode' in error ? Number(error.statusCode) : 0;
  return status >= 400 && status < 500 ? status : 0;
}
