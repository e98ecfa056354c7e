import * as v from 'valibot';

import { idText, optionalText, rowsOf } from '@/core/api/schemas';

export type ReportReason = v.InferOutput<typeof reportReason>;
const reportReason = v.object({ key: v.string(), label: v.string() });

export type ChatSafety = v.InferOutput<typeof chatSafety>;
export const chatSafety = v.object({
  report_reasons: v.fallback(rowsOf(reportReason), []),
  muted_until: v.fallback(v.nullable(v.string()), null),
  muted_message: v.fallback(v.nullable(v.string()), null),
  blocked_user_ids: v.nullish(rowsOf(idText), []),
});

/** The answer of a report, an appeal or a block, which may have a sentence for the player. */
export type SafetyReply = v.InferOutput<typeof safetyReply>;
export const safetyReply = v.object({ message: optionalText });

export const REPORT_TARGET_TYPES = ['user', 'conversation_message', 'group_comment'] as const;

/** What a report is about. */
export type ReportTarget = {
  readonly type: (typeof REPORT_TARGET_TYPES)[number];
  readonly id: string;
  /** The player who would be blocked: the reported player, or the message's author. */
  readonly authorId: string;
  readonly authorName?: string;
};

export type ReportRequest = {
  readonly target_type: ReportTarget['type'];
  readonly target_id: string;
  readonly reason: string;
  readonly note?: string;
};

export type ReviewRequest = {
  readonly target_type: Exclude<ReportTarget['type'], 'user'>;
  readonly target_id: string;
};

export const MAX_REPORT_NOTE = 500;

export const FALLBACK_REPORT_REASONS: readonly ReportReason[] = [
  { key: 'scam', label: 'Scam or asking to pay off Brevanto' },
  { key: 'harassment', label: 'Harassment or bullying' },
  { key: 'hate', label: 'Hate speech' },
  { key: 'sexual', label: 'Sexual content' },
  { key: 'intimate_image', label: 'Intimate image shared without consent' },
  { key: 'cheating', label: 'Cheating or collusion' },
  { key: 'spam', label: 'Spam' },
  { key: 'other', label: 'Something else' },
];
