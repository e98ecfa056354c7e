/*
 * Sends Home's read requests and checks each answer against a schema before anyone sees it. The
 * methods differ in path, query and schema, and share one helper for the rest. Where a schema has
 * a fallback, a gap in the answer is filled in; where it has none, the whole load fails.
 */
import * as v from 'valibot';

import type { ApiResponse } from '@/core/api/apiTypes';
import { callApi, type CallOptions } from '@/core/api/callApi';
import { filledRecord, rowsOf, under } from '@/core/api/schemas';
import { FETCH_HOME_ERROR } from '@/core/constants';

import {
  catalogGame,
  featuredCarouselItem,
  type GlobalLeaderboard,
  homeFeed,
  leaderboardEntry,
  type LeaderboardWindow,
  recentWin,
  type WinsPage,
} from './homeTypes';

/**
 * Stands in when the answer has no number of days, whichever window was asked for.
 */
const DEFAULT_WINDOW_DAYS = 7;

/** An empty record is a failed load: taken as a feed, it would wipe the screen and the cache. */
const filledFeed = v.pipe(filledRecord<v.InferInput<typeof homeFeed>>(), homeFeed);

export const homeApi = {
  fetchHome: (token: string, corridor?: string | null) => get('/v1/home', token, filledFeed, { corridor }),
  // The list sits under a key of the answer. Callers get the bare list, which sectionLoad in the
  // slice stores as it is.
  fetchHomeGames: (token: string) => get('/v1/games', token, under('games', rowsOf(catalogGame))),
  fetchHomeLiveTournaments: (token: string) =>
    get('/v1/tournaments/live', token, under('tournaments', rowsOf(v.unknown()))),
  fetchHomeLeaderboard: (token: string) =>
    get('/v1/leaderboard', token, under('leaderboard', rowsOf(leaderboardEntry))),
  fetchHomeRecentActivity: (token: string) => get('/v1/activity/recent', token, under('activity', rowsOf(recentWin))),
  fetchHomeFeaturedCarousel: (token: string) =>
    get('/v1/featured-carousel', token, under('items', rowsOf(featuredCarouselItem))),
  fetchGlobalLeaderboard,
  fetchGlobalWins,
};

function fetchGlobalLeaderboard(
  token: string,
  window: LeaderboardWindow = 'week',
): Promise<ApiResponse<GlobalLeaderboard>> {
  // Both lists are required: without one of them the load is rejected, not shown half empty.
  const schema = v.object({
    top_scorers: rowsOf(leaderboardEntry),
    top_winners: rowsOf(leaderboardEntry),
    window_days: v.fallback(v.number(), DEFAULT_WINDOW_DAYS),
  });
  return get('/v1/leaderboard/global', token, schema, { window });
}

/** Pages count from 0. */
function fetchGlobalWins(token: string, window: LeaderboardWindow, page: number): Promise<ApiResponse<WinsPage>> {
  // A missing or malformed page or window becomes the one asked for. A missing has_more means
  // false, and another value counts by its truthiness, so 1 gives true.
  const schema = v.object({
    wins: rowsOf(recentWin),
    page: v.fallback(v.number(), page),
    has_more: v.pipe(v.optional(v.unknown(), false), v.transform(Boolean)),
    window: v.fallback(v.string(), window),
  });
  return get('/v1/wins', token, schema, { window, page });
}

/**
 * The row type follows from the schema, so a method states its shape once.
 */
function get<T>(path: string, token: string, schema: v.GenericSchema<unknown, T>, query?: CallOptions<T>['query']) {
  return callApi('GET', path, { token, query, schema, fallback: FETCH_HOME_ERROR, wording: 'fixed' });
}
