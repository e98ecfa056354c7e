/*
 * Tells the app which release notes are new to a player and whether a newer version is on offer,
 * and serves the offered package. `offerFor` builds the download address from the name of the
 * stored file, and `releaseFiles` compares that same name, so the two must agree on the path.
 */
import type { FastifyInstance, FastifyRequest } from 'fastify';
import * as v from 'valibot';

import type { UpdateOffer, WhatsNewData } from '../../../src/notifications/updates/releaseTypes';
import { bodyOf, filledText, paramOf, queryOf, textOrEmpty } from '../../http/input';
import { originOf } from '../../http/origin';
import { signedIn } from '../../http/sessions';
import type { Service } from '../../service';

const runningRelease = v.object({ version: textOrEmpty, release_key: textOrEmpty });

export function releaseRoutes(api: FastifyInstance, service: Service): void {
  api.get('/v1/app/whats-new', async (request): Promise<WhatsNewData> => {
    const seen = service.world.notifications.seenKeys.get(signedIn(service, request).user.id);
    const { version, release_key } = queryOf(request, runningRelease);
    // A note that was seen also marks all older notes as seen.
    const { notes } = service.world.notifications;
    // Notes run from newest to oldest, so the first match is the newest seen. With notes 3, 2, 1
    // and only 2 seen, the index is 1 and just note 3 is returned.
    const newestSeen = notes.findIndex((note) => seen?.has(note.release_key));
    return {
      notes: newestSeen < 0 ? notes : notes.slice(0, newestSeen),
      update_available: offerFor(service, version, request),
      current_key: release_key,
      first_time: !seen,
    };
  });

  api.post('/v1/app/whats-new/seen', async (request) => {
    const playerId = signedIn(service, request).user.id;
    const { release_key } = bodyOf(request, v.object({ release_key: filledText }));
    const { seenKeys } = service.world.notifications;
    seenKeys.set(playerId, (seenKeys.get(playerId) ?? new Set<string>()).add(release_key));
    return {};
  });
}

/** The content host's folder of Android packages. It serves "bytes=N-" ranges, which is how a download resumes. */
export function releaseFiles(http: FastifyInstance, service: Service): void {
  http.get('/app-releases/:name', async (request, reply) => {
    const file = service.world.notifications.release?.file;
    if (!file || file.name !== paramOf(request, 'name')) return reply.status(404).send();
    const { bytes, cutAfter } = file;
    // Other range forms, such as "bytes=0-99", do not match and get the whole file from 0.
    const from = Number(/^bytes=(\d+)-$/.exec(request.headers.range ?? '')?.[1] ?? 0);
    if (from >= bytes.length) return reply.status(416).send();

    // Taking the response over from Fastify lets the code below break the connection partway.
    const { raw } = reply.hijack();
    // The length covers the full remainder even when the connection will be cut, so the client can
    // tell that bytes are lacking. Resuming 1000 bytes at 400 gives a length of 600 and "bytes
    // 400-999/1000".
    raw.writeHead(from > 0 ? 206 : 200, {
      'content-type': 'application/vnd.android.package-archive',
      'content-length': bytes.length - from,
      'accept-ranges': 'bytes',
      ...(from > 0 && { 'content-range': `bytes ${from}-${bytes.length - 1}/${bytes.length}` }),
    });
    // Cleared before sending, so the cut happens once and the resumed download can finish.
    file.cutAfter = undefined;
    if (cutAfter === undefined) raw.end(bytes.subarray(from));
    else raw.write(bytes.subarray(from, from + cutAfter), () => raw.socket?.end());
    return reply;
  });
}

function offerFor(service: Service, runningVersion: string, request: FastifyRequest): UpdateOffer | null {
  const { release } = service.world.notifications;
  // Numeric comparison puts 1.10 above 1.9. An equal version gets no offer.
  if (!release || release.offer.version.localeCompare(runningVersion, 'en', { numeric: true }) <= 0) return null;
  const { offer, file } = release;
  if (!file) return offer;
  const url = `${originOf(request)}/app-releases/${file.name}`;
  const apk = { url, size_bytes: file.bytes.length, md5: file.md5, sha256: null, version_code: file.versionCode };
  // The offer is spread after `update_url`, so an address of its own takes precedence.
  return { update_url: url, ...offer, apk };
}
