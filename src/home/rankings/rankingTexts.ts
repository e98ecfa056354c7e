/*
 * Holds the wording and data shaping that the leaderboards and win lists share. The money texts
 * all start from largestFirst, which drops empty totals and sorts the rest, so they agree on which
 * currency leads. The three exported sheet converters each build their own list of detail lines
 * and then pass through sheetUser, where missing fields are normalised. All functions here are
 * pure and leave their input unchanged.
 */
import { formatMoneyMinor, formatWholeMoney } from '@/core/money/formatMoney';
import { counted } from '@/core/text/counted';
import type { LeaderboardEntry, RecentWin } from '@/home/homeTypes';
import type { SheetUser } from '@/messaging/profile/UserProfileSheet';
import { playerLabel } from '@/tournaments/playerLabel';

export type Ranking = 'scorers' | 'winners';

/**
 * The fields that leaderboard entries and wins have in common, so initialsOf and sheetUser accept
 * either.
 */
type Player = Pick<LeaderboardEntry, 'user_id' | 'username' | 'avatar_url' | 'elite'>;
type Totals = LeaderboardEntry['total_winnings_by_currency'];
type Meta = NonNullable<SheetUser['meta']>;

/**
 * Exported because the leaderboard compares against it to tell "no winnings" from an amount.
 */
export const NO_WINNINGS = '—';

/**
 * Built once and reused, as creating a formatter costs far more than calling it. The undefined
 * locale means the device's own grouping.
 */
const wholeNumber = new Intl.NumberFormat(undefined, { maximumFractionDigits: 0 });

/**
 * "ada" gives "AD"; without a username, the id "64f1c0d1" gives "64". If both are empty, the last
 * fallback keeps the avatar from being blank.
 */
export function initialsOf({ username, user_id }: Player): string {
  return (username || user_id).slice(0, 2).toUpperCase() || 'P?';
}

export function scoreText({ best_score }: LeaderboardEntry): string {
  return wholeNumber.format(best_score ?? 0);
}

export function winsText({ wins_count }: LeaderboardEntry): string {
  return counted(wins_count ?? 0, 'win');
}

/** The largest of a player's totals, in whole units: "₦12,500". */
export function formatTopEarnings(totals: Totals): string {
  // Amounts are in minor units and are compared as plain numbers, with no exchange rate. With
  // 5,000 in GHS and 1,250,000 in NGN, the NGN pair leads and reads "₦12,500".
  const [top] = largestFirst(totals);
  return top ? formatWholeMoney(top[1], top[0]) : NO_WINNINGS;
}

/** The same, with the number of other currencies in which the player has won: "₦12,500 +1". */
export function formatWinnings(totals: Totals): string {
  // Without winnings this is -1, and with a single currency 0; neither adds a suffix.
  const others = largestFirst(totals).length - 1;
  return formatTopEarnings(totals) + (others > 0 ? ` +${others}` : '');
}

export function scorerToSheetUser(entry: LeaderboardEntry): SheetUser {
  const meta: Meta = [{ icon: 'flame-outline', label: `Best score ${scoreText(entry)}` }, ...gameMeta(entry)];
  return sheetUser(entry, playerLabel(entry), meta);
}

/** `winnings` is the line about the player's money, which each list words itself. */
export function topWinnerToSheetUser(entry: LeaderboardEntry, winnings: string | null): SheetUser {
  const cash: Meta = winnings ? [{ icon: 'cash-outline', label: winnings }] : [];
  return sheetUser(entry, playerLabel(entry), [{ icon: 'trophy-outline', label: winsText(entry) }, ...cash]);
}

/**
 * The rank is joined to the amount, as in "Won +₦1 · #2", and left out when null or zero. The game
 * and tournament lines appear only when they have a name.
 */
export function winnerToSheetUser(win: RecentWin): SheetUser {
  const { amount, currency, rank, tournament_name } = win;
  const tournament: Meta = tournament_name ? [{ icon: 'ribbon-outline', label: tournament_name }] : [];
  return sheetUser(win, win.username || 'Player', [
    { icon: 'trophy-outline', label: `Won +${formatMoneyMinor(amount, currency)}${rank ? ` · #${rank}` : ''}` },
    ...gameMeta(win),
    ...tournament,
  ]);
}

/**
 * The index keeps two wins of one player apart when they have no id. Such a key is tied to the
 * place in the list, not to the win.
 */
export function winKey(win: RecentWin, index: number): string {
  return win._id ?? `${win.user_id}:${index}`;
}

/**
 * Empty strings become null, and an elite flag that is null or missing becomes false, so the sheet
 * gets one form of "nothing" for each field.
 */
function sheetUser({ user_id, username, avatar_url, elite }: Player, name: string, meta: Meta): SheetUser {
  return { id: user_id, name, username: username || null, avatar: avatar_url || null, elite: elite === true, meta };
}

function gameMeta({ game_name }: { readonly game_name?: string | null }): Meta {
  return game_name ? [{ icon: 'game-controller-outline', label: game_name }] : [];
}

/**
 * Zero totals are dropped first, so they neither lead nor count as another currency.
 * Object.entries and filter make new arrays, so the in-place sort does not touch the caller's
 * data.
 */
function largestFirst(totals: Totals): [currency: string, amount: number][] {
  return Object.entries(totals ?? {})
    .filter(([, amount]) => amount > 0)
    .sort(([, a], [, b]) => b - a);
}
