/*
 * Turns a row's snapshot of the answered message into a `Quote`, pressable when `onPress` is
 * given. Without a snapshot it shows a fixed notice that can't be pressed, whatever `onPress`
 * holds.
 */
import { Touchable } from '@/kit/controls/Touchable';
import type { ChatRow } from '@/messaging/chatTypes';
import { stripChatFormat } from '@/messaging/text/chatFormat';

import { Quote } from './Quote';

type Props = {
  readonly row: ChatRow;
  readonly isMine: boolean;
  /**
   * Undefined or empty shows as "Unknown".
   */
  readonly author: string | undefined;
  readonly onPress: (() => void) | undefined;
};

/** The opening of the message that a row answers. */
export function ReplyPreview({ row: { reply_to_snapshot: snapshot }, isMine, author, onPress }: Props) {
  const bar = isMine ? 'cream' : 'primary';
  if (!snapshot) return <Quote text="Original message unavailable" lines={1} bar={bar} />;
  // `Quote` draws plain text, so the formatting markers are stripped first.
  const quote = (
    <Quote title={author || 'Unknown'} text={stripChatFormat(snapshot.message_excerpt)} lines={2} bar={bar} />
  );
  if (!onPress) return quote;
  return (
    <Touchable label="Go to the message this replies to" onPress={onPress}>
      {quote}
    </Touchable>
  );
}
