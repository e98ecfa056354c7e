import type { FastifyInstance } from 'fastify';

import { fieldsOf, optionalText } from '../../http/fields';
import { signedIn } from '../../http/sessions';
import type { Service } from '../../service';
import { bestScore } from './groups';
import { GAMES, TOURNAMENT } from './seedGroups';

const DAY_MS = 24 * 3600 * 1000;
/** 20:00 to 22:00 in Lagos, one hour ahead of UTC. */
const NIGHT = { startsMs: 19 * 3600 * 1000, endsMs: 21 * 3600 * 1000 } as const;

/** What draws somebody who practises into a real game. */
export function gameNightRoutes(api: FastifyInstance, service: Service): void {
  api.get('/v1/game-night', async (request) => {
    signedIn(service, request);
    const day = Math.floor(service.clock.now() / DAY_MS);
    return {
      tonight: true,
      featured_game_name: GAMES[day % GAMES.length]?.name ?? '',
      starts_at: new Date(day * DAY_MS + NIGHT.startsMs).toISOString(),
      ends_at: new Date(day * DAY_MS + NIGHT.endsMs).toISOString(),
      currency: optionalText(fieldsOf(request.query), 'currency') || TOURNAMENT.currency,
      fee_tiers_down: 1,
      table: [],
      mine: null,
      table_prizes: [],
      night: null,
      warmup: null,
    };
  });

  /** The place that a practice score would have taken in the latest paid group that has ended. */
  api.get('/v1/me/practice-nudge', async (request) => {
    signedIn(service, request);
    const query = fieldsOf(request.query);
    const score = Number(optionalText(query, 'score'));
    const finished = [...service.world.groups.values()]
      .filter((group) => group.winners && group.game.slug === query.game_slug)
      .toSorted((a, b) => b.endsAt - a.endsAt)[0];
    if (!finished?.winners || !(score > 0)) return { nudge: null };
    const rank = 1 + finished.memberIds.filter((id) => bestScore(service, finished, id) >= score).length;
    const would_have_won = finished.winners.find((winner) => winner.rank === rank)?.amount ?? 0;
    return { nudge: { rank, entry_fee: TOURNAMENT.entry_price, currency: TOURNAMENT.currency, would_have_won } };
  });
}
