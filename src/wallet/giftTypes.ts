import * as v from 'valibot';

import {
  minorUnits,
  optionalFlag,
  optionalMinorUnits,
  optionalNumber,
  optionalRows,
  optionalText,
  orNull,
  requiredText,
  rowsOf,
  rowsOrEmpty,
} from '@/core/api/schemas';

const counterparty = orNull(v.object({ username: optionalText, avatar: optionalText }));

/** One tournament entry that a player paid for a friend. Amounts are minor units, times ISO-8601. */
export type Gift = v.InferOutput<typeof gift>;
const gift = v.object({
  id: requiredText,
  /** "AVAILABLE" or "USED"; any other word means that it went back to the sender. */
  status: v.string(),
  /** "received" or "sent", as the signed-in player sees it. */
  direction: v.string(),
  counterparty,
  amount: minorUnits,
  currency: requiredText,
  expires_at: optionalText,
  used_entry_price: optionalMinorUnits,
  /** What went back to the sender because the entry cost less than the gift. */
  change_returned: optionalMinorUnits,
  /** "declined" or "cancelled"; any other word means that it was not used in time. */
  return_reason: optionalText,
  returned_amount: optionalMinorUnits,
  /** Present when the gift was sent for a group. */
  join_code: optionalText,
  for_tournament_id: optionalText,
  reference: optionalText,
});

/** @public */
export type GiftsConfig = v.InferOutput<typeof giftsConfig>;
const giftsConfig = v.object({
  enabled: optionalFlag,
  /** The one currency that gifts are given in. */
  currency: requiredText,
  /** The allowed amounts, smallest first. */
  amounts: rowsOrEmpty(minorUnits),
  /** Readers use 7 when it is missing or 0. */
  expiry_days: optionalNumber,
});

export type GiftsOverview = v.InferOutput<typeof giftsOverview>;
export const giftsOverview = v.object({
  received: optionalRows(gift),
  sent: optionalRows(gift),
  config: orNull(giftsConfig),
  can_send: optionalFlag,
  cannot_send_reason: optionalText,
});

/** A gift that can pay one given entry. */
export type UsableGift = v.InferOutput<typeof usableGift>;
const usableGift = v.object({ id: requiredText, value: minorUnits, expires_at: optionalText, counterparty });
export const usableGifts = v.object({ gifts: rowsOf(usableGift) });

export type GiftRecipient = v.InferOutput<typeof giftRecipient>;
const giftRecipient = v.object({ username: requiredText, avatar: optionalText });

/** The service may answer with one `player`; callers always get `players`. */
export type GiftRecipientSearch = v.InferOutput<typeof giftRecipientSearch>;
export const giftRecipientSearch = v.pipe(
  v.object({ players: v.nullish(rowsOf(giftRecipient)), player: orNull(giftRecipient) }),
  v.transform(({ players, player }) => ({ players: players ?? (player ? [player] : []) })),
);

export type SendGiftRequest = {
  /** Exactly as the search returned it. */
  readonly username: string;
  readonly amount: number;
  readonly currency: string;
  /** The same for every try of one planned gift, so that the service can drop a repeat. */
  readonly idempotency_key: string;
  readonly stepup_token: string;
  readonly for_tournament_id?: string;
  readonly for_group_id?: string;
};

/** The answer of a send promises fewer fields than the overview. */
export type SentGift = v.InferOutput<typeof sentGift>;
export const sentGift = v.object({
  gift: v.object({ ...gift.entries, id: optionalText, status: optionalText, direction: optionalText }),
});
