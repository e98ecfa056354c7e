/*
 * Holds the life of a support ticket: opening it, adding messages, answering as staff, changing
 * its status and closing it after a time. All of it works on one shared `Ticket` object, whose
 * `record` is also what the routes send, so each function changes it in place. `addMessage` keeps
 * the summary fields in step with the messages, and `setStatus` keeps `resolvedAt` in step with
 * the status; both also push the change to the ticket's room. Timers check the state again when
 * they fire, because the ticket may have moved on.
 */
import type {
  NewTicket,
  SupportMessage,
  SupportTicket,
  TicketCategory,
} from '../../../../src/account/support/supportTypes';
import { DAY_MS, HOUR_MS, SECOND_MS } from '../../../../src/core/time/durations';
import { isoTime } from '../../../core/clock';
import { newId } from '../../../core/ids';
import { namedPlayer } from '../../../core/players';
import { hasListeners, pushToRoom } from '../../../core/rooms';
import { scheduleIn } from '../../../core/timeline';
import type { Service } from '../../../service';
import { notify } from '../../notifications/notify';

export const TICKET_STATUSES = ['open', 'in_progress', 'resolved', 'closed'] as const;

/**
 * `ownerId` stands beside the record and not in it, so sending the record does not send the owner
 * as a field.
 */
export type Ticket = {
  readonly ownerId: string;
  readonly record: SupportTicket;
  /** Oldest first. */
  readonly messages: SupportMessage[];
  /** Set while the ticket is resolved. */
  resolvedAt: number | null;
};

/** Whether the desk answers new tickets by itself, and how soon. */
export type DeskPlan = { readonly answering: boolean; readonly afterSeconds: number };

/**
 * A message by this author counts as a staff message, which sets `is_admin` and can mark the
 * ticket as unread.
 */
const STAFF_ID = 'support-desk';
const REOPEN_MS = 30 * DAY_MS;
const EXCERPT_LENGTH = 140;

/**
 * Typed by category, so a new category does not compile until it has an answer here.
 */
const FIRST_ANSWERS: Readonly<Record<TicketCategory, string>> = {
  account: 'Thanks for writing. We are looking at your account now. We will never ask for your password or PIN.',
  wallet: 'Thanks for writing. Could you send us the reference or a receipt of the payment? We will trace it for you.',
  tournament: 'Thanks for writing. We have asked our fair-play team to go through the game, and will reply here.',
  kyc: 'Thanks for writing. We are checking your documents and will tell you here if anything is missing.',
  other: 'Thanks for writing. We are looking into it and will reply here.',
};

/**
 * A map keeps the order of insertion, so the result is in the order in which the tickets were
 * opened.
 */
export function ticketsOf(service: Service, playerId: string): Ticket[] {
  return [...service.world.account.tickets.values()].filter(({ ownerId }) => ownerId === playerId);
}

export function openTicket(service: Service, ownerId: string, facts: NewTicket): Ticket {
  const { tickets, plans } = service.world.account;
  const id = newId();
  const created = isoTime(service.clock.now());
  const screenshots = [...facts.screenshots];
  // An id that ends in "a1b2c3" gives BRV-A1B2C3. The reference is for reading; tickets are looked
  // up by their full id.
  const reference = `BRV-${id.slice(-6).toUpperCase()}`;
  const record = { ...facts, id, reference, screenshots, status: 'open', created, updated: created };
  const ticket: Ticket = { ownerId, record, messages: [], resolvedAt: null };
  // The ticket is stored before its first message, which is pushed to the room under this id.
  tickets.set(id, ticket);
  // The app hides the ticket's own files once any message has some, so they are a message too.
  if (screenshots.length > 0) addMessage(service, ticket, ownerId, '', screenshots);
  // Read at opening, so a later change of plan affects new tickets only.
  if (plans.desk.answering) {
    scheduleIn(service, plans.desk.afterSeconds * SECOND_MS, () => {
      // Looks for a staff message, since the player's own messages and files are no answer.
      // Together with the status test, this keeps the standard text out of a ticket that staff
      // have already handled.
      const isAnswered = ticket.messages.some((message) => message.is_admin);
      if (record.status === 'open' && !isAnswered) answerTicket(service, ticket, FIRST_ANSWERS[facts.category]);
    });
  }
  return ticket;
}

