import * as v from 'valibot';

import { idText, optionalId, optionalText, validRows } from '@/core/api/schemas';
import { selectUserId } from '@/core/auth/userId';
import { useSocketEvent } from '@/core/socket/useSocketEvent';
import { useAppDispatch, useAppSelector } from '@/store/hooks';

import { conversation, messagePreview } from './chatTypes';
import { applyConversationUpdated, applyMessagePreview } from './conversationsSlice';

const update = v.object({ kind: optionalText, conversation: v.nullish(conversation), conversation_id: optionalId });
const preview = v.object({ conversation_id: idText, sender_user_id: optionalId, preview: messagePreview });

/**
 * Keeps the held conversations and their unread counts current. The signed-in area's layout listens for all screens: a
 * second listener would count every unread message twice.
 */
export function useConversationEvents(): void {
  const dispatch = useAppDispatch();
  const my_user_id = useAppSelector(selectUserId);
  useSocketEvent('user:conversation-updated', (payload) => {
    for (const event of validRows(update, [payload])) dispatch(applyConversationUpdated({ ...event, my_user_id }));
  });
  useSocketEvent('user:conversation-message-preview', (payload) => {
    for (const event of validRows(preview, [payload])) dispatch(applyMessagePreview({ ...event, my_user_id }));
  });
}
