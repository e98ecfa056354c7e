/*
 * Holds the reply being written, from typing and attaching to the moment it is known to be stored.
 * Files are uploaded as soon as they are picked, and just their addresses go out with the text. A
 * send runs through createSendOrFind, which can look for the reply among the newest messages; rows
 * arriving in the thread can settle it too. Either way clear then empties the composer, while a
 * failure leaves text and files in place.
 */
import { useEffect, useEffectEvent, useState } from 'react';

import { type LocalFile, pickPhoto } from '@/account/photos/pickPhoto';
import { useUpload } from '@/account/photos/useUpload';
import { fetchSupportMessages, postSupportMessage, SUPPORT_FAILED } from '@/account/support/supportApi';
import { SUPPORT_ATTACHMENT_LIMIT } from '@/account/support/supportTypes';
import { useUserRecord } from '@/account/useUserRecord';
import { SAFE_TO_REPEAT } from '@/core/api/doubts';
import { createSendOrFind } from '@/core/api/sendOrFind';
import { uploadSupportScreenshot } from '@/core/api/uploads';
import { useAction } from '@/kit/data/useAction';
import type { ChatRow } from '@/messaging/chatTypes';
import { useDraft } from '@/messaging/kit/useDraft';
import { pickDocuments } from '@/platform/documentPicker';

import { PDF_MIME, SUPPORT_MEMBER, toThreadRow } from './threadRows';

export type TicketReply = ReturnType<typeof useTicketReply>;

/** A file that is uploaded and waits for the next reply. */
type StagedFile = { readonly remote: string; readonly name: string; readonly pdf: boolean };

type Thread = {
  readonly rows?: readonly ChatRow[];
  readonly isClosed: boolean;
  readonly onSent: (row?: ChatRow) => void;
};

/**
 * The limit itself is allowed: 10,485,760 bytes pass and one more is refused.
 */
const SUPPORT_PDF_MAX_BYTES = 10 * 1024 * 1024;
const RECENT_MESSAGES = 30;

const repliesTo = (ticketId: string) =>
  createSendOrFind<ChatRow>({
    keepAs: `reply:${ticketId}`,
    idOf: ({ id }) => id,
    timeOf: ({ created }) => created,
    // Tells whether a row is the reply described by the key: not from staff, the same text, and as
    // many files. The key ["Hello",["u1"]] matches a player's row "Hello" with one attachment.
    isMade({ user_id, message, attachments }, key) {
      const [body, files] = JSON.parse(key) as [string, string[]];
      return user_id !== SUPPORT_MEMBER.user_id && message === body && (attachments ?? []).length === files.length;
    },
  });

/** The reply that is being written. Its text and files stay until the service has taken it. */
export function useTicketReply(ticketId: string, { rows = [], isClosed, onSent }: Thread) {
  const { token, userId } = useUserRecord();
  const draft = useDraft();
  const [staged, setStaged] = useState<readonly StagedFile[]>([]);
  const [error, setError] = useState<string | null>(null);
  // Created once per mount, so what it knows about earlier tries survives renders. A later change
  // of ticketId would not reach it, which is why the screen must be keyed by ticket.
  const [replies] = useState(() => repliesTo(ticketId));
  const body = draft.text.trim();
  const screenshots = staged.map(({ remote }) => remote);
  // Identifies a reply by its content: editing the text or the files makes it another reply.
  // isMade parses this string, so the two must change together.
  const key = JSON.stringify([body, screenshots]);

  const upload = useUpload(async ({ uri, mime, name }) => {
    if (!userId) return setError('Please sign in again before attaching a file.');
    const remote = await uploadSupportScreenshot(userId, uri, mime);
    // Appends to the latest list, because files may have been removed while the upload ran.
    return setStaged((before) => [...before, { remote, name, pdf: mime === PDF_MIME }]);
  }, setError);

  function clear() {
    // What was typed or attached during the send waits for the next reply.
    draft.takeOut(draft.text);
    setError(null);
    // Drops the files that were staged in the render this clear belongs to. If a was staged at the
    // send and b was added during it, b stays.
    setStaged((before) => before.filter((file) => !staged.includes(file)));
  }

  const sending = useAction(
    async () => {
      setError(null);
      const { made } = await replies.run({
        key,
        async send() {
          // The field is left out when there are no files, instead of sending an empty list.
          const reply = screenshots.length > 0 ? { body, screenshots } : { body };
          const { data } = await postSupportMessage(token, ticketId, reply);
          return data && toThreadRow(data);
        },
        // Mapped to the same row shape as the thread's rows, so idOf, timeOf and isMade work on
        // both.
        load: async () =>
          (await fetchSupportMessages(token, ticketId, { limit: RECENT_MESSAGES })).data.map(toThreadRow),
        shown: rows,
      });
      // Reached only when the run did not throw, so a failed try keeps the draft. The row may be
      // undefined, which onSent accepts.
      onSent(made);
      clear();
    },
    { unconfirmed: SAFE_TO_REPEAT, fallback: SUPPORT_FAILED.send, onFailure: (_, message) => setError(message) },
  );

  // A reply whose answer was lost may come with the thread's own rows.
  const settle = useEffectEvent(async (shown: readonly ChatRow[]) => {
    const isSending = sending.busy;
    // Clears only if the settled reply is still the one in the composer; a draft edited since then
    // has another key and is kept. During a send, clearing is left to the action above.
    if ((await replies.settle(shown)).includes(key) && !isSending) clear();
  });
  // Runs whenever the thread's rows change. The void keeps the promise from being returned, as
  // React would take a returned value for a cleanup function.
  useEffect(() => void settle(rows), [rows]);

  // A running upload blocks the send, or its file would miss the reply it was picked for.
  const canSend = body !== '' && !sending.busy && !upload.uploading;

  function send() {
    // A closed ticket gets a message, while an empty or busy composer ignores the call.
    if (isClosed) setError('This ticket is closed.');
    else if (canSend) void sending.run();
  }

  const attach = (picking: Promise<LocalFile | null>) => upload.start(picking, "Couldn't upload that file.");

  return {
    composer: {
      draft,
      onSend: send,
      disabled: !canSend,
      sending: sending.busy,
      error,
      onClearError: () => setError(null),
    },
    staged,
    hasRoom: staged.length < SUPPORT_ATTACHMENT_LIMIT,
    uploading: upload.uploading,
    attachPhoto: () => attach(pickPhoto('library')),
    attachPdf: () => attach(pickPdf()),
    remove: (gone: StagedFile) => setStaged((before) => before.filter((file) => file !== gone)),
  };
}

async function pickPdf(): Promise<LocalFile | null> {
  const [file] = await pickDocuments({ type: PDF_MIME });
  // No file means that nothing was picked, which is passed on as null and is not an error.
  if (!file) return null;
  // A size that is not reported counts as 0 and passes, so only a known size can refuse a file.
  // The thrown text is what the player reads.
  if ((file.size ?? 0) > SUPPORT_PDF_MAX_BYTES) {
    throw new Error('That PDF is larger than 10 MB. Please send a smaller file.');
  }
  // The type is set here rather than taken from the picker, which may report none; the staged
  // file's pdf flag depends on it.
  return { uri: file.uri, mime: PDF_MIME, name: file.name ?? 'Document.pdf' };
}
