/*
 * Decides how a transaction looks in lists and details: icon, colour, label, direction and status
 * badge. The service's type and status words are upper-cased before each lookup, so letter case
 * does not matter, and unknown words get a neutral default instead of an error. A badge takes two
 * steps: txStateFor reduces the status to one of four states, then txStatusLabelFor turns that
 * state, the type and an optional stage text into words and a colour.
 */
import type Ionicons from '@expo/vector-icons/Ionicons';

import { humanize } from '@/core/text/textUtils';

export type TxColorKey =
  | 'successBright'
  | 'dangerBright'
  | 'warning'
  | 'accentBlue'
  | 'accentPink'
  | 'accentViolet'
  | 'neutralGray';

export type TxDisplayConfig = {
  readonly icon: keyof typeof Ionicons.glyphMap;
  readonly colorKey: TxColorKey;
  readonly label: string;
};

export type TxDirection = (typeof TX_DIRECTIONS)[number];
/**
 * The type above is derived from this list, so the directions are written down once and can also
 * be looped over at run time.
 */
export const TX_DIRECTIONS = ['credit', 'debit'] as const;

/** "refunded" is apart from "settled" so that money which came back never reads "Completed". */
export type TxState = 'settled' | 'pending' | 'failed' | 'refunded';

export type TxBadge = { readonly text: string; readonly colorKey: TxColorKey };

type Word = string | null | undefined;

/**
 * Keys must be in upper case, or the lookup in txConfigFor misses them. A new type usually needs
 * an entry in CREDIT_TYPES or DEBIT_TYPES too; ADJUSTMENT is in neither because its sign decides.
 */
const TX_CONFIG: Readonly<Record<string, TxDisplayConfig | undefined>> = {
  DEPOSIT: { icon: 'arrow-down-circle', colorKey: 'successBright', label: 'Deposit' },
  WITHDRAWAL: { icon: 'arrow-up-circle', colorKey: 'dangerBright', label: 'Withdrawal' },
  TOURNAMENT_ENTRY: { icon: 'game-controller', colorKey: 'warning', label: 'Tournament entry' },
  TOURNAMENT_WIN: { icon: 'trophy', colorKey: 'successBright', label: 'Tournament win' },
  REFUND: { icon: 'refresh-circle', colorKey: 'accentBlue', label: 'Refund' },
  BONUS: { icon: 'gift', colorKey: 'accentPink', label: 'Bonus' },
  BONUS_DEBIT: { icon: 'gift', colorKey: 'neutralGray', label: 'Bonus used' },
  ADJUSTMENT: { icon: 'swap-horizontal', colorKey: 'neutralGray', label: 'Adjustment' },
  TOURNAMENT_REFUND: { icon: 'refresh-circle', colorKey: 'accentBlue', label: 'Refund' },
  REFERRAL_BONUS: { icon: 'people', colorKey: 'accentViolet', label: 'Referral bonus' },
  SIGNUP_BONUS: { icon: 'gift', colorKey: 'accentPink', label: 'Signup bonus' },
  BONUS_CREDIT: { icon: 'gift', colorKey: 'accentPink', label: 'Bonus' },
  GIFT_SENT: { icon: 'gift-outline', colorKey: 'accentViolet', label: 'Gift sent' },
  GIFT_RETURNED: { icon: 'arrow-undo-circle', colorKey: 'accentBlue', label: 'Gift returned' },
};

const CREDIT_TYPES = new Set([
  'DEPOSIT',
  'TOURNAMENT_WIN',
  'REFUND',
  'BONUS',
  'TOURNAMENT_REFUND',
  'REFERRAL_BONUS',
  'SIGNUP_BONUS',
  'BONUS_CREDIT',
  'GIFT_RETURNED',
]);
const DEBIT_TYPES = new Set(['WITHDRAWAL', 'TOURNAMENT_ENTRY', 'BONUS_DEBIT', 'GIFT_SENT']);
/**
 * Both spellings of "cancelled" are listed, since the match is exact apart from letter case.
 */
const FAILED_STATUSES = new Set(['FAILED', 'CANCELLED', 'CANCELED', 'REVERSED']);
const PENDING_STATUSES = new Set(['PENDING', 'PROCESSING', 'INITIATED', 'INSUFFICIENT_FLOAT', 'MANUAL_IN_PROGRESS']);
/** Only money that crosses to or from a bank says that it has arrived. */
const BANK_TYPES = new Set(['DEPOSIT', 'WITHDRAWAL']);

/**
 * An unlisted type is spelled out from its own name, so "WALLET_FEE" reads "Wallet Fee" beside a
 * plain grey dot. With no type at all the label is "Transaction".
 */
export function txConfigFor(type: Word): TxDisplayConfig {
  return TX_CONFIG[upper(type)] ?? { icon: 'ellipse', colorKey: 'neutralGray', label: humanize(type || 'Transaction') };
}

export function txLabel(type: Word): string {
  return txConfigFor(type).label;
}

/** The type decides; the amount's sign does only for adjustments and unknown types. */
export function txDirectionFor(type: Word, amount?: number | null): TxDirection {
  if (CREDIT_TYPES.has(upper(type))) return 'credit';
  if (DEBIT_TYPES.has(upper(type))) return 'debit';
  // Zero counts as a credit, a missing amount as a debit.
  return typeof amount === 'number' && amount >= 0 ? 'credit' : 'debit';
}

export function txSign(direction: TxDirection): '+' | '-' {
  return direction === 'credit' ? '+' : '-';
}

export function txColorKey(direction: TxDirection): TxColorKey {
  return direction === 'credit' ? 'successBright' : 'dangerBright';
}

/**
 * A status in none of the lists, or a missing one, counts as settled. A new waiting status
 * therefore has to join PENDING_STATUSES, or a withdrawal in that status would read "Completed".
 */
export function txStateFor(status: Word): TxState {
  if (FAILED_STATUSES.has(upper(status))) return 'failed';
  if (PENDING_STATUSES.has(upper(status))) return 'pending';
  return upper(status) === 'REFUNDED' ? 'refunded' : 'settled';
}

/** The badge under an amount, or null when the row needs none. */
function txStatusLabel(type: Word, state: TxState): TxBadge | null {
  if (state === 'failed') return { text: 'Failed', colorKey: 'dangerBright' };
  if (state === 'pending') return { text: 'Pending', colorKey: 'warning' };
  if (state === 'refunded') return { text: 'Refunded', colorKey: 'accentBlue' };
  // A settled tournament win gets null and so no badge, while a settled deposit reads "Completed".
  return BANK_TYPES.has(upper(type)) ? { text: 'Completed', colorKey: 'successBright' } : null;
}

/** The same, but the service's wording of a withdrawal's stage comes first. */
export function txStatusLabelFor(type: Word, state: TxState, stageText?: Word): TxBadge | null {
  // A stage text wins over every state, even "failed", so the caller must pass it only while it
  // applies. Null and empty text fall through to the state's own badge.
  return stageText ? { text: stageText, colorKey: 'warning' } : txStatusLabel(type, state);
}

/**
 * A missing word becomes empty text, which is in none of the tables, so it takes the same defaults
 * as an unknown one.
 */
function upper(word: Word): string {
  return (word ?? '').toUpperCase();
}
