/*
 * Holds the new-ticket form, uploads its screenshots and submits it, then opens the ticket's
 * thread. Files are uploaded as they are picked, so submitting sends just their stored addresses.
 * Submission goes through `tickets`, which gets a way to send, a way to load the existing tickets
 * and a key to recognise this one by, so that a repeat after a lost answer can find the ticket
 * already made.
 */
import { router } from 'expo-router';
import { useState } from 'react';

import { pickPhoto } from '@/account/photos/pickPhoto';
import { useUpload } from '@/account/photos/useUpload';
import { createSupportTicket, fetchSupportTickets, SUPPORT_FAILED } from '@/account/support/supportApi';
import { threadRoute } from '@/account/support/supportRoutes';
import {
  SUPPORT_ATTACHMENT_LIMIT,
  type SupportTicket,
  TICKET_BODY_MIN,
  TICKET_CATEGORIES,
  TICKET_SUBJECT_MAX,
  TICKET_SUBJECT_MIN,
} from '@/account/support/supportTypes';
import { useUserRecord } from '@/account/useUserRecord';
import { SAFE_TO_REPEAT } from '@/core/api/doubts';
import { createSendOrFind } from '@/core/api/sendOrFind';
import { uploadSupportScreenshot } from '@/core/api/uploads';
import { useAction } from '@/kit/data/useAction';
import { useWhenInFront } from '@/kit/data/useWhenInFront';
import { Alert } from '@/kit/messages/Alert';

/** `remote` is the stored file's address; `local` is the picked file's, for the thumbnail. */
type Screenshot = { readonly remote: string; readonly local: string };

/**
 * JSON keeps the border between the two texts: subject "a,b" with body "c" gives a different key
 * from "a" with "b,c", where plain joining by commas would not.
 */
const keyOf = ({ subject, body }: Pick<SupportTicket, 'subject' | 'body'>) => JSON.stringify([subject, body]);
const tickets = createSendOrFind<SupportTicket>({
  keepAs: 'ticket',
  idOf: ({ id }) => id,
  timeOf: ({ created }) => created,
  isMade: (ticket, key) => keyOf(ticket) === key,
});

/** `start` is what a link has filled in. */
export function useAddTicket(start: { readonly category: string; readonly subject: string }) {
  const { token, userId } = useUserRecord();
  const whenInFront = useWhenInFront();
  // A category that the list doesn't know leaves this undefined, so no chip is selected and the
  // form can't be sent until the player picks one.
  const [category, setCategory] = useState(TICKET_CATEGORIES.find(({ key }) => key === start.category)?.key);
  const [subject, setSubject] = useState(start.subject.slice(0, TICKET_SUBJECT_MAX));
  const [body, setBody] = useState('');
  const [screenshots, setScreenshots] = useState<readonly Screenshot[]>([]);
  const [error, setError] = useState<string | null>(null);

  const upload = useUpload(async ({ uri, mime }) => {
    const remote = await uploadSupportScreenshot(userId, uri, mime);
    // Appends to the list as it is when the upload ends, so a screenshot removed meanwhile stays
    // removed.
    setScreenshots((before) => [...before, { remote, local: uri }]);
  }, setError);

  // The user id is needed for the upload, so its absence is told before the picker opens.
  function addScreenshot() {
    if (screenshots.length >= SUPPORT_ATTACHMENT_LIMIT) {
      Alert.alert('Limit reached', `You can attach up to ${SUPPORT_ATTACHMENT_LIMIT} screenshots.`);
    } else if (userId) void upload.start(pickPhoto('library'), "Couldn't upload that screenshot.");
    else Alert.alert('Sign-in required', 'Please sign in again before attaching screenshots.');
  }

  const isFilled = subject.trim().length >= TICKET_SUBJECT_MIN && body.trim().length >= TICKET_BODY_MIN;
  // A running upload blocks sending, because its address isn't in `screenshots` yet and would be
  // left out.
  const isValid = category !== undefined && isFilled && !upload.uploading;

  const submit = useAction(
    async () => {
      if (!isValid) return;
      setError(null);
      // The key and the call use the same trimmed words; a key of untrimmed text would not match
      // the stored ticket.
      const words = { subject: subject.trim(), body: body.trim() };
      const { made } = await tickets.run({
        key: keyOf(words),
        send: async () => {
          const files = screenshots.map(({ remote }) => remote);
          return (await createSupportTicket(token, { ...words, category, screenshots: files })).data;
        },
        load: async () => (await fetchSupportTickets(token)).data.tickets,
      });
      // Replacing the route keeps the back gesture from returning to the form just sent.
      whenInFront(() => router.replace(threadRoute(made.id)));
    },
    { unconfirmed: SAFE_TO_REPEAT, fallback: SUPPORT_FAILED.create, onFailure: (_, text) => setError(text) },
  );

  return {
    category,
    subject,
    body,
    screenshots,
    error,
    isValid,
    uploading: upload.uploading,
    submitting: submit.busy,
    setCategory,
    setSubject,
    setBody,
    addScreenshot,
    // Compares by identity, so it needs the very object from `screenshots`, not a copy.
    removeScreenshot: (gone: Screenshot) => setScreenshots((before) => before.filter((shot) => shot !== gone)),
    submit: submit.run,
  };
}
