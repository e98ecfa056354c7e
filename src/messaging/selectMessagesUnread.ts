/**
 * Adds up the unread counts of the held conversations; a missing count adds 0, and no
 * conversations give 0.
 */
type State = {
  readonly conversations: { readonly byId: Readonly<Record<string, { readonly my_unread_count?: number }>> };
};

/** Unread messages over all conversations. */
export function selectMessagesUnread({ conversations }: State): number {
  return Object.values(conversations.byId).reduce((sum, { my_unread_count }) => sum + (my_unread_count ?? 0), 0);
}
