import { useState } from 'react';

import { messageOr } from '@/core/api/messageOf';
import { useLoad } from '@/kit/data/useLoad';
import { useSettled } from '@/kit/data/useSettled';
import { searchGiftRecipients } from '@/wallet/giftsApi';
import type { GiftRecipient } from '@/wallet/giftTypes';

const SEARCH = { minLength: 3, pauseMs: 450 } as const;
const NOT_FOUND = "We couldn't find that player.";

/** Finds the friend to send a gift to. Matches always belong to the text that stands in the field. */
export function useRecipientSearch() {
  const [text, setText] = useState('');
  const [recipient, setRecipient] = useState<GiftRecipient | null>(null);
  const [askedAtOnce, setAskedAtOnce] = useState<string | null>(null);

  const query = text.trim();
  const isLongEnough = query.replace(/^@/, '').length >= SEARCH.minLength;
  const hasPaused = useSettled(query, SEARCH.pauseMs);
  const enabled = isLongEnough && !recipient && (hasPaused || askedAtOnce === query);
  const search = useLoad((token) => searchGiftRecipients(query, token), [query], {
    enabled,
    fallback: messageOr(NOT_FOUND),
  });
  const matches = enabled ? search.data?.players : undefined;

  return {
    text,
    recipient,
    matches: matches ?? [],
    isSearching: enabled && search.status === 'loading',
    canFind: isLongEnough,
    error: matches?.length === 0 ? NOT_FOUND : enabled ? search.error : null,
    edit: (typed: string) => {
      setText(typed);
      setRecipient(null);
    },
    find: () => (enabled ? void search.retry() : setAskedAtOnce(query)),
    choose: (player: GiftRecipient) => {
      setRecipient(player);
      setText(player.username);
    },
  };
}
