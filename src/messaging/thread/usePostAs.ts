import { useState } from 'react';

import { useLoad } from '@/kit/data/useLoad';
import { fetchPostAsOptions } from '@/messaging/messagingApi';

/** The official names under which a staff member may post, and the one chosen for the next message. */
export function usePostAs() {
  const { data } = useLoad(fetchPostAsOptions, []);
  const [postAs, setPostAs] = useState<string | null>(null);
  return { labels: data?.labels ?? [], postAs, setPostAs, resetPostAs: () => setPostAs(null) };
}
