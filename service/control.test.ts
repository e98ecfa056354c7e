/*
 * Drives one running service from outside, over HTTP and sockets, to check its control address,
 * maintenance, uploads and avatar rules. The service is shared by all tests; a reset before each
 * one restores the seed and drops scripted faults and recorded requests. Tests that act as a
 * player therefore open their session inside the test, after that reset.
 */
import { request } from 'node:http';

import { io } from 'socket.io-client';

import { startService, type TestClient } from './testing/client';

let service: TestClient;
beforeAll(async () => {
  service = await startService();
});
// The promise is returned so that no test starts on a half-reset world.
beforeEach(() => service.control('POST', '/reset'));
afterAll(() => service.close());

test('the next calls are refused, cut off or handled with the answer lost, and nothing else is', async () => {
  const { authorization } = await service.session();
  const addWallet = () => service.api('POST', '/v1/user/wallets/add', { currency: 'GHS' }, { authorization });
  const walletCount = async () =>
    (await service.api('GET', '/v1/user/wallets', undefined, { authorization })).at('data.wallets.length');
  // Limited to POST, so the GET in `walletCount` can't use up a fault. With no `times` given, each
  // fault covers a single call.
  const next = (fault: object) => service.control('POST', '/next', { method: 'POST', path: '/v1/user/*', ...fault });

  await next({ status: 503, body: { message: 'busy' } });
  expect(await addWallet()).toMatchObject({ status: 503, body: { message: 'busy' } });
  // The connection is cut before the route runs, so the count stays at the one seeded wallet.
  await next({ lost: 'request' });
  await expect(addWallet()).rejects.toThrow();
  expect(await walletCount()).toBe(1);
  // Here the route runs and adds the wallet, and only its answer is cut off: the client sees a
  // failure, yet the count goes from 1 to 2.
  await next({ lost: 'answer' });
  await expect(addWallet()).rejects.toThrow();
  expect(await walletCount()).toBe(2);

  const seen = await service.control('GET', '/requests?path=/v1/user/wallets/add');
  // Status 0 marks both lost calls. The body is recorded just before the handler, so only the
  // third call, which got that far, has one to compare.
  expect(seen.body).toMatchObject([{ status: 503 }, { status: 0 }, { status: 0, body: { currency: 'GHS' } }]);
});

test('maintenance reaches open apps at once, holds the API back and ends', async () => {
  const { authorization } = await service.session();
  // Without reconnection a refused socket fails once and stays closed, instead of trying again
  // during the test.
  const connect = (token: string) =>
    io(service.address, { transports: ['websocket'], auth: { token }, reconnection: false });
  const stranger = connect('made up');
  // If the made-up token were accepted, this promise would never settle and the test would time
  // out.
  await new Promise<void>((resolve) => stranger.once('connect_error', () => resolve()));
  // The handshake takes the bare token, without the scheme that the HTTP header carries.
  const socket = connect(authorization.replace('Bearer ', ''));
  try {
    await new Promise<void>((resolve) => socket.once('connect', resolve));
    // Listens before the change is made, because the event is pushed while that call is still
    // being handled.
    const heard = new Promise((resolve) => socket.once('platform:maintenance-changed', resolve));
    await service.control('POST', '/platform', { maintenance: { active: true, message: 'Back at noon.' } });
    expect(await heard).toMatchObject({ maintenance: { active: true, message: 'Back at noon.' } });
    expect((await service.api('GET', '/v1/me', undefined, { authorization })).status).toBe(503);
    // The flags stay readable during maintenance, while the player's own data is held back.
    expect((await service.api('GET', '/v1/feature-flags')).status).toBe(200);
    // The change is merged into the current state, so the message stays and only `active` flips.
    await service.control('POST', '/platform', { maintenance: { active: false } });
    expect((await service.api('GET', '/v1/me', undefined, { authorization })).status).toBe(200);
  } finally {
    // Runs after a failed expectation too, so no open connection outlives the test.
    socket.close();
    stranger.close();
  }
});

