import type { MentionEntity } from '@/messaging/chatTypes';

// Every offset here counts UTF-16 code units, as the wire does.

export type MessageSegment = { readonly kind: 'text' | 'mention'; readonly value: string; readonly user_id?: string };

export type MentionCandidate = { readonly user_id: string; readonly username: string };

/** A mention in a text that is being written. It is valid while it covers exactly "@" and the username. */
export type PendingMention = MentionCandidate & { readonly start: number; readonly end: number };

/** The mention being typed: `prefix` stands between the "@" and the cursor. */
export type MentionQuery = { readonly atIndex: number; readonly endIndex: number; readonly prefix: string };

/** An "@" inside a word, as in an e-mail address, starts no mention. */
const TYPED_MENTION = /(?:^|[ \n\t])@([\w.-]*)$/;

export function renderMessageSegments(
  text: string,
  entities: readonly Pick<MentionEntity, 'start' | 'end' | 'user_id'>[] | null | undefined,
): MessageSegment[] {
  const segments: MessageSegment[] = [];
  let position = 0;
  for (const { start, end, user_id } of [...(entities ?? [])].sort((a, b) => a.start - b.start)) {
    if (start < position || end <= start) continue;
    segments.push({ kind: 'text', value: text.slice(position, start) });
    segments.push({ kind: 'mention', value: text.slice(start, end), user_id });
    position = end;
  }
  segments.push({ kind: 'text', value: text.slice(position) });
  return segments.filter(({ value }) => value);
}

export function findActiveMentionQuery(
  text: string,
  cursor: number,
  entities: readonly PendingMention[],
): MentionQuery | null {
  const endIndex = Math.min(cursor, text.length);
  const prefix = TYPED_MENTION.exec(text.slice(0, endIndex))?.[1];
  if (prefix === undefined) return null;
  const atIndex = endIndex - prefix.length - 1;
  return entities.some(({ start, end }) => atIndex >= start && atIndex < end) ? null : { atIndex, endIndex, prefix };
}

/** Takes the change as one edit at the first difference. A mention that the edit falls into is marked for pruning. */
export function shiftEntitiesAfterEdit(
  oldText: string,
  newText: string,
  entities: readonly PendingMention[],
): readonly PendingMention[] {
  if (oldText === newText) return entities;
  let editAt = 0;
  while (editAt < oldText.length && oldText[editAt] === newText[editAt]) editAt += 1;
  return entities.map((mention) => {
    if (mention.end <= editAt) return mention;
    if (mention.start >= editAt) return moved(mention, newText.length - oldText.length);
    return { ...mention, start: -1, end: -1 };
  });
}

export function pruneInvalidEntities(text: string, entities: readonly PendingMention[]): PendingMention[] {
  return entities.filter(
    ({ start, end, username }) => start >= 0 && end <= text.length && text.slice(start, end) === `@${username}`,
  );
}

/** Completes the mention being typed, and puts the cursor after the space that follows it. */
export function insertMention(
  text: string,
  entities: readonly PendingMention[],
  { atIndex, endIndex }: MentionQuery,
  { user_id, username }: MentionCandidate,
) {
  const newText = `${text.slice(0, atIndex)}@${username} ${text.slice(endIndex)}`;
  const end = atIndex + 1 + username.length;
  const others = entities.map((other) =>
    other.start >= endIndex ? moved(other, newText.length - text.length) : other,
  );
  return {
    text: newText,
    entities: pruneInvalidEntities(newText, [...others, { user_id, username, start: atIndex, end }]),
    cursor: end + 1,
  };
}

export function moved<Span extends { start: number; end: number }>(span: Span, by: number): Span {
  return { ...span, start: span.start + by, end: span.end + by };
}
