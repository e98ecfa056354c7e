/*
 * Holds the picks and the caption of a forward and posts the message to all picked conversations
 * at once. Each post goes through the module-wide send-once store, which outlives any one sheet.
 * When all posts have settled, the hook either calls onDone or narrows the picks to the failures
 * and throws the text that the sheet shows.
 */
import { useState } from 'react';

import { SAFE_TO_REPEAT } from '@/core/api/doubts';
import { isRefusal } from '@/core/api/failures';
import { createSendOnce } from '@/core/api/sendOnce';
import { selectAuthToken } from '@/core/auth/authSlice';
import { now } from '@/core/device/now';
import { counted } from '@/core/text/counted';
import { useAction } from '@/kit/data/useAction';
import { mintLocalId } from '@/messaging/chatRows';
import type { ChatRow, MessageAttachment } from '@/messaging/chatTypes';
import { postConversationMessage } from '@/messaging/messagingApi';
import { useAppSelector } from '@/store/hooks';

export type ForwardPayload = Pick<ChatRow, 'id' | 'message' | 'attachments'>;

/** After a lost answer the player forwards again, perhaps from a sheet opened anew, and it must still arrive once. */
const forwards = createSendOnce('forward', mintLocalId);

/** Where a message is to go. After a partial failure only the conversations that it has not reached stay selected. */
export function useForward({ id: rowId, message, attachments }: ForwardPayload, onDone: () => void) {
  const token = useAppSelector(selectAuthToken) || '';
  const [selected, setSelected] = useState<readonly string[]>([]);
  const [caption, setCaption] = useState('');
  // With attachments, the text that goes out is the caption typed here; without them it is the
  // message itself. An empty attachment list counts as none.
  const content = attachments?.length ? { message: caption.trim(), attachments } : { message };

  const send = useAction(async () => {
    const body = { ...content, client_sent_at: new Date(now()).toISOString(), reply_to_id: null };
    // The key joins message, conversation and trimmed caption, so a repeat of the same forward
    // finds its earlier key, while another caption makes a new one.
    const posts = selected.map((id) =>
      forwards.send(`${rowId}:${id}:${caption.trim()}`, (client_message_id) =>
        postConversationMessage(id, { ...body, client_message_id }, token),
      ),
    );
    // Waits for every post, so one failure does not hide the others' results. Outcomes keep the
    // order of the picks, which lets the index below match them up.
    const outcomes = await Promise.allSettled(posts);
    for (const outcome of outcomes) if (outcome.status === 'fulfilled') outcome.value.markSeen();
    const missed = selected.filter((_id, index) => outcomes[index]?.status === 'rejected');
    if (missed.length === 0) return onDone();
    setSelected(missed);
    const areRefused = outcomes.every((outcome) => outcome.status === 'fulfilled' || isRefusal(outcome.reason));
    throw new Error(outcomeText(selected.length - missed.length, selected.length, areRefused));
  });

  return {
    selected,
    toggle: (id: string) =>
      setSelected((before) => (before.includes(id) ? before.filter((other) => other !== id) : [...before, id])),
    caption,
    setCaption,
    send,
  };
}

/** "2 images, 1 file". */
export function attachmentSummary(attachments: readonly MessageAttachment[]): string {
  // A Map keeps insertion order, so kinds are listed as they first occur: image, file, image gives
  // image 2, then file 1.
  const counts = new Map<string, number>();
  for (const { kind } of attachments) counts.set(kind, (counts.get(kind) ?? 0) + 1);
  return [...counts].map(([kind, count]) => counted(count, kind)).join(', ');
}

/**
 * The total covers this attempt only: after "Sent to 2 of 3", the retry has a total of 1.
 */
function outcomeText(reached: number, total: number, areRefused: boolean): string {
  if (reached === 0 && !areRefused) return SAFE_TO_REPEAT;
  if (reached === 0) return 'Could not forward this message. Check your connection and try again.';
  return `Sent to ${reached} of ${total}. Tap send to retry the rest.`;
}
