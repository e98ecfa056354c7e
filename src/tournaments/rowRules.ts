import { counted } from '@/core/text/counted';

import { GAME_KINDS, type GameKind, type KindFields, type MyGroupRow } from './rowTypes';
import type { TournamentPriceMap } from './tournamentTypes';

export type PlaceFields = {
  readonly scope?: string | null;
  readonly currency?: string | null;
  readonly country_code?: string | null;
};

type JoinableRow = PlaceFields & {
  readonly joined?: boolean | null;
  readonly global_prices?: TournamentPriceMap | null;
};

const FINISHED: readonly string[] = ['SETTLED', 'CANCELLED', 'COMPLETED'];
const COUNTRY_OF_CURRENCY: Readonly<Record<string, string | undefined>> = { NGN: 'NG', GHS: 'GH', ZAR: 'ZA' };

/** Null also when the service names a kind that this version of the app doesn't know. */
export function kindOf(row: KindFields | null | undefined): GameKind | null {
  if (!row) return null;
  if (row.game_kind) return GAME_KINDS.find((kind) => kind === row.game_kind) ?? null;
  if (row.game_night_role === 'warmup') return 'warmup';
  if (row.game_night_role === 'night' || row.game_night) return 'game_night';
  if (row.game_night_role === 'lunch') return 'lunch_pot';
  if (row.roster_role === 'pot') return 'daily_pot';
  if (row.roster_role === 'free') return 'free_daily';
  if (row.is_private) return 'private';
  return row.kind === 'quick' || row.kind === 'hosted' ? row.kind : null;
}

export function isEliteRow(row: KindFields): boolean {
  return row.elite === true || row.lane?.toUpperCase() === 'ELITE';
}

/** The player is in the group, and it is not over. */
export function isPlaying({ group_status, member_status }: MyGroupRow): boolean {
  return !FINISHED.includes(group_status) && member_status?.toUpperCase() !== 'WITHDRAWN';
}

/** "Global", a two-letter country, or empty when the row doesn't say. */
export function countryTag(row: PlaceFields): string {
  const currency = row.currency?.toUpperCase() ?? '';
  if (row.scope?.toUpperCase() === 'GLOBAL' || currency === 'USD') return 'Global';
  return COUNTRY_OF_CURRENCY[currency] ?? row.country_code?.toUpperCase() ?? '';
}

/** The rows that the player is in or could pay for. Every row stays while no wallet is known. */
export function visibleToWallets<Row extends JoinableRow>(rows: readonly Row[], held: ReadonlySet<string>): Row[] {
  return rows.filter((row) => {
    if (held.size === 0 || row.joined) return true;
    if (countryTag(row) !== 'Global') return held.has(row.currency?.toUpperCase() ?? '');
    const payableIn = Object.keys(row.global_prices ?? {});
    return payableIn.length === 0 || payableIn.some((currency) => held.has(currency));
  });
}

/** The wallets that are in use. Tournament screens treat any other as not held. */
export function heldWallets<Held extends { readonly status?: string | null }>(wallets: readonly Held[]): Held[] {
  return wallets.filter(({ status }) => !status || status === 'ACTIVE');
}

/** "3/10". A leaderboard has no limit, so it reads "12 players" and never "12/0". */
export function membersText({
  member_count,
  group_users_limit,
}: Record<'member_count' | 'group_users_limit', number>): string {
  if (group_users_limit > 0) return `${member_count}/${group_users_limit}`;
  return counted(member_count, 'player');
}
