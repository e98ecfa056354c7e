import { usePathname, useRouter } from 'expo-router';

import { useAction } from '@/kit/data/useAction';
import { useWhenInFront } from '@/kit/data/useWhenInFront';
import { conversationRoute } from '@/messaging/messagingRoutes';
import { useChatSafety } from '@/messaging/safety/useChatSafety';
import { useStartConversation } from '@/messaging/useStartConversation';

/** What the buttons of an open profile sheet do. Closing the sheet cancels a chat that is being opened. */
export function useProfileActions(userId: string, onClose: () => void) {
  const router = useRouter();
  const pathname = usePathname();
  const whenInFront = useWhenInFront();
  const safety = useChatSafety();
  const startConversation = useStartConversation();
  const isBlocked = safety.isBlocked(userId);

  const message = useAction(
    async () => {
      const chat = conversationRoute(await startConversation([userId]));
      whenInFront(() => {
        onClose();
        // The sheet may have been opened from that very chat.
        if (chat !== pathname) router.push(chat);
      });
    },
    { fallback: "Couldn't open that conversation." },
  );
  const setBlocked = useAction((wanted: boolean) => (wanted ? safety.block(userId) : safety.unblock(userId)), {
    fallback: "That didn't go through. Try again.",
    recheck: (wanted) => safety.confirmBlock(userId, wanted),
  });

  return {
    isBlocked,
    isOpening: message.busy,
    isBlocking: setBlocked.busy,
    error: message.error ?? setBlocked.error,
    message() {
      setBlocked.clearError();
      return message.run();
    },
    toggleBlock() {
      message.clearError();
      return setBlocked.run(!isBlocked);
    },
  };
}
