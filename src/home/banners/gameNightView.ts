/*
 * Turns the service's Game Night answer and a moment into the finished texts of the banner.
 * gameNightView first settles whether there is a night and which phase it is in, then collects the
 * items, the time line and the table, or gives null. The night and the warm-up each have their own
 * window, and phaseOf judges both by the same rule. Nothing here reads the clock, so the caller
 * must pass a fresh `now` for the texts to move on.
 */
import type { GameNightEntry, GameNightInfo, GameNightWarmup } from '@/account/accountExtrasTypes';
import { formatMoneyMinor } from '@/core/money/formatMoney';
import { counted } from '@/core/text/counted';
import { dotted } from '@/core/text/dotted';
import { ordinal } from '@/core/text/ordinal';
import { HOUR_MS, MINUTE_MS, timeOf } from '@/core/time/durations';
import { lagosClockTime } from '@/core/time/lagosTime';

/** A board of the evening that the player can enter. */
export type NightItem = {
  readonly title: string;
  readonly isLive: boolean;
  readonly lines: readonly string[];
  readonly button: { readonly label: string; readonly accessibilityLabel: string };
  readonly tournamentId: string | null | undefined;
  /** Set when the player is in it already. */
  readonly groupId: string | null | undefined;
};

export type GameNightView = {
  readonly title: string;
  readonly label: string;
  /** Empty when the service gives no times. */
  readonly when: string;
  /**
   * True for a live night only; a live warm-up shows in its own item.
   */
  readonly isLive: boolean;
  readonly items: readonly NightItem[];
  readonly table: readonly { readonly name: string; readonly points: string; readonly isMine: boolean }[];
};

/**
 * Fits both the info itself, which carries the night's times, and the warm-up's window.
 */
type Window = { readonly starts_at?: string | null; readonly ends_at?: string | null };

/** How long a warm-up keeps the banner up after its end. */
const WARMUP_AFTERLIFE_MS = 3 * HOUR_MS;
const TABLE_ROWS = 3;

/** What the Game Night banner says at `now`; null when there is nothing to show. */
export function gameNightView(info: GameNightInfo, now: number): GameNightView | null {
  const { featured_game_name: game, warmup, night } = info;
  // A night without a featured game counts as no night, since the title is made from the game's
  // name.
  const hasNight = Boolean(info.tonight && game);
  const phase = phaseOf(info, now);
  const isLive = hasNight && phase === 'live';
  const table = tableRows(info);
  // A missing end time parses to NaN, which makes the comparison false: such a warm-up doesn't
  // keep the banner up by itself, though it is still listed beside a night.
  const isWarmupVisible = warmup?.tournament_id && now < Date.parse(warmup.window?.ends_at ?? '') + WARMUP_AFTERLIFE_MS;
  // A night that is over stays as long as it has a table to show.
  if (!isWarmupVisible && (!hasNight || (phase === 'over' && table.length === 0))) return null;

  // The warm-up comes first because it leads to the night. The night's item goes when the night is
  // over, since it can't be entered any more; the warm-up's stays and changes its wording.
  const items = [
    ...(warmup?.tournament_id ? [warmupItem(warmup, info, hasNight && phase !== 'over', now)] : []),
    ...(hasNight && night && phase !== 'over' ? [nightItem(night, info, isLive)] : []),
  ];
  if (!hasNight) return { title: 'Free warm-up today', label: 'Free warm-up today', when: '', isLive, items, table };
  const when = whenLine(info, now);
  // Without times `when` is empty, and trim removes the space that would end the label.
  return { title: `Game Night · ${game}`, label: `Game Night: ${game}. ${when}`.trim(), when, isLive, items, table };
}

/**
 * The end is tested first and both bounds are inclusive: for 19:00 to 21:00, 19:00 is live and
 * 21:00 is over. A missing time parses to NaN and its comparison is false, so no end means not
 * over, and no start means ahead.
 */
function phaseOf(window: Window | null | undefined, now: number): 'ahead' | 'live' | 'over' {
  if (now >= Date.parse(window?.ends_at ?? '')) return 'over';
  return now >= Date.parse(window?.starts_at ?? '') ? 'live' : 'ahead';
}

function windowText(window: Window | null | undefined): string {
  const [from, to] = [lagosClockTime(window?.starts_at), lagosClockTime(window?.ends_at)];
  // Both times are needed; with either one missing the text is empty.
  return from && to && `${from}–${to} WAT`;
}

