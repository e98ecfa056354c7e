/*
 * Words the home screen's boards and quick game tiles: prices, time left, group status and the
 * text for sharing a board. The functions are pure, so the moment, the currency and the player's
 * own groups come in as arguments. Prices and pools stay in minor units until they are formatted.
 * For a tile, byLiveliness picks the group and priceChipStatus words it, so a tile and a price
 * chip describe a group in the same way.
 */
import { formatMoneyMinor } from '@/core/money/formatMoney';
import { JOIN_LINK_BASE } from '@/core/settings/settings';
import { twoDigits } from '@/core/text/twoDigits';
import { clockTime } from '@/core/time/dateTexts';
import { MINUTE_MS } from '@/core/time/durations';
import { LAGOS_OFFSET_MS } from '@/core/time/lagosTime';
import { minutesText } from '@/core/time/spanTexts';
import { entryPaymentSplit } from '@/tournaments/entryRules';
import { formatPercent, tierForEntry } from '@/tournaments/feeTexts';
import { entryText } from '@/tournaments/inviteTexts';
import type { FeeTier } from '@/tournaments/prizeTypes';

import type { DailyBoard, QuickGameTile, TilePrice } from './homeTypes';

/**
 * `live` is true as soon as there is a group to tell of, also one that is still filling.
 */
export type GameTileStatus = { readonly text: string; readonly live: boolean; readonly mine: boolean };

type TileGroup = NonNullable<TilePrice['group']>;

export function money(amount: number | null | undefined, currency: string | null | undefined): string {
  // A missing, zero or negative amount reads "Free".
  return amount && amount > 0 ? formatMoneyMinor(amount, currency) : 'Free';
}

function playersText(count: number): string {
  return `${count} playing`;
}

/** "1h 5m left". */
export function timeLeft(time: string | null | undefined, now: number): string | null {
  const leftMs = Date.parse(time ?? '') - now;
  // A missing or unreadable time parses to NaN and gives null, so callers can leave the text out.
  if (Number.isNaN(leftMs)) return null;
  // The last full minute reads "closing now", and so does a time that has already passed.
  if (leftMs <= MINUTE_MS) return 'closing now';
  return `${minutesText(Math.floor(leftMs / MINUTE_MS))} left`;
}

/** "Closes 10:00 PM · 1h 5m left". */
export function closesLine(time: string | null | undefined, now: number): string | null {
  const clock = clockTime(time);
  return clock && `Closes ${clock} · ${timeLeft(time, now)}`;
}

/**
 * What the player lacks for an entry, as the join sheet will count it: bonus pays half at most, and nothing when the
 * entry's fee tier says so. `tiers` are the prize guide's, absent while it hasn't loaded.
 */
export function shortfall(entry: number, balance: number, bonus: number, tiers?: readonly FeeTier[] | null): number {
  // Only an explicit false turns bonus off. While the tiers are absent, or none fits the entry,
  // bonus counts as allowed, so the shortfall can grow once the tiers are known.
  const allow_bonus_entry = tierForEntry(tiers, entry)?.allows_bonus === false ? 'No' : 'Yes';
  return entryPaymentSplit({ entry_price: entry, allow_bonus_entry }, { balance, bonus_balance: bonus }).shortfall;
}

export function priceChipStatus({ group }: Pick<TilePrice, 'group'>): string {
  if (!group) return '';
  if (isStarted(group)) return `playing · ${group.members} in`;
  // A group that lacks nobody but hasn't started is "starting", which avoids "needs 0".
  return group.needs <= 0 ? 'starting' : `needs ${group.needs}`;
}

/** What a quick game's tile says of its liveliest group. */
export function gameTileStatus(
  tile: Pick<QuickGameTile, 'prices'>,
  currency: string,
  isMine: (groupId: string) => boolean,
): GameTileStatus {
  // Drops prices without a group. This makes a new array, so the sort below leaves the tile's own
  // list in its order.
  const open = tile.prices.flatMap(({ price, group }) => (group ? [{ price, group }] : []));
  // The player's own group comes before the liveliness order, and no price is named for it.
  if (open.some(({ group }) => isMine(group.group_id))) return { text: "You're in", live: true, mine: true };
  const [liveliest] = open.sort((a, b) => byLiveliness(a.group, b.group));
  if (!liveliest) return { text: '', live: false, mine: false };
  return { text: `${money(liveliest.price, currency)} · ${priceChipStatus(liveliest)}`, live: true, mine: false };
}

