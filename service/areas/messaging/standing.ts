/*
 * Decides what a player may do in a chat: whether they are muted, which official names they hold,
 * and whether a lock or a block stops them. `checkMayWrite` brings these together and throws the
 * refusal, so a caller that gets past it may go on to write.
 */
import { isoTime } from '../../core/clock';
import { Refusal } from '../../http/refusal';
import type { Player } from '../../seed/players';
import type { Service } from '../../service';
import type { Thread } from './records';
import { conversationOf, memberIds } from './threads';

const OFFICIAL_LABELS = ['Brevanto', 'Brevanto Support'];

/**
 * Returns the stored set itself, made on first use, so callers block and unblock by changing it.
 * Even a mere look leaves an empty set behind.
 */
export function blockedBy(service: Service, playerId: string): Set<string> {
  const { blocks } = service.world.messaging;
  const blocked = blocks.get(playerId) ?? new Set();
  blocks.set(playerId, blocked);
  return blocked;
}

/** Null unless the player is muted now. */
export function muteOf(service: Service, playerId: string) {
  const until = service.world.messaging.mutes.get(playerId) ?? 0;
  // A mute is over at the very millisecond it names. Ended mutes stay in the map and simply no
  // longer count.
  if (until <= service.clock.now()) return null;
  return { until: isoTime(until), message: 'A moderator has muted you for now. You can still read every chat.' };
}

/** The official names that the player may post under. */
export function labelsOf({ user }: Player): string[] {
  return user.is_staff === 'Yes' || user.is_admin === 'Yes' ? OFFICIAL_LABELS : [];
}

/** Refuses when a mute, a lock or a block keeps the player from writing in the thread. */
export function checkMayWrite(service: Service, player: Player, thread: Thread): void {
  const mute = muteOf(service, player.user.id);
  if (mute) throw new Refusal(403, mute.message, { extra: { code: 'chat_muted', muted_until: mute.until } });
  if (thread.isLocked && labelsOf(player).length === 0) throw new Refusal(403, 'This chat is locked by a moderator.');
  // In a group chat a block does not stop anyone from writing. The list includes the player too,
  // which does no harm, as players can't block themselves.
  if (conversationOf(service, thread)?.type === 'direct') checkNotBlocked(service, player, memberIds(service, thread));
}

export function checkNotBlocked(service: Service, player: Player, otherIds: readonly string[]): void {
  // Looks at the blocks that the others hold against this player, not at the player's own.
  if (otherIds.some((id) => blockedBy(service, id).has(player.user.id))) {
    throw new Refusal(403, "You can't message this player.");
  }
}
