import type { ChatRow, ConversationParticipant } from '@/messaging/chatTypes';
import type { ReceiptState } from '@/messaging/kit/bubbleProps';

/** How far each of my rows has come, by the other player's marks. A mark on a row that isn't loaded says nothing. */
export function receiptsBy(other: ConversationParticipant | undefined, rows: readonly ChatRow[]) {
  const timeOfRow = (rowId: string | null | undefined) => rows.find(({ id }) => id === rowId)?.created ?? '';
  const readUntil = timeOfRow(other?.last_read_message_id);
  const deliveredUntil = timeOfRow(other?.last_delivered_message_id);
  return ({ created }: ChatRow): ReceiptState => {
    if (created <= readUntil) return 'read';
    return created <= deliveredUntil ? 'delivered' : 'sent';
  };
}
