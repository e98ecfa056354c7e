import type { FastifyInstance } from 'fastify';

import { Refusal } from './refusal';

/** Every answer of the API has one form: `success` with `data`, or a `message` and the fields it concerns. */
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

/** The status of a request that the parser refused (broken JSON, too large), 0 for a fault of ours. */
function clientFault(error: unknown): number {
  const status = error instanceof Error && 'statusCode' in error ? Number(error.statusCode) : 0;
  return status >= 400 && status < 500 ? status : 0;
}