/** "₦100 – ₦500"; free prices are left out. */
export function priceRange(prices: readonly number[], currency: string): string {
  const paid = prices.filter((price) => price > 0);
  // With one paid price or none there is no range, so the list is used as it is.
  const ends = paid.length > 1 ? [Math.min(...paid), Math.max(...paid)] : paid;
  return ends.map((price) => formatMoneyMinor(price, currency)).join(' – ');
}

/** "₦500 entry · 10% fee · 7 playing". */
export function boardEntryLine({ entry_price, currency, fee_percent, players }: DailyBoard): string {
  // The fee is an array of one or no text, so that spreading it leaves no empty part between the
  // dots. Free entries show no fee even when the board names a percentage.
  const fee = entry_price > 0 && (fee_percent ?? 0) > 0 ? [`${formatPercent(fee_percent)} fee`] : [];
  return [entryText(entry_price, currency), ...fee, playersText(players)].join(' · ');
}

function boardLink({ tournament_id, game_id }: Pick<DailyBoard, 'tournament_id' | 'game_id'>): string {
  // The ids are escaped because a character such as a slash or & would change the link; "pot/1"
  // becomes "pot%2F1".
  return `${JOIN_LINK_BASE}/open/user/tournaments/detail?id=${encodeURIComponent(tournament_id)}&game_id=${encodeURIComponent(game_id)}`;
}

export function boardShareText(board: DailyBoard): string {
  const { kind, label, game_name, entry_price, currency, pool_so_far, players } = board;
  const call =
    kind === 'free'
      ? 'Play free on Brevanto — the best score takes the prize when 2 or more play'
      : 'Beat my score on Brevanto. Your best score counts';
  const closes = zonedClosingTime(board);
  // Only a pot with money in it shows a pool; a free board leaves the line out, and the number of
  // players with it.
  const hasPool = kind === 'pot' && pool_so_far > 0;
  return [
    `🏆 ${label} · ${game_name} · ${entryText(entry_price, currency)}`,
    closes ? `${call}; it closes at ${closes}.` : `${call}.`,
    ...(hasPool ? [`Prize pool so far: ${formatMoneyMinor(pool_so_far, currency)} · ${playersText(players)}`] : []),
    `👉 ${boardLink(board)}`,
  ].join('\n');
}

/** "9:30 pm WAT": in the zone of the board's country, since the text is read on other phones. */
function zonedClosingTime({ closes_at, currency }: DailyBoard): string | null {
  // Boards in GHS are told in GMT; any other currency gets Lagos time.
  const zone = currency === 'GHS' ? { name: 'GMT', offsetMs: 0 } : { name: 'WAT', offsetMs: LAGOS_OFFSET_MS };
  // Moves the moment by the zone's offset and then reads the UTC fields, so the phone's own zone
  // has no part in it: 20:30 UTC plus one hour reads as 21:30.
  const time = new Date(Date.parse(closes_at ?? '') + zone.offsetMs);
  const hour = time.getUTCHours();
  // An unreadable closing time has no hour, and the share text then leaves out when the board
  // closes.
  if (Number.isNaN(hour)) return null;
  // Hours 0 and 12 both leave 0 after % 12 and must read 12; hour 21 becomes 9 pm.
  return `${hour % 12 || 12}:${twoDigits(time.getUTCMinutes())} ${hour < 12 ? 'am' : 'pm'} ${zone.name}`;
}

function isStarted({ status }: TileGroup): boolean {
  return status === 'STARTED';
}

/** Playing before filling; then the fuller group, or the one nearer to its start. */
function byLiveliness(a: TileGroup, b: TileGroup): number {
  // A negative result sorts `a` first, so a started group comes before one that is filling,
  // however few players that one needs.
  if (isStarted(a) !== isStarted(b)) return isStarted(a) ? -1 : 1;
  // The two cases sort in opposite directions: more members first among started groups, fewer
  // missing players first among filling ones.
  return isStarted(a) ? b.members - a.members : a.needs - b.needs;
}
