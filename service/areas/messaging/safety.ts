/*
 * Serves the safety side of chat to signed-in players: their own standing, reports, appeals and
 * blocks. Each route finds the player from the session, checks the body against a schema and looks
 * up the target as that player sees it, before it changes a record. Mutes and blocks are read
 * through the same functions that decide who may write, so what the app shows agrees with what is
 * enforced.
 */
import type { FastifyInstance } from 'fastify';
import * as v from 'valibot';

import {
  type ChatSafety,
  FALLBACK_REPORT_REASONS,
  MAX_REPORT_NOTE,
  REPORT_TARGET_TYPES,
  type SafetyReply,
} from '../../../src/messaging/safety/chatSafetyTypes';
import { playerById } from '../../core/players';
import { bodyOf, paramOf } from '../../http/input';
import { Refusal } from '../../http/refusal';
import { signedIn } from '../../http/sessions';
import type { Service } from '../../service';
import { moderateMessage } from './messages';
import { blockedBy, muteOf } from './standing';
import { messageFor } from './threads';

/**
 * The reasons are taken from the list that `/v1/chat/safety` hands out, so any reason the app was
 * offered is accepted.
 */
const report = v.object({
  target_type: v.picklist(REPORT_TARGET_TYPES),
  target_id: v.string(),
  reason: v.picklist(FALLBACK_REPORT_REASONS.map(({ key }) => key)),
  note: v.optional(v.pipe(v.string(), v.maxLength(MAX_REPORT_NOTE))),
});

const appeal = v.object({ target_type: v.picklist(['conversation_message', 'group_comment']), target_id: v.string() });

/**
 * Turns the API's target names into thread kinds. `messageFor` compares the kind, so the id of a
 * group comment sent as a `conversation_message` is not found.
 */
const THREAD_KINDS = { conversation_message: 'conversation', group_comment: 'group' } as const;

/** Reports, appeals against a removal, and blocks. */
export function safetyRoutes(api: FastifyInstance, service: Service): void {
  api.get('/v1/chat/safety', async (request): Promise<ChatSafety> => {
    const { id } = signedIn(service, request).user;
    const mute = muteOf(service, id);
    return {
      report_reasons: [...FALLBACK_REPORT_REASONS],
      muted_until: mute?.until ?? null,
      muted_message: mute?.message ?? null,
      blocked_user_ids: [...blockedBy(service, id)],
    };
  });

  api.post('/v1/chat/reports', async (request): Promise<SafetyReply> => {
    const reporterId = signedIn(service, request).user.id;
    const body = bodyOf(request, report);
    // These look-ups throw when the reporter can't see the target.
    if (body.target_type === 'user') playerById(service, body.target_id);
    else messageFor(service, reporterId, THREAD_KINDS[body.target_type], body.target_id);
    // Reached only once the target has been found. Repeated reports are not merged: each adds an
    // entry.
    service.world.messaging.reports.push({ ...body, reporterId });
    return { message: 'Thanks. A person on our team will look at this.' };
  });

  api.post('/v1/chat/appeals', async (request): Promise<SafetyReply> => {
    const { id } = signedIn(service, request).user;
    const { target_type, target_id } = bodyOf(request, appeal);
    const message = messageFor(service, id, THREAD_KINDS[target_type], target_id);
    // Other members can see the message too, so being able to find it is not enough: only its
    // author may appeal, and only while its moderation allows that.
    if (message.authorId !== id || !message.moderation?.can_appeal) throw new Refusal(409, "This can't be reviewed.");
    // Clearing `can_appeal` is what limits a message to one appeal, as a second meets the check
    // above. The spread keeps the rest of the decision, so a removed message stays removed
    // meanwhile.
    moderateMessage(service, message, { ...message.moderation, can_appeal: false, appeal: 'pending' });
    return { message: 'Another moderator will look at this message.' };
  });

  api.post('/v1/chat/blocks', async (request): Promise<SafetyReply> => {
    const player = signedIn(service, request);
    const other = playerById(service, bodyOf(request, v.object({ user_id: v.string() })).user_id);
    // Compares objects, not ids, and so relies on both look-ups handing out the same stored
    // player.
    if (other === player) throw new Refusal(422, "You can't block yourself.");
    // Kept under the player who blocks, not under the one who is blocked. Blocking twice changes
    // nothing, as this is a set.
    blockedBy(service, player.user.id).add(other.user.id);
    return { message: 'Blocked.' };
  });

  api.delete('/v1/chat/blocks/:userId', async (request): Promise<SafetyReply> => {
    // The id is not looked up here: one that was never blocked removes nothing and gets the same
    // answer.
    blockedBy(service, signedIn(service, request).user.id).delete(paramOf(request, 'userId'));
    return { message: 'Unblocked.' };
  });
}
