/** Keeps the unread counts fresh; its area is not built yet. */
export function UnreadBadgesSync() {
  return null;
}
