/*
 * Describes what the support service sends and accepts, as valibot schemas with the types inferred
 * from them. A ticket needs its id, while most other fields fall back to an empty or optional
 * value, so a sparse ticket still shows. Requests use plain types, because the app builds them
 * itself.
 */
import * as v from 'valibot';

import {
  idOrEmpty,
  idText,
  numberOrZero,
  optionalFlag,
  optionalRows,
  optionalText,
  requiredText,
  rowsOrEmpty,
  textOrEmpty,
} from '@/core/api/schemas';

export const TICKET_SUBJECT_MIN = 3;
export const TICKET_SUBJECT_MAX = 140;
export const TICKET_BODY_MIN = 5;
export const TICKET_BODY_MAX = 4000;
/** Files on a new ticket, and on each reply. */
export const SUPPORT_ATTACHMENT_LIMIT = 3;

export const TICKET_CATEGORIES = [
  { key: 'account', label: 'Account', icon: 'person-circle-outline' },
  { key: 'wallet', label: 'Wallet', icon: 'wallet-outline' },
  { key: 'tournament', label: 'Tournament', icon: 'trophy-outline' },
  { key: 'kyc', label: 'KYC', icon: 'shield-checkmark-outline' },
  { key: 'other', label: 'Other', icon: 'help-circle-outline' },
] as const;

/**
 * Derived from the table above, so a new row there widens the type by itself.
 */
export type TicketCategory = (typeof TICKET_CATEGORIES)[number]['key'];
export type TicketFilter = 'open' | 'closed';
/**
 * These are requests, not states: "reopen" is never a status, and the screen offers it for a
 * resolved ticket.
 */
export type TicketTransition = 'resolved' | 'reopen';

/** The addresses of pictures and PDF documents. */
const files = rowsOrEmpty(requiredText);

export type SupportTicket = v.InferOutput<typeof supportTicket>;
/**
 * The status is kept as free text, so a value unknown to the app does not fail the whole ticket.
 * Screens compare it with the names they know and offer no action for others.
 */
export const supportTicket = v.object({
  id: idText,
  /** What people quote; screens show it after a "#". */
  reference: textOrEmpty,
  category: textOrEmpty,
  subject: textOrEmpty,
  body: textOrEmpty,
  screenshots: files,
  /** "open", "in_progress", "resolved" or "closed". */
  status: textOrEmpty,
  opened_by_staff: optionalFlag,
  last_reply_excerpt: optionalText,
  last_reply_at: optionalText,
  last_reply_is_admin: optionalFlag,
  unread_for_user: optionalFlag,
  created: optionalText,
  updated: optionalText,
});

export type SupportMessage = v.InferOutput<typeof supportMessage>;
/**
 * Unlike a ticket's, a message's created time is required, since thread rows carry it and the
 * look-up of a lost reply reads it.
 */
export const supportMessage = v.object({
  id: idText,
  ticket_id: idText,
  user_id: idOrEmpty,
  is_admin: optionalFlag,
  body: textOrEmpty,
  screenshots: files,
  created: v.string(),
});

/** The counts are the player's totals, whichever filter was asked for. */
export type TicketList = v.InferOutput<typeof ticketList>;
/**
 * If the counts are missing or malformed, both become 0 and the tickets are still used.
 */
export const ticketList = v.object({
  tickets: optionalRows(supportTicket),
  counts: v.fallback(v.object({ open: numberOrZero, closed: numberOrZero }), { open: 0, closed: 0 }),
});

/**
 * The category is limited to the known keys here, while a ticket that is read back may carry any
 * text. The screenshots list is required, but may be empty.
 */
export type NewTicket = {
  readonly category: TicketCategory;
  readonly subject: string;
  readonly body: string;
  readonly screenshots: readonly string[];
};
