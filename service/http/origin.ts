import type { FastifyRequest } from 'fastify';

/** The address by which the caller reached the service: a phone's differs from this machine's. */
export function originOf(request: FastifyRequest): string {
  return `${request.protocol}://${request.host}`;
}
