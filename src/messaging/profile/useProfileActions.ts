import { useRouter } from 'expo-router';
import { useEffect, useRef, useState } from 'react';

import { useAction } from '@/kit/data/useAction';
import { conversationRoute } from '@/messaging/messagingRoutes';
import type { ReportTarget } from '@/messaging/safety/chatSafetyTypes';
import { useChatSafety } from '@/messaging/safety/useChatSafety';
import { useConversations } from '@/messaging/useConversations';

import type { SheetUser } from './UserProfileSheet';

/** The profile sheet has slid away by then; a phone shows one modal at a time. */
const REPORT_DELAY_MS = 350;

/** What the profile sheet's buttons do. */
export function useProfileActions(user: SheetUser | null | undefined, onClose: () => void) {
  const router = useRouter();
  const safety = useChatSafety();
  const { createOrOpenDirect } = useConversations();
  const [reportTarget, setReportTarget] = useState<ReportTarget | null>(null);
  const reportTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(reportTimer.current), []);

  const message = useAction(
    async (userId: string) => {
      const id = (await createOrOpenDirect(userId))?.id;
      if (!id) throw new Error("Couldn't open that conversation. Try again.");
      onClose();
      router.push(conversationRoute(id));
    },
    { fallback: "Couldn't open that conversation." },
  );
  const toggleBlock = useAction(
    (userId: string) => (safety.isBlocked(userId) ? safety.unblock(userId) : safety.block(userId)),
    { fallback: "That didn't go through. Try again." },
  );

  function clearErrors() {
    message.clearError();
    toggleBlock.clearError();
  }
  // One player's error must not greet the next player that is opened.
  const [shownId, setShownId] = useState(user?.id);
  if (shownId !== user?.id) {
    setShownId(user?.id);
    clearErrors();
  }

  return {
    isBlocked: user ? safety.isBlocked(user.id) : false,
    isOpening: message.busy,
    isBlocking: toggleBlock.busy,
    error: message.error ?? toggleBlock.error,
    reportTarget,
    message({ id }: SheetUser) {
      clearErrors();
      return message.run(id);
    },
    toggleBlock({ id }: SheetUser) {
      clearErrors();
      return toggleBlock.run(id);
    },
    report({ id, name, username }: SheetUser) {
      onClose();
      const target = { type: 'user', id, authorId: id, authorName: username ? `@${username}` : name } as const;
      reportTimer.current = setTimeout(() => setReportTarget(target), REPORT_DELAY_MS);
    },
    closeReport: () => setReportTarget(null),
  };
}
