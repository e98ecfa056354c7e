/*
 * Collects route handlers through a small object that answers to the Fastify calls used here, then
 * finds and runs the matching handler for each request. Results pass through the envelope's hook
 * and errors through its error handler, so a caller gets the status and body that those two make.
 */
import type { FastifyInstance, FastifyRequest } from 'fastify';

import { installEnvelope } from '../../service/http/envelope';
import type { Area, Service } from '../../service/service';
import type { Reply } from './line';

type Route = {
  readonly method: string;
  readonly parts: readonly string[];
  readonly handler: (request: object) => Promise<unknown>;
};

/**
 * The local service's routes, called as functions: no port, and none of the server's own time. A request comes from the
 * player whose id it names.
 */
export function callRoutes(service: Service, installs: NonNullable<Area['routes']>) {
  const routes: Route[] = [];
  const add = (method: string) => (path: string, handler: Route['handler']) =>
    void routes.push({ method, parts: path.split('/'), handler });
  let wrap: (request: unknown, reply: unknown, payload: unknown) => Promise<unknown> = async () => null;
  let refuse: (error: unknown, request: unknown, reply: unknown) => unknown = () => null;
  const api = {
    get: add('GET'),
    post: add('POST'),
    patch: add('PATCH'),
    put: add('PUT'),
    delete: add('DELETE'),
    // The hook's name is ignored and a later hook replaces an earlier one, so just one is in
    // force.
    addHook: (_name: string, hook: typeof wrap) => void (wrap = hook),
    setErrorHandler: (handler: typeof refuse) => void (refuse = handler),
  } as unknown as FastifyInstance;
  installEnvelope(api);
  for (const install of installs) install(api, service);

  return async (playerId: string, method: string, url: string, body?: unknown): Promise<Reply> => {
    const { pathname, searchParams } = new URL(url, 'http://service');
    // Decoded after the split, so that an encoded slash inside an id doesn't make a further part.
    const parts = pathname.split('/').map(decodeURIComponent);
    const isMatch = (route: Route) =>
      route.method === method &&
      route.parts.length === parts.length &&
      route.parts.every((part, index) => part.startsWith(':') || part === parts[index]);
    // The route with the fewest variable parts wins: for /chats/list, a route /chats/list comes
    // before /chats/:id. Equal ones keep the order in which they were added.
    const route = routes.filter(isMatch).sort((a, b) => variablesOf(a) - variablesOf(b))[0];
    const reply = {
      statusCode: 200,
      // Changes the reply itself and returns it, so that send can be chained and the catch below
      // can read the new statusCode.
      status: (code: number) => Object.assign(reply, { statusCode: code }),
      send: (sent: unknown) => sent,
    };
    if (!route) return { status: 404, body: { success: false, message: 'Not found.' } };
    // Fixed parts get in as well, without their first letter: /chats/:id also yields a 'hats'
    // entry beside id.
    const params = Object.fromEntries(route.parts.map((part, index) => [part.slice(1), parts[index]]));
    const query = Object.fromEntries(searchParams);
    const request: Partial<FastifyRequest> & object = { params, query, body, protocol: 'http', host: 'service' };
    try {
      const data = await route.handler({ ...request, session: { playerId } });
      // Awaited inside the try, so that an error in the hook is answered like one in the handler.
      return { status: 200, body: await wrap(request, reply, data) };
    } catch (error) {
      const sent = refuse(error, request, reply) as { readonly message?: string };
      return { status: reply.statusCode, body: sent, gist: sent.message ?? '' };
    }
  };
}

const variablesOf = ({ parts }: Route) => parts.filter((part) => part.startsWith(':')).length;
