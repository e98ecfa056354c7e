/*
 * Renews a session: the refresh token from the body is exchanged for its session, new tokens are
 * issued and put on the reply, and a token without a session is answered with 401.
 */
import type { FastifyInstance } from 'fastify';

import { fieldsOf, optionalText } from '../http/fields';
import { Refusal } from '../http/refusal';
import { issueTokens, sendTokens, useRefreshToken } from '../http/sessions';
import type { Service } from '../service';

export function tokenArea(api: FastifyInstance, service: Service): void {
  api.post('/v1/auth/refresh_token', async (request, reply) => {
    const session = useRefreshToken(service, optionalText(fieldsOf(request.body), 'refresh_token'));
    if (!session) throw new Refusal(401, 'Your session has ended. Please sign in again.');
    sendTokens(reply, issueTokens(service, session));
    return { done: true };
  });
}
