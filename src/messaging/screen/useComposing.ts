/*
 * Holds the state of the message being composed and turns a `send` into either a new post or an
 * edit of an earlier row. New posts run through `post`, which empties the composer before the
 * request is made; edits and deletions call the thread directly and report through `showFailure`.
 * All of them share one `error`, whose `ofSend` flag decides whether it can end without being
 * cleared.
 */
import { useState } from 'react';

import { asFailure } from '@/core/api/failures';
import { messageOf } from '@/core/api/messageOf';
import { useAction } from '@/kit/data/useAction';
import type { ChatRow } from '@/messaging/chatTypes';
import { useChatAttachments } from '@/messaging/kit/useChatAttachments';
import { useDraft } from '@/messaging/kit/useDraft';
import { useChatSafety } from '@/messaging/safety/useChatSafety';
import { SEND_FAILED } from '@/messaging/thread/threadOutbox';
import { usePostAs } from '@/messaging/thread/usePostAs';
import type { ThreadController } from '@/messaging/thread/useThread';

export type Composing = ReturnType<typeof useComposing>;

/** The next message, from its first letter to its post: text, reply, files, label, and editing an earlier one. */
export function useComposing(thread: ThreadController, onSent: () => void) {
  const draft = useDraft((text) => thread.notifyTyping(text.trim() !== ''));
  const files = useChatAttachments();
  const postAs = usePostAs();
  const { noteMuted } = useChatSafety();
  const [replyTo, setReplyTo] = useState<ChatRow | null>(null);
  const [editing, setEditing] = useState<ChatRow | null>(null);
  const [error, setError] = useState<{ readonly text: string; readonly ofSend: boolean } | null>(null);
  const hasText = draft.text.trim() !== '';

  const showFailure = (fallback: string) => (failure: unknown) =>
    setError({ text: messageOf(failure) ?? fallback, ofSend: false });

  const post = useAction(
    ({ text, entities }: ReturnType<typeof draft.message>) => {
      setError(null);
      draft.takeOut(text);
      thread.notifyTyping(false);
      // Setters act on the next render, so `replyTo` in the call below is still the row that was
      // being answered.
      setReplyTo(null);
      files.clearStaged();
      postAs.resetPostAs();
      onSent();
      return thread.sendMessage(text, {
        replyToId: replyTo?.id,
        postAs: postAs.postAs,
        entities,
        attachments: files.readyAttachments,
      });
    },
    {
      fallback: SEND_FAILED,
      onFailure(failure, text) {
        setError({ text, ofSend: true });
        if (asFailure(failure).code === 'chat_muted') noteMuted(failure.message ?? null);
      },
    },
  );
  // Files may go without text: blank text with one ready attachment can be sent, but not while
  // another is still uploading.
  const canSend = !post.busy && !files.uploading && (hasText || files.readyAttachments.length > 0);

  function stopEditing() {
    setEditing(null);
    draft.reset();
    thread.notifyTyping(false);
  }

  function send() {
    const message = draft.message();
    if (!editing) return void (canSend && post.run(message));
    // A blank edit is ignored and editing stays open. `canSend` plays no part here, as it concerns
    // new posts.
    if (message.text.trim() === '') return;
    // The text was taken into `message` above, because this empties the draft. `editing` keeps its
    // row until the next render.
    stopEditing();
    thread.editMessage(editing.id, message.text).catch(showFailure("Couldn't edit your message."));
  }

  // A failed send's error goes with its row, which may have got through by itself since.
  const isErrorOver = error?.ofSend && !thread.messages.some(({ _status }) => _status === 'failed');

  return {
    draft,
    files,
    postAs,
    replyTo,
    setReplyTo,
    isEditing: editing !== null,
    canSend,
    sending: post.busy,
    error: error && !isErrorOver ? error.text : null,
    clearError: () => setError(null),
    send,
    stopEditing,
    startEditing(row: ChatRow) {
      // An edit carries no reply, so a reply that was begun is dropped.
      setReplyTo(null);
      setEditing(row);
      draft.reset(row.message);
    },
    deleteRow({ id }: ChatRow) {
      // Compares with the row being edited at this moment, since the player may confirm a deletion
      // long after asking for it.
      setEditing((row) => (row?.id === id ? null : row));
      thread.deleteMessage(id).catch(showFailure("Couldn't delete your message."));
    },
  };
}
