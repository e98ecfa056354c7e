/*
 * Decides between showing a ticket's thread and looking for one to show. With no ticketId in the
 * route, the resolver shows a spinner, loads the open tickets and replaces the route; when that
 * leads to a thread, this same screen runs again, now with an id.
 */
import { router, useLocalSearchParams } from 'expo-router';
import { ActivityIndicator } from 'react-native';

import { fetchSupportTickets } from '@/account/support/supportApi';
import { ADD_TICKET_ROUTE, threadRoute } from '@/account/support/supportRoutes';
import { paramText } from '@/core/links/paramText';
import { Screen } from '@/kit/controls/Screen';
import { useLoad } from '@/kit/data/useLoad';
import { useWhileFocused } from '@/kit/data/useWhileFocused';
import { useAppTheme } from '@/kit/theme/useAppTheme';

import { TicketThreadScreen } from './TicketThreadScreen';

/** The thread of the route's ticket. Without one: the first open ticket, or the form when there is none. */
export function LiveChatScreen() {
  const ticketId = paramText(useLocalSearchParams().ticketId);
  // The key remounts the thread when the id changes, which drops the draft and files of the former
  // ticket.
  return ticketId ? <TicketThreadScreen key={ticketId} ticketId={ticketId} /> : <LiveChatResolver />;
}

function LiveChatResolver() {
  const { colors } = useAppTheme();
  // One ticket is enough, as just the first id is read.
  const { status, data } = useLoad((token) => fetchSupportTickets(token, 'open', { limit: 1 }), []);
  const firstId = data?.tickets[0]?.id;
  // Waits for the load to end either way. A failed load has no data and so leads to the form, like
  // an empty list. Using replace keeps the spinner out of the back history.
  useWhileFocused(() => {
    if (status !== 'loading') router.replace(firstId ? threadRoute(firstId) : ADD_TICKET_ROUTE);
  }, [status, firstId]);
  return (
    <Screen contentStyle={{ justifyContent: 'center' }}>
      <ActivityIndicator size="large" aria-label="Loading" color={colors.accent} />
    </Screen>
  );
}
