/*
 * Shows a ticket's status as a coloured pill; closed has no tone and takes the neutral colour, and
 * an unknown status also gets an empty label.
 */
import { Pill } from '@/kit/controls/Pill';
import type { Paint } from '@/kit/theme/paint';

export const TICKET_STATUS_LABELS = new Map([
  ['open', 'Open'],
  ['in_progress', 'In progress'],
  ['resolved', 'Resolved'],
  ['closed', 'Closed'],
]);

const TONES = new Map<string, Paint>([
  ['open', 'primary'],
  ['in_progress', 'warning'],
  ['resolved', 'success'],
]);

export function TicketStatusPill({ status }: { readonly status: string }) {
  return <Pill dot label={TICKET_STATUS_LABELS.get(status) ?? ''} color={TONES.get(status) ?? 'onBackground'} />;
}
