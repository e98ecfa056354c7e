import { callApi } from '@/core/api/callApi';
import { newRequestId } from '@/core/api/sendOnce';

import {
  giftRecipientSearch,
  giftsOverview,
  type SendGiftRequest,
  sentGift,
  type UsableGift,
  usableGifts,
} from './giftTypes';

const PATH = '/v1/gifts';

export const fetchGifts = (token: string) =>
  callApi('GET', PATH, {
    token,
    schema: giftsOverview,
    wording: 'always',
    fallback: "Couldn't load your gifts. Pull down to try again.",
  });

export const searchGiftRecipients = (query: string, token: string) =>
  callApi('POST', `${PATH}/lookup`, {
    token,
    body: { query, mode: 'search' },
    schema: giftRecipientSearch,
    wording: 'always',
    fallback: "Couldn't search right now. Try again.",
  });

/** The failure's message may say "not sent" although the gift went: show it only when `outcome` is 'refused'. */
export const sendGift = (request: SendGiftRequest, token: string) =>
  callApi('POST', PATH, {
    token,
    body: request,
    schema: sentGift,
    wording: 'always',
    fallback: 'The gift was not sent. Please try again.',
  });

export const declineGift = (id: string, token: string) =>
  callApi('POST', [PATH, id, 'decline'], {
    token,
    wording: 'always',
    fallback: "Couldn't send the gift back. Try again.",
  });

export const cancelGift = (id: string, token: string) =>
  callApi('POST', [PATH, id, 'cancel'], { token, wording: 'always', fallback: "Couldn't cancel the gift. Try again." });

/** The gifts that can pay an entry of `price` minor units. Never rejects: after a failure no gift is offered. */
export async function fetchUsableGifts(
  currency: string | null | undefined,
  price: number,
  token: string,
): Promise<UsableGift[]> {
  if (!currency || !(price > 0)) return [];
  return callApi('GET', `${PATH}/usable`, {
    token,
    query: { currency, price: Math.floor(price) },
    schema: usableGifts,
    fallback: "Couldn't load your gifts.",
  }).then(
    ({ data }) => data.gifts,
    () => [],
  );
}

export const newGiftIdempotencyKey = () => newRequestId('g');
