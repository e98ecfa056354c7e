import type { ApiResponse } from '@/core/api/apiTypes';
import { AppClientApi } from '@/core/api/AppClientApi';
import { parseApiError } from '@/core/api/parseApiError';
import { empty, isObject, isString } from '@/core/text/textUtils';

/** How a practice score would have done in a real paid group that finished recently; amounts in minor units. */
export type PracticeNudgeInfo = {
  readonly rank: number;
  readonly entry_fee: number;
  readonly currency?: string;
  /** The prize of that place. */
  readonly would_have_won: number;
};

/** Tonight's featured game; every field may be missing. */
export type GameNightInfo = {
  readonly tonight?: boolean;
  readonly featured_game_name?: string;
  readonly starts_at?: string;
  readonly ends_at?: string;
  /** Above 0 when paid games of the featured game take a lower fee tonight. */
  readonly fee_tiers_down?: number;
  readonly warmup?: { readonly mine?: { readonly rank: number } | null } | null;
};

type Query = Readonly<Record<string, string | number | null | undefined>>;

export function getPracticeNudge(token: string, gameSlug: string, score: number) {
  const path = withQuery('/v1/me/practice-nudge', { game_slug: gameSlug, score });
  return read<{ readonly nudge?: PracticeNudgeInfo | null }>(token, path, 'No comparison available.');
}

export function getGameNight(token: string, currency?: string | null) {
  return read<GameNightInfo>(token, withQuery('/v1/game-night', { currency }), 'Game Night is not available.');
}

/** Resolves with the envelope's data, a record without fields when it has none; rejects with {message, code}. */
async function read<T extends object>(token: string, path: string, fallback: string): Promise<ApiResponse<Partial<T>>> {
  const request = AppClientApi.setUrl(path)
    .setHeader({ Authorization: `Bearer ${token}` })
    .get<T>();
  const answer = await request.catch((failure: unknown) => Promise.reject(refusalOf(failure, fallback)));
  const { data: envelope, status, statusText, headers, config } = answer;
  if (empty(envelope?.success)) return Promise.reject(refusalOf(envelope, fallback));
  return { data: envelope.data ?? {}, status, statusText, headers, config };
}

function withQuery(path: string, query: Query): string {
  const pairs = Object.entries(query).flatMap(([name, value]) =>
    value === null || value === undefined || value === '' ? [] : [`${name}=${encodeURIComponent(value)}`],
  );
  return pairs.length > 0 ? `${path}?${pairs.join('&')}` : path;
}

function refusalOf(source: unknown, fallback: string) {
  const code = isObject(source) && isString(source.code) && source.code ? source.code : undefined;
  return { message: parseApiError(source, fallback).message, ...(code !== undefined && { code }) };
}
