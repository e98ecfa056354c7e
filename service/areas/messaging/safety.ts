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

const report = v.object({
  target_type: v.picklist(REPORT_TARGET_TYPES),
  target_id: v.string(),
  reason: v.picklist(FALLBACK_REPORT_REASONS.map(({ key }) => key)),
  note: v.optional(v.pipe(v.string(), v.maxLength(MAX_REPORT_NOTE))),
});

/** Reporting and blocking players. */
export function safetyRoutes(api: FastifyInstance, service: Service): void {
  api.get('/v1/chat/safety', async (request): Promise<ChatSafety> => ({
    report_reasons: [...FALLBACK_REPORT_REASONS],
    muted_until: null,
    muted_message: null,
    blocked_user_ids: [...blockedBy(service, signedIn(service, request).user.id)],
  }));

  api.post('/v1/chat/reports', async (request): Promise<SafetyReply> => {
    const reporterId = signedIn(service, request).user.id;
    service.world.messaging.reports.push({ ...bodyOf(request, report), reporterId });
    return { message: 'Thanks. A person on our team will look at this.' };
  });

  api.post('/v1/chat/blocks', async (request): Promise<SafetyReply> => {
    const player = signedIn(service, request);
    const other = playerById(service, bodyOf(request, v.object({ user_id: v.string() })).user_id);
    if (other === player) throw new Refusal(422, "You can't block yourself.");
    blockedBy(service, player.user.id).add(other.user.id);
    return { message: 'Blocked.' };
  });

  api.delete('/v1/chat/blocks/:userId', async (request): Promise<SafetyReply> => {
    blockedBy(service, signedIn(service, request).user.id).delete(paramOf(request, 'userId'));
    return { message: 'Unblocked.' };
  });
}

export function blockedBy(service: Service, playerId: string): Set<string> {
  const { blocks } = service.world.messaging;
  const blocked = blocks.get(playerId) ?? new Set();
  blocks.set(playerId, blocked);
  return blocked;
}
