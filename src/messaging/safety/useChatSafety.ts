import { useEffect, useSyncExternalStore } from 'react';

import { createLatestLoad } from '@/core/api/latestLoad';
import { selectAuthToken } from '@/core/auth/authSlice';
import { sessionEpoch } from '@/core/auth/sessionEpoch';
import { createListeners } from '@/core/listeners';
import { useAppSelector } from '@/store/hooks';

import { blockChatUser, fetchChatSafety, unblockChatUser } from './chatSafetyApi';
import { type ChatSafety, FALLBACK_REPORT_REASONS, type ReportReason } from './chatSafetyTypes';

type ChatSafetyState = {
  /** The session that the record belongs to. Tokens rotate within a session, so they can't tell. */
  readonly epoch: number | null;
  readonly isLoaded: boolean;
  readonly report_reasons: readonly ReportReason[];
  readonly muted_message: string | null;
  readonly blocked_user_ids: readonly string[];
};

const INITIAL: ChatSafetyState = {
  epoch: null,
  isLoaded: false,
  report_reasons: FALLBACK_REPORT_REASONS,
  muted_message: null,
  blocked_user_ids: [],
};

const latestRecord = createLatestLoad<ChatSafety>();
let record = INITIAL;
const listeners = createListeners();

/** The player's blocks, mute and report reasons: loaded once a session, and shared by everything that asks. */
export function useChatSafety() {
  const token = useAppSelector(selectAuthToken) || '';
  const epoch = useAppSelector(sessionEpoch);
  const state = useSyncExternalStore(listeners.add, () => recordOf(epoch));

  // After a failure the next component that mounts tries again.
  useEffect(() => {
    if (token && !recordOf(epoch).isLoaded) void latestRecord.ensure(requestOf(token, epoch));
  }, [token, epoch]);

  async function setBlocked(userId: string, isBlocked: boolean) {
    const { message } = await (isBlocked ? blockChatUser : unblockChatUser)(userId, token);
    const others = recordOf(epoch).blocked_user_ids.filter((id) => id !== userId);
    change(epoch, { blocked_user_ids: isBlocked ? [...others, userId] : others });
    return message;
  }

  return {
    token,
    reportReasons: state.report_reasons,
    mutedMessage: state.muted_message,
    blockedIds: state.blocked_user_ids,
    isBlocked: (userId: string) => state.blocked_user_ids.includes(userId),
    block: (userId: string) => setBlocked(userId, true),
    unblock: (userId: string) => setBlocked(userId, false),
    /** After an unknown outcome: asks the service, and resolves with true when the block is as it was wanted. */
    async confirmBlock(userId: string, isBlocked: boolean): Promise<boolean> {
      const failure = await latestRecord.reload(requestOf(token, epoch));
      return !failure && recordOf(epoch).blocked_user_ids.includes(userId) === isBlocked;
    },
    /** Records a mute that a refused message has told of. */
    noteMuted: (muted_message: string | null) => change(epoch, { muted_message }),
  };
}

function requestOf(token: string, epoch: number) {
  return {
    send: () => fetchChatSafety(token),
    held: () => recordOf(epoch),
    take: (answer: ChatSafety) =>
      change(epoch, {
        ...answer,
        isLoaded: true,
        report_reasons: answer.report_reasons.length > 0 ? answer.report_reasons : FALLBACK_REPORT_REASONS,
        muted_message: answer.muted_until ? answer.muted_message : null,
      }),
  };
}

function recordOf(epoch: number): ChatSafetyState {
  return record.epoch === epoch ? record : INITIAL;
}

function change(epoch: number, news: Partial<ChatSafetyState>): void {
  if (epoch !== sessionEpoch()) return;
  record = { ...recordOf(epoch), ...news, epoch };
  listeners.tell();
}
