import { createServer, type IncomingHttpHeaders, type IncomingMessage, request, type ServerResponse } from 'node:http';
import { type AddressInfo, connect } from 'node:net';
import type { Duplex } from 'node:stream';
import { buffer } from 'node:stream/consumers';
import { setTimeout as wait } from 'node:timers/promises';

import type { BadLuck } from './badLuck';

type Answer = { readonly status: number; readonly headers: IncomingHttpHeaders; readonly body: Buffer | string };

export type BadLine = Awaited<ReturnType<typeof openBadLine>>;

const SLOW_MS = [300, 2500] as const;
/** How long after the app has given up a request still reaches the service. */
const LATE_MS = [0, 3000] as const;
/** Squared, this is how long the app lives after an answer: mostly some moments, at most 1.6 s. */
const LAST_MOMENTS = [0, 40] as const;
/** The app ends a session whose fresh tokens are refused again and again, so tokens don't expire in a row. */
const TOKEN_LIFE_MS = 10_000;
/** A browser opens six connections to a host; the rest must stay free for the sign-in. */
const MAX_HELD_ANSWERS = 4;
const OWN_RECORDS = /^GET .*\/(wallets|transactions|conversations)$/;

const REFUSALS = {
  'refused with 429': [429, { message: 'Too many requests.', retry_after_seconds: 1 }],
  'refused with 503': [503, { message: 'The service is busy.' }],
  'failed with 500 after it was handled': [500, { message: 'Something went wrong.' }],
} as const;

/** What a request can do to the phone. */
type Holder = { kill(): Promise<void>; leave(): Promise<void> };

/** The network between the app and the service: a proxy on loopback, in which requests meet their bad luck. */
export async function openBadLine(serviceOrigin: string, luck: BadLuck, phone: () => Holder) {
  const port = Number(new URL(serviceOrigin).port);
  const sockets = new Set<Duplex>();
  let expired = { header: '', at: 0, wasRefused: false };
  let hold: { readonly token: string; readonly until: Promise<void>; count: number } | null = null;
  let latestToken = '';

  async function carry(asked: IncomingMessage, response: ServerResponse): Promise<void> {
    const body = await buffer(asked);
    const { method, url = '', headers } = asked;
    const { authorization = '' } = headers;
    if (method === 'OPTIONS' || !url.startsWith('/v1/')) return send(response, await ask(asked, body));
    const route = `${method} ${url.replace(/\?.*/, '').replaceAll(/\/[^/]*[\da-f]{12}[^/]*/gi, '/*')}`;
    latestToken = authorization || latestToken;

    const fault = luck.faultFor(route);
    const hit = () => luck.hit(String(fault), route);
    const dawdle = () => wait(luck.dice.between(`delay ${route}`, ...SLOW_MS));
    if (fault === 'token expired') expire(authorization);
    else if (fault && fault !== 'killed soon after the answer') hit();

    if (fault === 'request lost') return cutOff(response);
    if (fault === 'killed before the request arrived') return phone().kill();
    if (fault === 'refused with 429' || fault === 'refused with 503') return refuse(response, REFUSALS[fault]);
    if (fault === 'request slow') await dawdle();
    if (fault === 'left while it was sent') await phone().leave();
    if (fault === 'handled after the timeout') {
      await hungUp(response);
      await wait(luck.dice.between(`late ${route}`, ...LATE_MS));
    }

    const isExpired = authorization !== '' && authorization === expired.header;
    const answer = await ask(asked, body, isExpired ? { authorization: 'Bearer expired' } : {});
    if (isExpired && answer.status === 401 && !expired.wasRefused) {
      expired.wasRefused = true;
      luck.hit('token expired', route);
    }
    // Tokens that are signed within one second are equal.
    if (`Bearer ${answer.headers.access_token}` === expired.header) expired.header = '';

    if (fault === 'answer lost') return cutOff(response);
    if (fault === 'killed before the answer arrived') return phone().kill();
    if (fault === 'failed with 500 after it was handled') return refuse(response, REFUSALS[fault]);
    if (fault === 'answered after the timeout') await hungUp(response);
    if (fault === 'answer slow') await dawdle();
    if (hold?.token === authorization && OWN_RECORDS.test(route) && hold.count < MAX_HELD_ANSWERS) {
      hold.count += 1;
      await hold.until;
      if (!response.destroyed) luck.hit('answer slow until the next player is signed in', route);
    }
    send(response, answer);
    if (fault !== 'killed soon after the answer') return;
    await wait(luck.dice.between(`moments ${route}`, ...LAST_MOMENTS) ** 2);
    if (luck.isCalm) return;
    hit();
    await phone().kill();
  }

  /** From now on the service can't read this token, and answers as it does to one that has run out. */
  function expire(header: string): void {
    if (header && Date.now() - expired.at > TOKEN_LIFE_MS) expired = { header, at: Date.now(), wasRefused: false };
  }

  function ask({ method, url, headers }: IncomingMessage, body: Buffer, changes: IncomingHttpHeaders = {}) {
    return new Promise<Answer>((resolve, reject) => {
      const options = { host: '127.0.0.1', port, method, path: url, headers: { ...headers, ...changes } };
      request(options, (answer) => {
        const { statusCode: status = 0 } = answer;
        buffer(answer).then((whole) => resolve({ status, headers: answer.headers, body: whole }), reject);
      })
        .on('error', reject)
        .end(body);
    });
  }

  const server = createServer((asked, response) => void carry(asked, response).catch(() => response.destroy()));
  server.on('upgrade', ({ method, url, headers }, app: Duplex) => {
    const service = connect(port, '127.0.0.1');
    const lines = Object.entries(headers).map(([name, value]) => `${name}: ${value}`);
    service.write([`${method} ${url} HTTP/1.1`, ...lines, '', ''].join('\r\n'));
    app.pipe(service).pipe(app);
    sockets.add(app);
    const end = () => {
      sockets.delete(app);
      app.destroy();
      service.destroy();
    };
    for (const side of [app, service]) side.on('error', end).on('close', end);
  });
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));

  return {
    origin: `http://127.0.0.1:${(server.address() as AddressInfo).port}`,
    /** Holds back the next few answers that carry the signed-in player's own records. */
    holdAnswers(until: Promise<void>): void {
      hold = { token: latestToken, until, count: 0 };
      void until.then(() => (hold = null));
    },
    cutSocket(): void {
      if (sockets.size > 0) luck.hit('socket cut');
      for (const socket of sockets) socket.destroy();
    },
    close(): void {
      for (const socket of sockets) socket.destroy();
      server.closeAllConnections();
      server.close();
    },
  };
}

/** Resolves when the app no longer waits for the response. */
function hungUp(response: ServerResponse): Promise<void> {
  return new Promise((resolve) => (response.closed ? resolve() : response.once('close', resolve)));
}

function send(response: ServerResponse, { status, headers, body }: Answer): void {
  response.writeHead(status, headers).end(body);
}

function refuse(response: ServerResponse, [status, body]: readonly [number, object]): void {
  const headers = { 'content-type': 'application/json', 'access-control-allow-origin': '*' };
  send(response, { status, headers, body: JSON.stringify({ success: false, ...body }) });
}

/** Ends the connection within an answer: a browser that has heard nothing at all sends the request again by itself. */
function cutOff(response: ServerResponse): void {
  response.writeHead(200, { 'content-length': 2 }).write('{', () => response.destroy());
}
