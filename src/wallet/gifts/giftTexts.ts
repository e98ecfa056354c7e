import { formatMoneyMinor } from '@/core/money/formatMoney';
import { formatMoment } from '@/core/time/dateTexts';
import type { Gift, GiftsOverview } from '@/wallet/giftTypes';

const RETURN_REASONS: Partial<Record<string, string>> = { declined: 'Declined', cancelled: 'Cancelled' };

export const expiryDaysOf = (overview: GiftsOverview | undefined) => overview?.config?.expiry_days || 7;

export const giftDate = (moment: string | null | undefined) =>
  formatMoment(moment, { weekday: 'short', day: 'numeric', month: 'short' });

export function giftStatusLine(gift: Gift): string {
  const money = (minor: number) => formatMoneyMinor(minor, gift.currency);
  if (gift.status === 'AVAILABLE') return `Use by ${giftDate(gift.expires_at)}`;
  if (gift.status === 'USED') {
    const { used_entry_price: price, change_returned: change } = gift;
    const entry = typeof price === 'number' ? ` · ${money(price)} entry` : '';
    return `Played${entry}${change && change > 0 ? ` · ${money(change)} went back to the sender` : ''}`;
  }
  const reason = RETURN_REASONS[gift.return_reason ?? ''] ?? 'Not used in time';
  if (gift.direction !== 'sent') return `${reason} · returned to the sender`;
  return `${reason} · ${money(gift.returned_amount ?? gift.amount)} came back to you`;
}

/** The question before a gift is given up: declined by its receiver, or cancelled by its sender. */
export function returnQuestion(gift: Gift) {
  const amount = formatMoneyMinor(gift.amount, gift.currency);
  const friend = gift.counterparty?.username ? `@${gift.counterparty.username}` : 'your friend';
  return gift.direction === 'received'
    ? {
        title: 'Send this gift back?',
        message: `${amount} goes back to ${friend}. You can't undo this.`,
        yes: 'Send it back',
      }
    : {
        title: 'Cancel this gift?',
        message: `${amount} comes back to your wallet and ${friend} can no longer use it.`,
        yes: 'Cancel gift',
      };
}
