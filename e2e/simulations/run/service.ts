/*
 * Builds a world with one group and two seated entries, and answers the first player's requests
 * through the service's real routes. Its time is the simulation's, and its jobs run just before a
 * request is answered, so without requests it stands still. The group, the member and `deadlineOf`
 * are handed out so that the referee can hold the records against what the player saw.
 */
import { attemptRoutes } from '../../../service/areas/play/attemptRoutes';
import { deadlineOf } from '../../../service/areas/play/attempts';
import { gameBySlug, type GameSlug } from '../../../service/areas/tournaments/games';
import { draftGroup, seatPlayer } from '../../../service/areas/tournaments/lifecycle';
import { boardOffer } from '../../../service/areas/tournaments/offers';
import { groupRoutes } from '../../../service/areas/tournaments/routes';
import { createClock } from '../../../service/core/clock';
import { namedPlayer } from '../../../service/core/players';
import { runDueJobs } from '../../../service/core/timeline';
import type { Service } from '../../../service/service';
import { emptyWorld } from '../../../service/world';
import { callRoutes } from '../callRoutes';
import type { Call, Reply } from '../line';
import type { Order } from '../simulate';

/**
 * The service's own routes for groups and attempts, with one group that has started. A sparse one sends nothing that it may
 * leave out.
 */
export function createRunService({ dice, time }: Order, slug: GameSlug, playMs: number, isSparse: boolean) {
  const clock = createClock(time.now);
  // The cast hides the fields left out, so a route that begins to need another one fails when it
  // runs, not when it compiles.
  const service = { clock, areas: [], mail: () => undefined, world: emptyWorld(clock.now()) } as unknown as Service;
  const ask = callRoutes(service, [attemptRoutes, groupRoutes]);
  // The spread comes first, so that the seed from the dice wins over one in the draft.
  const group = {
    ...draftGroup(service, { offer: boardOffer('sprint', 'NGN'), game: gameBySlug(slug), kind: 'board', playMs }),
    boardSeed: dice.between('board', 1, 2 ** 31),
  };
  const player = namedPlayer(service, 'ada@brevanto.test');
  const member = seatPlayer(service, group, player, {});
  // With a single entry the group would be cancelled at its end.
  seatPlayer(service, group, namedPlayer(service, 'nneka@brevanto.test'), {});

  return {
    group,
    member,
    deadlineOf,
    isSparse,
    playerId: player.user.id,
    async answer({ method, path, body }: Call): Promise<Reply> {
      runDueJobs(service);
      const reply = await ask(player.user.id, method, path, body);
      const { data } = reply.body as { readonly data?: Record<string, unknown> };
      // This changes the reply in place. One without `data` passes as it is.
      if (isSparse && data) delete data[path.endsWith('/start') ? 'game_state_version' : 'your_attempt'];
      return reply;
    },
  };
}

export type RunService = ReturnType<typeof createRunService>;
