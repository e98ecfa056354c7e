/*
 * Answers the home screen's request and five smaller ones from a single builder. homeFeed reads
 * the viewer and corridor from the request, collects the lists from the tournament, wallet and
 * home modules, and cuts the growing ones to a short preview. The smaller routes build the same
 * whole feed and return one field of it, so a list is made the same way for them as for Home.
 */
import type { FastifyInstance, FastifyRequest } from 'fastify';

import type { HomeFeed } from '../../../src/home/homeTypes';
import { rowsOf } from '../../core/ledger';
import type { Service } from '../../service';
import { catalogGames } from '../tournaments/games';
import { hasUsedFreeGame } from '../tournaments/groups';
import { corridorOf } from '../tournaments/guides';
import { myGroupRows, openBoardRows } from '../tournaments/rowViews';
import { viewerOf } from '../tournaments/viewer';
import { transactionRecord } from '../wallet/history/transactionRecord';
import { featuredItems } from './featured';
import { recentWins, topScorers, topWinners } from './rankings';
import { homeToday } from './today';

/** Of each list that can grow without end. The player's live groups come whole: Today looks its boards up in them. */
const PREVIEW_ROWS = 10;

export function feedRoutes(api: FastifyInstance, service: Service): void {
  const feed = (request: FastifyRequest) => homeFeed(service, request);
  api.get('/v1/home', async (request) => feed(request));
  // Each narrow route pays for the full feed, so one slow or failing section slows or fails them
  // all.
  api.get('/v1/games', async (request) => ({ games: feed(request).games }));
  api.get('/v1/tournaments/live', async (request) => ({ tournaments: feed(request).live_tournaments }));
  api.get('/v1/leaderboard', async (request) => ({ leaderboard: feed(request).leaderboard }));
  api.get('/v1/activity/recent', async (request) => ({ activity: feed(request).recent_activity }));
  api.get('/v1/featured-carousel', async (request) => ({ items: feed(request).featured_carousel }));
}

function homeFeed(service: Service, request: FastifyRequest): HomeFeed {
  const viewer = viewerOf(service, request);
  const corridor = corridorOf(service, request);
  // Read once and split in two, so a group is either live or past and never in both lists.
  const groups = myGroupRows(service, viewer);
  const live = groups.filter((group) => group.is_active);
  const past = groups.filter((group) => !group.is_active);
  // The feed comes whole or not at all: an error in one section rejects the request. The totals
  // are counted before the cut, so a player with 25 past games gets 10 rows and a `my_past_total`
  // of 25.
  return {
    today: homeToday(service, viewer, corridor),
    featured_carousel: featuredItems(service, viewer, corridor),
    live_tournaments: openBoardRows(service, viewer).filter((board) => board.window_group_id),
    games: catalogGames(viewer.origin),
    leaderboard: topWinners(service, 'week').slice(0, PREVIEW_ROWS),
    top_scorers: topScorers(service, viewer, 'week').slice(0, PREVIEW_ROWS),
    recent_activity: recentWins(service, 'week').slice(0, PREVIEW_ROWS),
    my_active_groups: live,
    my_past_games: past.slice(0, PREVIEW_ROWS),
    my_active_total: live.length,
    my_past_total: past.length,
    recent_transactions: rowsOf(service, viewer.playerId)
      .slice(0, PREVIEW_ROWS)
      .map((row) => transactionRecord(service, row)),
    free_game_used_today: hasUsedFreeGame(service, viewer.playerId),
    failed_sections: [],
  };
}