function whenLine(window: Window, now: number): string {
  const phase = phaseOf(window, now);
  if (phase === 'over') return 'Tonight’s table — prizes are added after the last games settle';
  const end = lagosClockTime(window.ends_at);
  if (phase === 'live') return dotted('Live now', end && `ends ${end} WAT`);
  const startsAt = timeOf(window.starts_at);
  // A missing start also lands in the "ahead" phase, and there is nothing to count down to.
  if (startsAt === null) return '';
  // Rounds to the nearest minute, so 20 seconds before the start reads "0 min".
  const minutes = Math.round((startsAt - now) / MINUTE_MS);
  const [hours, rest] = [Math.floor(minutes / 60), minutes % 60];
  // Leaves out a part that is zero: 85 gives "1 h 25 min" and 60 gives "1 h". Below an hour the
  // minutes stay even at 0, so the text isn't empty.
  const left = [hours > 0 && `${hours} h`, (hours === 0 || rest > 0) && `${rest} min`].filter(Boolean).join(' ');
  return dotted(`Starts in ${left}`, windowText(window));
}

function warmupItem(
  warmup: GameNightWarmup,
  { currency }: GameNightInfo,
  isNightNext: boolean,
  now: number,
): NightItem {
  const { window, mine, my_group_id } = warmup;
  const phase = phaseOf(window, now);
  const isOver = phase === 'over';
  // Zero prizes are dropped so that both the sum and the number of paid places are right: 70_000,
  // 30_000 and 0 read as ₦1,000 for the top 2.
  const prizes = (warmup.prizes ?? []).filter((prize) => prize > 0);
  const total = prizes.reduce((sum, prize) => sum + prize, 0);
  // Lines that don't apply are empty strings here and are filtered out below. The rank is told
  // only when there is a prize to play for.
  const lines = [
    dotted(
      windowText(window),
      counted(warmup.players ?? 0, 'player'),
      total > 0 && `${formatMoneyMinor(total, currency)} bonus for the top ${prizes.length}`,
    ),
    total > 0 && mine ? rankLine(mine, isOver, isNightNext) : '',
    warmup.me_level === 'PRO' && !isOver ? 'Pros can play for fun; the prize is for newer players.' : '',
    isOver ? `Warm-up prizes closed at ${lagosClockTime(window?.ends_at)}.` : '',
  ];
  // The board can still be played after its window, so the button then offers a game and no longer
  // the warm-up.
  const join = isOver
    ? { label: 'Play free', accessibilityLabel: 'Play the free game' }
    : { label: 'Join free', accessibilityLabel: 'Join the free warm-up' };
  return {
    title: 'Free warm-up',
    isLive: phase === 'live',
    lines: lines.filter(Boolean),
    button: my_group_id ? { label: 'Open', accessibilityLabel: 'Open your warm-up game' } : join,
    tournamentId: warmup.tournament_id,
    groupId: my_group_id,
  };
}

/**
 * The order matters: before the end the rank is provisional, and `paid` is looked at only
 * afterwards. The hint to join the night is given only while that night isn't over.
 */
function rankLine({ rank, paid }: NonNullable<GameNightWarmup['mine']>, isOver: boolean, isNightNext: boolean): string {
  if (!isOver) return `You're ${ordinal(rank)} so far.`;
  if (paid) return 'Your warm-up prize has been added as bonus credit.';
  return `You placed ${ordinal(rank)} in the warm-up.${isNightNext ? ' Game Night is next; join it below.' : ''}`;
}

/**
 * Both the title and the button's spoken label carry the entry price, in the currency of the whole
 * answer.
 */
function nightItem(night: GameNightEntry, { currency }: GameNightInfo, isLive: boolean): NightItem {
  const entry = formatMoneyMinor(night.entry_price, currency);
  return {
    title: `${entry} entry`,
    isLive,
    lines: [`${counted(night.players ?? 0, 'player')} tonight · one board, the paid places follow the usual ladder`],
    button: night.my_group_id
      ? { label: 'Open', accessibilityLabel: 'Open your Game Night game' }
      : { label: 'Join', accessibilityLabel: `Join Game Night for ${entry}` },
    tournamentId: night.tournament_id,
    groupId: night.my_group_id,
  };
}

/** The top of the points table, and under it the player's own row when that is further down. */
function tableRows({ table, mine }: GameNightInfo): GameNightView['table'] {
  const top = (table ?? []).slice(0, TABLE_ROWS);
  // The own row is added only under a table that has rows and doesn't already show the player, so
  // nobody is listed twice. Its name is null because `me` makes it read "You".
  const own = mine && top.length > 0 && !top.some(({ me }) => me) ? [{ ...mine, me: true, username: null }] : [];
  return [...top, ...own].map(({ rank, username, points, me }) => ({
    name: `${rank}. ${me ? 'You' : username || 'Player'}`,
    points: `${points} pts`,
    isMine: me === true,
  }));
}
