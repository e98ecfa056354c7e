/*
 * Builds the one-line status of an account, adding the last top-up and its age when both its time
 * and its amount are known.
 */
import { DAY_MS, HOUR_MS, MINUTE_MS, timeOf } from '@/core/time/durations';
import type { StaticAccount } from '@/wallet/depositTypes';
import { formatMinor } from '@/wallet/payInTexts';

export const READY_TO_RECEIVE = 'Ready to receive';

/**
 * At this limit 1.5 minutes already round to 2, so "1 min ago" never appears.
 */
const JUST_NOW_MS = 90_000;

/** "Ready to receive · last top-up ₦5,000.00 2 h ago" */
export function accountStatusLine(account: StaticAccount, symbol: string, nowMs: number): string {
  const creditedAt = timeOf(account.last_credit_at);
  if (creditedAt === null || !account.last_credit_minor) return READY_TO_RECEIVE;
  const amount = formatMinor(account.last_credit_minor, symbol);
  return `${READY_TO_RECEIVE} · last top-up ${amount} ${ageText(nowMs - creditedAt)}`;
}

function ageText(ms: number): string {
  // A negative age, from a device clock that runs behind, also ends here.
  if (ms < JUST_NOW_MS) return 'just now';
  if (ms < HOUR_MS) return `${Math.round(ms / MINUTE_MS)} min ago`;
  return ms < DAY_MS ? `${Math.round(ms / HOUR_MS)} h ago` : `${Math.round(ms / DAY_MS)} days ago`;
}
