/*
 * Puts a ticket's thread on screen: status and actions on top, the conversation in the middle, the
 * composer below. Two hooks do the work. useTicketThread supplies the ticket, its rows and the
 * actions, and useTicketReply gets those rows and hands each sent row back through addRow. The
 * ticket's status then decides which buttons show and whether a reply can be written.
 */
import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { ADD_TICKET_ROUTE, TICKETS_ROUTE } from '@/account/support/supportRoutes';
import { TicketStatusPill } from '@/account/support/TicketStatusPill';
import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Card } from '@/kit/controls/Card';
import { IconLine } from '@/kit/controls/IconLine';
import { Row } from '@/kit/controls/Row';
import { Screen } from '@/kit/controls/Screen';
import { Skeleton } from '@/kit/data/Skeleton';
import { ErrorBanner } from '@/kit/messages/ErrorBanner';
import { space } from '@/kit/theme/tokens';
import { Composer } from '@/messaging/kit/Composer';

import { AttachBar } from './AttachBar';
import { TicketConversation } from './TicketConversation';
import { useTicketReply } from './useTicketReply';
import { useTicketThread } from './useTicketThread';

/** Give it the ticket's id as its key, so that a reply written for one ticket never shows in another. */
export function TicketThreadScreen({ ticketId }: { readonly ticketId: string }) {
  // The error is taken out by name because it governs the whole middle area: while it is set, the
  // banner stands in for both the skeleton and the conversation.
  const { ticket, rows, error, ...thread } = useTicketThread(ticketId);
  const status = ticket?.status;
  // Called whatever the status is, so the draft and staged files outlive a ticket that closes and
  // opens again. Until the ticket has loaded, status is undefined and isClosed is false.
  const reply = useTicketReply(ticketId, { rows, isClosed: status === 'closed', onSent: thread.addRow });
  // Resolve and Reopen share the busy flag, so a change under way shows on whichever button is
  // drawn.
  const action = { variant: 'outline', size: 'small', busy: thread.transitioning } as const;

  // There is no toolbar until the ticket has loaded. Open and in_progress tickets can be resolved
  // and resolved ones reopened; a closed one gets no button.
  const toolbar = ticket ? (
    <Row style={styles.toolbar}>
      <TicketStatusPill status={ticket.status} />
      <AppText variant="caption" muted selectable style={styles.fill}>
        {ticket.reference && `#${ticket.reference}`}
      </AppText>
      {status === 'open' || status === 'in_progress' ? (
        <Button {...action} label="Resolve" icon="checkmark" onPress={thread.resolve} />
      ) : null}
      {status === 'resolved' ? <Button {...action} label="Reopen" icon="refresh" onPress={thread.reopen} /> : null}
    </Row>
  ) : null;

  // The title uses || because the subject may be an empty string, which ?? would let through. A
  // resolved ticket keeps its composer; only a closed one swaps it for the notice.
  return (
    <Screen title={ticket?.subject || 'Ticket'} fallbackHref={TICKETS_ROUTE} toolbar={toolbar}>
      <View style={styles.fill}>
        <ErrorBanner error={error} onRetry={thread.retry} dismissible={false} style={styles.inset} />
        {thread.isLoading && !error ? <Skeleton count={3} style={styles.inset} /> : null}
        {ticket && rows && !error ? <TicketConversation ticket={ticket} rows={rows} /> : null}
      </View>
      {status === 'closed' ? <ClosedNotice /> : null}
      {ticket && status !== 'closed' ? (
        <>
          <AttachBar reply={reply} />
          <Composer {...reply.composer} placeholder="Write a reply…" />
        </>
      ) : null}
    </Screen>
  );
}

/**
 * The link replaces the route, so going back from the form does not lead to the closed thread.
 */
function ClosedNotice() {
  return (
    <Card style={styles.inset}>
      <IconLine icon="lock-closed-outline" variant="body">
        This ticket is closed.{' '}
        <AppText role="link" color="accent" weight="semiBold" onPress={() => router.replace(ADD_TICKET_ROUTE)}>
          Open a new ticket
        </AppText>{' '}
        if you still need help.
      </IconLine>
    </Card>
  );
}

/**
 * The fill style serves twice: it stretches the conversation area, and in the toolbar it lets the
 * reference take the free width, which pushes the button to the end.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  toolbar: { minHeight: 34, marginBottom: space.xs },
  inset: { margin: space.gutter },
});
