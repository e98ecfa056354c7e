/*
 * Turns support messages into the chat rows that the shared messaging components draw, sorting
 * attachments into PDF files and images by their address.
 */
import type { SupportMessage } from '@/account/support/supportTypes';
import type { ChatRow, MessageAttachment } from '@/messaging/chatTypes';

export const PDF_MIME = 'application/pdf';

/** Every staff message is drawn as this one author's. */
export const SUPPORT_MEMBER = { user_id: '__support_admin__', username: 'Brevanto support', avatar_url: '' } as const;

/**
 * A staff message loses its own author id for the shared one, by which the conversation and the
 * reply look-up tell staff from player.
 */
export function toThreadRow({ id, user_id, is_admin, body, created, screenshots }: SupportMessage): ChatRow {
  return {
    id,
    unique_hash: id,
    user_id: is_admin ? SUPPORT_MEMBER.user_id : user_id,
    message: body,
    created,
    attachments: toSupportAttachments(screenshots),
  };
}

/**
 * The pattern reads up to the first ? or #, so "b.pdf" in a query is ignored. Anything that does
 * not match is treated as an image.
 */
export function toSupportAttachments(urls: readonly string[]): MessageAttachment[] {
  return urls.map((url) =>
    /^[^?#]*\.pdf([?#]|$)/i.test(url)
      ? { kind: 'file', url, name: 'Document (PDF)', mime: PDF_MIME }
      : { kind: 'image', url },
  );
}
