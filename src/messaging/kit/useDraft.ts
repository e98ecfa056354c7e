/*
 * Keeps a message draft as one value of text, mentions and selection, so that the three change
 * together. Edits start from `latest()`, not from what was last drawn. Most pass through `edited`,
 * which moves the mentions along with the text, while a completed mention brings its own list.
 * `put` serves edits made by code and holds them to the maximum length.
 */
import { useLatestState } from '@/kit/data/useLatestState';
import { MAX_MESSAGE_LENGTH, type MentionEntity } from '@/messaging/chatTypes';
import {
  findActiveMentionQuery,
  insertMention,
  type MentionCandidate,
  type PendingMention,
  pruneInvalidEntities,
  shiftEntitiesAfterEdit,
} from '@/messaging/text/mentions';

import { type Selection, wrapSelection } from './FormatBar';

export type Draft = ReturnType<typeof useDraft>;

/**
 * Mentions and selection are offsets into `text`, so replacing the text alone would leave them
 * pointing at the wrong characters.
 */
type Written = { readonly text: string; readonly mentions: readonly PendingMention[]; readonly selection: Selection };

/** The text being written, with the mentions in it kept in step. `onTyped` hears of what the player types. */
export function useDraft(onTyped?: (text: string) => void) {
  const [drawn, write, latest] = useLatestState(() => draftOf(''));

  function put(text: string, selection: Selection): void {
    // An edit that would be too long is dropped whole, leaving text, mentions and selection as
    // they were.
    if (text.length <= MAX_MESSAGE_LENGTH) write({ ...edited(latest(), text), selection });
  }

  return {
    text: drawn.text,
    selection: drawn.selection,
    query: queryIn(drawn),
    /** What a press on Send sends. */
    message: () => ({ text: latest().text, entities: latest().mentions.map(toEntity) }),
    change(typed: string) {
      // The selection stays as it was here; `select` sets it separately.
      write(edited(latest(), typed));
      onTyped?.(typed);
    },
    select: (selection: Selection) => write({ ...latest(), selection }),
    /** Starts over with this text and no mentions. */
    reset: (fresh = '') => write(draftOf(fresh)),
    /** Takes out what was sent. What was typed since waits for the next message. */
    takeOut(sent: string) {
      const { text } = latest();
      // With "hi" sent and "hi there" now in the field, "there" remains. If the text no longer
      // starts with what was sent, all of it stays.
      const rest = text.startsWith(sent) ? text.slice(sent.length).trimStart() : text;
      put(rest, caretAt(rest.length));
    },
    insertEmoji(emoji: string) {
      const { text, selection } = latest();
      // A selection may run backwards or reach past the text. In "abcd" with 3 to 1 selected, a
      // two-unit emoji replaces "bc" and the caret lands at 3.
      const start = Math.min(selection.start, selection.end, text.length);
      const end = Math.max(selection.start, selection.end);
      put(text.slice(0, start) + emoji + text.slice(end), caretAt(start + emoji.length));
    },
    format(marker: string) {
      const { text, selection } = wrapSelection(latest().text, latest().selection, marker);
      put(text, selection);
    },
    completeMention(candidate: MentionCandidate) {
      const { text, mentions } = latest();
      const query = queryIn(latest());
      const done = query && insertMention(text, mentions, query, candidate);
      // Without an active query, or when the result would be too long, the draft stays untouched.
      if (!done || done.text.length > MAX_MESSAGE_LENGTH) return;
      // Written directly, because `done.entities` comes with the new text; `put` would derive the
      // mentions from the old ones and miss the new one.
      write({ text: done.text, mentions: done.entities, selection: caretAt(done.cursor) });
    },
  };
}

function queryIn({ text, selection, mentions }: Written) {
  return findActiveMentionQuery(text, selection.end, mentions);
}

function draftOf(text: string): Written {
  return { text, mentions: [], selection: caretAt(text.length) };
}

/**
 * Shifting comes before pruning: the check against the new text needs offsets that already fit it.
 */
function edited(draft: Written, text: string): Written {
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
