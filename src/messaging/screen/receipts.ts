import type { ChatRow, ConversationParticipant } from '@/messaging/chatTypes';
import type { ReceiptState } from '@/messaging/kit/bubbleProps';

/** How far each of my rows has come, by the other player's marks. The row that a mark names may have been deleted. */
export function receiptsBy(other: ConversationParticipant | undefined) {
  return ({ id }: ChatRow): ReceiptState => {
    if (id <= (other?.last_read_message_id ?? '')) return 'read';
    return id <= (other?.last_delivered_message_id ?? '') ? 'delivered' : 'sent';
  };
}
