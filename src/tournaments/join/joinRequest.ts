import type { JoinRequest } from '@/tournaments/tournamentTypes';

import type { EntryOffer } from './entryOffer';

export type Hosting = { readonly mode: NonNullable<JoinRequest['create_mode']>; readonly seats: number };

/** What the player confirmed in the sheet. */
export type JoinChoices = { readonly hosting: Hosting | null; readonly giftId: string | null };

export function joinRequestOf(
  { inviteCode, gameId }: Pick<EntryOffer, 'inviteCode' | 'gameId'>,
  payCurrency: string | null,
  { hosting, giftId }: JoinChoices,
): JoinRequest {
  // A gift is in the tournament's own currency, so no other wallet takes part.
  const payment = giftId ? { gift_id: giftId } : payCurrency ? { pay_currency: payCurrency } : {};
  if (inviteCode) return { ...payment, invite_code: inviteCode };
  return {
    ...payment,
    ...(hosting && { create_mode: hosting.mode, group_size: hosting.seats }),
    ...(gameId && { game_id: gameId }),
  };
}
