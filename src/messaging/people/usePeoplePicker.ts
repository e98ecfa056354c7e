import { useState } from 'react';

import { useLoad } from '@/kit/data/useLoad';
import { useSettled } from '@/kit/data/useSettled';
import type { DiscoveredUser } from '@/messaging/chatTypes';
import { discoverUsers } from '@/messaging/messagingApi';

export const SEARCH_PLACEHOLDER = 'Search by name or username';

const SEARCH_DELAY_MS = 220;

/** A search for players, and the ones picked so far. An empty search gives the service's suggestions. */
export function usePeoplePicker() {
  const [text, setText] = useState('');
  const [picked, setPicked] = useState<readonly DiscoveredUser[]>([]);
  const query = text.trim();
  const hasPaused = useSettled(query, SEARCH_DELAY_MS);

  const search = useLoad((token) => discoverUsers(token, query), [query], {
    enabled: hasPaused || query === '',
    fallback: query ? "Couldn't search users." : "Couldn't load suggestions.",
  });
  // The last answer stays on screen while the next search runs, and when that fails.
  const [results, setResults] = useState<readonly DiscoveredUser[]>([]);
  if (search.data && search.data.users !== results) setResults(search.data.users);

  return {
    text,
    setText,
    results,
    searching: search.status === 'loading',
    error: search.error,
    retry: search.retry,
    picked,
    isPicked: ({ id }: DiscoveredUser) => picked.some((person) => person.id === id),
    toggle: (person: DiscoveredUser) =>
      setPicked((before) => {
        const others = before.filter(({ id }) => id !== person.id);
        return others.length < before.length ? others : [...before, person];
      }),
  };
}
