import * as v from 'valibot';

import { classifyLoadFailure, withLoadRetry } from '@/core/api/loadRetry';
import { messageOf } from '@/core/api/messageOf';
import { cacheGet } from '@/core/device/appCache';

import { homeApi } from './homeApi';
import { type HomeFeed, homeFeed } from './homeTypes';

export type HomeSection = (typeof FAILED_SECTION_SLICES)[keyof typeof FAILED_SECTION_SLICES][number];

export type HomeLoadResult = {
  readonly data: HomeFeed;
  /** The sections that didn't arrive. What is on screen for them is newer than `data`, and stays. */
  readonly kept: readonly HomeSection[];
  /** Those of them that no earlier feed holds either. */
  readonly missing: readonly HomeSection[];
  /** The load has failed, or takes long, and `data` is the cached feed. */
  readonly stale: boolean;
  readonly reason?: string;
};

export const HOME_CACHE_KEY = 'home:composite';
export const HOME_FAILED = 'Failed to fetch home data';

/** The fields of the feed that each key of `failed_sections` stands for. */
const FAILED_SECTION_SLICES = {
  games: ['games'],
  live_tournaments: ['live_tournaments'],
  leaderboard: ['leaderboard'],
  top_scorers: ['top_scorers'],
  featured_carousel: ['featured_carousel'],
  recent_activity: ['recent_activity'],
  today: ['today'],
  my_groups: ['my_active_groups', 'my_past_games'],
  recent_transactions: ['recent_transactions'],
} as const;

const ALL_SECTION_SLICES: readonly HomeSection[] = Object.values(FAILED_SECTION_SLICES).flat();

/** The feed, with the cached one standing in for whatever failed. Rejects with a `message` when there is neither. */
export async function loadHomeFeed(token: string, corridor: string | null): Promise<HomeLoadResult> {
  try {
    const { data: sent } = await withLoadRetry(() => homeApi.fetchHome(token, corridor));
    const answer = withCorridor(sent, corridor);
    const kept = Object.entries(FAILED_SECTION_SLICES).flatMap(([key, sections]): readonly HomeSection[] =>
      answer.failed_sections?.includes(key) ? sections : [],
    );
    const cached = kept.length > 0 ? await cachedFeed() : null;
    const data = cached ? kept.reduce((feed, name) => ({ ...feed, [name]: cached[name] }), answer) : answer;
    return { data, kept, missing: cached ? [] : kept, stale: false };
  } catch (failure) {
    const { kind, text } = classifyLoadFailure(failure);
    const stored = await loadStoredFeed(text);
    if (stored) return stored;
    throw new Error(kind === 'other' ? (messageOf(failure) ?? HOME_FAILED) : text, { cause: failure });
  }
}

/** The last good feed, when there is one. `reason` says why the player sees an old one. */
export async function loadStoredFeed(reason: string): Promise<HomeLoadResult | null> {
  const data = await cachedFeed();
  return data && { data, kept: ALL_SECTION_SLICES, missing: [], stale: true, reason };
}

/** The day's prices are in its corridor's currency. An answer that doesn't name the corridor is for the one asked for. */
function withCorridor(feed: HomeFeed, asked: string | null): HomeFeed {
  const { today } = feed;
  if (!today || today.corridor) return feed;
  return { ...feed, today: { ...today, corridor: asked ?? (today.pot ?? today.free)?.currency ?? 'NGN' } };
}

/** Checked like an answer, since an older version of the app may have stored it. */
async function cachedFeed(): Promise<HomeFeed | null> {
  const stored = v.safeParse(homeFeed, (await cacheGet(HOME_CACHE_KEY))?.value);
  return stored.success ? stored.output : null;
}
