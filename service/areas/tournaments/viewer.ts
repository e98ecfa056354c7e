import type { FastifyRequest } from 'fastify';

import { originOf } from '../../http/origin';
import { signedIn } from '../../http/sessions';
import type { Service } from '../../service';

/** Whom a record is written for: what is "yours" in it, and the address that its pictures are loaded from. */
export type Viewer = { readonly playerId: string; readonly origin: string };

export function viewerOf(service: Service, request: FastifyRequest): Viewer {
  return { playerId: signedIn(service, request).user.id, origin: originOf(request) };
}
