import type { FastifyRequest } from 'fastify';

/** The origin under which the caller reached the service. An emulator uses a different host name than a browser. */
export function originOf(request: FastifyRequest): string {
  return `${request.protocol}://${request.host}`;
}
