import { useWhileFocused } from '@/kit/data/useWhileFocused';
import type { ChatRow } from '@/messaging/chatTypes';
import { isForeground, subscribeForeground } from '@/platform/appState';

/**
 * Marks the conversation read up to its newest row, when the player can see it. `markRead` sends no row twice. Below the
 * player's own row there is nothing to mark, unless others wrote before it and `isUnread` still counts them.
 */
export function useReadMarking(
  newest: ChatRow | undefined,
  isUnread: boolean,
  markRead: (rowId: string) => unknown,
): void {
  const rowId = newest && isUnread ? newest.id : null;
  useWhileFocused(() => {
    function mark() {
      if (rowId && isForeground()) markRead(rowId);
    }
    mark();
    return subscribeForeground(mark);
  }, [rowId]);
}
