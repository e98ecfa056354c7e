/*
 * Builds the check that a submitted address points to a file which the same player uploaded into
 * the given folder and which the service really holds.
 */
import type { FastifyRequest } from 'fastify';
import * as v from 'valibot';

import { originOf } from '../../http/origin';
import type { Player } from '../../seed/players';
import type { Service } from '../../service';

/** The address of a file that this player has uploaded into `folder`. */
export function ownFile(service: Service, request: FastifyRequest, { user }: Player, folder: 'kyc' | 'support') {
  // Files are keyed by the part after this prefix, such as `kyc/<player id>/<name>`. The slash
  // after the id matters: without it, player 12 would also match the files of player 123.
  const store = `${originOf(request)}/uploads/`;
  return v.pipe(
    v.string(),
    v.check(
      (url) => url.startsWith(`${store}${folder}/${user.id}/`) && service.world.files.has(url.slice(store.length)),
      'One of your files did not arrive. Please add it again.',
    ),
  );
}
