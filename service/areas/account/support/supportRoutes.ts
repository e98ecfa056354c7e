/*
 * Handles support tickets over HTTP, for the players who own them and for the control routes that
 * act as the staff. Each player route finds the ticket among the caller's own, so ownership is
 * settled before anything is read or changed, and routes that write also refuse closed tickets.
 * The changes themselves are made by the functions in tickets.ts, which keep the record, the room
 * and the timers in step. Answers carry the live record, so they show the state after the change.
 */
import type { FastifyInstance, FastifyRequest } from 'fastify';
import * as v from 'valibot';

import {
  SUPPORT_ATTACHMENT_LIMIT,
  TICKET_BODY_MAX,
  TICKET_BODY_MIN,
  TICKET_CATEGORIES,
  TICKET_SUBJECT_MAX,
  TICKET_SUBJECT_MIN,
  type TicketList,
} from '../../../../src/account/support/supportTypes';
import type { Room } from '../../../core/rooms';
import { bodyOf, paramOf, queryOf } from '../../../http/input';
import { pageBefore, pageOf } from '../../../http/paging';
import { Refusal } from '../../../http/refusal';
import { signedIn } from '../../../http/sessions';
import type { Service } from '../../../service';
import { ownFile } from '../ownFile';
import { addMessage, answerTicket, openTicket, setStatus, type Ticket, TICKET_STATUSES, ticketsOf } from './tickets';

const TICKETS = '/v1/support/tickets';
/**
 * Used for the ticket list and for the messages of a ticket alike.
 */
const PAGE_SIZE = 50;

export const supportRoom: Room = {
  kind: 'support',
  idField: 'ticketId',
  // Null admits the player. A ticket that does not exist has no owner to match, so it gives the
  // same refusal as somebody else's.
  refusal: (service, playerId, id) =>
    service.world.account.tickets.get(id)?.ownerId === playerId ? null : 'not_owner',
};

export function supportRoutes(api: FastifyInstance, service: Service): void {
  /** Somebody else's ticket gets the same answer as one that does not exist. */
  function ownTicket(request: FastifyRequest): Ticket {
    return ticketAmong(ticketsOf(service, signedIn(service, request).user.id), request);
  }

  // Resolved tickets pass, because they can still be reopened; closed is final for the player.
  function unclosedTicket(request: FastifyRequest): Ticket {
    const ticket = ownTicket(request);
    if (ticket.record.status === 'closed') throw new Refusal(409, 'This ticket is closed. Please open a new one.');
    return ticket;
  }

  // Built for each request, since the addresses it accepts depend on the player. Leaving the field
  // out gives an empty list.
  function files(request: FastifyRequest) {
    const file = ownFile(service, request, signedIn(service, request), 'support');
    return v.optional(v.pipe(v.array(file), v.maxLength(SUPPORT_ATTACHMENT_LIMIT)), []);
  }

  api.get(TICKETS, async (request): Promise<TicketList> => {
    // Sorts by last update, latest first. `ticketsOf` yields the oldest first, and the sort is
    // stable, so reversing beforehand puts the newer ticket first when two have the same
    // `updated`. `map` has already made a new array, so the reversal touches nothing shared.
    const tickets = ticketsOf(service, signedIn(service, request).user.id)
      .map(({ record }) => record)
      .reverse()
      .sort((a, b) => String(b.updated).localeCompare(String(a.updated)));
    const { status } = queryOf(request, v.object({ status: v.optional(v.picklist(['open', 'closed']), 'open') }));
    // For the list, resolved counts as closed, and everything else, including `in_progress`,
    // counts as open.
    const closed = tickets.filter((ticket) => ticket.status === 'resolved' || ticket.status === 'closed');
    const open = tickets.filter((ticket) => !closed.includes(ticket));
    // The counts cover all the player's tickets, not just the page or the status asked for.
    return {
      tickets: pageOf(request, { open, closed }[status], PAGE_SIZE),
      counts: { open: open.length, closed: closed.length },
    };
  });

  api.post(TICKETS, async (request) => {
    const facts = v.object({
      category: v.picklist(TICKET_CATEGORIES.map(({ key }) => key)),
      subject: textOf(TICKET_SUBJECT_MIN, TICKET_SUBJECT_MAX),
      body: textOf(TICKET_BODY_MIN, TICKET_BODY_MAX),
      screenshots: files(request),
    });
    return { ticket: openTicket(service, signedIn(service, request).user.id, bodyOf(request, facts)).record };
  });

  api.get(`${TICKETS}/:id`, async (request) => ({ ticket: ownTicket(request).record }));

  api.patch(`${TICKETS}/:id`, async (request) => {
    const ticket = unclosedTicket(request);
    const { transition } = bodyOf(request, v.object({ transition: v.picklist(['resolved', 'reopen']) }));
    // Asking for the status that the ticket already has changes nothing, and "reopen" acts only on
    // a resolved ticket, so one in progress stays in progress.
    if (transition === 'resolved') setStatus(service, ticket, 'resolved');
    else reopen(service, ticket);
    return { ticket: ticket.record };
  });

  api.get(`${TICKETS}/:id/messages`, async (request) => {
    const { record, messages } = ownTicket(request);
    // Fetching messages is what marks a ticket as read, whichever page is asked for. Fetching the
    // ticket alone leaves the mark.
    record.unread_for_user = false;
    return { messages: pageBefore(request, messages, PAGE_SIZE) };
  });

  api.post(`${TICKETS}/:id/messages`, async (request) => {
    const ticket = unclosedTicket(request);
    // The body is checked before the ticket is reopened, so a reply that is refused does not
    // change the status.
    const reply = bodyOf(request, v.object({ body: textOf(1, TICKET_BODY_MAX), screenshots: files(request) }));
    // Nobody would read a reply to a ticket that stayed resolved.
    reopen(service, ticket);
    return { message: addMessage(service, ticket, ticket.ownerId, reply.body, reply.screenshots) };
  });
}

