/*
 * Keeps the text, its mentions and the selection in one state object, so that they change
 * together. Typing goes through `edited`, which moves the mentions along and drops the broken
 * ones. The mention query is worked out anew in each render from the text and the cursor, and
 * `completeMention` replaces exactly that stretch.
 */
import { useState } from 'react';

import { MAX_MESSAGE_LENGTH, type MentionEntity } from '@/messaging/chatTypes';
import type { Selection } from '@/messaging/kit/FormatBar';
import {
  findActiveMentionQuery,
  insertMention,
  type MentionCandidate,
  type PendingMention,
  pruneInvalidEntities,
  shiftEntitiesAfterEdit,
} from '@/messaging/text/mentions';

type Draft = { readonly text: string; readonly mentions: readonly PendingMention[]; readonly selection: Selection };

/** The text being written, with the mentions in it kept in step. */
export function useDraft() {
  const [draft, setDraft] = useState(() => draftOf(''));
  const { text, mentions, selection } = draft;
  const query = findActiveMentionQuery(text, selection.end, mentions);

  return {
    text,
    selection,
    query,
    entities: mentions.map(toEntity),
    // The selection stays as it was until `select` is called; the query search cuts a cursor
    // beyond the text to its length.
    change: (typed: string) => setDraft((before) => edited(before, typed)),
    select: (range: Selection) => setDraft((before) => ({ ...before, selection: range })),
    /** Starts over with this text and no mentions. */
    reset: (fresh = '') => setDraft(draftOf(fresh)),
    insertEmoji(emoji: string) {
      // The selection may run backwards or past the end. In "abc" with 1 to 2 selected, 😀 gives
      // "a😀c" and the caret at 3, as the emoji is two code units long.
      const start = Math.min(selection.start, selection.end, text.length);
      const typed = text.slice(0, start) + emoji + text.slice(Math.max(selection.start, selection.end));
      if (typed.length <= MAX_MESSAGE_LENGTH)
        setDraft({ ...edited(draft, typed), selection: caretAt(start + emoji.length) });
    },
    completeMention(candidate: MentionCandidate) {
      const done = query && insertMention(text, mentions, query, candidate);
      if (!done || done.text.length > MAX_MESSAGE_LENGTH) return;
      setDraft({ text: done.text, mentions: done.entities, selection: caretAt(done.cursor) });
    },
  };
}

function draftOf(text: string): Draft {
  return { text, mentions: [], selection: caretAt(text.length) };
}

function edited(draft: Draft, text: string): Draft {
  return {
    ...draft,
    text,
    mentions: pruneInvalidEntities(text, shiftEntitiesAfterEdit(draft.text, text, draft.mentions)),
  };
}

function caretAt(offset: number): Selection {
  return { start: offset, end: offset };
}

function toEntity({ user_id, username, start, end }: PendingMention): MentionEntity {
  return { type: 'mention', user_id, username_at_send: username, start, end };
}
