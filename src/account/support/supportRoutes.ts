/**
 * Holds the support paths in one place, with a ticket's thread addressed by a ticketId parameter.
 */
export const SUPPORT_ROUTE = '/user/support';
export const TICKETS_ROUTE = '/user/support/tickets';
export const ADD_TICKET_ROUTE = '/user/support/add-ticket';

export function threadRoute(ticketId: string) {
  return { pathname: '/user/support/live-chat', params: { ticketId } } as const;
}
