import type { FastifyInstance, FastifyRequest } from 'fastify';

import { attemptRoutes } from '../../../service/areas/play/attemptRoutes';
import { deadlineOf } from '../../../service/areas/play/attempts';
import { gameBySlug, type GameSlug } from '../../../service/areas/tournaments/games';
import { draftGroup, seatPlayer } from '../../../service/areas/tournaments/lifecycle';
import { boardOffer } from '../../../service/areas/tournaments/offers';
import { groupRoutes } from '../../../service/areas/tournaments/routes';
import { createClock } from '../../../service/core/clock';
import { namedPlayer } from '../../../service/core/players';
import { runDueJobs } from '../../../service/core/timeline';
import { Refusal } from '../../../service/http/refusal';
import type { Service } from '../../../service/service';
import { emptyWorld } from '../../../service/world';

type Handler = (request: FastifyRequest) => Promise<unknown>;
export type Reply = { readonly status: number; readonly body: unknown };

/**
 * The service's own routes for groups and attempts, called as functions, with one group that has started. A sparse one
 * sends nothing that it may leave out.
 */
export function createRunService(slug: GameSlug, boardSeed: number, playMs: number, isSparse: boolean) {
  const clock = createClock();
  const service = { clock, areas: [], mail: () => undefined, world: emptyWorld(clock.now()) } as unknown as Service;
  const handlers: { readonly method: string; readonly path: RegExp; readonly handler: Handler }[] = [];
  const verb = (method: string) => (path: string, handler: Handler) => {
    handlers.push({ method, path: new RegExp(`^${path.replace(/:(\w+)/g, '(?<$1>[^/]+)')}$`), handler });
  };
  const api = { get: verb('GET'), post: verb('POST'), patch: verb('PATCH') } as unknown as FastifyInstance;
  attemptRoutes(api, service);
  groupRoutes(api, service);

  const group = {
    ...draftGroup(service, { offer: boardOffer('sprint', 'NGN'), game: gameBySlug(slug), kind: 'board', playMs }),
    boardSeed,
  };
  const player = namedPlayer(service, 'ada@brevanto.test');
  const member = seatPlayer(service, group, player, {});
  // With a single entry the group would be cancelled at its end.
  seatPlayer(service, group, namedPlayer(service, 'nneka@brevanto.test'), {});

  return {
    group,
    member,
    deadlineOf,
    runDueJobs: () => runDueJobs(service),
    async answer(method: string, path: string, body: unknown): Promise<Reply> {
      runDueJobs(service);
      const route = handlers.find((one) => one.method === method && one.path.test(path));
      if (!route) throw new Error(`The service has no ${method} ${path}`);
      const params = { ...route.path.exec(path)?.groups };
      const request = { params, body, session: { playerId: player.user.id }, protocol: 'http', host: 'service' };
      try {
        const data = (await route.handler(request as unknown as FastifyRequest)) as Record<string, unknown>;
        if (isSparse) delete data[path.endsWith('/start') ? 'game_state_version' : 'your_attempt'];
        return { status: 200, body: { success: true, data } };
      } catch (refusal) {
        if (!(refusal instanceof Refusal)) throw refusal;
        return { status: refusal.status, body: { success: false, message: refusal.message, ...refusal.extra } };
      }
    },
  };
}

export type RunService = ReturnType<typeof createRunService>;
