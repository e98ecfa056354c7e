/*
 * Turns practice and Game Night data into card titles and bodies. It reads no clock: the caller
 * passes the current time, so the same input gives the same choice between upcoming, live and
 * over.
 */
import type { GameNightInfo, PracticeNudgeInfo } from '@/account/accountExtrasTypes';
import { formatMoneyMinor } from '@/core/money/formatMoney';
import { ordinal } from '@/core/text/ordinal';

type CardTexts = { readonly title: string; readonly body: string };

const MINUTE_MS = 60_000;

export function nudgeTexts({ rank, entry_fee, currency: given, would_have_won }: PracticeNudgeInfo): CardTexts {
  const currency = given ?? 'NGN';
  const place = ordinal(rank);
  const outcome = would_have_won > 0 ? `won ${formatMoneyMinor(would_have_won, currency)}` : 'was outside the prizes';
  return {
    title: `That run would have placed ${place}`,
    body: `In a real ${formatMoneyMinor(entry_fee, currency)} group that finished recently, ${place} place ${outcome}.`,
  };
}

/** The Game Night card's texts; null when there is no Game Night tonight, its times are unknown, or it is over. */
export function gameNightTexts(info: GameNightInfo, now: number): CardTexts | null {
  const { tonight, featured_game_name: game, fee_tiers_down, warmup } = info;
  // A missing time becomes an empty string, which parses to NaN.
  const startsAt = Date.parse(info.starts_at ?? '');
  const endsAt = Date.parse(info.ends_at ?? '');
  // NaN makes this comparison false, so the negated form also catches unknown times. Taking the
  // later of start and now rejects a night that has ended as well as one whose end isn't after its
  // start.
  if (!tonight || !game || !(Math.max(startsAt, now) < endsAt)) return null;
  const offer =
    (fee_tiers_down ?? 0) > 0 ? `Paid ${game} games started tonight take a lower fee.` : `Tonight's game is ${game}.`;
  return {
    title:
      now < startsAt
        ? `Game Night starts in ${timeLeft(startsAt - now)} (${lagosTime(startsAt)} WAT)`
        : `Game Night is live until ${lagosTime(endsAt)} WAT`,
    body: warmup?.mine ? `${offer} You placed ${warmup.mine.rank} in the warm-up.` : offer,
  };
}

function timeLeft(ms: number): string {
  // At least one minute is shown, so the last seconds before the start never read "0 min".
  const minutes = Math.max(1, Math.round(ms / MINUTE_MS));
  if (minutes < 60) return `${minutes} min`;
  const rest = minutes % 60;
  return `${Math.floor(minutes / 60)} h${rest > 0 ? ` ${rest} min` : ''}`;
}

/**
 * The fixed time zone makes the result independent of the device's own zone, as the "WAT" in the
 * titles requires.
 */
function lagosTime(ms: number): string {
  return new Date(ms).toLocaleTimeString('en-GB', { timeZone: 'Africa/Lagos', hour: '2-digit', minute: '2-digit' });
}
