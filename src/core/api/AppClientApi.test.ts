/*
 * Runs the request builder against a real HTTP server on the loopback address, so the failure
 * shapes come from actual responses and an actual refused connection. A test puts the response in
 * `answer`, calls the client, and may read `requests` to learn how many calls reached the server.
 * The base URL is shared state, so a test that changes it has to put it back. The last two groups
 * check the error parser and the body sanitiser directly, without a request.
 */
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';

import { AppClientApi } from './AppClientApi';
import { httpClient } from './httpClient';
import { noteNews } from './news';
import { parseApiError } from './parseApiError';

let requests = 0;
let answer: { status?: number; headers?: Record<string, string>; body: string };
const server = createServer((_, response) => {
  requests += 1;
  const { status = 200, headers, body } = answer;
  // The delay keeps a GET in flight long enough for other calls to overlap with it.
  setTimeout(() => response.writeHead(status, headers).end(body), 5);
});

beforeAll(async () => {
  await new Promise<void>((ready) => {
    // Port 0 lets the system pick a free port, which `address()` can tell only once the server is
    // listening.
    server.listen(0, '127.0.0.1', ready);
  });
  AppClientApi.setBaseUrl(`http://127.0.0.1:${(server.address() as AddressInfo).port}`);
});
afterAll(() => new Promise((closed) => server.close(closed)));
beforeEach(() => {
  requests = 0;
});

const CLIENT_ERROR = 'An error occurred processing your request';
const edge = { 'cf-mitigated': 'challenge' };

test.each([
  [
    'its own message',
    404,
    '{"success":false,"message":"No such group"}',
    undefined,
    { success: false, message: 'No such group', http_status: 404 },
  ],
  [
    'a field',
    422,
    '{"errors":{"email":"Taken"}}',
    undefined,
    { errors: { email: 'Taken' }, message: 'Taken', http_status: 422 },
  ],
  [
    'an edge block',
    403,
    '{"ray":"1"}',
    edge,
    { ray: '1', http_status: 403, edge_block: true, edge_mitigation: 'challenge' },
  ],
  [
    'a page',
    403,
    '<html>',
    undefined,
    {
      err: CLIENT_ERROR,
      status: 403,
      http_status: 403,
      code: '',
      reason: 'blocked',
      edge_block: true,
      edge_mitigation: '',
    },
  ],
  [
    'nothing, busy',
    503,
    '',
    undefined,
    { err: CLIENT_ERROR, status: 503, code: 'ERR_BAD_RESPONSE', reason: 'blocked' },
  ],
  [
    'nothing, broken',
    500,
    '',
    undefined,
    { err: CLIENT_ERROR, status: 500, code: 'ERR_BAD_RESPONSE', reason: 'server' },
  ],
  ['nothing, well', 200, '', undefined, { err: CLIENT_ERROR }],
  ['half of a good answer', 200, '{"success":true,"da', undefined, { err: CLIENT_ERROR }],
])('a response with %s gives the matching failure shape', async (_, status, body, headers, failure) => {
  answer = { status, body, headers };
  // `toEqual` also fails on a surplus field, so a row fixes the whole shape: an empty 200 may
  // carry nothing but `err` beside the outcome. The value of `outcome` is left open here.
  await expect(AppClientApi.setUrl('x').get()).rejects.toEqual({ ...failure, outcome: expect.any(String) });
});

test('without a connection the failure says offline', async () => {
  const served = httpClient.defaults.baseURL;
  AppClientApi.setBaseUrl('http://127.0.0.1:1');
  const request = AppClientApi.setUrl('x').post();
  // `setUrl` has already joined the unreachable origin to the path, so the shared value can be put
  // back before the request settles. A failing expectation then cannot cut later tests off from
  // the server.
  httpClient.defaults.baseURL = served;
  await expect(request).rejects.toEqual({
    err: CLIENT_ERROR,
    status: 0,
    code: 'ECONNREFUSED',
    reason: 'offline',
    outcome: 'unknown',
  });
});

test('overlapping GETs of one URL make one request, and each caller gets its own copy', async () => {
  answer = { body: '{"success":true,"data":{"list":[1]}}' };
  const load = () => AppClientApi.setUrl('/wins').get<{ list: number[] }>();
  const [first, second] = await Promise.all([load(), load()]);
  expect(requests).toBe(1);
  // The caller that joined the GET got a JSON copy, so this push must not show in `second`.
  first.data.data?.list.push(2);
  expect(second.data.data).toEqual({ list: [1] });

  // A GET that starts right after the response must make a new request.
  await load().then(load);
  expect(requests).toBe(3);

  const older = load();
  noteNews();
  const newer = load();
  await older;
  await Promise.all([newer, load()]);
  // `older` is request 4, and the news changes the key, so `newer` is request 5. When `older` ends
  // it removes only its own key, so the last load still finds `newer` and adds no request.
  expect(requests).toBe(5);
});

test('callers who share a GET share its failure', async () => {
  answer = { status: 404, body: '{"message":"Gone"}' };
  const load = () =>
    AppClientApi.setUrl('/gone')
      .get()
      .catch((failure: unknown) => failure);
  const [first, second] = await Promise.all([load(), load()]);
  expect(requests).toBe(1);
  // A rejection skips the copying step, so both callers hold the same object, unlike the data of a
  // success.
  expect(second).toBe(first);
});

test.each([
  ['error first', { error: 'Closed', message: 'x' }, 'Closed', undefined],
  ['the data of an envelope', { success: false, data: { message: 'Too low', field: 'amount' } }, 'Too low', 'amount'],
  ['the data alone', { data: { message: 'Too low', field: 'amount' } }, 'Too low', undefined],
  ['errors with message and field', { errors: { message: 'Bad', field: 'pin' } }, 'Bad', 'pin'],
  ['the first field text', { errors: { email: 'Taken', phone: 'Short' } }, 'Taken', 'email'],
  ['only the first one', { errors: { message: 7, phone: 'Short' } }, 'Sorry', undefined],
  ['a transport failure', { response: { data: { message: 'Down' } } }, 'Down', undefined],
  ['a text', 'Oops', 'Sorry', undefined],
])('the message of a failure: %s', (_, input, message, field) => {
  // 'Sorry' is the fallback, expected where the input yields no text. A numeric first entry in
  // `errors` also ends there: the parser does not go on to `phone`.
  const error = parseApiError(input, 'Sorry');
  expect([error.message, error.field]).toEqual([message, field]);
});

test('a request body is sanitised in place', () => {
  const body = { name: ' Ada ', more: { path: 'a%20b%2F', broken: '100%', deep: { text: '%C3%A9' } }, count: 2 };
  // The same object must come back, changed at every depth. An encoded slash stays encoded, and a
  // text that cannot be decoded, such as '100%', is kept as it is.
  expect(AppClientApi.sanitizeRequestData(body)).toBe(body);
  expect(body).toEqual({ name: 'Ada', more: { path: 'a b%2F', broken: '100%', deep: { text: 'é' } }, count: 2 });
});
