/*
 * Draws one ticket of the list as a card that can be pressed: category and status on top, then
 * subject, a preview of the conversation, reference and age. It holds no state of its own;
 * everything comes from the ticket, apart from the age, which also needs the clock.
 */
import { StyleSheet, View } from 'react-native';

import { type SupportTicket, TICKET_CATEGORIES } from '@/account/support/supportTypes';
import { TICKET_STATUS_LABELS, TicketStatusPill } from '@/account/support/TicketStatusPill';
import { useClock } from '@/core/device/clock';
import { formatAge } from '@/core/time/age';
import { AppText } from '@/kit/controls/AppText';
import { Card } from '@/kit/controls/Card';
import { Pill } from '@/kit/controls/Pill';
import { Row } from '@/kit/controls/Row';
import { radius } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';

export function TicketCard({ ticket, onPress }: { readonly ticket: SupportTicket; readonly onPress: () => void }) {
  const { colors } = useAppTheme();
  // The age is worked out from the clock's time inside the hook, not from a time read once by the
  // card.
  const age = useClock((ms) => formatTicketAge(ticket, ms));
  // A category that is not in the list gives undefined, and the pill then has an empty label and
  // no icon.
  const category = TICKET_CATEGORIES.find(({ key }) => key === ticket.category);
  // An empty excerpt falls through to the ticket's own text as well, which `??` would not do. If
  // both are empty, the preview is left out.
  const preview = ticket.last_reply_excerpt || ticket.body;
  return (
    <Card
      label={[ticket.subject, TICKET_STATUS_LABELS.get(ticket.status)].filter(Boolean).join(', ')}
      onPress={onPress}
    >
      <Row justify="space-between">
        <Pill label={category?.label ?? ''} icon={category?.icon} color="mutedText" textColor="onBackground" />
        <Row>
          {ticket.unread_for_user ? <View style={[styles.unread, { backgroundColor: colors.accent }]} /> : null}
          <TicketStatusPill status={ticket.status} />
        </Row>
      </Row>
      <AppText variant="strong" numberOfLines={2}>
        {ticket.subject}
      </AppText>
      {preview ? (
        <AppText muted numberOfLines={2}>
          {ticket.last_reply_is_admin ? <AppText weight="bold">Support · </AppText> : null}
          {preview}
        </AppText>
      ) : null}
      <Row justify="space-between">
        <AppText variant="caption" muted>
          {ticket.reference && `#${ticket.reference}`}
        </AppText>
        <AppText variant="caption" muted>
          {age}
        </AppText>
      </Row>
    </Card>
  );
}

/**
 * The latest reply counts first, then the last update, then the creation, so a ticket nobody has
 * answered still has an age.
 */
function formatTicketAge({ last_reply_at, updated, created }: SupportTicket, nowMs: number): string {
  return formatAge(last_reply_at || updated || created, nowMs, { suffix: '', dateAfterDays: 30, round: Math.round });
}

const styles = StyleSheet.create({ unread: { width: 8, height: 8, borderRadius: radius.round } });
