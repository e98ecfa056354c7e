import { formatMoneyMinor } from '@/core/money/formatMoney';
import { formatMoment } from '@/core/time/dateTexts';
import type { Gift, GiftsOverview, SentGift } from '@/wallet/giftTypes';

const RETURN_REASONS: Partial<Record<string, string>> = { declined: 'Declined', cancelled: 'Cancelled' };

export const expiryDaysOf = (overview: GiftsOverview | undefined) => overview?.config?.expiry_days || 7;

const giftDate = (moment: string | null | undefined) =>
  formatMoment(moment, { weekday: 'short', day: 'numeric', month: 'short' });

function untilPart({ expires_at }: Pick<Gift, 'expires_at'>): string {
  const date = giftDate(expires_at);
  return date && ` until ${date}`;
}

export function giftStatusLine(gift: Gift): string {
  const money = (minor: number) => formatMoneyMinor(minor, gift.currency);
  if (gift.status === 'AVAILABLE') {
    const date = giftDate(gift.expires_at);
    return date ? `Use by ${date}` : 'Not used yet';
  }
  if (gift.status === 'USED') {
    const { used_entry_price: price, change_returned: change } = gift;
    const entry = typeof price === 'number' ? ` · ${money(price)} entry` : '';
    return `Played${entry}${change && change > 0 ? ` · ${money(change)} went back to the sender` : ''}`;
  }
  const reason = RETURN_REASONS[gift.return_reason ?? ''] ?? 'Not used in time';
  if (gift.direction !== 'sent') return `${reason} · returned to the sender`;
  return `${reason} · ${money(gift.returned_amount ?? gift.amount)} came back to you`;
}

/**
 * The result of a send. `earlier` is what a repeat found in place of a new gift: its words must never read as if another
 * one had gone out.
 */
export function sentGiftTexts(gift: SentGift['gift'], earlier: Gift | 'unclear' | null, chosenName: string) {
  const name = `@${gift.counterparty?.username || chosenName}`;
  const amount = formatMoneyMinor(gift.amount, gift.currency);
  if (earlier === 'unclear') {
    const text = `Your gift of ${amount} to ${name} was made once, not twice. Your gifts show how it stands.`;
    return { title: 'Gifted once', text, cameBack: false };
  }
  if (earlier) {
    const isWaiting = earlier.status === 'AVAILABLE';
    const standing = isWaiting ? `it waits for your friend${untilPart(earlier)}` : giftStatusLine(earlier);
    return {
      title: 'You sent this gift earlier',
      text: `${amount} to ${name}: ${standing}.\nNothing more was sent now.`,
      cameBack: !isWaiting && earlier.status !== 'USED',
    };
  }
  const until = untilPart(gift);
  const text = `${name} has ${amount} to play one entry${until && `,${until}`}. If it isn't used${until && ' by then'}, it comes back to you.`;
  return { title: 'Gift sent', text, cameBack: false };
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
