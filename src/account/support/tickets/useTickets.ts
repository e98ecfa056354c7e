import { useState } from 'react';

import { fetchSupportTickets, SUPPORT_FAILED } from '@/account/support/supportApi';
import type { TicketFilter, TicketList } from '@/account/support/supportTypes';
import { messageOr } from '@/core/api/messageOf';
import { useLoad } from '@/kit/data/useLoad';

export function useTickets() {
  const [tab, setTab] = useState<TicketFilter>('open');
  // On focus too: the list lies under the form and the thread, which add and change tickets.
  const list = useLoad((token) => fetchSupportTickets(token, tab), [tab], {
    fallback: messageOr(SUPPORT_FAILED.list),
    onFocus: true,
  });
  // The counts belong to both tabs, so they stay while the other tab loads.
  const [counts, setCounts] = useState<TicketList['counts'] | null>(null);
  if (list.data && list.data.counts !== counts) setCounts(list.data.counts);

  return { tab, setTab, counts, list, tickets: list.error ? [] : list.data?.tickets };
}