test("a player's file goes up to its signed address only, and is served back", async () => {
  const { authorization } = await service.session();
  const id = (await service.api('GET', '/v1/me', undefined, { authorization })).text('data.id');
  const sign = (fileName: string) =>
    service.api(
      'POST',
      '/v1/s3_uploads/generate_presigned_urls',
      [{ fileName, fileFieldName: 'avatar', fileType: 'image/png' }],
      { authorization },
    );
  // The second name starts with the player's own folder but climbs out of it, so a check of the
  // prefix alone would let it through.
  for (const foreign of ['users/someone/avatar/1.png', `users/${id}/../1.png`])
    expect((await sign(foreign)).status).toBe(403);

  const granted = await sign(`users/${id}/avatar/1.png`);
  const [signedUrl, fileUrl] = [granted.text('data.0.signedUrl'), granted.text('data.0.fileS3Url')];
  const put = (url: string, type: string, body = new Uint8Array([1, 2, 3])) =>
    fetch(url, { method: 'PUT', headers: { 'content-type': type }, body });
  // The public address accepts no upload, and the signed one only the type that it was signed for.
  expect((await put(fileUrl, 'image/png')).status).toBe(403);
  expect((await put(signedUrl, 'text/html')).status).toBe(403);
  // The largest file that the app lets a player attach to a chat.
  expect((await put(signedUrl, 'image/png', new Uint8Array(25 * 1024 * 1024))).status).toBe(200);
  // The signed address works again and replaces the 25 MB file: the read below gets just these
  // three bytes.
  expect((await put(signedUrl, 'image/png')).status).toBe(200);
  const served = await fetch(fileUrl);
  expect([served.headers.get('content-type'), [...new Uint8Array(await served.arrayBuffer())]]).toEqual([
    'image/png',
    [1, 2, 3],
  ]);
  expect((await fetch(`${service.address}/games/pieces/none.webp`)).status).toBe(404);
});

test('an uploaded page is never served as one, and an identity document only to its owner', async () => {
  const { authorization } = await service.session();
  const id = (await service.api('GET', '/v1/me', undefined, { authorization })).text('data.id');
  const upload = async (fileName: string, fileType: string) => {
    const path = '/v1/s3_uploads/generate_presigned_urls';
    const granted = await service.api('POST', path, [{ fileName, fileType }], { authorization });
    await fetch(granted.text('data.0.signedUrl'), {
      method: 'PUT',
      headers: { 'content-type': fileType },
      body: '<b>',
    });
    return granted.text('data.0.fileS3Url');
  };
  // A browser can run scripts from both types, so they must come back as plain binary data
  // whatever type was uploaded.
  for (const type of ['text/html', 'image/svg+xml']) {
    const served = await fetch(await upload(`chat/${id}/1.bin`, type));
    expect(served.headers.get('content-type')).toBe('application/octet-stream');
  }

  const document = await upload(`kyc/${id}/id_front.jpg`, 'image/jpeg');
  // In order: nobody, another player, the owner. The first two get 404, which doesn't reveal that
  // the document exists.
  const readers = ['', (await service.session('kofi@brevanto.test')).authorization, authorization];
  const answers = await Promise.all(readers.map((one) => fetch(document, { headers: { authorization: one } })));
  expect(answers.map((answer) => answer.status)).toEqual([404, 404, 200]);

  const setAvatar = async (avatar: string) =>
    (await service.api('PATCH', '/v1/me', { avatar }, { authorization })).status;
  // The first is refused for its length (15 + 3000 characters), the second for its scheme.
  expect([await setAvatar(`https://a.test/${'a'.repeat(3000)}`), await setAvatar('javascript:1')]).toEqual([422, 422]);
  // The player's own uploaded file is accepted, and so is an empty text.
  expect([await setAvatar(document), await setAvatar('')]).toEqual([200, 200]);
});

// Each case changes one header, so origin and host are judged separately. Browsers send the origin
// "null" for pages without a real one, such as sandboxed frames.
test.each([
  [{ origin: 'https://elsewhere.test' }, 403],
  [{ origin: 'null' }, 403],
  [{ host: 'rebound.test' }, 403],
  [{ origin: 'http://localhost:8081' }, 200],
])('the control address answers a call with %j with %i', async (headers, status) => {
  const answered = new Promise((resolve) => {
    // `node:http` sends the Host and Origin headers exactly as given here.
    request(`${service.address}/__control/reset`, { method: 'POST', headers }, (answer) =>
      resolve(answer.statusCode),
    ).end();
  });
  expect(await answered).toBe(status);
});
