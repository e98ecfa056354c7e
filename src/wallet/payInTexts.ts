import { twoDigits } from '@/core/text/twoDigits';
import { formatMoment } from '@/core/time/dateTexts';

const twoDecimals = new Intl.NumberFormat('en-US', { minimumFractionDigits: 2, maximumFractionDigits: 2 });

const FORMER_NAME_NOTE = /\s*\((?:formerly|f\.?k\.?a\.?)(?![a-z0-9])[^)]*\)/gi;

/** "₦1,500.00" on every phone alike, so that it matches what a bank app shows. */
export function formatMinor(amount: number, symbol: string): string {
  return symbol + twoDecimals.format(amount / 100);
}

/** The local time of day; empty when the moment is not a date. */
export function formatClock(moment: string | number): string {
  return formatMoment(moment, { hour: '2-digit', minute: '2-digit' });
}

/** "M:SS", or "H:MM:SS" from one hour on. */
export function formatCountdown(remainingMs: number): string {
  const seconds = Math.max(0, Math.floor(remainingMs / 1000));
  const hours = Math.floor(seconds / 3600);
  const minutes = Math.floor((seconds % 3600) / 60);
  const rest = twoDigits(seconds % 60);
  return hours > 0 ? `${hours}:${twoDigits(minutes)}:${rest}` : `${minutes}:${rest}`;
}

/** Providers add "(formerly …)" to a bank's name; the player's bank app lists it without. */
export function displayBankName(name: string | null | undefined): string {
  return (name ?? '')
    .replace(FORMER_NAME_NOTE, '')
    .replace(/\s{2,}/g, ' ')
    .trim();
}