/**
 *     POST /support/plan         {answering, after_seconds?}   whether the desk answers new tickets by itself
 *     POST /support/tickets/:id  {answer?, status?}            what a staff member does
 */
export function supportControl(control: FastifyInstance, service: Service): void {
  control.post('/support/plan', async (request) => {
    const plan = bodyOf(request, v.object({ answering: v.boolean(), after_seconds: v.optional(v.number(), 0) }));
    service.world.account.plans.desk = { answering: plan.answering, afterSeconds: plan.after_seconds };
    return {};
  });

  control.post('/support/tickets/:id', async (request) => {
    const ticket = ticketAmong([...service.world.account.tickets.values()], request);
    const action = v.object({ answer: v.optional(v.string()), status: v.optional(v.picklist(TICKET_STATUSES)) });
    const { answer, status } = bodyOf(request, action);
    // The answer comes first, because it can move an open ticket to `in_progress`; a status given
    // in the same request then has the last word. An open ticket sent an answer and "resolved"
    // goes from open to in progress to resolved. An empty answer adds no message.
    if (answer) answerTicket(service, ticket, answer);
    if (status) setStatus(service, ticket, status);
    return ticket.record;
  });
}

/**
 * The caller decides which tickets are searched: a player's own, or all of them for the control
 * route.
 */
function ticketAmong(tickets: readonly Ticket[], request: FastifyRequest): Ticket {
  const ticket = tickets.find(({ record }) => record.id === paramOf(request, 'id'));
  if (!ticket) throw new Refusal(404, 'This ticket was not found.');
  return ticket;
}

function reopen(service: Service, ticket: Ticket): void {
  if (ticket.record.status === 'resolved') setStatus(service, ticket, 'open');
}

/**
 * Trims before measuring, so a text of spaces alone has length 0 and fails a minimum of 1.
 */
function textOf(min: number, max: number) {
  const message = `The {field} takes ${min} to ${max} characters.`;
  return v.pipe(v.string(), v.trim(), v.minLength(min, message), v.maxLength(max, message));
}
