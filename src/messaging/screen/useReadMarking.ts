import { useRef } from 'react';

import { useWhileFocused } from '@/kit/data/useWhileFocused';
import type { ChatRow } from '@/messaging/chatTypes';
import { isForeground, subscribeForeground } from '@/platform/appState';

/** Marks the conversation read up to each newest row of another player, when the player can see it. */
export function useReadMarking(newest: ChatRow | undefined, myId: string, markRead: (rowId: string) => unknown): void {
  const handledId = useRef<string>(undefined);
  useWhileFocused(() => {
    function mark() {
      if (!newest || newest.id === handledId.current || !isForeground()) return;
      handledId.current = newest.id;
      if (newest.user_id !== myId) markRead(newest.id);
    }
    mark();
    return subscribeForeground(mark);
  }, [newest?.id, myId]);
}
