import { createSupportTicket, fetchSupportTickets } from '@/account/support/supportApi';
import type { NewTicket, SupportTicket } from '@/account/support/supportTypes';
import { isRefusal } from '@/core/api/failures';

/**
 * Sends the ticket of one form. The call carries no request id, so after a lost answer the open tickets are searched
 * for it: at once, and again before each further try, which fails as long as that search does.
 */
export function createTicketSender() {
  let isInDoubt = false;

  return async (token: string, ticket: NewTicket): Promise<SupportTicket> => {
    const earlier = isInDoubt ? await findStored(token, ticket) : undefined;
    if (earlier) return earlier;
    try {
      return (await createSupportTicket(token, ticket)).data;
    } catch (failure) {
      if (isRefusal(failure)) throw failure;
      isInDoubt = true;
      const stored = await findStored(token, ticket).catch(() => undefined);
      if (!stored) throw failure;
      return stored;
    }
  };
}

async function findStored(token: string, { subject, body }: NewTicket): Promise<SupportTicket | undefined> {
  const { tickets } = (await fetchSupportTickets(token)).data;
  return tickets.find((ticket) => ticket.subject === subject && ticket.body === body);
}
