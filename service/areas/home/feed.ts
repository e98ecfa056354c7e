import type { FastifyInstance } from 'fastify';

import type { HomeFeed } from '../../../src/home/homeTypes';
import type { Service } from '../../service';
import { catalogGames } from '../tournaments/games';
import { hasUsedFreeGame } from '../tournaments/groups';
import { myGroupRows } from '../tournaments/rowViews';
import { viewerOf } from '../tournaments/viewer';

export function feedRoutes(api: FastifyInstance, service: Service): void {
  api.get('/v1/home', async (request): Promise<Partial<HomeFeed>> => {
    const viewer = viewerOf(service, request);
    const groups = myGroupRows(service, viewer);
    return {
      games: catalogGames(viewer.origin),
      my_active_groups: groups.filter((group) => group.is_active),
      my_past_games: groups.filter((group) => !group.is_active),
      free_game_used_today: hasUsedFreeGame(service, viewer.playerId),
    };
  });
}
