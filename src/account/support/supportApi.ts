/*
 * Wraps the support endpoints in one function each, all going through callApi with a token, a
 * schema for the answer and a text to show on failure. The ticket id is passed as a separate path
 * part, not joined into the string here. Callers get the checked answer or a failure, and keep no
 * state in this module.
 */
import * as v from 'valibot';

import { callApi } from '@/core/api/callApi';
import { lenient, rowsOf, under } from '@/core/api/schemas';

import {
  type NewTicket,
  supportMessage,
  supportTicket,
  type TicketFilter,
  ticketList,
  type TicketTransition,
} from './supportTypes';

type Page = { readonly before?: string; readonly limit?: number };
export type Reply = { readonly body: string; readonly screenshots?: readonly string[] };

/**
 * Shared so that a caller running these calls inside its own action can show the same words; the
 * reply hook uses the send text as its fallback.
 */
export const SUPPORT_FAILED = {
  list: "Couldn't load your tickets. Try again in a moment.",
  create: "Couldn't create your ticket. Please try again.",
  update: "Couldn't update the ticket.",
  send: "Couldn't send your message.",
} as const;

const TICKETS = '/v1/support/tickets';
const oneTicket = under('ticket', supportTicket);

export function fetchSupportTickets(token: string, status: TicketFilter = 'open', page: Page = {}) {
  const query = { status, ...queryOf(page) };
  return callApi('GET', TICKETS, { token, query, schema: ticketList, fallback: SUPPORT_FAILED.list });
}

export function createSupportTicket(token: string, body: NewTicket) {
  return callApi('POST', TICKETS, { token, body, schema: oneTicket, fallback: SUPPORT_FAILED.create });
}

export function fetchSupportTicket(token: string, ticketId: string) {
  return callApi('GET', [TICKETS, ticketId], { token, schema: oneTicket, fallback: "Couldn't load that ticket." });
}

export function patchSupportTicket(token: string, ticketId: string, transition: TicketTransition) {
  // Unlike the fetch and the create, this reads the ticket through lenient, as the reply below
  // does with its message.
  const schema = under('ticket', lenient(supportTicket));
  return callApi('PATCH', [TICKETS, ticketId], {
    token,
    body: { transition },
    schema,
    fallback: SUPPORT_FAILED.update,
  });
}

/** Newest first. */
export function fetchSupportMessages(token: string, ticketId: string, page: Page = {}) {
  // A messages field that is null or absent is read as an empty list, so a thread without messages
  // is not a failure.
  return callApi('GET', [TICKETS, ticketId, 'messages'], {
    token,
    query: queryOf(page),
    schema: under('messages', v.nullish(rowsOf(supportMessage), [])),
    fallback: "Couldn't load messages.",
  });
}

export function postSupportMessage(token: string, ticketId: string, body: Reply) {
  // The data may be empty even when the call succeeded, so callers test it before making a row of
  // it.
  const schema = under('message', lenient(supportMessage));
  return callApi('POST', [TICKETS, ticketId, 'messages'], { token, body, schema, fallback: SUPPORT_FAILED.send });
}

function queryOf({ before, limit }: Page) {
  // A limit of 0 becomes undefined, like a limit that was not given.
  return { before, limit: limit || undefined };
}
