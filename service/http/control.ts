/*
 * The control address: steers the local service from journeys and by hand. Plain JSON, loopback only.
 *
 *   POST   /__control/reset                                  back to the seed, the real time, no faults
 *   POST   /__control/clock     {now} or {forward_seconds}   sets the service's time
 *   GET    /__control/requests  ?path=/v1/…                  what the API has been asked: method, path, headers, body, status
 *   DELETE /__control/requests                               forgets them
 *   POST   /__control/next      {path, method?, times?, delay_ms?, status?, body?, headers?, lost?}
 *          for the next `times` (1) calls of this path ("*" stands for anything): waits, then refuses with `status` and
 *          `body`, or cuts the connection: `lost` "request" before it is handled, "answer" after
 *   DELETE /__control/next                                   takes all faults back
 *   POST   /__control/session   {email?, device_id?, access_seconds?}   signs a player in: access_token, refresh_token, user
 *   GET    /__control/accounts                               the demo accounts with their passwords
 *   GET    /__control/code      ?email=                      the last code e-mailed to an address
 *   GET    /__control/totp      ?email=                      a second-factor code that the next sign-in takes
 *   GET    /__control/social    ?provider=&email=&name=      a token as the phone's own Google or Facebook sign-in gives it
 *   POST   /__control/platform  {flags?, maintenance?, …}    changes what the platform tells, and tells every open app
 *   POST   /__control/emit      {event, data?, email?}       pushes a socket event to one player or to all
 */
import { setTimeout as wait } from 'node:timers/promises';

import type { FastifyInstance, FastifyRequest } from 'fastify';

import { lastEmailCode } from '../areas/emailCodes';
import { playerByEmail } from '../areas/playerRules';
import { nextTotp } from '../areas/signIn';
import { signNativeToken } from '../areas/socialSignIn';
import { DEMO_ACCOUNTS, type Player } from '../seed/players';
import { seedWorld } from '../seed/world';
import type { Service } from '../service';
import { fieldsOf, optionalText, requiredText, type Fields } from './fields';
import { Refusal } from './refusal';
import { issueTokens, openSession } from './sessions';

type Seen = {
  readonly at: string;
  readonly method: string;
  readonly path: string;
  readonly headers: FastifyRequest['headers'];
  body: unknown;
  /** 0 while unanswered, and for an answer that was lost. */
  status: number;
};

type Fault = {
  readonly method: string;
  readonly path: string;
  times: number;
  readonly delayMs: number;
  readonly status: number;
  readonly body: unknown;
  readonly headers: Record<string, string>;
  readonly lost: string;
};

const SEEN_LIMIT = 2000;

