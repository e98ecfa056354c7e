/*
 * Loads a ticket and its messages as one data object, then keeps that object current from socket
 * events, from the answers to status changes and from reloads. Each update replaces either
 * `ticket` or `rows` and spreads the rest, so a status event leaves the messages alone and a new
 * message leaves the ticket alone. The room is followed only while the screen is focused, and
 * rejoining it reloads the thread.
 */
import { useIsFocused } from 'expo-router';
import { useState } from 'react';

import {
  fetchSupportMessages,
  fetchSupportTicket,
  patchSupportTicket,
  SUPPORT_FAILED,
} from '@/account/support/supportApi';
import { supportMessage, type TicketTransition } from '@/account/support/supportTypes';
import { useUserRecord } from '@/account/useUserRecord';
import { messageOr } from '@/core/api/messageOf';
import { validRows } from '@/core/api/schemas';
import { useSocketRoom } from '@/core/socket/useSocketRoom';
import { useAction } from '@/kit/data/useAction';
import { useLoad } from '@/kit/data/useLoad';
import { Alert } from '@/kit/messages/Alert';
import { absorbRow, byTime } from '@/messaging/chatRows';
import type { ChatRow } from '@/messaging/chatTypes';

import { toThreadRow } from './threadRows';

const MESSAGE_LIMIT = 100;

/** A ticket and its conversation, followed live. */
export function useTicketThread(ticketId: string) {
  const { token } = useUserRecord();
  const thread = useLoad((bearer) => loadThread(bearer, ticketId), [ticketId], {
    fallback: messageOr("Couldn't load this ticket."),
    onFocus: true,
  });
  // Kept apart from the load's own error because the refusal comes from the socket room. It takes
  // precedence over `thread.error` in the result.
  const [isRefused, setRefused] = useState(false);

  /** The player's own reply comes twice, as the answer and as an event; it is kept once. */
  function addRow(row: ChatRow | undefined) {
    if (row) thread.setData((held) => ({ ...held, rows: absorbRow(held.rows, row) ?? held.rows }));
  }

  // The service takes a follower for a reader and sends no notification, so a covered thread leaves the room.
  const isFocused = useIsFocused();
  useSocketRoom(
    'support',
    isFocused ? ticketId : null,
    {
      'support:message-added': (payload) => addRow(validRows(supportMessage, [payload]).map(toThreadRow)[0]),
      'support:status-changed': ({ status }) => {
        // Only the status is taken from the event, and only if it is a string; the other ticket
        // fields stay as loaded.
        if (typeof status === 'string') thread.setData((held) => ({ ...held, ticket: { ...held.ticket, status } }));
      },
    },
    { onRejoin: thread.reload, onRefused: (error) => setRefused(error === 'not_owner') },
  );

  const transition = useAction(
    async (to: TicketTransition) => {
      const { data: ticket } = await patchSupportTicket(token, ticketId, to);
      if (ticket) thread.setData((held) => ({ ...held, ticket }));
    },
    {
      fallback: SUPPORT_FAILED.update,
      // Reads the ticket again, shows it, and tells whether the change took effect. For 'reopen',
      // a status of 'open' gives false === false, so it counts as done; so does any other status
      // but 'resolved'.
      async recheck(to) {
        const { data: ticket } = await fetchSupportTicket(token, ticketId);
        thread.setData((held) => ({ ...held, ticket }));
        return (ticket.status === 'resolved') === (to === 'resolved');
      },
      onFailure: (_, text) => Alert.alert('Update failed', text),
    },
  );

  // Only asks; the update is sent from the Resolve button, so Cancel leaves the ticket as it is.
  // Reopening runs without a question.
  function resolve() {
    Alert.alert('Mark ticket resolved?', "We'll close this conversation. You can reopen it anytime within 30 days.", [
      { text: 'Cancel', style: 'cancel' },
      { text: 'Resolve', style: 'destructive', onPress: () => void transition.run('resolved') },
    ]);
  }

  function retry() {
    // Without this the access message would go on hiding the result of the new load.
    setRefused(false);
    void thread.retry();
  }

  return {
    ...thread.data,
    isLoading: thread.status === 'loading',
    error: isRefused ? "You don't have access to this ticket." : thread.error,
    transitioning: transition.busy,
    addRow,
    resolve,
    reopen: () => transition.run('reopen'),
    retry,
  };
}

async function loadThread(token: string, ticketId: string) {
  // Both requests run together and either failure fails the load, so no ticket is shown without
  // its messages.
  const [ticket, messages] = await Promise.all([
    fetchSupportTicket(token, ticketId),
    fetchSupportMessages(token, ticketId, { limit: MESSAGE_LIMIT }),
  ]);
  return { data: { ticket: ticket.data, rows: messages.data.map(toThreadRow).sort(byTime) } };
}
