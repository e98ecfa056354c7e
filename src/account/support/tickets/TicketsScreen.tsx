/*
 * Shows the player's tickets under an open and a closed tab, with a floating button that leads to
 * the form for a new one. The chosen tab lives in `useTickets`, which loads that tab's list; the
 * same value picks the text for an empty list. Pressing a card opens its thread by ticket id.
 */
import { router } from 'expo-router';
import { StyleSheet } from 'react-native';

import { ACCOUNT_ROUTE } from '@/account/accountRoutes';
import { ADD_TICKET_ROUTE, threadRoute } from '@/account/support/supportRoutes';
import { ChipRow } from '@/kit/controls/ChipRow';
import { IconButton } from '@/kit/controls/IconButton';
import { Screen } from '@/kit/controls/Screen';
import { DataList } from '@/kit/data/DataList';
import { EmptyState } from '@/kit/data/EmptyState';
import { Skeleton } from '@/kit/data/Skeleton';
import { space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';

import { TicketCard } from './TicketCard';
import { useTickets } from './useTickets';

/**
 * Used for the button and for the list's bottom padding, which adds a gutter above and below it,
 * so the last card can be scrolled clear of the button.
 */
const ADD_SIZE = 56;
/**
 * Defined outside the component so that `EMPTY`, which is built once with the module, can use it
 * too.
 */
const openForm = () => router.push(ADD_TICKET_ROUTE);

/**
 * The keys must match the tab keys, because the screen looks the text up with `EMPTY[tab]`.
 */
const EMPTY = {
  open: {
    icon: 'chatbubbles-outline',
    title: 'No open tickets',
    text: "You're all caught up. Open a ticket if something needs our attention — we usually reply within 24 hours.",
    actions: [{ label: 'Open a ticket', onPress: openForm }],
  },
  closed: {
    icon: 'archive-outline',
    title: 'No closed tickets yet',
    text: 'Tickets you resolve will show up here for your records.',
  },
} as const;

export function TicketsScreen() {
  const { colors } = useAppTheme();
  // After a failed load `tickets` is an empty array. The list therefore gets no empty state when
  // there is an error, or a failure would read as "No open tickets".
  const { tab, setTab, counts, list, tickets } = useTickets();
  // The counts are null until the first list arrives, so the tabs show without a number at first.
  const tabs = [
    { key: 'open', label: 'Open', count: counts?.open },
    { key: 'closed', label: 'Closed', count: counts?.closed },
  ] as const;
  return (
    <Screen
      title="Support"
      fallbackHref={ACCOUNT_ROUTE}
      toolbar={<ChipRow tabs label="Tickets" options={tabs} value={tab} onChange={setTab} />}
    >
      <DataList
        state={list}
        rows={tickets}
        keyOf={(ticket) => ticket.id}
        renderRow={(ticket) => <TicketCard ticket={ticket} onPress={() => router.push(threadRoute(ticket.id))} />}
        skeleton={<Skeleton count={3} height={132} />}
        empty={list.error ? null : <EmptyState {...EMPTY[tab]} />}
        contentStyle={styles.list}
      />
      <IconButton
        icon="add"
        label="Open a new ticket"
        size={ADD_SIZE}
        color="onPrimary"
        onPress={openForm}
        style={[styles.add, { backgroundColor: colors.primary }]}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({
  list: { paddingBottom: ADD_SIZE + 2 * space.gutter },
  add: { position: 'absolute', right: space.gutter, bottom: space.gutter, elevation: 4 },
});