export function installControl(http: FastifyInstance, service: Service): void {
  let seen: Seen[] = [];
  let faults: Fault[] = [];
  const records = new WeakMap<FastifyRequest, Seen>();
  const lostAnswers = new WeakSet<FastifyRequest>();

  http.addHook('onRequest', async (request, reply) => {
    const path = request.url.split('?')[0] ?? '';
    if (request.method === 'OPTIONS' || path.startsWith('/__control')) return;
    const record: Seen = {
      at: new Date(service.clock.now()).toISOString(),
      method: request.method,
      path: request.url,
      headers: request.headers,
      body: null,
      status: 0,
    };
    records.set(request, record);
    seen = [...seen.slice(1 - SEEN_LIMIT), record];

    const fault = faults.find(
      (one) => one.times > 0 && (one.method === '' || one.method === request.method) && pathMatches(one.path, path),
    );
    if (!fault) return;
    fault.times -= 1;
    if (fault.delayMs > 0) await wait(fault.delayMs);
    if (fault.lost === 'request') {
      reply.hijack();
      cutOff(request);
    } else if (fault.lost === 'answer') {
      lostAnswers.add(request);
    } else if (fault.status > 0) {
      await reply.status(fault.status).headers(fault.headers).send(fault.body);
    }
  });

  http.addHook('preHandler', async (request) => {
    const record = records.get(request);
    if (record) record.body = request.body ?? null;
  });

  http.addHook('onSend', async (request, reply) => {
    const record = records.get(request);
    if (lostAnswers.has(request)) cutOff(request);
    else if (record) record.status = reply.statusCode;
  });

  http.register(
    async (control) => {
      control.addHook('onRequest', async (request, reply) => {
        if (!/^(::1|(::ffff:)?127\.)/.test(request.ip)) await reply.status(404).send();
      });
      control.setErrorHandler((error, _request, reply) =>
        reply.status(error instanceof Refusal ? error.status : 500).send({ message: String(error) }),
      );

      control.post('/reset', async () => {
        faults = [];
        seen = [];
        service.clock.set(Date.now());
        service.world = seedWorld(service.clock.now());
        return { done: true };
      });

      control.post('/clock', async (request) => {
        const fields = fieldsOf(request.body);
        const forward = Number(fields.forward_seconds ?? 0) * 1000;
        const time = fields.now === undefined ? service.clock.now() + forward : Date.parse(String(fields.now));
        if (!Number.isFinite(time)) throw new Refusal(422, 'now must be a time, forward_seconds a number.');
        service.clock.set(time);
        return { now: new Date(time).toISOString() };
      });

      control.get('/requests', async (request) => {
        const path = optionalText(fieldsOf(request.query), 'path');
        return seen.filter((record) => path === '' || pathMatches(path, record.path.split('?')[0] ?? ''));
      });
      control.delete('/requests', async () => {
        seen = [];
        return { done: true };
      });

      control.post('/next', async (request) => {
        const fields = fieldsOf(request.body);
        faults.push(readFault(fields));
        return { done: true };
      });
      control.delete('/next', async () => {
        faults = [];
        return { done: true };
      });

      control.post('/session', async (request) => {
        const fields = fieldsOf(request.body);
        const player = seededPlayer(service, optionalText(fields, 'email') || DEMO_ACCOUNTS[0].email);
        const session = openSession(service, player, {
          id: optionalText(fields, 'device_id'),
          platform: 'android',
          address: request.ip,
        });
        const seconds = fields.access_seconds === undefined ? undefined : Number(fields.access_seconds);
        const tokens = issueTokens(service, session, seconds);
        return { access_token: tokens.access, refresh_token: tokens.refresh, user: player.user };
      });

      control.get('/accounts', async () => ({ accounts: DEMO_ACCOUNTS }));

      control.get('/totp', async (request) => {
        const player = seededPlayer(service, requiredText(fieldsOf(request.query), 'email'));
        if (player.totpSecret === '') throw new Refusal(404, 'This player has no second factor.');
        return { code: nextTotp(service, player) };
      });

      control.get('/code', async (request) => {
        const email = requiredText(fieldsOf(request.query), 'email').toLowerCase();
        const code = lastEmailCode(service, email);
        if (!code) throw new Refusal(404, `No code was sent to ${email}.`);
        return { code };
      });

      control.get('/social', async (request) => {
        const query = fieldsOf(request.query);
        const provider = optionalText(query, 'provider') === 'facebook' ? 'facebook' : 'google';
        const [firstName = '', lastName = ''] = (optionalText(query, 'name') || 'Ngozi Ade').split(' ');
        return { token: signNativeToken({ provider, email: requiredText(query, 'email'), firstName, lastName }) };
      });

      control.post('/platform', async (request) => {
        const { flags, maintenance, ...rest } = fieldsOf(request.body);
        const { platform } = service.world;
        Object.assign(platform, rest);
        Object.assign(platform.flags, flags);
        Object.assign(platform.maintenance, maintenance);
        service.sockets.emit('platform:maintenance-changed', {
          flags: platform.flags,
          maintenance: platform.maintenance,
        });
        return platform;
      });

      control.post('/emit', async (request) => {
        const fields = fieldsOf(request.body);
        const email = optionalText(fields, 'email');
        const target = email === '' ? service.sockets : service.sockets.to(seededPlayer(service, email).user.id);
        target.emit(requiredText(fields, 'event'), fields.data ?? {});
        return { done: true };
      });
    },
    { prefix: '/__control' },
  );
}

/** Ends the connection within an answer: a browser that has heard nothing at all sends the request again by itself. */
function cutOff({ raw: { socket } }: FastifyRequest): void {
  socket.write(`HTTP/1.1 200 OK\r\ncontent-length: ${Number.MAX_SAFE_INTEGER}\r\n\r\n`, () => socket.destroy());
}

function readFault(fields: Fields): Fault {
  const { times = 1, delay_ms = 0, status = 0, body = {}, headers } = fields;
  const lost = optionalText(fields, 'lost');
  if (!['', 'request', 'answer'].includes(lost)) throw new Refusal(422, 'lost is "request" or "answer".');
  return {
    method: optionalText(fields, 'method').toUpperCase(),
    path: requiredText(fields, 'path'),
    times: Number(times),
    delayMs: Number(delay_ms),
    status: Number(status),
    body,
    headers: Object.fromEntries(Object.entries(fieldsOf(headers)).map(([name, value]) => [name, String(value)])),
    lost,
  };
}

function seededPlayer(service: Service, email: string): Player {
  const player = playerByEmail(service, email);
  if (!player) throw new Refusal(404, `No player has the address ${email}.`);
  return player;
}

function pathMatches(pattern: string, path: string): boolean {
  const parts = pattern.split('*').map((part) => part.replaceAll(/[.+?^${}()|[\]\\]/g, '\\$&'));
  return new RegExp(`^${parts.join('.*')}$`).test(path);
}