export function addMessage(
  service: Service,
  ticket: Ticket,
  authorId: string,
  body: string,
  screenshots: string[] = [],
) {
  const { record, messages } = ticket;
  // The app orders by time, so no two messages of a ticket share one.
  const previous = messages.at(-1);
  // If the clock and the previous message both stand at 5000 ms, the new message gets 5001. If the
  // clock is already later, its time is used, as it is for the first message.
  const created = isoTime(Math.max(service.clock.now(), previous ? Date.parse(previous.created) + 1 : 0));
  const is_admin = authorId === STAFF_ID;
  const message: SupportMessage = {
    id: newId(),
    ticket_id: record.id,
    user_id: authorId,
    is_admin,
    body,
    screenshots,
    created,
  };
  messages.push(message);
  record.last_reply_excerpt = body.slice(0, EXCERPT_LENGTH);
  record.last_reply_at = created;
  record.last_reply_is_admin = is_admin;
  // Only a staff message that nobody in the room receives is unread. A message by the player
  // clears the mark.
  record.unread_for_user = is_admin && !hasListeners(service, 'support', record.id);
  record.updated = created;
  pushToRoom(service, 'support', record.id, 'support:message-added', message);
  return message;
}

export function answerTicket(service: Service, ticket: Ticket, body: string): void {
  const { id, reference, status } = ticket.record;
  addMessage(service, ticket, STAFF_ID, body);
  // Only an open ticket moves on, so an answer to a resolved one leaves it resolved and its
  // closing time unchanged.
  if (status === 'open') setStatus(service, ticket, 'in_progress');
  // A player who is reading the thread needs no notification of it.
  if (!ticket.record.unread_for_user || !service.world.live) return;
  notify(service, ticket.ownerId, {
    category: 'transactional',
    kind: 'support_reply',
    title: `Support replied to #${reference}`,
    body: body.slice(0, EXCERPT_LENGTH),
    deep_link: `/user/support/live-chat?ticketId=${id}`,
    source_kind: 'system',
  });
}

/** A resolved ticket closes for good when it has not been reopened within 30 days. */
export function setStatus(service: Service, ticket: Ticket, status: (typeof TICKET_STATUSES)[number]): void {
  const { record } = ticket;
  // Resolving a resolved ticket again must not start a new 30 days, so an unchanged status ends
  // here, without a push.
  if (record.status === status) return;
  const now = service.clock.now();
  record.status = status;
  record.updated = isoTime(now);
  ticket.resolvedAt = status === 'resolved' ? now : null;
  pushToRoom(service, 'support', record.id, 'support:status-changed', { ticket_id: record.id, status });
  if (status !== 'resolved') return;
  // The time of resolving tells the timers apart. If a ticket is resolved, reopened and resolved
  // again, the first timer finds a different `resolvedAt` and does nothing; the second one closes
  // it.
  scheduleIn(service, REOPEN_MS, () => {
    if (ticket.resolvedAt === now) setStatus(service, ticket, 'closed');
  });
}

/** One old ticket, which has closed by now. */
export function seedTickets(service: Service): void {
  // This is 32 days before now. The ticket is resolved an hour after opening, so its closing falls
  // due 30 days after that, 47 hours before now.
  const openedAt = service.clock.now() - REOPEN_MS - 2 * DAY_MS;
  const { id } = namedPlayer(service, 'ada@brevanto.test').user;
  const ticket = service.clock.at(openedAt, () =>
    openTicket(service, id, {
      category: 'wallet',
      subject: 'My transfer has not arrived',
      body: 'I paid by bank transfer twenty minutes ago and my balance is still the same.',
      screenshots: [],
    }),
  );
  service.clock.at(openedAt + HOUR_MS, () => {
    answerTicket(
      service,
      ticket,
      'Your bank was slow to confirm it. The money is in your wallet now. Sorry for the wait!',
    );
    // Added at the same clock time as the answer, so `addMessage` dates it a millisecond later and
    // the order holds.
    addMessage(service, ticket, id, 'I see it, thank you.');
    setStatus(service, ticket, 'resolved');
  });
}
