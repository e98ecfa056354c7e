/*
 * Hands out signed upload addresses and keeps the uploaded bytes in `service.world.files`. A
 * signed-in player asks for addresses, and each signature is a token that holds the file's key and
 * type. The PUT route compares that token with the actual request before it stores anything, and
 * the GET route reads the same map by the same key. Signing and verifying must use the same
 * `TOKEN_KEY`.
 */
import type { FastifyInstance } from 'fastify';
import jwt from 'jsonwebtoken';
import * as v from 'valibot';

import type { PresignedUpload } from '../../../src/core/api/uploads';
import { bodyOf, queryOf, textOrEmpty } from '../../http/input';
import { originOf } from '../../http/origin';
import { Refusal } from '../../http/refusal';
import { bearerOf, sessionOfToken, signedIn } from '../../http/sessions';
import { TOKEN_KEY } from '../../http/tokenKey';
import type { Service } from '../../service';

/**
 * In seconds, because jsonwebtoken reads a plain number in `expiresIn` that way: 900.
 */
const UPLOAD_SECONDS = 15 * 60;
/** The largest file that the app takes, as a chat's attachment. */
const FILE_BYTES = 25 * 1024 * 1024;
const FOLDERS = new Set(['users', 'support', 'kyc', 'chat']);

/** Types that can't carry a script. Anything else, HTML and SVG above all, is served as a download. */
const SHOWN_INLINE = /^(image\/(png|jpeg|webp|gif|heic|heif)|(video|audio)\/[\w.-]+|application\/pdf)$/;

const uploadRequests = v.array(v.object({ fileName: v.string(), fileType: v.string() }), 'Send a list of files.');

type Grant = { readonly key: string; readonly type: string };

/** Signed addresses for players' files. */
export function uploadRoutes(api: FastifyInstance, service: Service): void {
  api.post('/v1/s3_uploads/generate_presigned_urls', async (request): Promise<PresignedUpload[]> => {
    const player = signedIn(service, request);
    // One refused name throws out of the map, so the whole list fails and no address is given.
    return bodyOf(request, uploadRequests).map(({ fileName: key, fileType: type }): PresignedUpload => {
      // `chat/u1/a.png` gives the folder `chat`, the owner `u1` and the rest `['a.png']`. With no
      // file name after the owner, the rest is empty and the key is refused.
      const [folder = '', owner, ...rest] = key.split('/');
      // No part after the owner may start with a dot or be empty, which rules out `..` and double
      // slashes.
      if (
        !FOLDERS.has(folder) ||
        owner !== player.user.id ||
        rest.length === 0 ||
        rest.some((part) => !/^[\w-][\w.-]*$/.test(part))
      ) {
        throw new Refusal(403, 'This is not a place for your files.');
      }
      // The type is signed along with the key, so an upload that declares another type is refused.
      const grant: Grant = { key, type };
      const signature = jwt.sign(grant, TOKEN_KEY, { expiresIn: UPLOAD_SECONDS });
      const address = `${originOf(request)}/uploads/${key}`;
      return { signedUrl: `${address}?signature=${signature}`, fileS3Url: address };
    });
  });
}

/** The store behind the signed addresses. Writing takes a signature; an identity document is read only by its owner. */
export function fileStore(http: FastifyInstance, service: Service): void {
  // `register` opens a scope of its own, so the parser changes below don't reach the JSON routes
  // outside it.
  http.register(async (store) => {
    // The built-in JSON and text parsers would win over `*`, and such a file would then arrive as
    // an object or a string instead of a buffer.
    store.removeAllContentTypeParsers();
    store.addContentTypeParser('*', { parseAs: 'buffer', bodyLimit: FILE_BYTES }, (_request, body, done) =>
      done(null, body),
    );

    store.put<{ Params: { '*': string } }>('/uploads/*', async (request, reply) => {
      const key = request.params['*'];
      const type = request.headers['content-type'] ?? '';
      const grant = readGrant(queryOf(request, v.object({ signature: textOrEmpty })).signature);
      // An unreadable signature gives null, and its missing key then differs from the path. A
      // request without a body fails the buffer test.
      if (grant?.key !== key || grant.type !== type || !Buffer.isBuffer(request.body)) return reply.status(403).send();
      // A second upload to the same key replaces the first while its signature lasts.
      service.world.files.set(key, { type, bytes: request.body });
      return reply.status(200).send();
    });

    store.get<{ Params: { '*': string } }>('/uploads/*', async (request, reply) => {
      const key = request.params['*'];
      const [folder, owner] = key.split('/');
      const file = service.world.files.get(key);
      // Only the `kyc` folder asks who is reading: the session's player must be the id in the
      // second part of the key.
      const mayRead = folder !== 'kyc' || sessionOfToken(service, bearerOf(request))?.playerId === owner;
      // A file that is absent and one that is withheld get the same 404, so the answer doesn't
      // tell whether a document exists.
      if (!file || !mayRead) return reply.status(404).send();
      // Keeps the browser to the declared type, so that it doesn't guess HTML from the bytes.
      reply.header('x-content-type-options', 'nosniff');
      if (SHOWN_INLINE.test(file.type)) return reply.type(file.type).send(file.bytes);
      return reply.type('application/octet-stream').header('content-disposition', 'attachment').send(file.bytes);
    });
  });
}

function readGrant(signature: string): Grant | null {
  try {
    // `verify` throws for a bad, malformed or expired token, and the catch turns each of these
    // into null. HS256 is what `sign` uses by default with a secret.
    return jwt.verify(signature, TOKEN_KEY, { algorithms: ['HS256'] }) as unknown as Grant;
  } catch {
    return null;
  }
}
