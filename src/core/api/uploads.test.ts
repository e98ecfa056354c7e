/*
 * Runs `uploadAvatar` against a local server that plays both the API and the file storage, and
 * checks the keys that uploads are stored under. A PUT is recorded and answered with
 * `storageStatus`; another request gets a signed URL on the same server, or an empty list once
 * `isPrepared` is false. The tests share these variables and the second leaves them changed, so
 * their order matters.
 */
import { createServer, type IncomingHttpHeaders } from 'node:http';
import type { AddressInfo } from 'node:net';

import { setAuth } from '@/core/auth/authSlice';
import { makeStore } from '@/store/makeStore';

import { AppClientApi } from './AppClientApi';
import { installAuthInterceptor } from './installInterceptors';
import { buildChatAttachmentKey, buildKycDocumentKey, uploadAvatar } from './uploads';

let origin = '';
let storageStatus = 200;
let isPrepared = true;
const stored: { headers: IncomingHttpHeaders; body: string }[] = [];
const server = createServer((request, response) => {
  let body = '';
  request.on('data', (part) => (body += part));
  request.on('end', () => {
    if (request.method === 'PUT') {
      stored.push({ headers: request.headers, body });
      response.writeHead(storageStatus).end();
      return;
    }
    const [{ fileName }] = JSON.parse(body);
    // The file's URL repeats the name that was asked for, which lets a test check the key through
    // the result of the upload.
    const target = { signedUrl: `${origin}/signed`, fileS3Url: `https://files.test/${fileName}` };
    response.end(JSON.stringify({ success: true, data: isPrepared ? [target] : [] }));
  });
});

beforeAll(async () => {
  // Port 0 lets the system choose a free one, so the origin is known only after the server
  // listens.
  await new Promise<void>((ready) => void server.listen(0, '127.0.0.1', ready));
  origin = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
  AppClientApi.setBaseUrl(origin);
  const store = makeStore();
  installAuthInterceptor(store);
  store.dispatch(setAuth({ isLoggedIn: true, token: 'secret', refreshToken: 'secret', user: { id: 'ada' } }));
});
afterAll(() => new Promise((closed) => server.close(closed)));

/**
 * The data URL decodes to "picture". Its own type differs from the argument, which shows that the
 * argument sets the content type.
 */
const upload = () => uploadAvatar('ada', 'data:text/plain,picture', 'image/jpeg');

test('the raw bytes go to the signed URL without any session header', async () => {
  expect(await upload()).toMatch(/^https:\/\/files\.test\/users\/ada\/avatar\/\d+\.jpeg$/);
  const [file] = stored;
  expect(file?.body).toBe('picture');
  expect(file?.headers['content-type']).toBe('image/jpeg');
  expect(JSON.stringify(file?.headers)).not.toMatch(/secret|device_id|x-api-key/);
});

test('a refused upload and a missing signed URL give different errors', async () => {
  storageStatus = 403;
  await expect(upload()).rejects.toEqual({ message: "Couldn't upload the file." });
  isPrepared = false;
  const before = stored.length;
  await expect(upload()).rejects.toEqual({ message: "Couldn't prepare the upload." });
  // Without a signed URL no PUT may reach the storage.
  expect(stored).toHaveLength(before);
});

// The subtype becomes the extension in lower case, without its plus sign; where there is none, it
// is "bin".
test.each([
  ['image/svg+xml', /^chat\/ada\/\d+-[0-9a-z]{6}\.svgxml$/],
  ['IMAGE/JPEG', /\.jpeg$/],
  ['image/', /\.bin$/],
  ['image', /\.bin$/],
])('the key of a chat attachment of type %s', (mimeType, key) => {
  expect(buildChatAttachmentKey('ada', mimeType)).toMatch(key);
});

test("a document's key names its field", () => {
  expect(buildKycDocumentKey('ada', 'id_front', 'image/jpeg')).toMatch(/^kyc\/ada\/id_front-\d+-[0-9a-z]{6}\.jpeg$/);
});
