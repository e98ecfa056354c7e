/*
 * The control address: steers the local service from journeys and by hand. Plain JSON, loopback only.
 *
 *   POST   /__control/reset     {now?, heavy?}               back to the seed, as of that time or the real one; no faults.
 *          `heavy` adds two years of use, a community of 5,000 and hundreds of chats
 *   POST   /__control/clock     {now} or {forward_seconds}   sets the service's time and runs what has become due
 *   GET    /__control/requests  ?path=/v1/…                  the requests received: method, path, headers, body, status
 *   DELETE /__control/requests                               forgets them
 *   POST   /__control/next      {path, method?, times?, delay_ms?, status?, body?, headers?, lost?}
 *          for the next `times` (1) calls of this path ("*" stands for anything): waits, then refuses with `status` and
 *          `body`, or cuts the connection: `lost` "request" before it is handled, "answer" after
 *   DELETE /__control/next                                   removes all scripted faults
 *   POST   /__control/platform  {flags?, maintenance?, …}    changes the flags or maintenance and pushes that to every open app
 *   POST   /__control/emit      {event, data?, email?}       pushes a socket event to one player or to all
 *
 * The areas add their own calls: see `control` in each areas/<name>/area.ts.
 */
import { setTimeout as wait } from 'node:timers/promises';

import type { FastifyInstance, FastifyRequest } from 'fastify';
import * as v from 'valibot';

import { isoTime } from '../core/clock';
import { namedPlayer } from '../core/players';
import { runDueJobs } from '../core/timeline';
import type { Service } from '../service';
import { seedWorld } from '../world';
import { bodyOf, queryOf, textOrEmpty } from './input';
import { Refusal } from './refusal';

type Seen = {
  readonly at: string;
  readonly method: string;
  readonly path: string;
  readonly headers: FastifyRequest['headers'];
  body: unknown;
  /** 0 while unanswered, and for an answer that was lost. */
  status: number;
};

type Fault = v.InferOutput<typeof faultRequest>;
const faultRequest = v.object({
  path: v.string(),
  method: v.pipe(textOrEmpty, v.toUpperCase()),
  times: v.optional(v.number(), 1),
  delay_ms: v.optional(v.number(), 0),
  status: v.optional(v.number(), 0),
  body: v.optional(v.unknown(), {}),
  headers: v.optional(v.record(v.string(), v.string()), {}),
  lost: v.optional(v.picklist(['request', 'answer'])),
});

const changes = v.optional(v.looseObject({}));
const platformRequest = v.looseObject({ flags: changes, maintenance: changes });
const emitRequest = v.object({ event: v.string(), data: v.optional(v.unknown(), {}), email: textOrEmpty });

const SEEN_LIMIT = 2000;

const time = v.optional(v.pipe(v.string(), v.transform(Date.parse), v.finite()));
const clockRequest = v.object({ now: time, forward_seconds: v.optional(v.number(), 0) });
const resetRequest = v.object({ now: time, heavy: v.optional(v.boolean(), false) });

export function installControl(http: FastifyInstance, service: Service): void {
  let seen: Seen[] = [];
  let faults: Fault[] = [];
  const records = new WeakMap<FastifyRequest, Seen>();
  const lostAnswers = new WeakSet<FastifyRequest>();

  http.addHook('onRequest', async (request, reply) => {
    const path = request.url.split('?')[0] ?? '';
    if (request.method === 'OPTIONS' || path.startsWith('/__control')) return;
    const record: Seen = {
      at: isoTime(service.clock.now()),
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
    if (fault.delay_ms > 0) await wait(fault.delay_ms);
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

      control.post('/reset', async (request) => {
        faults = [];
        seen = [];
        const { now, heavy } = bodyOf(request, resetRequest);
        service.clock.set(now ?? Date.now());
        seedWorld(service, { heavy });
        return { done: true };
      });

      control.post('/clock', async (request) => {
        const { now, forward_seconds } = bodyOf(request, clockRequest);
        const time = now ?? service.clock.now() + forward_seconds * 1000;
        service.clock.set(time);
        runDueJobs(service);
        return { now: isoTime(time) };
      });

      control.get('/requests', async (request) => {
        const { path } = queryOf(request, v.object({ path: textOrEmpty }));
        return seen.filter((record) => path === '' || pathMatches(path, record.path.split('?')[0] ?? ''));
      });
      control.delete('/requests', async () => {
        seen = [];
        return { done: true };
      });

      control.post('/next', async (request) => {
        faults.push(bodyOf(request, faultRequest));
        return { done: true };
      });
      control.delete('/next', async () => {
        faults = [];
        return { done: true };
      });

      control.post('/platform', async (request) => {
        const { flags, maintenance, ...rest } = bodyOf(request, platformRequest);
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
        const { event, data, email } = bodyOf(request, emitRequest);
        const target = email === '' ? service.sockets : service.sockets.to(namedPlayer(service, email).user.id);
        target.emit(event, data);
        return { done: true };
      });

      for (const routes of service.areas.flatMap((area) => area.control ?? [])) routes(control, service);
    },
    { prefix: '/__control' },
  );
}

/** Cuts the connection in the middle of a response. If nothing at all were sent, a browser would retry by itself. */
function cutOff({ raw: { socket } }: FastifyRequest): void {
  socket.write(`HTTP/1.1 200 OK\r\ncontent-length: ${Number.MAX_SAFE_INTEGER}\r\n\r\n`, () => socket.destroy());
}

function pathMatches(pattern: string, path: string): boolean {
  const parts = pattern.split('*').map((part) => part.replaceAll(/[.+?^${}()|[\]\\]/g, '\\$&'));
  return new RegExp(`^${parts.join('.*')}$`).test(path);
}
