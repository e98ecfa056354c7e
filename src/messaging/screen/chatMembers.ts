/*
 * Turns the members of either kind of chat into the shape the bubbles use, and settles which name
 * a person gets. The map serves lookups by id; the mention search works on the plain member list
 * instead.
 */
import { type BubbleMember, unknownUserName } from '@/messaging/kit/bubbleProps';

/** A member of a chat, as a conversation's record or a group's snapshot names them. */
export type ChatMember = {
  readonly user_id: string;
  readonly username?: string | null;
  readonly display_name?: string | null;
  readonly avatar?: string | null;
  readonly elite?: boolean | null;
};

export type MemberMap = ReadonlyMap<string, BubbleMember>;

const MAX_CANDIDATES = 6;

export function buildMemberMap(members: readonly ChatMember[]): MemberMap {
  // If an id occurs twice, the later member wins.
  return new Map(members.map((member) => [member.user_id, named(member, unknownUserName(member.user_id))]));
}

export function memberName(members: MemberMap, userId: string): string {
  return members.get(userId)?.username ?? unknownUserName(userId);
}

/** The others whose name contains what has been typed after the "@". */
export function mentionCandidates(members: readonly ChatMember[], prefix: string, myId: string): BubbleMember[] {
  // Ignores case and matches anywhere in the name, so "an" finds "Dana". An empty prefix fits
  // everyone.
  const matches = (name: string | null | undefined) => (name ?? '').toLowerCase().includes(prefix.toLowerCase());
  return members
    .filter(({ user_id, username, display_name }) => user_id !== myId && (matches(username) || matches(display_name)))
    .slice(0, MAX_CANDIDATES)
    .map((member) => named(member, `user-${member.user_id.slice(0, 6)}`));
}

function named({ user_id, username, display_name, avatar, elite }: ChatMember, nameless: string): BubbleMember {
  // Using || rather than ?? lets an empty username fall through to the display name too, then to
  // the caller's fallback.
  return { user_id, username: username || display_name || nameless, avatar_url: avatar, elite };
}
