import type { FastifyInstance } from 'fastify';
import jwt from 'jsonwebtoken';

import { fieldsOf, requiredText } from '../../http/fields';
import { originOf } from '../../http/origin';
import { Refusal } from '../../http/refusal';
import { signedIn } from '../../http/sessions';
import { TOKEN_KEY } from '../../http/tokenKey';
import type { Service } from '../../service';

const UPLOAD_SECONDS = 15 * 60;
const FOLDERS = new Set(['users', 'support', 'kyc', 'chat']);

type Grant = { readonly key: string; readonly type: string };

/** Signed addresses for players' files. */
export function uploadRoutes(api: FastifyInstance, service: Service): void {
  api.post('/v1/s3_uploads/generate_presigned_urls', async (request) => {
    const player = signedIn(service, request);
    if (!Array.isArray(request.body)) throw new Refusal(422, 'Send a list of files.');
    return request.body.map((file: unknown) => {
      const key = requiredText(fieldsOf(file), 'fileName');
      const [folder = '', owner, ...rest] = key.split('/');
      if (
        !FOLDERS.has(folder) ||
        owner !== player.user.id ||
        rest.length === 0 ||
        rest.some((part) => !/^[\w-][\w.-]*$/.test(part))
      ) {
        throw new Refusal(403, 'This is not a place for your files.');
      }
      const grant: Grant = { key, type: requiredText(fieldsOf(file), 'fileType') };
      const signature = jwt.sign(grant, TOKEN_KEY, { expiresIn: UPLOAD_SECONDS });
      const address = `${originOf(request)}/uploads/${key}`;
      return { signedUrl: `${address}?signature=${signature}`, fileS3Url: address };
    });
  });
}

/** The store behind the signed addresses. It knows no players, only signatures. */
export function fileStore(http: FastifyInstance, service: Service): void {
  http.register(async (store) => {
    store.removeAllContentTypeParsers();
    store.addContentTypeParser('*', { parseAs: 'buffer' }, (_request, body, done) => done(null, body));

    store.put<{ Params: { '*': string } }>('/uploads/*', async (request, reply) => {
      const key = request.params['*'];
      const type = request.headers['content-type'] ?? '';
      const grant = readGrant(String(fieldsOf(request.query).signature));
      if (grant?.key !== key || grant.type !== type || !Buffer.isBuffer(request.body)) return reply.status(403).send();
      service.world.files.set(key, { type, bytes: request.body });
      return reply.status(200).send();
    });

    store.get<{ Params: { '*': string } }>('/uploads/*', async (request, reply) => {
      const file = service.world.files.get(request.params['*']);
      return file ? reply.type(file.type).send(file.bytes) : reply.status(404).send();
    });
  });
}

function readGrant(signature: string): Grant | null {
  try {
    return jwt.verify(signature, TOKEN_KEY, { algorithms: ['HS256'] }) as unknown as Grant;
  } catch {
    return null;
  }
}
