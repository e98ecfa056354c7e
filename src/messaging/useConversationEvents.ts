import { useEffect } from 'react';
import type { Socket } from 'socket.io-client';
import * as v from 'valibot';

import { idText, optionalId, optionalText, validRows } from '@/core/api/schemas';
import { selectUserId } from '@/core/auth/userId';
import { useSocket } from '@/core/socket/useSocket';
import { useAppStore } from '@/store/hooks';
import type { AppStore } from '@/store/makeStore';

import { conversation, messagePreview } from './chatTypes';
import { applyConversationUpdated, applyMessagePreview } from './conversationsSlice';

const update = v.object({ kind: optionalText, conversation: v.nullish(conversation), conversation_id: optionalId });
const preview = v.object({ conversation_id: idText, sender_user_id: optionalId, preview: messagePreview });

/** One set of listeners for each connection: a second would count every unread message twice. */
const following = new WeakMap<Socket, { users: number; readonly stop: () => void }>();

/** Keeps the held conversations and their unread counts current. Any number of components may call it. */
export function useConversationEvents(): void {
  const { socket } = useSocket();
  const store = useAppStore();
  useEffect(() => (socket ? follow(socket, store) : undefined), [socket, store]);
}

function follow(socket: Socket, store: AppStore): () => void {
  const shared = following.get(socket) ?? { users: 0, stop: listen(socket, store) };
  following.set(socket, shared);
  shared.users += 1;
  return () => {
    shared.users -= 1;
    if (shared.users > 0) return;
    shared.stop();
    following.delete(socket);
  };
}

function listen(socket: Socket, { dispatch, getState }: AppStore): () => void {
  function onUpdate(payload: unknown) {
    const my_user_id = selectUserId(getState());
    for (const event of validRows(update, [payload])) dispatch(applyConversationUpdated({ ...event, my_user_id }));
  }
  function onPreview(payload: unknown) {
    const my_user_id = selectUserId(getState());
    for (const event of validRows(preview, [payload])) dispatch(applyMessagePreview({ ...event, my_user_id }));
  }
  socket.on('user:conversation-updated', onUpdate).on('user:conversation-message-preview', onPreview);
  return () =>
    void socket.off('user:conversation-updated', onUpdate).off('user:conversation-message-preview', onPreview);
}
